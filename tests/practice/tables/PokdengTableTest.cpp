/*
 * Tests Pokdeng, where one player has the bank and the others bet against it, or against each
 * other. The message tests stack the cards, place bets while that is allowed and let the hand run
 * out by its own clock, and then compare purses. The last test plays an evening as a gambler who
 * also takes the bank.
 */
#include <gtest/gtest.h>

#include "gui/pokdeng/GameView.h"
#include "practice/tables/PokdengTable.h"
#include "support/portal/Evening.h"
#include "support/portal/TableGuests.h"
#include "support/portal/moves/PokdengMoves.h"

namespace {

using Gold = std::vector<std::int64_t>;

// Ann has the bank, and bets are being made.
struct Guests : TableGuests<practice::PokdengTable> {
    practice::PlayerPtr ann = sit("ann"), bob = sit("bob"), cem = sit("cem");

    // Nobody has to say that he is ready: two seconds after they sat down the table takes bets by
    // itself, and Ann, the first, has the bank.
    explicit Guests(std::vector<int> cards = {}) {
        stacked = std::move(cards);
        pass(2);
    }
    void bets(const practice::PlayerPtr& player, int amount) { say(player, {{"evt", "bm"}, {"M", amount}}); }
    void accepts(const practice::PlayerPtr& player, const char* from, int amount) {
        say(player, {{"evt", "bgf"}, {"data", json::Object{{"OK", true}, {"NN", from}, {"M", amount}}}});
    }
    // Steps of a quarter of a second stop close to the end, before the table can go on to another
    // hand.
    void playOut() {
        while (handRuns) pass(0.25);
    }
    Gold gold() const { return {ann->account->gold, bob->account->gold, cem->account->gold}; }
};

}  // namespace

TEST(PokdengTable, TheBetterHandWinsAtItsRate) {
    // Bob bets 100 and Cem 200. In the first case Ann takes 200 from Bob, twice his bet, and is
    // even with Cem. In the second she pays Bob five times his 100 and Cem his 200, so 5000 - 700.
    // In the third she pays Bob 300 and takes 400 from Cem.
    const struct {
        const char* what;
        std::vector<int> cards;  // Ann's two, Bob's, Cem's, and the one that Bob draws
        Gold gold;
    } hands[]{{"a banker's pok in one suit; nobody draws", {13, 6, 1, 14, 26, 32, 27}, {5200, 4800, 5000}},
              {"three alike, and a pok", {2, 16, 1, 14, 26, 7, 27}, {4300, 5500, 5200}},
              {"a run; fewer points", {5, 13, 1, 15, 9, 14, 29}, {5100, 5300, 4600}}};
    for (const auto& hand : hands) {
        Guests table(hand.cards);
        table.bets(table.bob, 100);
        table.bets(table.cem, 200);
        // He asks for a third card in each case, but a banker's pok ends the hand before he gets
        // it.
        table.say(table.bob, {{"evt", "ac"}, {"A", 1}});
        table.playOut();
        EXPECT_EQ(table.gold(), hand.gold) << hand.what;
    }
}

TEST(PokdengTable, OnlyWhatWasOfferedCanBeTakenAndOthersThirdCardsAreSecret) {
    Guests table({1, 15, 2, 17, 9, 14, 22});
    table.say(table.bob, {{"evt", "bg"}, {"NN", "cem"}, {"M", 400}});
    // The offer was 400 and not 1000, and Cem himself has offered nothing to Bob, so neither is
    // taken and Ann hears of no wager.
    table.accepts(table.cem, "bob", 1000);
    table.accepts(table.bob, "cem", 400);
    EXPECT_TRUE(table.last("ann", "bgf").IsNull());
    // Now the name and the amount are those of the offer. Bob ends up 400 and Cem down 400, while
    // Ann is where she began.
    table.accepts(table.cem, "bob", 400);
    table.bets(table.bob, -5);
    table.bets(table.cem, 0);
    table.say(table.cem, {{"evt", "ac"}, {"A", 1}});
    table.playOut();
    EXPECT_EQ(json::integer(table.last("cem", "bc")[0], "C"), 22);
    // Bob learns that Cem has drawn, but gets 0 for the card.
    EXPECT_EQ(json::integer(table.last("bob", "bc")[0], "C"), 0);
    EXPECT_EQ(table.gold(), (Gold{5000, 5400, 4600}));
}

TEST(PokdengTable, PeopleComeAndGoWhileBetsAreMade) {
    Guests table;
    table.bets(table.bob, 300);
    table.sit("dan");
    // Who comes while bets are made sits down at once, and is told who has the bank and what has
    // been bet already.
    EXPECT_EQ(table.events("dan"), (Lines{"stable", "startdealer", "bm"}));
    // She goes before the deal, so it costs her nothing, and the bank passes to Bob.
    table.leave(table.ann);
    EXPECT_EQ(json::text(table.last("dan", "startdealer"), "data"), "bob");
    table.pass(15);
    // When the time for bets is up, 100 is bet for whoever has made none.
    EXPECT_EQ(json::integer(table.last("dan", "bm"), "M"), 100);
    EXPECT_EQ(json::array(table.last("dan", "lc"), "Arr").Size(), 2U);

    // He owes each of the two who bet against him their 100, hence 4800 for him and 5100 for Cem.
    table.leave(table.bob);  // with the bank, after the deal
    EXPECT_FALSE(table.handRuns);
    EXPECT_EQ(table.gold(), (Gold{5000, 4800, 5100}));
}

TEST(PokdengAtThePortal, ALongEvening) {
    Gambler gambler;
    int banks = 0;
    // Passed by std::ref, so that the evening plays with this very gambler and not with a copy,
    // and the count read at the end is his.
    playEvening({.game = GameId::Pokdeng,
                 .move = std::ref(gambler),
                 .afterHand =
                     [&](PortalClient& client, practice::PracticeTable& table) {
                         EXPECT_EQ(client.game.user.gold, client.account().gold);
                         const bool hasBank = client.game.thisPlayer->isBanker;
                         banks += hasBank;
                         // Presses the button after hands 3, 13, 23 and so on, and again after
                         // each hand in which he had the bank.
                         if (hasBank || table.handsPlayed % 10 == 3)
                             client.table<Pokdeng_GameView>().panel->lamCaiButton->click();
                     },
                 .mostCards = 0});
    EXPECT_GT(banks, 0);
    EXPECT_GT(gambler.taken, 0);
}
