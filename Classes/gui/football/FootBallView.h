#pragma once

#include <memory>

#include "gui/FeatureScreen.h"

class FootballPanel;
class Label;

// Football bets: the matches on offer, the player's own bets and who has won most. The lists come from the
// web, anew with each touch of a tab; bets go to the game server.
class FootBallView : public FeatureScreen {
public:
    void init();

private:
    void addPeriodToggle();
    void showRanking(bool ofMonth);

    std::shared_ptr<FootballPanel> ranking_;
    std::shared_ptr<Label> period_;
    bool isMonth_ = true;
};
