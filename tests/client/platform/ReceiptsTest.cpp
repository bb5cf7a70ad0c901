/*
 * Follows receipts from the host's report to the server's answer. report() brings one in through
 * the bridge, logIn() lets a player in and so releases what waits for him, and answer() settles
 * the receipt under way, after which the next one goes out. Receipts are also stored outside the
 * object, which is why a fresh Receipts still finds them.
 */
#include <gtest/gtest.h>

#include "engine/base/Settings.h"
#include "support/TestClient.h"

using Texts = std::vector<std::string>;

namespace {

// A player who buys in the host's store.
struct ReceiptsTest : testing::Test {
    TestClient client;

    // The user name is the same for all players here; the number in the login packet tells the
    // owners apart.
    void logIn(int player = 501) {
        client.screens.showLoginAutoConnect();
        client.session.account.userName = "ann";
        client.connect();
        client.receive(LoginResponsePacket{"ann", player});
    }
    void report(const std::string& receipt) {
        client.bridge.callIn(9, json::Object{{"signedData", receipt}, {"signature", "s"}}.text());
    }
    // The receipts that have gone to the server.
    Texts sent() {
        Texts receipts;
        for (const std::string& message : client.sent())
            if (const json::Document one = json::parse(message); json::text(one, "evt") == "iap")
                receipts.push_back(json::text(one, "signedData"));
        return receipts;
    }
    void answer() { client.receive(R"({"evt":"iapResult","goldPlus":5,"msg":"thanks "})"); }
};

TEST_F(ReceiptsTest, GoOutOneByOneAndOnceEach) {
    logIn();
    for (const char* receipt : {"a", "b", "a"}) report(receipt);
    EXPECT_EQ(sent(), Texts{"a"});
    answer();
    EXPECT_EQ(sent(), Texts{"b"});
    // A refusal settles a receipt too: "b" isn't sent again after the next login. The second "a"
    // never goes out at all.
    client.receive(R"({"evt":"iapResult","msg":"refused"})");
    EXPECT_EQ(sent(), Texts{});
    logIn();
    EXPECT_EQ(sent(), Texts{});
}

TEST_F(ReceiptsTest, WaitUntilTheServerHasLetThePlayerIn) {
    client.screens.showLogin();
    report("a");
    // Neither a connection nor a refused login releases anything. After the accepted one "a" goes,
    // and "b" waits behind it.
    client.connect();
    report("b");
    client.receive(LoginResponsePacket{.status = 1, .message = "no"});
    EXPECT_EQ(sent(), Texts{});
    logIn();
    EXPECT_EQ(sent(), Texts{"a"});
    logIn();  // he lost the connection before there was an answer
    EXPECT_EQ(sent(), Texts{"a"});
}

TEST_F(ReceiptsTest, HaveArrivedWhenTheConnectionGoesOnForAMinute) {
    logIn();
    report("a");
    // A ping 59 seconds after the sending doesn't settle the receipt, so it goes out again; a ping
    // 60 seconds after that second sending does, without any iapResult.
    client.stage.run(59);
    client.receive(PingPacket{1});
    logIn();
    EXPECT_EQ(sent(), Texts{"a"}) << "once more";
    client.stage.run(60);
    client.receive(PingPacket{2});
    logIn();
    EXPECT_EQ(sent(), Texts{});
}

// The next account on the device gets none of his gold, even if the program has ended meanwhile.
TEST_F(ReceiptsTest, BelongToWhoHasTouchedTheProduct) {
    Receipts& receipts = client.bridge.purchases.receipts;
    logIn(501);
    receipts.productTouched();
    client.screens.logOut();
    // Stands for a restart: that 501 touched the product must now come from storage.
    receipts = {};
    logIn(502);
    for (const char* receipt : {"a", "b"}) report(receipt);
    EXPECT_EQ(sent(), Texts{});
    receipts.productTouched();
    report("c");
    EXPECT_EQ(sent(), Texts{"c"});
    logIn(501);
    EXPECT_EQ(sent(), Texts{"a"});
    answer();
    EXPECT_EQ(sent(), Texts{"b"});
}

TEST_F(ReceiptsTest, OfNoTouchBelongToWhoIsInOrToTheNextOne) {
    for (const int refusal : {108, 109}) {
        // Both rounds share one client, so the number in the text keeps their receipts apart.
        const std::string first = "first" + std::to_string(refusal), second = "second" + first;
        logIn(501);
        client.bridge.purchases.receipts.productTouched();
        client.bridge.callIn(refusal, "");
        client.screens.logOut();
        // Nobody is logged in and the refusal has ended the touch of 501, so both receipts fall to
        // 502, who comes next. The later login of 501 gets neither.
        for (const std::string& receipt : {first, second}) report(receipt);
        logIn(502);
        EXPECT_EQ(sent(), Texts{first});
        client.screens.logOut();
        logIn(501);
        EXPECT_EQ(sent(), Texts{}) << "the second waited for the first one's answer";
        logIn(502);
        for (const std::string& receipt : {first, second}) {
            EXPECT_EQ(sent(), Texts{receipt});
            answer();
        }
    }
}

TEST_F(ReceiptsTest, OutliveTheProgram) {
    report("a");
    logIn();
    ASSERT_EQ(sent(), Texts{"a"});
    Receipts afterwards;
    // The login packet reached the bridge's own Receipts, so this one has to be told by hand.
    afterwards.loggedIn();
    EXPECT_EQ(sent(), Texts{"a"});
    afterwards.answered();
    Receipts later;
    later.loggedIn();
    EXPECT_EQ(sent(), Texts{});
}

}  // namespace
