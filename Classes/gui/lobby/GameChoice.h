#pragma once

#include <functional>
#include <string>
#include <vector>

#include "gui/Features.h"

// Which games have a tile, and what choosing one does. Either way of choosing clicks.
namespace GameChoice {

std::vector<int> offered();  // to this player, in the operator's order
std::string logo(int game);

// Those without tables open above the screens; false for any other game.
bool openSideGame(int game, Feature football);

// The game becomes the current one, and its lobby opens. When it is played on another server, that becomes
// the current one, and the rest is up to `changeServer`: then false.
bool enter(int game, const std::function<void()>& changeServer);

}  // namespace GameChoice
