/*
 * Plays the two dice games, Xoc Dia and Hilo, through the client and compares what the felt shows
 * with what the portal's table holds. Most checks go through two views of the same round: seen()
 * is the client's table, real() the portal's. The parameterised tests run each story for both
 * games, from betting and holding the bank to being seen off. The evenings repeat the comparisons
 * over many rounds with random bets.
 */
#include <gtest/gtest.h>

#include <map>

#include "gui/dice/DiceTable.h"
#include "practice/tables/DiceTable.h"
#include "support/portal/Evening.h"
#include "util/StringUtil.h"

namespace {

const DiceTable& seen(PortalClient& client) {
    return client.table<DiceTable>();
}

practice::DiceTable& real(PortalClient& client) {
    // The cast holds only while he sits at a dice table; once he has left, there is no table to
    // reach through the player.
    return static_cast<practice::DiceTable&>(*client.guest()->player->table);
}

rules::Bets ownBets(PortalClient& client) {
    return real(client).betsOf(client.guest()->player);
}

void touchField(PortalClient& client, int field) {
    client.stage.touch(seen(client).fields().box(field).middle());
}

void amountsAreRight(PortalClient& client) {
    const auto text = [](std::int64_t amount) {
        // A field without bets shows no text at all, not a zero.
        return amount > 0 ? StringUtil::formatMoneyNumber(static_cast<double>(amount)) : "";
    };
    const BetFields& fields = seen(client).fields();
    // Fields count from 1, and has() ends the loop, so it fits games with different numbers of
    // fields.
    for (int field = 1; fields.has(field); ++field) {
        std::int64_t total = 0;
        for (const auto& player : real(client).players)
            total += rules::amountOn(real(client).betsOf(player), field);
        ASSERT_EQ(fields.total(field), text(total)) << field;
        ASSERT_EQ(fields.own(field), text(rules::amountOn(ownBets(client), field))) << field;
    }
}

void goldIsRight(PortalClient& client, practice::PracticeTable& table) {
    amountsAreRight(client);
    std::map<std::string, std::int64_t> kept, known;
    // Hilo tells nothing of the others' gold.
    const auto shows = [&](const std::string& name) {
        return table.terms.game == GameId::XocDia || name == client.name;
    };
    // Gold that is not shown counts as 0 on both sides, so the names of all who sit there are
    // still compared.
    for (const auto& one : table.players) kept[one->name()] = shows(one->name()) ? one->account->gold : 0;
    for (const Seat* seat : seen(client).seats())
        known[seat->name()] = shows(seat->name()) ? seat->view->getMoney() : 0;
    EXPECT_EQ(known, kept);
}

// Now and then he bets, doubles, repeats or cancels; before that he looks at the felt.
bool betsNowAndThen(PortalClient& client) {
    // He acts in about one call out of twenty while bets are open.
    if (!seen(client).betsOpen() || Random::below(20) > 0) return false;
    if (DialogUtil::isShown()) client.closeDialog();
    client.until([] { return true; });
    // Time may have passed since the first check, so he might have left or the bets might be
    // closed; all is asked again before the table is touched.
    if (!client.atTable() || !client.guest()->player->table || !seen(client).betsOpen()) return true;
    amountsAreRight(client);
    const ChipPanel& panel = seen(client).panel();
    const int choice = Random::below(8);
    if (choice < 3)
        client.tap(std::array{panel.twice, panel.again, panel.cancel}[choice]);
    else
        touchField(client, 1 + Random::below(6));
    return true;
}

struct DiceAtThePortal : testing::TestWithParam<int> {
    PortalClient client{GetParam()};

    void SetUp() override {
        client.logIn();
        // Set only after the login, and to a round sum, so that the tests can name exact amounts.
        client.account().gold = 1'000'000;
        auto& table = client.lobby().open({.game = GetParam(), .stake = 100, .seats = 9});
        for (int person = 0; person < 4; ++person) client.lobby().seatHouse(person, table);
        client.socket.sendJoinTable(table.terms.id);
        ASSERT_TRUE(client.until([this] { return client.atTable() && seen(client).betsOpen(); }));
    }
    void awaitRound() {
        // Waiting for the end of this round comes first; otherwise bets still open now would pass
        // for those of the next round.
        ASSERT_TRUE(client.until([this] { return !real(client).handRuns; }));
        ASSERT_TRUE(client.until([this] { return seen(client).betsOpen(); }));
    }
    void press(const std::shared_ptr<Button>& button) {
        client.tap(button);
        // Gives the portal half a second to answer before the test looks at the result.
        client.pass(0.5);
    }
};
// The last argument turns the game into a readable ending for each test's name.
INSTANTIATE_TEST_SUITE_P(, DiceAtThePortal, testing::Values(GameId::XocDia, GameId::Hilo),
                         [](const auto& game) { return game.param == GameId::Hilo ? "Hilo" : "XocDia"; });

void betsAgainstAPoorBanker(PortalClient& client, bool ofTheHouse) {
    practice::DiceTable& table = real(client);
    ASSERT_TRUE(client.until([&] { return !table.handRuns; }));
    const practice::PlayerPtr banker = table.players.front();
    client.pass(table.terms.game == GameId::Hilo ? 15.5 : 7.5);
    // This decides the outcome: a bank of the house takes the bet of 10'000, a guest's bank that
    // could not pay it refuses. It must be set before he asks for the bank.
    banker->isHouse = ofTheHouse;
    table.message(banker, json::parse(R"({"evt":"dealer"})"));
    ASSERT_TRUE(client.until([&] { return seen(client).betsOpen(); }));
    touchField(client, 1);
    client.pass(1);
}

}  // namespace

