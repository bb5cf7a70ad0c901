// What both games do alike.
#include <gtest/gtest.h>

#include "support/DiceClient.h"

namespace {

// GoogleTest sets the parameter before it builds the fixture, so the members can already use it.
// Every test gets a client of its own.
struct BothDiceGames : testing::TestWithParam<int> {
    DiceClient client{GetParam()};
    const double result = GetParam() == GameId::Hilo ? 13.1 : 4;  // seconds until it is settled
};
// Names the runs after the game, so that a failure tells which one it was.
INSTANTIATE_TEST_SUITE_P(, BothDiceGames, testing::Values(GameId::XocDia, GameId::Hilo),
                         [](const auto& game) { return game.param == GameId::Hilo ? "Hilo" : "XocDia"; });

}  // namespace

TEST_P(BothDiceGames, ABetIsOnlyAskedForAndTakesItsGoldWhenTheServerTellsIt) {
    EXPECT_EQ(client.touches(6), Texts{});
    EXPECT_EQ(client.popup(), CFS("xocdia_status0"));
    client.starts();
    for (const char* chip : {"2K", "3K", "10K", "20K"}) EXPECT_TRUE(client.shows(chip)) << chip;
    // The touch is only a request: the gold stays at 150,000 until the bet message below takes
    // 2000 from it.
    EXPECT_EQ(client.touches(6), Texts{betOf("2000", "6")});
    EXPECT_EQ(client.gold(), 150'000);

    client.bets("me", "6", "2000");
    client.bets("B", "6", "500");
    EXPECT_EQ(client.gold(), 148'000);
    // The sum of all bets stands before the own part: 2000 + 500 against 2000.
    EXPECT_EQ(client.amounts(), (Amounts{{6, "2.5K/2K"}}));
    client.tap(client.panel().chip(ChipPanel::allIn));
    EXPECT_EQ(client.touches(1), Texts{betOf("148000", "1")});

    client.cancels("B");
    EXPECT_EQ(client.amounts(), (Amounts{{6, "2K/2K"}}));
    EXPECT_EQ(client.table().seatOf("B")->player->gold, 100'000);
    EXPECT_EQ(client.presses(client.panel().cancel), Texts{R"({"evt":"unbet","N":0})"});
    client.cancels("me");
    // The second cancel finds no bet and mustn't give 2000 back again; the all-in request for
    // 150000 below proves it.
    client.cancels("me");
    client.wait(0.3);
    EXPECT_EQ(client.amounts(), Amounts{});
    EXPECT_TRUE(client.chips().empty());
    EXPECT_EQ(client.touches(1), Texts{betOf("150000", "1")});

    client.bets("me", "1", "150000");
    client.tap(client.panel().chip(0));
    // All the gold is on the table now, so even the smallest chip sends nothing.
    EXPECT_EQ(client.touches(1), Texts{});
    EXPECT_EQ(client.popup(), CFS("not_gold_to_bet"));
}

TEST_P(BothDiceGames, AChipKeepsItsWorthUntilTheResult) {
    client.starts();
    client.hear({{"evt", "am"}, {"N", "me"}, {"M", 100'000'000}});
    client.wait(9.1);
    client.joins("C");
    client.banks("C");
    EXPECT_EQ(client.gold(), 100'150'000);
    // New gold, a newcomer and a new banker all leave this chip at 2000, so its worth can't change
    // under the player's finger. Only the all-in chip follows the gold at once.
    EXPECT_EQ(client.touches(6), Texts{betOf("2000", "6")});
    client.tap(client.panel().chip(ChipPanel::allIn));
    EXPECT_EQ(client.touches(6), Texts{betOf("100150000", "6")});
    client.finishes({client.row("me", 1, 100'150'001)});
    // The chips are worked out anew when the result is settled, which takes Hilo its full time.
    if (GetParam() == GameId::Hilo) client.wait(result);
    EXPECT_TRUE(client.shows("2M"));
}

// The server would read a larger amount as another one.
TEST_P(BothDiceGames, NoBetIsAboveTheLargest) {
    client.snapshot("stable", {{"me", {{"AG", 9'000'000'000}}}, "A"});
    client.starts();
    // 2147483647 is the largest signed number of 32 bits. Gold of 9,000,000,000 is above it, so
    // all-in is cut down to that.
    client.tap(client.panel().chip(ChipPanel::allIn));
    EXPECT_EQ(client.touches(1), Texts{betOf("2147483647", "1")});
    // Two such bets make 4,294,967,294 on one spot. Doubling or repeating them is refused as a
    // whole, not cut down as all-in is.
    for (int times = 0; times < 2; ++times) client.bets("me", "1", "2147483647");
    EXPECT_EQ(client.presses(client.panel().twice), Texts{});
    EXPECT_EQ(client.popup(), CFS("bet_too_large"));
    client.finishes({client.row("me", 1, 2'000'000'000)});
    client.wait(result + 2);
    client.starts();
    // Clears the earlier popup, so that the text checked below can only come from the press on
    // again.
    SystemPopup::remove();
    EXPECT_EQ(client.presses(client.panel().again), Texts{});
    EXPECT_EQ(client.popup(), CFS("bet_too_large"));
}

TEST_P(BothDiceGames, WhatIsNoBetMovesNoGold) {
    client.starts();
    // None of the five pairs counts: 0 and 30 are no spots, 0 and -5 are no stakes, and spot 3 has
    // no amount at all.
    client.bets("me", "0;30;1;2;3", "100;100;0;-5");
    client.bets("nobody", "1", "100");
    EXPECT_EQ(client.gold(), 150'000);
    EXPECT_TRUE(client.chips().empty());

    client.bets("me", "1", "100");
    client.finishes({client.row("me", -100, 149'900)});
    // Both messages come too late. The 149,900 of the result already includes the loss, so neither
    // may touch the gold or lay chips.
    client.cancels("me");
    client.bets("me", "2", "100");
    client.wait(result + 2);
    EXPECT_EQ(client.gold(), 149'900);
    EXPECT_EQ(client.amounts(), Amounts{});
    EXPECT_TRUE(client.chips().empty());

    // Emptied so that whatever is heard from here on belongs to the second result.
    client.stage.sounds.clear();
    client.finishes({client.row("me", 100, 777)});
    client.wait(result);
    EXPECT_EQ(client.gold(), 777);
    EXPECT_TRUE(client.stage.sounds.empty()) << "a second result is gold only";
}

TEST_P(BothDiceGames, AgainWorksOnceARoundAndOnceMoreAfterAnOwnCancel) {
    // Counts the requests that one press sends: 1 if the bets are repeated, 0 if the press is
    // refused.
    const auto again = [this] { return client.presses(client.panel().again).size(); };
    client.starts();
    EXPECT_EQ(again(), 0U);
    client.bets("me", "3", "200");
    client.finishes({client.row("me", -200, 149'800)});
    EXPECT_EQ(again(), 0U);
    client.starts();
    EXPECT_EQ(again(), 1U);
    client.bets("me", "3", "200");
    // Somebody else's cancel doesn't bring the repeat back; the own one below does.
    client.cancels("B");
    EXPECT_EQ(again(), 0U);
    client.cancels("me");
    EXPECT_EQ(again(), 1U);

    client.finishes();
    client.starts();
    // The own bet was cancelled, so the last round had none. Hilo still remembers the 200 from
    // before it, XocDia doesn't.
    EXPECT_EQ(again(), GetParam() == GameId::Hilo ? 1U : 0U) << "after a round without own bets";

    client.bets("me", "3", "200");
    // 199 is one short of the 200 to be repeated. Both games refuse, but one tells it in a popup
    // and the other in a dialog.
    client.finishes({client.row("me", -200, 199)});
    client.starts();
    EXPECT_EQ(again(), 0U);
    if (GetParam() == GameId::Hilo)
        EXPECT_EQ(client.popup(), CFS("not_gold_to_bet"));
    else
        EXPECT_EQ(client.dialog(), CFS("not_enought_gold"));
}

TEST_P(BothDiceGames, TheBankIsTakenBetweenRoundsAndGivenBackByWhoIsLeftAlone) {
    const ChipPanel& panel = client.panel();
    EXPECT_EQ(client.presses(panel.bank), Texts{R"({"evt":"dealer"})"});
    client.banks("me");
    EXPECT_EQ(client.popup(), "me đang làm cái.");
    EXPECT_TRUE(client.says("huy_cai"));
    // Whoever holds the bank can't bet, so these buttons stay hidden until banks("") leaves the
    // table without a banker.
    for (const auto& button : {panel.chip(0), panel.twice, panel.again, panel.cancel})
        EXPECT_FALSE(button->shown());
    EXPECT_TRUE(client.seatView("me").getIsHost());
    EXPECT_FALSE(client.seatView("A").getIsHost());
    EXPECT_EQ(client.presses(panel.bank), Texts{R"({"evt":"canceldealer"})"});
    client.banks("");
    EXPECT_TRUE(panel.chip(0)->shown() && client.says("lam_cai"));

    client.banks("me");
    client.starts();
    EXPECT_FALSE(panel.bank->shown());
    EXPECT_FALSE(client.table().idleFlag);
    client.finishes();
    EXPECT_EQ(client.table().state(), SeatedTable::Waiting);
    // Hilo is still showing its result here and brings the button back only when that is settled.
    EXPECT_EQ(panel.bank->shown(), GetParam() == GameId::XocDia);
    client.leaves("A");
    client.leaves("B");
    // People who leave during a result keep their seats until it is settled, so he isn't alone
    // yet.
    EXPECT_EQ(client.sent(), Texts{});
    client.wait(result + 0.1);
    // B has gone already. Hearing it again mustn't send a second request, and the list below holds
    // exactly one.
    client.leaves("B");
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"canceldealer"})"});
    EXPECT_FALSE(panel.bank->shown());
    client.joins("C");
    EXPECT_TRUE(panel.bank->shown());
}

TEST_P(BothDiceGames, PeopleComeAndGoAtOnceButForAResult) {
    client.starts();
    client.joins("C");
    client.bets("C", "2", "100");
    EXPECT_EQ(client.amounts(), (Amounts{{2, "100"}}));
    // While the round runs, his seat, bet and chips go at once.
    client.leaves("C");
    EXPECT_EQ(client.seated(), (Texts{"A", "me", "B"}));
    EXPECT_EQ(client.amounts(), Amounts{});
    EXPECT_TRUE(client.chips().empty());

    client.finishes();
    client.wait(1);
    client.leaves("A");
    client.leaves("B");
    client.wait(2);
    // B is back before the result is settled, which undoes his leaving; A stays away. The waits
    // add up to result - 0.1 and then result + 0.1, so the two looks lie just before and just
    // after that moment.
    client.joins("B");
    client.joins("C");
    client.banks("C");
    EXPECT_TRUE(client.seatView("C").getIsHost());
    client.wait(result - 3.1);
    EXPECT_EQ(client.seated(), (Texts{"A", "me", "B", "C"}));
    client.wait(0.2);
    EXPECT_EQ(client.seated(), (Texts{"me", "B", "C"}));
}

TEST_P(BothDiceGames, WhoComesToAFullTableSitsWhereSomebodyHasLeft) {
    client.starts();
    for (const char* name : {"C", "D", "E", "F", "G", "H"}) client.joins(name);
    client.finishes();
    client.leaves("D");
    EXPECT_EQ(client.seated(), (Texts{"A", "me", "B", "C", "D", "E", "F", "G", "H"}));
    client.joins("I");
    EXPECT_EQ(client.seated(), (Texts{"A", "me", "B", "C", "I", "E", "F", "G", "H"}));
}

TEST_P(BothDiceGames, BackInARoundIsAPromiseThatIsKeptWhenItIsSettled) {
    client.starts();
    client.stage.back();
    if (GetParam() == GameId::Hilo)
        EXPECT_EQ(client.popup(), CFS("waiting_back"));
    else
        EXPECT_EQ(client.dialog(), CFS("loguot_table_after_finish"));
    client.closeDialog();
    client.finishes();
    // The looks 0.1 seconds before and after settling show that the request goes out by itself and
    // not early.
    client.wait(result - 0.1);
    EXPECT_EQ(client.sent(), Texts{});
    client.wait(0.2);
    EXPECT_EQ(client.sent(), leaveRequest);
    client.letGo();
    EXPECT_FALSE(client.atTable());
    EXPECT_EQ(client.dialog(), "");
}

TEST_P(BothDiceGames, ASnapshotReplacesPeopleGoldAndBets) {
    // Two bets on spot 1 make 300 for each of the two players, so 600 in all. The second pass
    // proves that a snapshot replaces what was there: adding would double both sums.
    const std::vector<json::Object> bets{{{"N", 1}, {"M", 100}}, {{"N", 1}, {"M", 200}}};
    client.starts();
    client.bets("me", "2", "500");
    for (int times = 0; times < 2; ++times) {
        client.snapshot("stable", {{"C", {{"Arr", bets}}}, {"me", {{"AG", 9000}, {"Arr", bets}}}},
                        {{"S", 1}});
        EXPECT_EQ(client.seated(), (Texts{"C", "me"}));
        EXPECT_EQ(client.amounts(), (Amounts{{1, "600/300"}}));
        EXPECT_EQ(client.gold(), 9000);
        EXPECT_EQ(client.popup(), CFS("xocdia_status1"));
    }
    client.snapshot("stable", {"C", "me"}, {{"S", 0}});
    EXPECT_TRUE(client.table().settled() && client.chips().empty() && client.panel().bank->shown());
    EXPECT_EQ(client.amounts(), Amounts{});

    // A vtable message changes nothing for somebody who already sits at the table.
    client.snapshot("vtable", {"D"});
    EXPECT_EQ(client.seated(), (Texts{"C", "me"}));
}

TEST_P(BothDiceGames, OnlyARunningRoundHoldsHim) {
    for (const int status : {0, 1, 2, 3}) {
        // Status 2 still belongs to the round in XocDia, but no longer in Hilo.
        const bool runs = status == 1 || (status == 2 && GetParam() == GameId::XocDia);
        client.snapshot("stable", {"A", "me"}, {{"S", status}});
        EXPECT_EQ(client.table().betsOpen(), runs) << status;
        EXPECT_EQ(client.panel().bank->shown(), !runs) << status;
        // Takes away earlier requests, so that the next check sees only what the back key sends.
        client.sent();
        client.stage.back();
        EXPECT_EQ(client.sent(), runs ? Texts{} : leaveRequest) << status;
        // An open dialog would take the back key of the next pass.
        if (DialogUtil::isShown()) client.closeDialog();
    }
}

TEST(ChipValues, ArePartsOfTheOwnGold) {
    const auto chips = DiceTable::getValue;
    using Gold = std::vector<std::int64_t>;
    EXPECT_EQ(chips(9'999), (Gold{100, 200, 500, 1'000, 9'999}));
    EXPECT_EQ(chips(10'000), (Gold{100, 200, 500, 1'000, 10'000}));
    // These are 2, 3, 10 and 20 percent of 100,000, the largest power of ten within the gold. The
    // last chip is the whole gold in every case.
    EXPECT_EQ(chips(150'000), (Gold{2'000, 3'000, 10'000, 20'000, 150'000}));
    EXPECT_EQ(chips(123'456'789), (Gold{2'000'000, 3'000'000, 10'000'000, 20'000'000, 123'456'789}));
    EXPECT_EQ(chips(6'000'000'000),
              (Gold{100'000'000, 200'000'000, 300'000'000, 500'000'000, 6'000'000'000}));
    // The four parts stop at 500,000,000 each, however much gold there is.
    EXPECT_EQ(chips(60'000'000'000),
              (Gold{500'000'000, 500'000'000, 500'000'000, 500'000'000, 60'000'000'000}));
}
