/*
 * Plays PayPock with three guests who get two cards each, in the order of their seats. Every two
 * players settle between themselves for a stake of 100, so the purses show who beat whom. The last
 * test plays an evening with a real client.
 */
#include <gtest/gtest.h>

#include "gui/paypock/GameView.h"
#include "practice/tables/PayPockTable.h"
#include "support/portal/Evening.h"
#include "support/portal/TableGuests.h"
#include "support/portal/moves/PayPockMoves.h"

namespace {

struct Guests : TableGuests<practice::PayPockTable> {
    practice::PlayerPtr ann = sit("ann"), bob = sit("bob"), cem = sit("cem");

    // Ann sits first and is the host, so the other two must be ready before she can start. The
    // cards are stacked before that, because sgame deals them.
    explicit Guests(std::vector<int> cards) {
        stacked = std::move(cards);
        for (const auto& one : {bob, cem}) say(one, {{"evt", "rtable"}});
        say(ann, {{"evt", "sgame"}});
    }
    std::vector<std::int64_t> gold() const {
        return {ann->account->gold, bob->account->gold, cem->account->gold};
    }
};

}  // namespace

TEST(PayPockTable, EachPairPlaysForAStake) {
    // In the first deal Bob's pair wins from both, +200, while Ann loses to him and beats Cem,
    // which leaves her at 5000. In the second Cem wins 100 from each of the others, who are even.
    const struct {
        std::vector<int> cards;
        std::vector<std::int64_t> gold;
    } hands[]{{{9, 26, 2, 15, 3, 17}, {5000, 5200, 4800}},    // a pair beats nine points, those beat seven
              {{2, 15, 10, 23, 1, 14}, {4900, 4900, 5200}}};  // two pairs are even
    for (const auto& hand : hands) {
        Guests table(hand.cards);
        // Nobody shows his cards here, so the hand lasts its full fifteen seconds.
        table.pass(14.5);
        EXPECT_TRUE(table.handRuns);
        table.pass(0.5);
        EXPECT_EQ(table.gold(), hand.gold);
    }
}

TEST(PayPockTable, WhoLeavesLosesToAllAndTheLastToShowEndsTheHand) {
    Guests table({1, 14, 2, 15, 3, 17});
    table.say(table.bob, {{"evt", "opcard"}});
    EXPECT_EQ(json::text(table.last("cem", "opencard"), "Arr"), "[2,15]");
    table.say(table.cem, {{"evt", "opcard"}});
    // Ann has the cards that won the second deal above, yet leaving costs her 100 to each. Bob
    // also beats Cem, so he ends at +200 and Cem at +100 - 100. The other two have shown, so
    // nobody is left to wait for.
    table.leave(table.ann);
    table.pass(1);
    EXPECT_EQ(table.gold(), (std::vector<std::int64_t>{4800, 5200, 5000}));
}

TEST(PayPockAtThePortal, ALongEvening) {
    playEvening({.game = GameId::PayPock,
                 .move = peeksAndShows,
                 .afterHand =
                     [](PortalClient& client, practice::PracticeTable&) {
                         EXPECT_EQ(client.game.user.gold, client.account().gold);
                     },
                 .mostCards = 0});
}