TEST_P(DiceAtThePortal, HeBetsWinsHoldsTheBankAndLeaves) {
    const ChipPanel& panel = seen(client).panel();
    touchField(client, 1);
    client.pass(0.5);
    press(panel.twice);
    // One touch bets 10'000, and doubling makes it 20'000. Cancelling then brings the account back
    // to the full million.
    EXPECT_EQ(ownBets(client), (rules::Bets{{1, 20'000}}));
    press(panel.cancel);
    EXPECT_EQ(client.account().gold, 1'000'000);

    touchField(client, 1);
    // The dice are fixed while bets are open, so that field 1 wins in either game and his 10'000
    // bring 10'000 more.
    real(client).stacked = GetParam() == GameId::Hilo ? std::vector{1, 2, 4} : std::vector{6};
    ASSERT_TRUE(client.until([&] { return seen(client).settled(); }));
    EXPECT_EQ(client.seatView("me").getMoney(), 1'010'000);
    ASSERT_TRUE(client.until([&] { return seen(client).betsOpen(); }));
    touchField(client, 2);
    // The bet on field 2 has to be played out first, as the button repeats the bets of an earlier
    // round.
    awaitRound();
    press(panel.again);
    amountsAreRight(client);

    ASSERT_TRUE(client.until([&] { return panel.bank->shown(); }));
    press(panel.bank);
    const auto allGold = [&] {
        std::int64_t gold = 0;
        for (const auto& one : real(client).players) gold += one->account->gold;
        return gold;
    };
    const std::int64_t before = allGold(), his = client.account().gold;
    ASSERT_TRUE(client.until([&] { return seen(client).betsOpen(); }));
    touchField(client, 1);
    client.pass(1);
    // Whoever holds the bank cannot bet, so his touch places nothing and the button for doubling
    // is gone.
    EXPECT_TRUE(ownBets(client).empty() && !panel.twice->shown());
    client.stage.back();
    ASSERT_TRUE(client.until([&] { return !real(client).handRuns; }));
    // Gold only moves between those at the table. His own must differ, though, since as banker he
    // settles the others' bets.
    EXPECT_EQ(allGold(), before);
    EXPECT_NE(client.account().gold, his);
    client.closeDialog();
    ASSERT_TRUE(client.until([&] { return !client.atTable(); }));
    EXPECT_EQ(client.game.user.gold, client.account().gold);
}

TEST_P(DiceAtThePortal, TheHouseCoversEveryBet) {
    betsAgainstAPoorBanker(client, true);
    EXPECT_EQ(ownBets(client), (rules::Bets{{1, 10'000}}));
    ASSERT_TRUE(client.until([&] { return seen(client).settled(); }));
    // With the bet accepted, gold and amounts must also agree after the payout.
    goldIsRight(client, real(client));
}

TEST_P(DiceAtThePortal, WhatAGuestsBankCouldNotPayIsRefusedAndTheIdleAreSeenOff) {
    // Kept from the start, because real() could no longer find the table after he has been seen
    // off.
    const practice::DiceTable& table = real(client);
    betsAgainstAPoorBanker(client, false);
    EXPECT_TRUE(ownBets(client).empty());

    ASSERT_TRUE(client.until([&] { return !client.atTable(); }));
    // He places no bet that counts, and after five rounds he loses his seat. Only Xoc Dia tells
    // him why; at Hilo no dialog appears.
    EXPECT_EQ(table.handsPlayed, 5);
    EXPECT_EQ(client.dialog(), GetParam() == GameId::XocDia ? CFS("kick_for_not_action") : "");
}

// The amounts are compared before each random bet, and the gold of the players after every round.
TEST(Evening, XocDia) {
    playEvening({.game = GameId::XocDia,
                 .move = betsNowAndThen,
                 .afterHand = goldIsRight,
                 .doubleClicks = false,
                 .checksSeats = false});
}

TEST(Evening, Hilo) {
    playEvening({.game = GameId::Hilo,
                 .move = betsNowAndThen,
                 .afterHand = goldIsRight,
                 .doubleClicks = false,
                 .checksSeats = false});
}
