/*
 * Runs one shared replay trial for four betting games and hands it a check that raises whenever
 * the raise button is shown. The check clicks its way through the raise panel, then reads back
 * what the client has sent and holds each "bm" amount against the player's own gold.
 */
#include <gtest/gtest.h>

#include "gui/betting/BettingTable.h"
#include "support/trials/Replay.h"

namespace {

// Whenever he may, he raises by all but a stake, or by four pots.
void raisesWithinHisGold(TableClient& client) {
    const auto& table = client.table<BettingTable>();
    for (const BetSeat* seat : table.seats<BetSeat>()) EXPECT_EQ(seat->cards.size(), seat->codes.size());
    if (!table.panel().raise->shown()) return;
    const RaisePanel& panel = *table.panel().raisePanel;
    // Read before the clicks, so the bound is the gold he had when he chose.
    const std::int64_t left = table.own()->view->getMoney();
    for (const auto& button : {table.panel().raise, panel.quick.back(), panel.minus, panel.confirm})
        if (button->shown()) button->click();
    for (const std::string& sent : client.sent()) {
        const json::Document move = json::parse(sent);
        if (json::text(move, "evt") != "bm") continue;
        // Strictly less, because a bet of everything goes out as "ba", which is skipped above.
        EXPECT_TRUE(json::gold(move, "M") > 0 && json::gold(move, "M") < left) << sent;
    }
}

}  // namespace

TEST(PokerReplay, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Poker, .hand = "poker", .check = raisesWithinHisGold});
}

TEST(XiToReplay, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::XiTo, .hand = "xito", .check = raisesWithinHisGold});
}

TEST(LiengReplay, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Lieng, .hand = "lieng", .check = raisesWithinHisGold});
}

TEST(PokerquelmReplay, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Pokerquelm, .hand = "pokerquelm", .check = raisesWithinHisGold});
}
