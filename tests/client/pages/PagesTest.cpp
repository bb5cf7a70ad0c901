// Rules and news.
#include "gui/Features.h"
#include "support/Gallery.h"
#include "support/LobbyClient.h"

namespace {

// The bare 7 and the entry without a title are no posts. The first real post has a long title and
// a link without a scheme; the second has a time that is not a date.
constexpr auto posts = R"([7,{"id":"0"},
    {"id":"1","title":"Giải đấu Sâm cuối tuần với tổng giải thưởng lên tới mười triệu Gold cho mọi người",
     "time":"2016-05-20 10:11:12","link":"a.example/x"},
    {"id":"2","title":"Bảo trì","time":"soon","link":"http://a.example/y"}])";

struct PagesClient : LobbyClient {
    explicit PagesClient(float width = 1280) : LobbyClient({width, 720}) {
        config.url_news = "http://n/news";
        enterLobby();
    }
    // Opening the page sends a request, which is answered here; the step lets the page take the
    // answer in before a test looks at it.
    void openNews() {
        openFeature(Feature::News);
        stage.answer("/news", posts);
        stage.step(0);
    }
    void choose(const std::string& text) {
        stage.touch(stage.shown(text));
        stage.step(0);
    }
};

TEST(News, APostOpensInTheListsPlace) {
    PagesClient client;
    client.openNews();
    EXPECT_EQ(client.analyst.events, Texts{"EventClick"});
    // An entry without a time would leave a row with nothing but the two slashes of a date.
    EXPECT_FALSE(client.shows("//")) << "what is no post has no row";
    // The row shows the day of "2016-05-20 10:11:12" turned round and without the hour.
    client.choose("20/05/2016");
    EXPECT_TRUE(client.shows("http://a.example/x"));
    // Leads from the post back to the list, where the next row is chosen.
    client.stage.touch({50, 350});
    client.choose("soon//");
    EXPECT_TRUE(client.shows("http://http://a.example/y"));

    // Going back asks for the group membership once there is a token, a page, a group and an
    // address to ask.
    client.session.account.accessToken = "token";
    client.config.fanpageID = client.config.groupID = "1";
    client.config.groupfbcheck = "http://n/member";
    client.stage.back();
    EXPECT_EQ(client.game.screenState, GameManager::Lobby);
    EXPECT_EQ(client.stage.requests.back().request.url, "http://n/member")
        << "he may be asked to join the group";
}

TEST(Rules, ListPageAndTerms) {
    PagesClient client;
    constexpr Vec2 toList{230, 530}, topRow{640, 450}, bottomRow{640, 50};
    // The back button exists on the list as well, but at another place, so its position tells
    // whether it leads to the list or out of the rules.
    const auto hasWayToList = [&] { return client.button("img/button/back_03.png")->position() == toList; };
    openFeature(Feature::Rules);
    EXPECT_FALSE(hasWayToList());
    client.choose(CFS("game_lieng"));
    EXPECT_TRUE(client.shows("/luatchoi/lieng.html"));
    EXPECT_TRUE(hasWayToList());
    client.choose(CFS("game_policy"));
    EXPECT_TRUE(client.shows("/luatchoi/dieukhoan.html"));
    // The terms are opened beside the list, not from it, so there is no way back to the list.
    EXPECT_FALSE(hasWayToList());

    client.stage.touch({521, 550});
    client.stage.touch(topRow);
    EXPECT_TRUE(client.shows("/luatchoi/rule/binh_rule.html"));
    client.stage.touch(toList);
    // Dragging from the bottom row to the top one scrolls the list up. It needs time to come to
    // rest before a touch can hit a row.
    client.stage.drag(bottomRow, topRow);
    client.stage.run(2);
    client.stage.touch(bottomRow);
    EXPECT_TRUE(client.shows("/luatchoi/rule/bongda_rule.html"));
    client.stage.back();
    EXPECT_EQ(client.game.screenState, GameManager::Lobby);
}

TEST(PagesGallery, EveryTextCanBeRead) {
    for (const int width : {960, 1280, 1600}) {
        // The window gets its size when the client is built, so each width needs a client of its
        // own.
        PagesClient client(static_cast<float>(width));
        Gallery sheet(2);
        const auto picture = [&] {
            // Each page is checked for unreadable texts before its picture is added, so a failure
            // names the width even if nobody looks at the sheet.
            EXPECT_EQ(unreadable(client.stage), "") << width;
            sheet.add(client.stage.picture(0.5f));
        };
        client.openNews();
        picture();
        client.choose("20/05/2016");
        picture();
        client.stage.back();
        openFeature(Feature::Rules);
        picture();
        client.choose(CFS("game_lieng"));
        picture();
        EXPECT_TRUE(sheet.savePng("pages-" + std::to_string(width) + ".png"));
    }
}

}  // namespace
