#pragma once

#include "gui/FeatureScreen.h"
#include "gui/ranking/Rankings.h"

class ListView;

// The best players: a tab for each list of a ranking, and perhaps one for its introduction.
class Leaderboard : public FeatureScreen {
public:
    void init(Rankings::Board board);
    void onRefresh(const json::Value& lines);  // the game server's, for the chosen tab

private:
    void addTabs(const std::shared_ptr<Node>& lists, const std::shared_ptr<Node>& introduction);
    void ask(int tab);
    void show(int tab, const json::Value& lines);
    std::shared_ptr<Node> row(int rank, const RankedPlayer& player,
                              const std::shared_ptr<Node>& avatar) const;

    Ranking ranking_{};
    std::shared_ptr<TabRow> tabs_;
    std::shared_ptr<ListView> list_;
};
