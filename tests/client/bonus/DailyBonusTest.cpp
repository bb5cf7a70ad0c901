/*
 * Plays the daily wheel from both sides: an offer from the server opens it over the hall, a touch
 * on the hub asks for a spin, and the server's answer turns the wheel. Gold is credited after the
 * wheel has come to rest, and the collect button closes the screen. The tests look at sprites,
 * angle, gold and messages at set times, so a change to the length of an animation moves the
 * moments they rely on.
 */
#include <gtest/gtest.h>

#include "gui/bonus/BonusTiers.h"
#include "gui/bonus/DailyBonus.h"
#include "support/Gallery.h"
#include "support/TestClient.h"

namespace {

using Texts = std::vector<std::string>;

// These places belong to a window 1280 wide; for other widths the hub is moved to half the width.
constexpr Vec2 hub{640, 315}, collectButton{1055, 260}, shareBox{364, 293};
constexpr auto offer = R"({"evt":"firstlogin","ListCF":"5;10;20;50;100;","ListF":"100;200;500;1000;2000;",)"
                       R"("ListO":"10;20;30;40;50;","OD":7,"CF":20})";
// The total is the sum of the three parts times "X": (500 + 50 + 5000) * 2 = 11100.
constexpr auto result = R"({"evt":"velodaily","M":11100,"X":2,"F":500,"D":50,"R":5000})";

struct WheelClient : TestClient {
    explicit WheelClient(float width = 1280, const char* offered = offer)
        : TestClient({}, {width, 720}, [](ScreenMakers& makers) { makers.dailyWheel = DailyBonus::create; }) {
        openHall();
        // Set before the offer arrives, because the offer opens the wheel and the level decides an
        // angle on it.
        game.user.vipLevel = 8;
        receive(offered);
        stage.run(0.5);
    }
    std::vector<const Sprite*> sprites(const std::string& name) {
        std::vector<const Sprite*> all;
        stage.find([&](const Node& node) {
            const auto* sprite = dynamic_cast<const Sprite*>(&node);
            if (sprite && sprite->picture()->name == "img/dailybonus/" + name) all.push_back(sprite);
            // Returning false keeps the search going, so that it collects all matches and does not
            // stop at the first.
            return false;
        });
        return all;
    }
    float angle() { return sprites("vong2.png").at(0)->rotation(); }
    bool hasWheel() {
        // A step of no length lets the stage finish pending work before the weak pointer is asked.
        stage.step(0);
        return !screens.dailyWheel.expired();
    }
};

TEST(DailyBonus, LightsWhatHeHasReached) {
    WheelClient client;
    const auto lit = client.sprites("btn2.png");
    // One light in each row: "CF" 20 at height 230 and "OD" 7 at height 50. The 7 is more than the
    // five entries of its list, whose end is marked "5+".
    ASSERT_EQ(lit.size(), 2U);
    EXPECT_EQ(lit[0]->position(), (Vec2{177.5f, 230}));
    EXPECT_EQ(lit[1]->position(), (Vec2{1102.5f, 50}));
    EXPECT_TRUE(client.stage.shown("5+"));
    EXPECT_EQ(client.sprites("vong_vip.png").at(0)->rotation(), -180);
    for (const int level : {-1, 3, 11}) EXPECT_EQ(BonusTiers::vipAngle(level), 0);
}

TEST(DailyBonus, MissingTiersShowZeroAndNeverLight) {
    {
        WheelClient client(1280, R"({"evt":"firstlogin","ListCF":"","OD":0,"CF":3})");
        EXPECT_TRUE(client.sprites("btn2.png").empty());
        EXPECT_TRUE(client.stage.shown("0 Gold"));
    }
    // 999 is beyond all three tiers given and still lights a single one. The negative "OD" lights
    // none.
    WheelClient client(1280, R"({"evt":"firstlogin","ListCF":"5;10;20;","OD":-4,"CF":999})");
    ASSERT_EQ(client.sprites("btn2.png").size(), 1U);
    EXPECT_EQ(client.sprites("btn2.png")[0]->position().y, 230);
}

TEST(DailyBonus, OneSpinIsCreditedOnce) {
    WheelClient client;
    // Without a spin under way an answer is dropped. The same goes for a second touch and for the
    // repeated answer below, so the gold grows by 11'100 once.
    client.receive(result);  // nobody has asked
    client.stage.touch(hub);
    client.stage.touch(hub);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"velodaily"})"});
    client.receive(result);
    client.stage.run(1);
    client.receive(result);
    client.stage.run(5.4);
    // Six full turns and 236 degrees. The wheel has its final angle, but the gold waits a moment
    // longer.
    EXPECT_EQ(client.angle(), 2396);
    EXPECT_EQ(client.game.user.gold, 0);
    client.stage.run(0.2);
    EXPECT_EQ(client.game.user.gold, 11'100);
    EXPECT_EQ(client.calls.take(), Texts{"hall.reloadView"});
    EXPECT_FALSE(client.stage.shown("11100"));
    client.stage.run(10);
    EXPECT_TRUE(client.stage.shown("11100"));
    EXPECT_EQ(client.game.user.gold, 11'100);

    client.host.requests.clear();
    client.stage.touch(collectButton);
    EXPECT_FALSE(client.hasWheel());
    // He did not tick the share box, so collecting asks nothing of the host.
    EXPECT_EQ(client.host.requests, Texts{});
}

TEST(DailyBonus, AnUnknownPrizeStopsAtTheTopAndCanBeShared) {
    WheelClient client;
    client.config.url_sharedailybonus = "http://s";
    client.stage.touch(hub);
    client.receive(R"({"evt":"velodaily","M":1,"R":700})");
    client.stage.run(8);
    // No field carries 700, so the wheel makes seven full turns, 7 * 360, and ends where it began.
    EXPECT_EQ(client.angle(), 2520);
    client.stage.touch(shareBox);
    client.stage.touch(collectButton);
    EXPECT_EQ(client.host.requests.back(), R"({"functionName":15,"params":["http://s"]})");
}

TEST(DailyBonus, WithoutAnAnswerItGoes) {
    WheelClient client;
    client.stage.touch(hub);
    // Takes the spin request off the list, so that the last check sees just what the timeout
    // sends.
    client.sent();
    // The limit is 12 seconds, looked at from 11.9 and from 12.1.
    client.stage.run(11.9);
    EXPECT_TRUE(client.hasWheel());
    client.stage.run(0.2);
    EXPECT_FALSE(client.hasWheel());
    EXPECT_EQ(client.popup(), CFS("weak_connection"));
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"uag"})"});
}

