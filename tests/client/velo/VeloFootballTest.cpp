/*
 * Plays the football screen against an invented server and reads back what a player would see.
 * Answers go in as datafootball events whose type says which list they fill, taps go in as scene
 * points, and the results are label texts, colours and the requests that went out. The builders
 * below make the JSON rows, the fixture opens the screen and reads rows by their height, and the
 * gallery at the end repeats the tour in several window widths and two languages. Reading sent()
 * empties it, so a check sees what went out since the last one.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "gui/velo/football/Football_Velo_JSONParser.h"
#include "gui/velo/football/TeamsLine.h"
#include "support/Gallery.h"
#include "support/ListClient.h"

namespace {

// Scene points with y counted upwards, good for a window 1280 wide. The arrows lie 296 to either
// side of the middle, 640; the gallery works with that distance because its windows differ in
// width.
constexpr Vec2 matchesTab{500, 667.5}, betsTab{720, 667.5}, topTab{940, 667.5}, contestTab{1160, 667.5};
constexpr Vec2 leftArrow{344, 570.2}, rightArrow{936, 570.2};
// The middle of row(0): 533.6 - 84 / 2 = 491.6. The same team in the next match is 84 lower.
constexpr Vec2 teamA{890, 491.6}, teamB{1158, 491.6};  // of the first match
constexpr Vec2 amountField{620, 338.5}, ok{640, 202.6};
// The T of teams() is in milliseconds since 1970 and means 02:40 UTC on 14 July, so this text
// expects a clock seven hours ahead.
const std::string kickOff = "09:40 14/07";

json::Object teams(const std::string& a = "Alpha", const std::string& b = "Beta") {
    return {{"T", 1'500'000'000'000}, {"TeamA", a}, {"TeamB", b}};
}
// The rates are the start that a team is given: with rateA 0.5 the row reads "1/2 : 0" and Beta is
// the one who gives it.
json::Object match(int status, double rateA, double rateB, json::Object sides = teams()) {
    return sides.add("Id", 77)
        .add("Win", 3)
        .add("Lost", 0.95)
        .add("MatchStatus", status)
        .add("RateA1", rateA)
        .add("RateA2", rateB);
}
// A result outweighs the status: such a row shows the goals, 4 and 2, in place of the rates,
// whatever status the match was built with.
json::Object over(json::Object match) {
    return match.add("Result", 1).add("ResultB1", 4).add("ResultB2", 2);
}
// The stake AG is 2^32 + 5. Kept in 32 bits it would be shown as 5, so it proves that the sum
// stays whole on its way to the label.
json::Object bet(int result, int side, json::Object sides = teams()) {
    return sides.add("Result", result)
        .add("State", side)
        .add("AG", 4'294'967'301)
        .add("BetWin", 1'234'567)
        .add("DataBet", "Beta 1/2");
}
json::Object player(const std::string& name, int avatar = 5) {
    return {
        {"Username", name}, {"Score", 1200}, {"Avatar", avatar}, {"FacebookID", "fb.77"}, {"AG", 500'000}};
}
Texts request(int type) {
    return {json::Object{{"evt", "datafootball"}, {"type", type}}.text()};
}

struct VeloClient : ListClient {
    using ListClient::ListClient;
    // The list travels as text inside the event, JSON within JSON, so data has to be a complete
    // JSON text such as "[]" or "null". The step of no length gives the stage a frame without
    // moving its time on.
    void arrive(int type, const std::string& data) {
        receive(json::Object{{"evt", "datafootball"}, {"type", type}, {"data", data}}.text());
        stage.step(0);
    }
};

struct VeloFootball : testing::Test, VeloClient {
    VeloFootball() { open(Feature::VeloFootball); }
    // Answers the request made on opening first, so that the screen is no longer waiting when the
    // tab is tapped. The last call throws away the requests made on the way, and the test's own
    // checks begin with nothing sent.
    void goTo(Vec2 tab, int type, const std::vector<json::Object>& rows) {
        arrive(1, "[]");
        tap(tab);
        arrive(type, listOf(rows));
        sent();
    }
    // Rows are bands 84 high, counted down from top: row(0) reaches from 449.6 to 533.6, row(1)
    // from 365.6 to 449.6. The contest's rows begin lower, at 440.
    Texts row(int index, float top = 533.6f) const {
        return line(top - 84.f * (index + 1), top - 84.f * index);
    }
    Texts contestRow() const { return row(0, 440); }
    // The search serves as a walk over the scene: the function never says that it has found its
    // node, so no label is passed over. The limit of 520 keeps out whatever stands above the rows,
    // such as the tabs.
    Texts yellow() {
        Texts texts;
        stage.find([&texts](const Node& node) {
            const auto* label = dynamic_cast<const Label*>(&node);
            if (label && label->shown() && label->color() == markedYellow && label->toScene({}).y < 520)
                texts.push_back(label->text());
            return false;
        });
        return texts;
    }
};

TEST_F(VeloFootball, AListIsAskedForUntilItHasCome) {
    EXPECT_EQ(sent(), request(1));
    EXPECT_TRUE(ProgressUtil::isShown());
    EXPECT_EQ(line(0, 600), Texts{});
    EXPECT_EQ(game.screenState, 1003);
    // Even an answer without a list ends the waiting and lets the headings appear.
    receive(R"({"evt":"datafootball","type":1,"data":null})");
    EXPECT_FALSE(ProgressUtil::isShown());
    EXPECT_EQ(line(0, 600), (Texts{CFS("thoi_gian"), CFS("tran"), CFS("cuoc")}));

    tap(topTab);
    EXPECT_EQ(sent(), request(3));
    stage.run(12.1);  // lost
    // The request for the top was lost, so after 12.1 seconds the tab asks again, and no more once
    // its list is there. The player's own bets are asked for at both taps although the first was
    // answered, and the matches, which came at the start, are not.
    for (const auto& [tab, type, asks] : {std::tuple{topTab, 3, true},
                                          {topTab, 3, false},
                                          {betsTab, 2, true},
                                          {betsTab, 2, true},
                                          {matchesTab, 1, false}}) {
        tap(tab);
        EXPECT_EQ(sent(), asks ? request(type) : Texts{}) << type;
        arrive(type, "[]");
    }

    tap(topTab);
    arrive(1, listOf({match(1, 0, 0)}));
    EXPECT_TRUE(shows("Alpha"));  // matches come to the front
    // Unlike an empty list, null leaves the rows that are there in place.
    arrive(1, "null");
    EXPECT_TRUE(shows("Alpha"));
}

TEST_F(VeloFootball, AMatchIsOpenClosedHiddenOrOver) {
    // Status 1 and 2 show the rates and odds, status 3 leaves the odds out. The fourth match has
    // status 3 as well, but its result is shown.
    arrive(1, listOf({match(1, 0.5, 0), match(2, 0, 1.25), match(3, 0, 0), over(match(3, 0.5, 0))}));
    EXPECT_EQ(row(0), (Texts{kickOff, "Alpha", "-", "Beta", "3.00", "1/2 : 0", "0.95"}));
    EXPECT_EQ(row(1), (Texts{kickOff, "Alpha", "-", "Beta", "3.00", "0 : 1 1/4", "0.95"}));
    EXPECT_EQ(row(2), (Texts{kickOff, "Alpha", "-", "Beta", "0 : 0"}));
    EXPECT_EQ(row(3), (Texts{kickOff, "Alpha", "-", "Beta", "4", "-", "2"}));
    // Yellow marks the team that gives the start, with its odds or its goals: Beta in the first
    // and last rows, Alpha in the second, nobody where the odds are hidden.
    EXPECT_EQ(yellow(), (Texts{"Beta", "3.00", "0.95", "Alpha", "3.00", "0.95", "Beta", "2"}));
    EXPECT_NEAR(placeOf(kickOff).x, 128, 0.1);
    // The second match has status 2, so touching its team must open no dialog.
    tap(teamA - Vec2{0, 84});
    EXPECT_FALSE(sprite("img/dialog.png"));
}

// A number that is no multiple of a quarter is written as 0 and not rounded: 1.3 becomes neither
// "1" nor "1 1/4". Below zero, whole numbers are written and -0.5 gives 0.
TEST(VeloHandicap, IsWrittenInQuarters) {
    for (const auto& [goals, text] : {std::pair{0., "0"},
                                      {2., "2"},
                                      {-1., "-1"},
                                      {0.25, "1/4"},
                                      {0.75, "3/4"},
                                      {2.5, "2 1/2"},
                                      {0.3, "0"},
                                      {1.3, "0"},
                                      {-0.5, "0"}})
        EXPECT_EQ(Football_Velo_JSONParser::convertRate(goals), text) << goals;
}

TEST_F(VeloFootball, ABetGoesOutWithTheMatchThatWasTouched) {
    const auto promises = [this](std::int64_t gold) {
        return shows(StringUtil::fill(CFS("du_doan"), {gold}));
    };
    goTo(matchesTab, 1, {match(1, 0, 0.75)});
    tap(teamB);
    EXPECT_TRUE(shows(" ( 0.95 )") && shows(" 3/4") && promises(0));
    type(amountField, "1000");
    // 1000 at the 0.95 of Beta, who is given the start.
    EXPECT_TRUE(promises(950));
    // The list is replaced while the dialog is open. The bet must still carry ID 77, the match
    // that was touched, and not 78, which now lies in its row.
    arrive(1, listOf({teams().add("Id", 78).add("Win", 3)}));
    tap({250, 200});  // on the board
    tap(ok);
    EXPECT_EQ(sent(), Texts{R"({"evt":"betfootball","AG":1000,"Bet":3,"ID":77})"});

    tap(teamA);
    // The field keeps nine digits: 999,999,999 at 3.00 is 2,999,999,997, which is more than a
    // signed 32-bit number holds.
    type(amountField, "9999999999");
    EXPECT_TRUE(promises(2'999'999'997));
    // A tap beside the board closes the dialog, while the one on the board above left it open.
    tap({50, 50});
    EXPECT_FALSE(sprite("img/dialog.png"));
    tap(teamA);
    // A bet of nothing closes the dialog like any other but sends no request.
    type(amountField, "0");
    tap(ok);
    EXPECT_FALSE(sprite("img/dialog.png"));
    EXPECT_EQ(sent(), Texts{});
}

TEST_F(VeloFootball, ABetNamesFirstWhoGivesTheStart) {
    const std::string gives = ' ' + CFS("chap") + "  ";
    // The giver is named first, so a rate for Alpha puts Beta in front. With no start on either
    // side the first team takes that place.
    for (const auto& [a, b, says] : {std::tuple{0., 0.75, Texts{"Alpha", gives, "Beta", " 3/4"}},
                                     {1., 0., Texts{"Beta", gives, "Alpha", " 1"}},
                                     {0., 0., Texts{"Alpha", gives, "Beta", " 0"}}}) {
        arrive(1, listOf({match(1, a, b)}));
        tap(teamB);
        // The first label in this band is not part of the sentence about the teams and is dropped
        // before comparing.
        Texts sentence = line(425, 440);
        sentence.erase(sentence.begin());
        EXPECT_EQ(sentence, says);
        tap({50, 50});
    }
}

TEST_F(VeloFootball, TheAnswerToABetNeedsNoScreen) {
    goTo(matchesTab, 1, {match(1, 0, 0)});
    tap(teamA);
    // The first step back closes only the dialog, the second leaves the football screen.
    stage.back();
    EXPECT_FALSE(sprite("img/dialog.png"));
    EXPECT_EQ(game.screenState, 1003);
    stage.back();
    EXPECT_EQ(game.screenState, 7);

    // The server's words are shown as they are: a %s among them must not be taken for a place to
    // fill in.
    receive(R"({"evt":"betfootball","Cmd":"%s","AG":12000})");
    EXPECT_EQ(dialog(), "%s");
    EXPECT_TRUE(shows("12,000")) << "on the top bar";
    // An answer without AG leaves the gold as it was and does not set it to 0.
    receive(R"({"evt":"betfootball","Cmd":"x"})");
    EXPECT_EQ(game.user.gold, 12'000);
}

TEST_F(VeloFootball, OwnBetsSayHowTheyEnded) {
    // Result 3 has no outcome yet and shows the stake; 1, 0 and 2 show a word for the outcome and
    // BetWin instead. State picks the yellow team, 1 for Alpha and 2 for Beta, and 0 marks none.
    goTo(betsTab, 2, {bet(3, 2), bet(1, 1), bet(0, 0), bet(2, 0)});
    const auto upperLine = [this](int row) { return line(500 - 84.f * row, 530 - 84.f * row); };
    EXPECT_EQ(upperLine(0), Texts{"4,294,967,301"});
    EXPECT_EQ(upperLine(1), (Texts{CFS("win"), "1,234,567"}));
    EXPECT_EQ(upperLine(2), (Texts{CFS("hoa"), "1,234,567"}));
    EXPECT_EQ(upperLine(3), (Texts{CFS("xito_thua"), "1,234,567"}));
    EXPECT_EQ(line(450, 480), Texts{"Beta 1/2"});
    EXPECT_EQ(yellow(), (Texts{"Beta", "Alpha", CFS("win"), "1,234,567"}));
}

TEST_F(VeloFootball, TheTopRanksByPlaceAndCutsNames) {
    // The rows carry no place, so "5" must come from the position in the list. Forty wide letters
    // do not fit, and the cut name has to end inside the window.
    goTo(topTab, 3, std::vector(5, bet(0, 1).add("Username", std::string(40, 'W'))));
    EXPECT_EQ(row(4).front(), "5");
    const std::string name = line(500, 530).at(0);
    EXPECT_TRUE(name.ends_with("W.."));
    EXPECT_LE(stage.shown(name)->boundingBox().right(), 1280);
}

TEST_F(VeloFootball, TheContestHasFourTablesAndOneSelector) {
    config.avatarBuild = "/avatars/%avaNO%.png";
    goTo(contestTab, 6, {player("ann"), player("bob", 1005)});
    EXPECT_EQ(contestRow(), (Texts{"1", "ann", "1,200"}));
    // Both rows have a FacebookID, yet two kinds of address are asked for: one with the 77 of
    // "fb.77", one from the template above with 6 as its number.
    EXPECT_TRUE(stage.answer("/77/picture", "") && stage.answer("/avatars/6.png", ""));
    EXPECT_EQ(stage.shown(CFS("month"))->scale(), 0.75f);
    EXPECT_EQ(stage.shown(CFS("week_ago"))->color(), (Color{95, 95, 95}));

    tap(leftArrow);
    EXPECT_EQ(sent(), request(5));
    stage.run(12.1);
    tap(rightArrow);
    // The answer comes after the player has gone back to the first table. It is kept for its own
    // table and must not overwrite the rows in front.
    arrive(5, listOf({player("late")}));
    EXPECT_EQ(contestRow(), (Texts{"1", "ann", "1,200"}));
    // Fills the leftmost table beforehand, so that going there asks for nothing, as the last check
    // demands.
    arrive(4, "[]");
    tap(leftArrow);
    EXPECT_EQ(contestRow(), (Texts{"1", "late", "1,200", "500,000"}));
    // The next taps fall into the slide that has just begun; the selector must still end with a
    // caption exactly in the middle.
    stage.step(0.03);
    tap(leftArrow);
    tap(leftArrow);  // beyond the end
    stage.run(0.2);
    EXPECT_NEAR(placeOf(CFS("week_ago")).x, 640, 0.01);

    tap(contestTab);
    stage.step(0);
    EXPECT_NEAR(placeOf(CFS("week")).x, 640, 0.01);
    // Four captions after coming back mean that no second selector was laid over the first.
    EXPECT_EQ(line(550, 590).size(), 4U);
    EXPECT_EQ(sent(), Texts{});
}

TEST_F(VeloFootball, BadAndStrayAnswersDoNoHarm) {
    // Nothing is compared here: the loop passes if the lists, also under the types 0 and 9, are
    // taken without a crash.
    for (const std::string& list :
         spoiled({R"("T":1)", R"("TeamA":"a")", R"("Win":2)", R"("RateA1":1)", R"("Result":0)", R"("AG":5)",
                  R"("Username":"u")", R"("Avatar":5)", R"("Score":5)"}))
        for (const int type : {0, 2, 3, 4, 9, 1}) arrive(type, list);
    receive(R"({"evt":"datafootball","type":"1","data":{}})");

    ProgressUtil::show(Wait::Tables);  // somebody else's
    arrive(1, "[]");
    // The chat takes the place of the football screen under a tag that both use, so finding
    // something there does not prove that it is football. The wait shown by others must outlast
    // the answer.
    opened.lock()->remove();
    TestClient::open<TestLobbyChat>(tags::chatOrFootball);
    arrive(1, "[]");
    EXPECT_TRUE(ProgressUtil::isShown());
}

struct VeloFootballGallery : testing::TestWithParam<std::tuple<int, bool>> {};

TEST_P(VeloFootballGallery, EveryTextCanBeRead) {
    const auto [width, english] = GetParam();
    const auto w = static_cast<float>(width);
    VeloClient client({w, 720});
    if (english) client.texts.read(Files::read("en/config/texts.json").value());
    client.open(Feature::VeloFootball);
    client.screens.hallView->setVisible(false);
    Gallery sheet(2);
    const auto picture = [&] {
        client.stage.run(0.2);
        EXPECT_EQ(unreadable(client.stage), "");
        sheet.add(client.stage.picture(0.75f));
    };
    // Finds the tab by its caption, since the tabs do not stand at the same points in all widths.
    const auto visit = [&](const char* tab, int type, const std::vector<json::Object>& rows) {
        client.tap(client.placeOf(CFS(tab)));
        client.arrive(type, listOf(rows));
    };
    const json::Object longOnes = teams("Borussia Mönchengladbach II", "Wolverhampton Wanderers");
    const std::string longName = "Nguyễn Thị Bích Ngọc Trần Văn Hoàng Long";

    client.arrive(1, listOf({match(1, 1.75, 0, longOnes), match(2, 0, 0.5), match(3, 0, 0),
                             over(match(1, 0, 1, longOnes)), match(1, 1.25, 2.75)}));
    picture();
    client.tap(client.placeOf("3.00"));
    // The dialog stays in the middle, so the field moves by half the difference in width: at 960
    // it is 160 further left, at 1600 160 further right.
    client.type(amountField + Vec2{w / 2 - 640, 0}, "999999999");
    picture();
    client.tap({1, 1});
    visit("history_foot", 2, {bet(3, 1, longOnes), bet(1, 2), bet(0, 1), bet(2, 2, longOnes)});
    picture();
    visit("top_football", 3,
          {bet(0, 1, longOnes).add("Username", longName), bet(0, 2).add("Username", "ann")});
    picture();
    visit("lb_du_doan", 6, {});
    // The other tables get their rows in advance, so the arrows below lead from the empty table 6
    // to filled ones.
    for (const int type : {4, 5, 7})
        client.arrive(type, listOf({player(longName), player("ann"), player("bob")}));
    client.tap({w / 2 + 296, 570});
    picture();
    for (int i = 0; i < 3; ++i) client.tap({w / 2 - 296, 570});
    picture();
    sheet.savePng(StringUtil::fill("velo-football-%d-%s.png", {width, english ? "en" : "vi"}));
}

INSTANTIATE_TEST_SUITE_P(Windows, VeloFootballGallery,
                         testing::Combine(testing::Values(960, 1280, 1600), testing::Bool()));

}  // namespace
