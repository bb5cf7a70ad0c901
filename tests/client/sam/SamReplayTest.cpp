/*
 * Gives replay() a check for the Sam table: no code may lie twice in the player's own hand, and
 * each seat counts 0 to 10 cards, ten being a full hand.
 */
#include <gtest/gtest.h>

#include <set>

#include "gui/sam/Sam_GameView.h"
#include "support/trials/Replay.h"

TEST(SamReplay, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::Sam, .hand = "sam", .check = [](TableClient& client) {
                const auto& table = client.table<Sam_GameView>();
                const rules::Codes held = table.ownHand().codes();
                EXPECT_EQ(std::set(held.begin(), held.end()).size(), held.size());
                for (const ShedSeat* seat : table.seats<ShedSeat>())
                    EXPECT_TRUE(seat->held >= 0 && seat->held <= 10) << seat->name() << ' ' << seat->held;
            }});
}
