#pragma once

#include <functional>
#include <memory>
#include <string>

#include "gui/FeatureScreen.h"
#include "gui/lottery/LotteryEvents.h"

class LotteryBet;

// The lottery: the latest draw, the player's bets, how to play, and the winners. What they show comes from
// the web, anew with each touch of a tab.
class LotteryView : public FeatureScreen, public LotteryScreen {
public:
    void init();
    void refresh() override;

private:
    void load(const std::string& path, std::function<void(const json::Value&)> show);

    std::shared_ptr<LotteryBet> bets_;
};
