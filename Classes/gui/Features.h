#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Node.h"

// The screens that buttons of hall, lobby and tables open above everything else.
enum class Feature {
    TopUp,
    Bank,
    Mailbox,
    LobbyChat,
    News,
    Gifts,
    Champions,
    Masters,
    Rules,
    Feedback,
    Personal,
    Settings,
    ChangeStake,  // of the table that he is host of
    CreateTable,
    Football,
    VeloFootball,
    Lottery,
    Roulette,
};

// Null when it can't be had just now; then a dialog says why. A FeatureScreen can be told what to open when
// it closes:
//     openFeature(Feature::TopUp, [] { openFeature(Feature::Bank); });
std::shared_ptr<Node> openFeature(Feature feature, std::function<void()> returnTo = {});

// What is behind the top bar's gear: the edition's menu, or the settings.
void openMenu();

// Games and features that the operator has switched off, for all or for this player. Features have ids that
// no game has.
namespace FeatureId {
constexpr int prizes = 1001, news = 1007, topUp = 1009, bank = 1112;
}
bool isSwitchedOff(int id);
