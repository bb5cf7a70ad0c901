/*
 * Taps, types and answers web requests on a football betting screen, then checks the texts in its
 * rows, the dialogs and the messages sent. The fixture opens the screen and answers its first
 * request with one undecided and two decided matches, so its tests begin from the same three rows.
 * A tap on a tab makes a request, and the rows change when the test answers it. Bets go through a
 * popup opened from the odds. The payout arithmetic is tested apart, and the last test paints the
 * tabs for the eye.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "gui/football/FootballData.h"
#include "support/Gallery.h"
#include "support/ListClient.h"

namespace {

// Scene positions for a window 1280 wide; at 1600 the gallery test moves the tabs and the field
// 160 to the right.
constexpr Vec2 matchesTab{402, 550}, betsTab{640, 550}, rankingTab{878, 550}, toggle{1170, 460};
constexpr Vec2 firstTeam{940, 300}, aDraw{1040, 300};  // of the first match
constexpr Vec2 amountField{695, 377}, ok{640, 225};
// Milliseconds since 1970: 02:40 UTC on 14 July 2017, and with the offset of seven hours the rows
// read 09:40 14/7.
const std::string kickOff = "/Date(1500000000000+0700)/";

json::Object match(int result, const std::string& teams = "Alpha - Beta") {
    return {{"Id", 77}, {"De", teams}, {"W", 8.03}, {"D", 2.35}, {"L", 2}, {"R", result}, {"T", kickOff}};
}
json::Object win(const std::string& name, const std::string& teams = "Alpha - Beta") {
    return {{"AG", 5'000'000'000}, {"U", name}, {"M", teams}, {"T", kickOff}};
}

struct Football : testing::Test, ListClient {
    Football() {
        open(Feature::Football);
        answer("/football.html?type=1", listOf({match(0), match(1), match(2)}));
    }
    // A row is a band 100 high: row 0 lies between 250 and 350, row 1 between 150 and 250.
    Texts row(int index) const { return line(250 - 100.f * index, 350 - 100.f * index); }
    void bet(Vec2 odds, const std::string& amount) {
        tap(odds);
        stage.run(0.3);
        type(amountField, amount);
    }
};

TEST_F(Football, MatchesShowOddsOrTheirResult) {
    EXPECT_EQ(game.screenState, 1003);
    EXPECT_EQ(row(0), (Texts{"09:40 14/7", "Alpha - Beta", "8.0", "2.3", "2.0"}));
    EXPECT_EQ(row(1), (Texts{"09:40 14/7", "Alpha - Beta", "Alpha " + CFS("win")}));
    EXPECT_EQ(row(2).back(), CFS("hoa"));

    tap(matchesTab);
    // Result 3 names the second team, cut at the first dash, so A-B-C gives B-C; without a dash
    // the whole text is the name. Result 4 names no team.
    answer("?type=1", listOf({match(3, "A-B-C"), match(4), match(3, "Cup")}));
    EXPECT_EQ(row(0).back(), "B-C" + CFS("win"));
    EXPECT_EQ(row(1).back(), CFS("win"));
    EXPECT_EQ(row(2).back(), "Cup" + CFS("win"));
}

TEST_F(Football, AFailedRequestKeepsTheRowsAndNonsenseEmptiesThem) {
    tap(matchesTab);
    // The body alone would be a valid empty list; the status 503 is what keeps the old rows.
    answer("?type=1", "[]", 503);
    EXPECT_EQ(row(0).size(), 5U);
    tap(matchesTab);
    answer("?type=1", "<html>");
    EXPECT_EQ(row(0), Texts{});
}

TEST_F(Football, OwnBetsAndTheRankingOfMonthOrWeek) {
    tap(betsTab);
    // The same 2.35 that reads 2.3 among the matches reads 2.4 here.
    answer("?uid=501", listOf({match(0).add("B", "Alpha").add("BV", 2.35).add("AG", 10'000)}));
    EXPECT_EQ(row(0), (Texts{"09:40 14/7", "Alpha - Beta", "Alpha (2.4): 10,000 Gold"}));

    tap(rankingTab);
    answer("?type=3", listOf({win("ann"), win("bob")}));
    EXPECT_EQ(row(1), (Texts{"2", "14/7", "Alpha - Beta", "bob", "5,000,000,000 Gold"}));
    tap(toggle);
    EXPECT_TRUE(shows(CFS("week")));
    stage.run(12.1);  // the week is late
    tap(toggle);
    // Both requests are open now. The month's answer comes first, and the week's, for a view
    // already left, must not replace it.
    answer("?type=3", listOf({win("of the month")}));
    answer("?type=2", listOf({win("of the week")}));
    EXPECT_TRUE(shows("of the month") && shows(CFS("month")));

    tap(toggle);
    answer("?type=2", "[]");
    // Coming back by the tab asks for the month again although the week was shown last.
    tap(rankingTab);
    EXPECT_EQ(lastAsked(), "/football.html?type=3");
    EXPECT_TRUE(shows(CFS("month")));
}

// Odds count in thousandths and the gold is cut to whole pieces: 999 at 1.5 is 1498.5 and pays
// 1498. As a float, 1.05 lies slightly below its written value, so cutting the raw product for 100
// would give 104. Odds of 1e30 count as 100,000.
TEST(FootballOdds, PayToTheThousandth) {
    EXPECT_EQ(payout(1000, 1.9f), 1'900);
    EXPECT_EQ(payout(999, 1.5f), 1'498);
    EXPECT_EQ(payout(100, 1.05f), 105);
    EXPECT_EQ(payout(100, -2), 0);
    EXPECT_EQ(payout(9'999'999'999, readOdds(json::parse(R"({"W":1e30})"), "W")), 999'999'999'900'000);
}

TEST_F(Football, OnlyTheAmountThatWasTypedIsBet) {
    // The largest amount is 2147483647, the top of a signed 32-bit number; one more is refused
    // with a text of its own, and nothing is sent.
    const struct {
        const char* amount;
        Texts sent;
        std::string dialog;
    } cases[]{
        {"5000", {R"({"evt":"fb","AG":5000,"Bet":2,"ID":77})"}, ""},
        {"2147483647", {R"({"evt":"fb","AG":2147483647,"Bet":2,"ID":77})"}, ""},
        {"2147483648", {}, CFS("bet_too_large")},
        {"0", {}, CFS("bongda_error1")},
        {"", {}, CFS("bongda_error1")},
    };
    for (const auto& expected : cases) {
        bet(aDraw, expected.amount);
        tap(ok);
        EXPECT_EQ(sent(), expected.sent);
        EXPECT_EQ(dialog(), expected.dialog);
        EXPECT_FALSE(sprite("img/ball_zq.png"));
        closeDialog();
        receive(R"({"evt":"fb","error":2})");  // until then he bets no more
    }
}

TEST_F(Football, ThePopupPromisesAPayoutAndBackLeadsOutStepByStep) {
    bet(firstTeam, "100000");
    EXPECT_TRUE(shows(StringUtil::fill(CFS("football_popup"), {"Alpha " + CFS("win")})));
    // The payout is read after a tap elsewhere. 100,000 at 8.03 gives 803,000; the rounded 8.0 of
    // the row would give 800,000.
    tap({400, 250});
    EXPECT_TRUE(shows("803,000 Gold"));

    stage.back();
    stage.run(0.3);
    EXPECT_FALSE(sprite("img/ball_zq.png"));
    receive(R"({"evt":"fb","error":0,"AG":54321})");
    EXPECT_EQ(dialog(), CFS("bet_success"));
    closeDialog();
    stage.back();
    stage.run(3);
    EXPECT_TRUE(opened.expired());
    EXPECT_EQ(game.screenState, 7);
    EXPECT_TRUE(shows("54,321"));
}

TEST_F(Football, ALogOutTakesThePopupAlong) {
    bet(firstTeam, "5");
    screens.onLogOut();
    EXPECT_FALSE(sprite("img/ball_zq.png"));
}

TEST_F(Football, BadListsDoNoHarm) {
    for (const std::string& list :
         spoiled({R"("Id":1)", R"("De":"A-B")", R"("W":2)", R"("R":0)", R"("B":"A")", R"("BV":2)",
                  R"("AG":5)", R"("U":"u")", "\"T\":\"" + kickOff + '"'}))
        for (const Vec2 tab : {matchesTab, betsTab, rankingTab}) {
            tap(tab);
            answer("/football.html", list);
            ASSERT_FALSE(ProgressUtil::isShown());
        }
}

TEST(FootballGallery, EveryTextCanBeRead) {
    std::vector<json::Object> matches, bets, wins;
    for (int i = 0; i < 9; ++i) {
        const std::string teams =
            i == 2 ? "Huế - Đà Nẵng" : "Borussia Mönchengladbach II - Wolverhampton Wanderers";
        matches.push_back(match(i % 2, teams));
        bets.push_back(
            match(0, teams).add("B", teams.substr(0, teams.find(" -"))).add("BV", 2.5).add("AG", 250'000));
        wins.push_back(win("Nguyễn Thị Bích Ngọc", teams));
    }
    for (const auto& [width, english] :
         {std::pair{1280.f, false}, {1280.f, true}, {1600.f, false}, {1600.f, true}}) {
        ListClient client({width, 720});
        if (english) client.texts.read(Files::read("en/config/texts.json").value());
        client.open(Feature::Football);
        client.screens.hallView->setVisible(false);
        Gallery sheet(2);
        const auto picture = [&] {
            EXPECT_EQ(unreadable(client.stage), "");
            sheet.add(client.stage.picture());
        };
        const Vec2 wider{width / 2 - 640, 0};
        client.answer("/football", "[]");
        // The matches come last, since the popup is opened from their odds afterwards.
        for (const auto& [tab, list] :
             {std::pair{betsTab, bets}, {rankingTab, wins}, {matchesTab, matches}}) {
            client.tap(tab + wider);
            client.answer("/football", listOf(list));
            picture();
        }
        client.tap(client.placeOf("8.0"));
        client.stage.run(0.3);
        client.type(amountField + wider, "9999999999");
        client.tap({1, 1});
        picture();
        sheet.savePng(
            StringUtil::fill("football-%d-%s.png", {static_cast<int>(width), english ? "en" : "vi"}));
    }
}

}  // namespace
