/*
 * Checks the bridge in both directions against a scripted host. Requests leave as JSON with a
 * function number and parameters and are kept in host.requests; callIn plays the host and delivers
 * a numbered message with its text. What such a message sets off is read from packets to the
 * server, the session, the settings, the log or the recorded calls.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "platform/HostClasses.h"
#include "support/TestClient.h"

using Texts = std::vector<std::string>;

TEST(Host, AsksWithNumbersAndReadsTheAnswerAtOnce) {
    TestClient client;
    // The key is the number of the request and the pair is the message sent back. It arrives while
    // the request is still being made, so the check can return it.
    client.host.answers[9] = {{5, "1"}};
    EXPECT_TRUE(client.bridge.checkInternetConnection());
    client.host.answers[9] = {{5, "0"}};
    EXPECT_FALSE(client.bridge.checkInternetConnection());
    client.bridge.callOut(HostBridge::OpenAddress, {R"(http://x/?a="b")"});
    EXPECT_EQ(client.host.requests.back(), R"({"functionName":5,"params":["http://x/?a=\"b\""]})");
    EXPECT_EQ(client.host.requests.front(), R"({"functionName":9,"params":[""]})");
}

TEST(Host, BuildsTheListOfProductsOnce) {
    TestClient client;
    client.bridge.callIn(4, "");
    client.config.iapItems = {"a", "b"};
    client.bridge.callIn(4, "");
    EXPECT_EQ(client.host.requests,
              (Texts{R"({"functionName":4,"params":[]})", R"({"functionName":4,"params":["a","b"]})"}));

    client.bridge.callIn(7, R"(["1$","2$"])");  // too early
    EXPECT_TRUE(client.bridge.purchases.iapList.empty());
    // The prices that came too early were kept: the second product costs "2$" although the later
    // price message is no list. Three values arrive here, yet the list has two entries, as many as
    // the config names.
    client.bridge.callIn(6, R"(["100","200","300"])");
    client.bridge.callIn(7, "no list");
    ASSERT_EQ(client.bridge.purchases.iapList.size(), 2U);
    EXPECT_EQ(client.bridge.purchases.iapList[1].price, "2$");
    client.bridge.callIn(7, R"(["3$"])");
    EXPECT_EQ(client.bridge.purchases.iapList.size(), 2U);
}

TEST(Host, ReceiptsAndOutcomesGoToTheServer) {
    TestClient client;
    client.openHall();
    client.receive(LoginResponsePacket{"ann", 501});
    // sent() also empties what it returns, so the packets of the login don't count below.
    client.sent();
    client.analyst.events.clear();
    client.bridge.purchases.isBuyingIap = true;
    client.bridge.callIn(9, R"({"signedData":"d","signature":"s"})");
    // Without a signature no packet goes out: the expected list holds a single "iap".
    client.bridge.callIn(9, R"({"signedData":"d"})");
    client.bridge.callIn(107, "");
    EXPECT_EQ(client.sent(),
              (Texts{R"({"evt":"iap","signedData":"d","signature":"s"})", R"({"evt":"uag"})"}));
    EXPECT_EQ(client.analyst.events, Texts{"PurchaseIAPSuccess"});
    EXPECT_FALSE(client.bridge.purchases.isBuyingIap);
}

TEST(Host, ANewSignInRenewsTheSessionOfWhoPlaysAndOfNobodyElse) {
    TestClient client;
    client.session.remember({.password = "old", .hostUserId = "7"});
    // The first id equals the remembered hostUserId and its session replaces "old"; the second
    // differs, so "new" stays.
    for (const auto& [user, session] : {std::pair{"7", "new"}, {"8", "another's"}}) {
        client.bridge.callIn(102, session);
        client.bridge.callIn(105, user);
        EXPECT_EQ(client.session.account.password, "new");
    }
}

TEST(Host, SecretsNeverReachTheLog) {
    std::string log;
    logs::setLevel(LogLevel::Debug);
    logs::setSink([&](LogLevel, const std::string& line) { log += line + '\n'; });
    {
        // The client lives in a block of its own, so that what it logs while it is being destroyed
        // is searched too.
        TestClient client;
        client.bridge.callIn(102, "a-session");
        client.bridge.callIn(104, "a-token");
        client.bridge.callIn(9, R"({"signedData":"a-receipt","signature":"a-signature"})");
        client.bridge.callIn(1, "a-device");
        EXPECT_EQ(client.stage.settings().text("sesstionID"), "a-session");
    }
    // The sink holds a reference to the local string and would outlive it, so it must go before
    // the test returns.
    logs::setSink({});
    logs::setLevel(LogLevel::Info);
    // The device id may be logged. Finding it proves that the sink was listening, without which
    // the missing secrets would prove nothing.
    EXPECT_NE(log.find("a-device"), std::string::npos);
    for (const char* secret : {"a-session", "a-token", "a-receipt", "a-signature"})
        EXPECT_EQ(log.find(secret), std::string::npos) << secret;
}

TEST(Host, ALoginToTheSocialNetworkGoesOnHere) {
    TestClient client;
    client.host.results = {{"getStatus", "OPENING"}, {"getFacebookAccessToken", "token"}};
    client.screens.showLogin();
    client.calls.take();
    client.bridge.callIn(0, "");
    client.host.results["getStatus"] = "OPENED";
    client.bridge.callIn(0, "");
    EXPECT_EQ(client.calls.take(), Texts{"login.loginWithToken token"});

    // In the hall the same message has other effects: an open login fetches the friends, a closed
    // one starts a new login.
    client.openHall();
    client.host.calls.clear();
    client.bridge.callIn(0, "");
    client.host.results["getStatus"] = "CLOSED";
    client.bridge.callIn(0, "");
    EXPECT_EQ(client.host.calls, (Texts{"getStatus", "getFriendList", "getStatus", "login"}));
}
