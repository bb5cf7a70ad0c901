#pragma once

#include <memory>

#include "engine/scene/Node.h"

// What a Dummy table shows for a moment. All of it removes itself from the layer that it is put on.
namespace DummyEffects {

// The server's numbers for what has happened to a player. The knocks are bonuses of the result.
enum Event { Loses = -1, TakesFirstCard = 1, Gains, GainsMore, Knocks = 5, KnocksDark, KnocksWithStar };

void showEvent(Node& layer, int event, Vec2 at, bool isOwn);  // nothing for other numbers
void floatPoints(Node& layer, int change, Vec2 at);
std::shared_ptr<Node> warnOfDiscard(Node& layer, Vec2 above);
std::shared_ptr<Node> newAlert();  // stays: somebody has few cards left

}  // namespace DummyEffects
