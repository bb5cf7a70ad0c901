/*
 * Plays betting games through the client against the portal, from logging in at a table to leaving
 * it. Most single-hand steps go through playHand, which waits for a hand, lets a temper decide the
 * moves and reports the change in gold. The long evenings hand a move and a gold check to
 * playEvening instead. Throughout, the gold the client shows is held against the portal's account.
 */
#include <gtest/gtest.h>

#include "support/portal/Evening.h"
#include "support/portal/moves/BetMoves.h"

namespace {

// Until the portal has told the result. Returns what he has won.
std::int64_t playHand(PortalClient& client, Temper temper) {
    EXPECT_TRUE(client.until(
        [&] { return client.table().state() == SeatedTable::Hand && client.table().handRuns(); }, getsReady));
    // Read only when the hand already runs, so the result holds what this hand changes and nothing
    // from earlier ones.
    const std::int64_t before = client.account().gold;
    EXPECT_TRUE(
        client.until([&] { return !client.table().handRuns(); },
                     [temper](PortalClient& client) { return choosesCard(client) || bets(client, temper); }));
    EXPECT_EQ(client.game.user.gold, client.account().gold);
    return client.account().gold - before;
}

// A failed ASSERT ends only this function, so callers wrap it in ASSERT_NO_FATAL_FAILURE to stop
// their own test as well.
void sitDownAt(PortalClient& client, const char* logo) {
    client.logIn(true);
    client.touch(logo);
    ASSERT_TRUE(client.until([&] { return client.atTable(); }));
}

void goldAgrees(PortalClient& client, practice::PracticeTable&) {
    EXPECT_EQ(client.game.user.gold, client.account().gold);
}

}  // namespace

TEST(PokerAtThePortal, HeFoldsCallsDownGoesAllInAndLeavesDuringAHand) {
    PortalClient client(GameId::Poker);
    ASSERT_NO_FATAL_FAILURE(sitDownAt(client, "img/logos/8008.png"));
    practice::PracticeTable& table = *client.guest()->player->table;
    // Folding may cost him nothing here, so zero is allowed; at Lieng below the loss must be real.
    EXPECT_LE(playHand(client, Temper::Folds), 0);
    playHand(client, Temper::Calls);

    // Four aces for him, with two of them on a board that pairs everybody.
    const auto seat = std::ranges::find(table.players, client.guest()->player) - table.players.begin();
    // Each seat takes two cards in a row, in the order of table.players. Codes thirteen apart
    // share a rank: seat 2 gets 3 and 16, a pair, while he gets 13 and 26. The board's 39 and 52
    // complete his four aces, and its 27 gives seat 0 no more than a third card of its rank.
    for (int i = 0; i < std::ssize(table.players); ++i)
        for (const int code : {i == seat ? 13 : 1 + i, i == seat ? 26 : 14 + i})
            table.stacked.push_back(code);
    table.stacked.insert(table.stacked.end(), {39, 52, 38, 50, 27});
    EXPECT_GT(playHand(client, Temper::GoesAllIn), 0);

    ASSERT_TRUE(client.until([&] { return client.table().handRuns(); }));
    // Going back during a hand only announces that he will leave; he must still finish the hand
    // before the table lets him go.
    client.tap(client.table().buttons().back);
    EXPECT_EQ(client.dialog(), CFS("waiting_back"));
    playHand(client, Temper::Folds);
    client.pass(3);
    EXPECT_FALSE(client.atTable());
}

TEST(PokerAtThePortal, HeLosesHisConnectionAndComesBackToHisCards) {
    PortalClient client(GameId::Poker);
    ASSERT_NO_FATAL_FAILURE(sitDownAt(client, "img/logos/8008.png"));
    const auto isInHand = [&] {
        // atTable() is asked first, so the table is not touched while he is away from it.
        return client.atTable() && client.table().state() == SeatedTable::Hand && client.table().handRuns();
    };
    ASSERT_TRUE(client.until(isInHand));
    // Copied, not referred to, because the comparison comes after the connection and the table
    // view have been lost.
    const rules::Codes held = client.table().own<BetSeat>()->codes;
    client.portalWaits = true;
    client.loseConnection();
    client.logIn();
    ASSERT_TRUE(client.until(isInHand));
    EXPECT_EQ(client.table().own<BetSeat>()->codes, held);
    client.portalWaits = false;
    playHand(client, Temper::Calls);
}

TEST(XiToAtThePortal, FromReadyToTheShowdown) {
    PortalClient client(GameId::XiTo);
    ASSERT_NO_FATAL_FAILURE(sitDownAt(client, "img/logos/8003.png"));
    playHand(client, Temper::Calls);
    client.pass(1);
    for (const BetSeat* seat : client.table().seats<BetSeat>()) {
        // Whoever folded need not show a full hand; the others must show five different cards of
        // this game's deck.
        if (client.table<BettingTable>().hasFolded(*seat)) continue;
        EXPECT_EQ(differentCards(rules::decks::xiTo, codesOf(seat->cards)).size(), 5u) << seat->name();
    }
}

TEST(PokerAtThePortal, ALongEvening) {
    playEvening({.game = GameId::Poker, .move = betsAtRandom, .afterHand = goldAgrees, .mostCards = 0});
}

TEST(XiToAtThePortal, ALongEvening) {
    playEvening({.game = GameId::XiTo, .move = playsXiTo, .afterHand = goldAgrees, .mostCards = 0});
}

TEST(LiengAtThePortal, HeFoldsCallsDownAndRaises) {
    PortalClient client(GameId::Lieng);
    ASSERT_NO_FATAL_FAILURE(sitDownAt(client, "img/logos/8010.png"));
    EXPECT_LT(playHand(client, Temper::Folds), 0);
    playHand(client, Temper::Calls);
    playHand(client, Temper::Raises);
}

TEST(PokerquelmAtThePortal, ThreeHandsAtATableOfTheHouseAndThreeAtHisOwnWithThreeCardsAtOnce) {
    PortalClient client(GameId::Pokerquelm);
    ASSERT_NO_FATAL_FAILURE(sitDownAt(client, "img/logos/8020.png"));
    // The first round is at a table of the house, where two cards are dealt; the second is at the
    // table he creates himself, where three come at once.
    for (const std::size_t dealt : {2, 3}) {
        for (const Temper temper : {Temper::Folds, Temper::Calls, Temper::Raises}) {
            ASSERT_TRUE(client.until(
                [&] { return client.table().state() == SeatedTable::Hand && client.table().handRuns(); }));
            EXPECT_EQ(client.table().own<BetSeat>()->cards.size(), dealt);
            playHand(client, temper);
        }
        client.tap(client.table().buttons().back);
        ASSERT_TRUE(client.until([&] { return !client.atTable(); }));
        if (dealt == 3) break;
        client.closeDialog();
        client.socket.sendCreateGame(10, 9, {.type = 1});
        ASSERT_TRUE(client.until([&] { return client.atTable(); }));
        // Two players of the house join him, as his new table would otherwise have nobody to play
        // against.
        for (const int invited : {0, 1}) client.lobby().seatHouse(invited, *client.guest()->player->table);
    }
}

TEST(LiengAtThePortal, ALongEvening) {
    playEvening({.game = GameId::Lieng, .move = betsAtRandom, .afterHand = goldAgrees, .mostCards = 0});
}

TEST(PokerquelmAtThePortal, ALongEvening) {
    playEvening({.game = GameId::Pokerquelm, .move = betsAtRandom, .afterHand = goldAgrees, .mostCards = 0});
}