TEST(DailyBonus, CoversTheHallButNoDialog) {
    WheelClient client;
    bool reached = false;
    const auto below = Layer::create();
    below->onTouch({.ended = [&](const Touch&) { reached = true; }});
    below->onBack({.released = [&] { reached = true; }});
    // Added after the wheel has opened, and yet neither the touch nor the back key may get through
    // to it.
    client.screens.rootNode->add(below);
    client.stage.touch({30, 690});
    client.stage.back();
    EXPECT_FALSE(reached);

    client.receive(ForcedLogoutPacket{.message = "bye"});
    client.stage.run(0.5);
    const auto dialog = screen<DialogUtil>(DialogUtil::shownTag);
    // The dialog must lie above the wheel, or its button could not be reached. Choosing it leads
    // to the login screen and takes the wheel away as well.
    client.stage.touch(client.stage.shown(dialog->choices().at(0).caption));
    client.stage.run(0.5);
    EXPECT_EQ(client.game.screenState, GameManager::Login);
    EXPECT_FALSE(client.hasWheel());
}

TEST(DailyBonus, EveryTextCanBeRead) {
    for (const int width : {960, 1280, 1600}) {
        WheelClient client(static_cast<float>(width));
        Gallery sheet(2);
        sheet.add(client.stage.picture(0.6f));
        client.stage.touch({static_cast<float>(width) / 2, hub.y});
        client.receive(result);
        // Long enough for the wheel to stop, so the second picture shows the result.
        client.stage.run(8);
        EXPECT_EQ(unreadable(client.stage), "") << width;
        sheet.add(client.stage.picture(0.6f));
        EXPECT_TRUE(sheet.savePng("wheel-" + std::to_string(width) + ".png"));
    }
}

}  // namespace
