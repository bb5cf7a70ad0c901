/*
 * Checks how Mau Binh settles and how it gets on with a real client. The message tests deal two
 * known hands, let each player hand in thirteen cards in rows and compare the purses or the time
 * until the finish. The portal tests arrange cards in the client's own view, once across a lost
 * connection and then for whole evenings, and there the gold on screen must match the account.
 */
#include <gtest/gtest.h>

#include "gui/capsasusun/GameView.h"
#include "practice/tables/MauBinhTable.h"
#include "support/portal/Evening.h"
#include "support/portal/TableGuests.h"
#include "support/portal/moves/ArrangingMoves.h"

namespace {

using rules::Codes;
using Rows = ArrangingTable::Rows;

// A hand is thirteen codes in row order: three, then five, then five. This one and the next are
// the same cards with the two rows of five exchanged, so Ann can hand in either from one deal.
const Codes foul{12, 40, 3, 4, 5, 19, 20, 21, 30, 31, 32, 44, 13};
const Codes weak{12, 40, 3, 30, 31, 32, 44, 13, 4, 5, 19, 20, 21};
const Codes strong{7, 33, 46, 9, 23, 50, 38, 26, 41, 43, 47, 48, 49};
// Taken modulo 13, these are all different: 14 to 18 give 1 to 5, 6 to 11 stand as they are, and
// 25 and 26 give 12 and 0.
const Codes dragon{14, 15, 16, 17, 18, 6, 7, 8, 9, 10, 11, 25, 26};

// Ann and Bob have been dealt these.
struct Two : TableGuests<practice::MauBinhTable> {
    // Ann must sit down first, since the first thirteen cards go to her and she starts the hand.
    // The members are declared in that order too, and it is the declaration that decides.
    Two(const Codes& his, std::int64_t herGold = 5000) : ann(sit("ann", false, herGold)), bob(sit("bob")) {
        stacked = foul;
        stacked.insert(stacked.end(), his.begin(), his.end());
        say(bob, {{"evt", "rtable"}});
        say(ann, {{"evt", "sgame"}});
    }
    void handIn(const practice::PlayerPtr& player, const Codes& cards) {
        say(player, {{"evt", "fsc"}, {"Arr", cards}});
    }
    practice::PlayerPtr ann, bob;
};

void expectSameGold(PortalClient& client, practice::PracticeTable&) {
    EXPECT_EQ(client.game.user.gold, client.account().gold);
}

}  // namespace

TEST(MauBinhTable, PaysForRowsFoulsAndSpecialHands) {
    const struct {
        Codes hers, his;
        std::int64_t herGold, loss;
    } cases[]{{weak, strong, 5000, 800},
              {weak, strong, 350, 350},
              {foul, strong, 5000, 600},
              {weak, dragon, 5000, 600}};
    for (const auto& [hers, his, herGold, loss] : cases) {
        Two table(his, herGold);
        table.handIn(table.ann, hers);
        table.handIn(table.bob, his);
        // No time has to pass: the hand is over as soon as the last player has handed in.
        EXPECT_FALSE(table.handRuns);
        EXPECT_EQ(table.ann->account->gold, herGold - loss);
        EXPECT_EQ(table.bob->account->gold, 5000 + loss);
    }
}

TEST(MauBinhTable, WaitsForWhoTakesBackAndCountsOnlyTheCardsDealt) {
    Two table(strong);
    table.handIn(table.bob, strong);
    table.say(table.bob, {{"evt", "ufsc"}});
    // Reading the events also empties them, so the check below covers only what comes after this.
    table.events("bob");
    // These are Bob's cards, not hers, so they don't count as handed in and the hand runs on until
    // its time is up, after 92 seconds.
    table.handIn(table.ann, strong);
    table.pass(91.5);
    EXPECT_EQ(table.events("bob"), Lines{});
    table.pass(0.5);
    EXPECT_TRUE(json::flag(table.last("bob", "finish")[0], "BL"));
}

TEST(MauBinhAtThePortal, AHandOutlastsABrokenConnection) {
    PortalClient client(GameId::MauBinh);
    client.logIn(true);
    client.touch("img/logos/8004.png");
    ASSERT_TRUE(client.until([&] { return client.atTable(); }));
    // Looked up anew at each call, so that no reference to a view is kept across the lost
    // connection.
    const auto table = [&]() -> ArrangingTable& { return client.table<ArrangingTable>(); };
    // Asks atTable first, as there may be no view to look at, and waits until no card is moving,
    // so that the order read next is final.
    const auto reaches = [&](Rows rows, const PortalClient::Move& move = {}) {
        return client.until(
            [&] { return client.atTable() && table().ownRows() == rows && !table().board().moving(); }, move);
    };
    ASSERT_TRUE(reaches(Rows::Open, getsReady));
    ASSERT_TRUE(reaches(Rows::HandedIn, arranges));
    const Codes handedIn = table().board().order();
    client.tap(table().controls().takeBack);
    ASSERT_TRUE(reaches(Rows::Open));

    // The forty seconds must still count after the return: the clock goes on from where it was,
    // and the rows come back as he last handed them in.
    client.pass(40);
    client.loseConnection();
    client.logIn();
    ASSERT_TRUE(reaches(Rows::Open));
    EXPECT_EQ(table().board().order(), handedIn);
    EXPECT_LT(table().clock().seconds(), 50);
    ASSERT_TRUE(client.until([&] { return table().settled(); }, arranges));
    EXPECT_EQ(client.seatView("me").getMoney(), client.account().gold);
}

TEST(MauBinhAtThePortal, ALongEvening) {
    playEvening({.game = GameId::MauBinh, .move = arranges, .afterHand = expectSameGold, .mostCards = 0});
}

// It speaks the same messages.
TEST(CapsaSusunAtThePortal, ALongEvening) {
    // The same table and moves as above, but the client is made to show them in the other game's
    // view.
    playEvening({.game = GameId::MauBinh,
                 .move = arranges,
                 .options = {.create = [] { return make<CapsaSusun_GameView>(); }},
                 .afterHand = expectSameGold,
                 .mostCards = 0});
}
