/*
 * Plays the shedding games with a real client, from the first login until the purse is empty, and
 * then for whole evenings. A helper waits for a hand, plays it and checks the purse, and the long
 * test strings such hands together at a table found for him and at one that he opens. Stacked twos
 * force the rare endings.
 */
#include <gtest/gtest.h>

#include "gui/sam/GameView.h"
#include "support/portal/Evening.h"
#include "support/portal/moves/ShedMoves.h"

namespace {

// Its assertions leave only this function, so callers wrap it in ASSERT_NO_FATAL_FAILURE to stop
// as well. It waits at the end until the client has settled, as the table is done with a hand
// before the view is.
void playHand(PortalClient& client) {
    const practice::PracticeTable& table = *client.guest()->player->table;
    ASSERT_TRUE(client.until([&] { return client.table().state() == SeatedTable::Hand; },
                             [](PortalClient& client) { return getsReady(client); }));
    ASSERT_EQ(client.table<SheddingTable>().ownHand().codes().size(), 10u);
    ASSERT_TRUE(client.until([&] { return !table.handRuns; }, playsSam));
    EXPECT_EQ(client.game.user.gold, client.account().gold);
    ASSERT_TRUE(client.until([&] { return client.table().settled(); }));
}

// A cell must be there and the progress sign gone before anything in the room can be touched.
testing::AssertionResult roomFills(PortalClient& client) {
    return client.until([&] { return client.grid() && client.grid()->cell(0) && !ProgressUtil::isShown(); });
}

// Four twos end a hand in mid-deal.
void stacksNowAndThen(PortalClient&, practice::PracticeTable& table) {
    // True after 5, 25, 45 hands and so on, so most hands are dealt as usual.
    if (table.handsPlayed % 20 == 5) table.stacked = {13, 26, 39, 52};
}

}  // namespace

TEST(SamAtThePortal, FromTheFirstLoginToAnEmptyPurse) {
    PortalClient client(GameId::Sam);
    client.logIn(true);
    ASSERT_EQ(client.game.user.vipLevel, 0);
    client.touch("img/logos/8012.png");
    ASSERT_TRUE(client.until([&] { return client.atTable(); }));
    ASSERT_NO_FATAL_FAILURE(playHand(client));
    client.tap(client.table().buttons().back);
    ASSERT_TRUE(roomFills(client));

    client.touch("img/button/2_45.png");
    client.pass(1);
    client.touch("img/button/btn1.png");
    ASSERT_TRUE(client.until([&] { return client.atTable(); }));
    EXPECT_TRUE(client.table().isHost());
    const auto& invites = client.table().buttons().invites;
    // Takes the first invite button on show. One must be there, as the result is used unchecked.
    client.tap(*std::ranges::find_if(invites, &Node::shown));
    client.pass(1);
    // The button is looked up again for each tap, and two guests with himself make the three seats
    // checked below.
    for (int i = 0; i < 2; ++i) client.tap(client.stage.shown(CFS("invite")));
    client.stage.back();
    client.pass(1);
    ASSERT_EQ(client.seated().size(), 3U);
    for (int hand = 0; hand < 3; ++hand) ASSERT_NO_FATAL_FAILURE(playHand(client));

    // The second seat is dealt all four twos, until he can't pay any more.
    practice::PracticeTable& table = *client.guest()->player->table;
    // The first ten cards are for the first seat, and the four twos open the second one's hand, so
    // he loses each time. The limit of 100 hands only keeps the loop from running on if his gold
    // doesn't shrink.
    for (int hand = 0; hand < 100 && client.account().canPlayFor(table.terms.stake); ++hand) {
        table.stacked = {1, 2, 4, 5, 7, 8, 10, 11, 27, 29, 13, 26, 39, 52};
        ASSERT_NO_FATAL_FAILURE(playHand(client));
    }
    client.tap(client.table().buttons().back);
    ASSERT_TRUE(roomFills(client));
    // Back in the room he is told why he can't go on. The key is spelled as in the game's texts
    // and has to stay so.
    EXPECT_EQ(client.dialog(), CFS("not_enought_money"));
}

TEST(Evening, Sam) {
    playEvening(
        {.game = GameId::Sam, .move = playsSam, .beforeHand = stacksNowAndThen, .afterHand = accountFollows});
}

TEST(Evening, TienLen) {
    playEvening({.game = GameId::TienLen,
                 .move = sheds,
                 .beforeHand = stacksNowAndThen,
                 .afterHand = accountFollows});
}

TEST(Evening, CuoiKhun) {
    // The winning plays outlast the hand, and are cards of their own.
    playEvening({.game = GameId::CuoiKhun, .move = sheds, .afterHand = accountFollows, .mostCards = 2 * 52});
}
