/*
 * Drives the lottery window by touch and checks what it shows, asks and sends. Opening it asks for
 * the latest results at once, and that request has to be answered before a test goes on to another
 * tab. Results, bets and winners come from web pages, while a bet itself goes to the game server,
 * whose answer makes the window load the bets again. The last test draws the tabs in two widths
 * and two languages and looks for texts that can't be read.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "gui/lottery/LotteryEntry.h"
#include "support/Gallery.h"
#include "support/ListClient.h"

namespace {

// Places on a stage 1280 wide. On a wider one they have to be shifted by half the difference.
constexpr Vec2 resultsTab{282, 550}, betTab{520, 550}, aboutTab{758, 550}, winnersTab{996, 550};
constexpr Vec2 x75{455, 395}, goldField{500, 320}, numberField{500, 250}, confirm{400, 170};

// The answer of the results page: a date and consecutive numbers, each followed by a semicolon.
// draw(3) holds "10000;10001;10002;".
std::string draw(int count, int first = 10'000, const std::string& date = "12/25/2015 10:00") {
    std::string numbers;
    for (int i = 0; i < count; ++i) numbers += std::to_string(first + i) + ';';
    return json::Object{{"D", date}, {"KQ", numbers}}.text();
}

struct Lottery : testing::Test, ListClient {
    Lottery() { open(Feature::Lottery); }
    void goTo(Vec2 tab, const std::string& list) {
        // The request made on opening comes first; until it is answered the window waits.
        answer("/xoso.html", "{}");
        tap(tab);
        answer("/xoso_history", list);
    }
};

TEST_F(Lottery, EachTabAsksForItsPage) {
    EXPECT_EQ(game.screenState, 1004);
    // Has no effect while the request is open; the same key closes the window at the end.
    stage.back();  // not while it waits
    answer("/xoso.html", draw(27));
    for (const auto& [tab, path] : {std::pair{betTab, "/xoso_history.html?uid=501"},
                                    {winnersTab, "/xoso_history_win.html"},
                                    {resultsTab, "/xoso.html"},
                                    {resultsTab, "/xoso.html"}}) {
        // The results tab comes twice in a row: touching the tab that is already open asks again.
        tap(tab);
        EXPECT_EQ(lastAsked(), path);
        answer(path, "", 500);
    }
    // The failed answers have not wiped out the numbers of the first one.
    EXPECT_TRUE(shows("10000"));

    const std::size_t asked = stage.requests.size();
    tap(aboutTab);
    EXPECT_EQ(stage.requests.size(), asked);
    EXPECT_TRUE(shows(CFS("xoso_tutorial")));
    EXPECT_FALSE(shows("10000"));
    stage.back();
    EXPECT_EQ(game.screenState, 7);
}

TEST_F(Lottery, EachNumberStandsInItsCell) {
    // Thirteen more than the table has cells: 10026 is the last to be shown, and the rest is
    // dropped.
    answer("/xoso.html", draw(40));
    // The date arrives with the month first and is shown with the day first; the year keeps the
    // time behind it.
    const std::string title = StringUtil::fill(CFS("title_lottery"), {25, 12, "2015 10:00"});
    EXPECT_TRUE(shows(title));
    EXPECT_FALSE(shows("10027"));
    for (const auto& [number, cell] : {std::pair{"10000", Vec2{460, 480}},
                                       {"10003", {610, 380}},
                                       {"10007", {250, 280}},
                                       {"10012", {525, 230}},
                                       {"10021", {450, 80}},
                                       {"10026", {685, 30}}})
        EXPECT_LT((placeOf(number) - (Vec2{285, 5} + cell * 0.9f)).length(), 0.1f) << number;

    tap(resultsTab);
    // No number in it at all, so the earlier draw stays, its title included.
    answer("/xoso.html", R"({"D":"1/1/2020","KQ":";"})");
    EXPECT_TRUE(shows(title) && shows("10026"));
    tap(resultsTab);
    answer("/xoso.html", R"({"D":"today","KQ":"111;;333;444"})");
    EXPECT_EQ(line(0, 460),
              (Texts{CFS("giai_dacbiet"), CFS("giai_1"), CFS("giai_2"), CFS("giai_3"), CFS("giai_4"),
                     CFS("giai_5"), CFS("giai_6"), CFS("giai_7"), "333", "111"}));
    // A date without slashes goes whole into the last place, and the first two stay empty.
    EXPECT_TRUE(shows(StringUtil::fill(CFS("title_lottery"), {"", "", "today"})));
}

TEST(LotteryEntry, TheFirstFaultIsNamed) {
    using enum LotteryEntry::Kind;
    // Each case has one fault more than it reports, or sits right at a limit. Gold is checked
    // before the number, and the missing kind before the amount owned. Twenty digits are too much
    // rather than an overflow. The least bet is 10, even if it is all he has, and the largest
    // 2,147,483,647, the highest 32-bit number.
    const struct {
        LotteryEntry entry;
        std::int64_t owned;
        const char* refusal;
    } cases[]{
        {{"", "", None}, 100, "input_bet_number"},
        {{"5", "", None}, 100, "input_bet_gold"},
        {{"1a", "12a", None}, 100, "invalid_bet_gold"},
        {{"1a", " +12", None}, 100, "invalid_bet_number"},
        {{"5", "500", None}, 100, "choose_bet_tag_first"},
        {{"5", "5", X35}, 3, "too_much_bet_gold"},
        {{"5", "99999999999999999999", X35}, 5'000'000'000, "too_much_bet_gold"},
        {{"5", "9", X75}, 100, "too_little_bet_gold"},
        {{"5", "10", X75}, 10, nullptr},
        {{"5", "2147483648", X75}, 5'000'000'000, "bet_too_large"},
        {{"5", "2147483647", X75}, 5'000'000'000, nullptr},
    };
    // An accepted bet gives a null pointer, which EXPECT_STREQ compares without reading it.
    for (const auto& [entry, owned, refusal] : cases)
        EXPECT_STREQ(entry.refusal(owned), refusal) << entry.gold;
}

TEST_F(Lottery, ABetIsSentAndThenFoundInItsColumn) {
    goTo(betTab, "[]");
    type(numberField, "5");
    type(goldField, "100");
    tap(confirm);
    EXPECT_EQ(dialog(), CFS("choose_bet_tag_first"));
    closeDialog();
    tap(x75);
    tap(confirm);
    // The single digit is sent with a zero in front, as "05".
    EXPECT_EQ(sent(), Texts{R"({"evt":"xs","T":"75","AG":100,"N":"05"})"});
    EXPECT_TRUE(ProgressUtil::isShown());

    // The server's answer makes the window ask for the bets again; the progress ends when they
    // have come.
    receive(R"({"evt":"xs","AG":99900})");
    answer("/xoso_history.html?uid=501", R"([{"T":3.5,"N":"05","AG":1234567},{"T":75,"N":"7","AG":10}])");
    EXPECT_FALSE(ProgressUtil::isShown());
    // Both bets stand in the same row: the one with 3.5 in the left column, the one with 75 in the
    // right.
    EXPECT_EQ(line(360, 390), (Texts{"05", "1,234,567 Gold", "7", "10 Gold"}));
    closeDialog();

    // The fields are empty again; the kind has stayed, and unchoosing it chooses the other.
    tap(x75);
    // The third digit is lost, for a number has two: "42" is sent.
    type(numberField, "421");
    type(goldField, "10");
    tap(confirm);
    EXPECT_EQ(sent(), Texts{R"({"evt":"xs","T":"35","AG":10,"N":"42"})"});
}

TEST_F(Lottery, WinnersAreShownFromTheTop) {
    std::vector<json::Object> winners{{{"N", "abcdefghijklmnopq"}, {"AG", 1'500'000}, {"T", "1/5/2016"}},
                                      {{"N", "abcdefghijklmnop"}, {"AG", 5'000'000'000}, {"T", "today"}}};
    // Enough entries to make the list longer than the window, so that it can be dragged.
    winners.resize(40, {{"N", "other"}});
    goTo(winnersTab, listOf(winners));
    // A name of 17 letters is cut to 14 and three dots, while the one with 16 below stays whole.
    const Texts first{"abcdefghijklmn...", "1,500,000 Gold", "5/1/2016"};
    EXPECT_EQ(line(355, 415), first);
    EXPECT_EQ(line(295, 355), (Texts{"abcdefghijklmnop", "5,000,000,000 Gold", "//today"}));

    stage.drag({600, 50}, {600, 400});
    stage.run(0.1);
    EXPECT_NE(line(355, 415), first);
    // Loading the list anew has to bring it back to its top.
    tap(winnersTab);
    answer("_win", listOf(winners));
    stage.run(1);
    EXPECT_EQ(line(355, 415), first);
}

TEST_F(Lottery, BadAndLateAnswersDoNoHarm) {
    answer("/xoso.html", "[]");
    for (const std::string& list : spoiled({R"("T":3.5)", R"("N":"05")", R"("AG":10)"}))
        for (const Vec2 tab : {resultsTab, betTab, winnersTab}) {
            tap(tab);
            answer("/xoso", list);
            ASSERT_FALSE(ProgressUtil::isShown());
        }
    tap(betTab);
    // After 12 seconds the window stops waiting, and the back key works again although the answer
    // is still out.
    stage.run(12.1);
    stage.back();
    stage.step(0);
    EXPECT_TRUE(opened.expired());
    // This progress belongs to somebody else. The late answer must not close it, nor touch the
    // window that is gone.
    ProgressUtil::show(Wait::Tables);
    answer("/xoso", "[{}]");
    EXPECT_TRUE(ProgressUtil::isShown());
}

TEST(LotteryGallery, EveryTextCanBeRead) {
    std::vector<json::Object> bets, winners;
    for (int i = 0; i < 30; ++i) {
        // The gold doubles from 10 up to 5,368,709,120, past 32 bits, hence the 10LL. So short and
        // long amounts stand next to each other.
        bets.push_back({{"T", i % 2 ? 3.5 : 75}, {"N", std::to_string(10 + 3 * i)}, {"AG", 10LL << i}});
        winners.push_back({{"N", "Nguyen Thi Bich Ngoc" + std::string(i, ' ')},
                           {"AG", 35LL << (29 - i)},
                           {"T", "12/25/2015 10:00"}});
    }
    for (const auto& [width, english] :
         {std::pair{1280.f, false}, {1280.f, true}, {1600.f, false}, {1600.f, true}}) {
        ListClient client({width, 720});
        if (english) client.texts.read(Files::read("en/config/texts.json").value());
        client.open(Feature::Lottery);
        // The hall lies behind the window, and its texts would be examined as well.
        client.screens.hallView->setVisible(false);
        Gallery sheet(2);
        client.answer("/xoso", draw(27, 73'519));
        for (const auto& [tab, page] : {std::pair{resultsTab, draw(27, 73'519)},
                                        {betTab, listOf(bets)},
                                        {aboutTab, ""},
                                        {winnersTab, listOf(winners)}}) {
            // At 1600 the tabs lie 160 further right.
            client.tap(tab + Vec2{width / 2 - 640, 0});
            // The tab with the rules asks for nothing, so there is no request to answer.
            if (!page.empty()) client.answer("/xoso", page);
            EXPECT_EQ(unreadable(client.stage), "");
            sheet.add(client.stage.picture());
        }
        sheet.savePng(
            StringUtil::fill("lottery-%d-%s.png", {static_cast<int>(width), english ? "en" : "vi"}));
    }
}

}  // namespace
