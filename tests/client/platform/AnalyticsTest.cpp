/*
 * Checks what the client reports about itself: through calls to the host, over the tracking
 * channel and in a web request for notifications. Tracked is a client whose channel is already
 * open; its told takes the lines written since the last call, so that each check starts from
 * nothing. Durations come from the stage's clock, which the tests move between the call that
 * starts a measurement and the one that ends it.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "platform/Notifications.h"
#include "support/TestClient.h"

namespace {

using Texts = std::vector<std::string>;

struct Tracked : TestClient {
    Tracked() {
        config.urlTrackingEvent = "http://track";
        analyst.startTrackingEvent();
        // Opening the channel writes a line of its own, which would stand before what a test waits
        // for.
        analyst.channel.clear();
    }
    Texts told() { return std::exchange(analyst.channel, {}); }
    void logIn() {
        game.user = {.id = 501, .name = "Ann", .gold = 1500, .vipLevel = 2};
        servers.serverAddress = "127.0.0.1;";
    }
};

TEST(Analytics, TellsTheHostWhereThePlayerIs) {
    TestClient client;
    client.openLobby();
    client.config.publisher = "shop";
    client.game.user.vipLevel = 3;
    std::string log;
    // Keeps the JSON of the latest line. A line without a brace would make substr throw. The sink
    // refers to a local, so it has to be taken off before the test ends.
    logs::setSink([&](LogLevel, const std::string& line) { log = line.substr(line.find('{')); });
    const auto place = [&](const char* event, std::int64_t value = 0) {
        // The qualified name calls the function of Analytics itself, even where the test client's
        // analyst overrides it.
        client.analyst.Analytics::sendFBEvents(event, value);
        return client.host.requests.back();
    };
    EXPECT_EQ(place("CashOutClick", 50000),
              R"({"functionName":106,"params":["Android_CashOutClick","","shop","hall","50000","3","",""]})");
    EXPECT_EQ(log, R"({"fbid":"","ref":"shop","deno":50000,"vip":3})");

    client.screens.lobbyView = nullptr;
    // Without a lobby the place is the name of the current game, and it is empty for 8014. The log
    // then leaves the game out too.
    client.game.currentGameId = 8005;
    EXPECT_NE(place("GameClick").find(R"("shop","GAME","0")"), std::string::npos);
    EXPECT_EQ(log, R"({"fbid":"","ref":"shop","game":"GAME"})");
    client.game.currentGameId = 8014;
    EXPECT_NE(place("AppLauncher").find(R"("shop","","0")"), std::string::npos);
    EXPECT_EQ(log, R"({"fbid":"","ref":"shop"})");
    logs::setSink({});
}

TEST(Analytics, AnOpenChannelIsToldWhoIsThere) {
    Tracked client;
    client.bridge.device.disId = "77";
    client.game.deviceId = "d1";
    client.host.answers[11] = {{15, "12"}};
    // The channel isn't connected when the configuration arrives, so its event is kept until the
    // connect and follows reginfo. The duration stays 0.25, though another second goes by.
    client.analyst.configRequested();
    client.stage.run(0.25);
    client.analyst.configArrived();
    client.stage.run(1);
    client.analyst.server.event("connect", "");
    EXPECT_EQ(client.told(),
              (Texts{R"(reginfo {"disid":"77","bundle":"","app_version":"","operator":5000,"did":"d1",)"
                     R"("device_OS":"Android","device_OS_version":"12","scene_name":"LOGIN_VIEW"})",
                     R"(event {"event":"load_config","d":0.25})"}));
    client.analyst.logEvent();
    EXPECT_EQ(client.told(), Texts{}) << "nobody is logged in";

    client.logIn();
    client.openHall();
    // changeScene still names the scene he came from. On the next connect it is GAMELIST_VIEW, and
    // his gold and vip level are told as well.
    EXPECT_EQ(client.told(),
              Texts{R"(changeScene {"username":"Ann","userid":501,"operator":5000,)"
                    R"("logged_in_game_host":"127.0.0.1;","gameid":8008,"scene_name":"LOGIN_VIEW"})"});
    client.analyst.server.event("connect", "");
    EXPECT_NE(client.told().at(0).find(R"("gameid":8008,"ag":1500,"vip":2,"scene_name":"GAMELIST_VIEW")"),
              std::string::npos);
}

TEST(Analytics, TimesEveryLoginFromItsOwnStart) {
    Tracked client;
    Analytics& analytics = client.analyst;
    Session::getInstance().account.userName = "Bob";
    analytics.loginSent();
    client.stage.run(3);
    // 3 reports a failure and 2, further down, a success.
    analytics.logEventLoadConfigAndLogin(3, 7, "no such player");
    EXPECT_EQ(client.told(), Texts{R"(event {"event":"login_failed","d":3.0,"host":"","gameid":8008,)"
                                   R"("username":"Bob","errorcode":7,"errormsg":"no such player"})"});
    // A minute of idling that must not count for the next login: loginSent starts the clock anew.
    client.stage.run(60);

    client.logIn();
    analytics.loginSent();
    client.stage.run(1.5);
    analytics.loginAnswered();
    EXPECT_TRUE(analytics.awaitsProfile());
    client.stage.run(0.5);
    // d1 runs from the sending to the answer, 1.5, and d2 from there to this message, 0.5, which
    // also ends the wait for the profile.
    client.receive(R"({"evt":"2","data":"[]"})");
    EXPECT_EQ(client.told(), Texts{R"(event {"event":"login_success","d1":1.5,"d2":0.5})"});
    EXPECT_FALSE(analytics.awaitsProfile());

    client.stage.settings().set("facebook_login", true);
    client.stage.settings().set("userName", "Ann B");
    client.stage.settings().set("accestoken", "secret");
    // No login was sent since the last report, so both times are 0. A Facebook login adds the
    // name; the stored token isn't part of the event.
    analytics.logEventLoadConfigAndLogin(2, 0, "");
    EXPECT_EQ(client.told(), Texts{R"(event {"event":"login_success","d1":0.0,"d2":0.0,"FBName":"Ann B"})"});
    analytics.loginSent();
    client.stage.run(2);
    analytics.logEventLoadConfigAndLogin(3, 7, "banned");
    EXPECT_NE(client.told().at(0).find(R"("d":2.0)"), std::string::npos);
}

TEST(Analytics, UploadsGameMessagesWithTheirTimes) {
    Tracked client;
    client.logIn();
    Settings& settings = client.stage.settings();
    // The lists are split at the semicolons and paired by position. The one at the end of "a;b;"
    // gives a third, empty pair; "c;d" comes with a single time, so d isn't sent.
    settings.set("logData", "a;b;");
    settings.set("timeLog", "1;2;");
    settings.set("sendData", "c;d");
    settings.set("timeSend", "3");
    client.analyst.sendLogDataGame();
    EXPECT_EQ(
        client.told(),
        Texts{R"(event {"username":"Ann","gameID":0,"gameData":[{"time":"1","event":"a"},)"
              R"({"time":"2","event":"b"},{"time":"","event":""}],"sendData":[{"time":"3","event":"c"}]})"});
    // Sending doesn't empty the list.
    EXPECT_EQ(settings.text("logData"), "a;b;");
    client.receiveAtTable(R"({"evt":"finish"})");
    client.analyst.sendLogDataGame();
    EXPECT_NE(client.told().at(0).find(R"("event":"{\"evt\":\"finish\"}"})"), std::string::npos);
}

TEST(Analytics, AClosedChannelIsOpenedAnewByAReconnect) {
    Tracked client;
    client.analyst.startTrackingEvent();
    EXPECT_EQ(client.told(), Texts{}) << "it is open";
    client.analyst.server.closed("");
    client.analyst.setEventCTable(7, 1000);
    // An event on a closed channel is lost, not kept: after the reconnect just the second one
    // arrives.
    EXPECT_EQ(client.told(), Texts{});
    client.screens.reconnectGame();
    client.analyst.setEventCTable(7, 1000);
    EXPECT_EQ(client.told(),
              (Texts{"open http://track", R"(event {"event":"ctable","tid":7,"stake":1000})"}));
}

TEST(Notifications, MayAnswerWithAnEvent) {
    TestClient client({.bundleId = "b"});
    client.game.user = {.id = 501, .name = "Ann"};
    client.config.notiservice = "http://notes";
    client.stage.settings().set("deviceToken", "token");
    // Returns true when the answer led to a request for the picture; an answer that is no event
    // asks for none.
    const auto offer = [&](const std::string& answer) {
        Notifications::sendDeviceTokenInfo();
        EXPECT_TRUE(client.stage.answer("http://notes", answer));
        client.stage.run(0.1);
        return client.stage.answer("http://picture", Files::read("img/coin.png").value());
    };
    const std::string event = R"({"showpopup":true,"imgurl":"http://picture","buttontext":"Xem",
                                  "clickurl":"http://more","closeurl":"http://no"})";
    EXPECT_FALSE(offer("no event"));
    EXPECT_EQ(client.stage.requests.front().request.body,
              R"({"userid":"501","username":"Ann","gcmid":"","apnid":"token","deviceID":")" +
                  client.game.deviceId + R"(","version":"","bundleID":"b","os":"Android"})");
    // The same event is offered twice, once for each way out: the button opens clickurl through
    // the host, and going back requests closeurl on the web.
    EXPECT_TRUE(offer(event));
    client.stage.step(0);
    client.press(0);
    EXPECT_EQ(client.host.requests, Texts{R"({"functionName":5,"params":["http://more"]})"});
    EXPECT_TRUE(offer(event));
    client.stage.step(0);
    client.stage.back();
    EXPECT_EQ(client.stage.requests.back().request.url, "http://no");
}

}  // namespace
