#pragma once

#include <map>
#include <memory>
#include <set>

#include "gui/FeatureScreen.h"
#include "gui/velo/football/Football_Velo_JSONParser.h"

class GuessSelector;
class StripedList;
class TabRow;

// The Velo edition's football: bets with a handicap, the player's own, who bets most and who guesses best.
// All of it comes from the game server, each list once; only the own bets are asked for each time.
class FootballView_Velo : public FeatureScreen {
public:
    void init();
    void receive(int type, const json::Value& entries);  // what is no list: there are no new rows

private:
    std::shared_ptr<Node> addContest();
    void addTabs(const std::shared_ptr<Node>& contest);
    void showContest(FootballList chosen);
    void need(FootballList kind);
    void openBet(const structLive& match, int outcome);

    std::map<FootballList, std::shared_ptr<StripedList>> lists_;
    std::set<FootballList> came_;
    std::shared_ptr<TabRow> tabs_;
    std::shared_ptr<GuessSelector> selector_;
};
