/*
 * Opens the ranking boards in a lobby client whose web addresses are made up, then plays the
 * servers' part. A board asks for its list when it or a tab opens, and a test answers through
 * answer() or, for the board that asks the game server, calls onRefresh() itself. Rows are counted
 * in the list on stage, so only what reaches the screen matters. The last test draws each board in
 * three window widths.
 */
#include "config/Avatars.h"
#include "engine/base/Files.h"
#include "engine/widgets/ListView.h"
#include "gui/Features.h"
#include "gui/ranking/Leaderboard.h"
#include "support/Gallery.h"
#include "support/LobbyClient.h"

namespace {

// Row i has the figure 9,000,000 - 1,234 * i, so row 3 reads 8,996,298. Name and figure are
// written under two keys each, which lets one body serve lists that read either key. Long accented
// names alternate with short ones.
std::string lines(int count) {
    std::vector<json::Object> all;
    for (int i = 0; i < count; ++i) {
        const std::string name = i % 2 ? "player" + std::to_string(i) : "Nguyễn Thị Hồng Nhung Phương Thảo";
        const int figure = 9'000'000 - 1'234 * i;
        all.push_back({{"N", name}, {"NLQ", name}, {"A", figure}, {"M", figure}, {"Av", i}});
    }
    return json::Object::Part(all).text();
}

struct Reader : LobbyClient {
    explicit Reader(float width = 1280) : LobbyClient({width, 720}) {
        enterHall();
        // Entering the hall may already ask for things; they are dropped so that a test counts
        // only the requests of its board.
        stage.requests.clear();
        config.avatarBuild = "http://a/%avaNO%.png";
        config.url_dungsi_homqua = "http://r/yesterday";
        config.url_dungsi_thang = "http://r/month";
        config.url_dungsi_gioithieu = "http://r/about";
        config.url_caothu_ngay = "http://r/day?g=";
    }
    bool answer(const std::string& address, const std::string& body) {
        const bool asked = stage.answer(address, body);
        stage.step(0);
        return asked;
    }
    void choose(const char* tab) { stage.touch(stage.shown(CFS(tab))); }
    std::shared_ptr<Leaderboard> openTopGamers() {
        const auto board = make<Leaderboard>(Rankings::TopGameView_Velo);
        screens.showAbove(board);
        return board;
    }
    // The list is known by its grandparent, a Leaderboard, so other lists on stage do not count.
    // Call it only while a board is open.
    std::size_t rows() {
        const auto list = stage.find([](const Node& node) {
            return dynamic_cast<const ListView*>(&node) &&
                   dynamic_cast<const Leaderboard*>(node.parent()->parent());
        });
        return std::static_pointer_cast<ListView>(list)->rows().size();
    }
};

struct LeaderboardTest : Reader, testing::Test {};

TEST_F(LeaderboardTest, ListsAndTheirPicturesComeInTurn) {
    openFeature(Feature::Champions);
    EXPECT_EQ(analyst.events, Texts{"ThanBaiClick"});
    EXPECT_FALSE(shows("http://r/about"));
    ASSERT_TRUE(answer("yesterday", lines(30)));
    EXPECT_EQ(rows(), 30U);
    choose("yesterday");
    EXPECT_EQ(rows(), 30U) << "the chosen tab only clicks";

    // The middle of the third of six equal slots: 1280 / 6 = 213.33, and 106.67 is half of that.
    stage.touch({106.67f + 2 * 213.33f, 550});
    // Only the request for the month stays. The count is then 1 + shown, which proves that a
    // picture is asked for only after the one before it has come, and that none follows the
    // twentieth.
    stage.requests.erase(stage.requests.begin(), stage.requests.end() - 1);
    ASSERT_TRUE(answer("month", lines(30)));
    EXPECT_EQ(rows(), 20U);
    const std::string picture = Files::read("avatars/5.png").value();
    for (std::size_t shown = 1; shown <= 20; ++shown) {
        ASSERT_EQ(stage.requests.size(), 1 + shown);
        ASSERT_TRUE(answer("http://a/" + std::to_string(shown) + ".png", picture));
    }
    EXPECT_EQ(stage.requests.size(), 21U);

    choose("gioi_thieu");
    EXPECT_TRUE(shows("http://r/about"));
    EXPECT_FALSE(shows(CFS("stt")));
}

TEST_F(LeaderboardTest, ALateListDisturbsNobody) {
    openFeature(Feature::Champions);
    stage.run(12.1);
    SystemPopup::remove();
    choose("month");
    // The month is still awaited here, so the old list may neither fill the rows nor take the
    // progress sign away. Whether the request was still open is left unchecked.
    answer("yesterday", lines(3));
    EXPECT_EQ(rows(), 0U);
    EXPECT_TRUE(ProgressUtil::isShown());
    stage.run(12.1);
    stage.back();
    EXPECT_EQ(game.screenState, GameManager::Hall);
    stage.step(0);
    answer("month", lines(3));
    // With the board closed, the late list must not start loading pictures either.
    EXPECT_FALSE(stage.answer("http://a/", ""));
}

TEST_F(LeaderboardTest, ReadsWhatTheServicesWrite) {
    const Ranking ranking = Rankings::of(Rankings::ThanBaiView);
    constexpr int week = 1, weekPrize = 3;
    // The prize list takes Url before Av and falls back to Faid when Url is null; the week list
    // goes by Av alone. Values of the wrong type, such as an array or a word, end as avatar 0, and
    // a number serves as a name.
    const struct {
        int tab;
        const char* line;
        std::string name, picture;
    } cases[]{
        {weekPrize, R"({"N":"a","Url":"7","Av":2})", "a", Util::buildAvatar(7)},
        {weekPrize, R"({"N":"a","Url":"100001234567890"})", "a", Util::buildFBAvatar("100001234567890")},
        {weekPrize, R"({"N":"a","Url":null,"Faid":100001234})", "a", Util::buildFBAvatar("100001234")},
        {week, R"({"N":12345,"Url":"7","Av":2})", "12345", Util::buildAvatar(2)},
        {week, R"({"N":"a","Url":[],"Av":"x","A":{}})", "a", Util::buildAvatar(0)},
    };
    for (const auto& [tab, line, name, picture] : cases) {
        // The number and the two empty containers in front are no players and must be skipped,
        // which leaves exactly one.
        const auto players = ranking.lists[tab].players(json::parse("[3,{},[]," + std::string(line) + ']'));
        ASSERT_EQ(players.size(), 1U) << line;
        EXPECT_EQ(players[0].name, name);
        EXPECT_EQ(Util::buildAvatar(players[0].pictureKey, players[0].avatar), picture) << line;
    }
}

TEST_F(LeaderboardTest, WhatIsNoListLeavesItEmpty) {
    for (const char* body : {"{}", "7", "<html>", "[{", ""}) {
        openFeature(Feature::Champions);
        answer("yesterday", body);
        EXPECT_EQ(rows(), 0U);
        stage.back();
        EXPECT_EQ(game.screenState, GameManager::Hall) << body;
    }
}

TEST_F(LeaderboardTest, MastersAreThoseOfTheGame) {
    openFeature(Feature::Masters);
    ASSERT_TRUE(answer("http://r/day?g=8008", lines(25)));
    EXPECT_EQ(rows(), 20U);
    EXPECT_EQ(stage.shown("9,000,000")->color(), Color::yellow);
    // This is the figure of the fourth row, so the yellow of the first has ended by then.
    EXPECT_EQ(stage.shown("8,996,298")->color(), Color::white);
    EXPECT_FALSE(sprite("img/tb_4.png"));
}

TEST_F(LeaderboardTest, TheGameServerIsAskedInVain) {
    const auto board = openTopGamers();
    EXPECT_EQ(sent(), Texts{R"({"evt":"topgamer","Gameid":8008,"Typeid":0})"});
    stage.run(12.1);
    EXPECT_EQ(popup(), CFS("weak_connection"));
    // The answer comes after the time has run out and is still shown, cut to 20 rows.
    board->onRefresh(json::parse(lines(30)));
    EXPECT_EQ(rows(), 20U);
    EXPECT_TRUE(shows("9000000"));
}

TEST(LeaderboardGallery, EveryTextCanBeRead) {
    for (const int width : {960, 1280, 1600}) {
        Reader client(static_cast<float>(width));
        Gallery sheet(3);
        const auto picture = [&] {
            EXPECT_EQ(unreadable(client.stage), "") << width;
            sheet.add(client.stage.picture(0.5f));
            client.stage.back();
        };
        for (const Feature feature : {Feature::Champions, Feature::Masters}) {
            openFeature(feature);
            // The start of the address is enough, since each board asks under it for a list of its
            // own.
            client.answer("http://r/", lines(6));
            picture();
        }
        client.openTopGamers()->onRefresh(json::parse(lines(6)));
        picture();
        EXPECT_TRUE(sheet.savePng("leaderboards-" + std::to_string(width) + ".png"));
    }
}

}  // namespace
