#include <gtest/gtest.h>

#include <thread>

#include "engine/base/Settings.h"
#include "support/TestClient.h"
#include "util/ProgressUtil.h"

namespace {

// The login screen is shown, with one server chosen and another one known.
struct ConnectSequenceTest : testing::Test {
    TestClient client;
    ScriptedServer one, other;

    ConnectSequenceTest() {
        client.screens.showLogin();
        client.servers.serverAddress = one.address() + ";x;";
        client.servers.serverList = {{8005, other.address() + ";"}};
    }
    // Time enough for a connection that should not be there.
    bool connects() {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        return client.socket.connected();
    }
};

TEST_F(ConnectSequenceTest, TriesTheSameServerAndThenAnother) {
    client.connecting.retry();
    client.stage.run(3);
    EXPECT_FALSE(ProgressUtil::isShown()) << "nobody to log in";
    EXPECT_FALSE(connects());

    client.session.account.userName = "ann";
    client.session.account.password = "pw";
    client.stage.settings().set("last_login_success", true);
    client.connecting.retry();
    EXPECT_FALSE(client.stage.settings().flag("last_login_success", true));
    EXPECT_TRUE(ProgressUtil::isShown());
    client.stage.run(0.49);
    EXPECT_FALSE(connects());
    client.stage.run(0.02);
    auto first = one.accept();
    ASSERT_TRUE(client.stage.until([&] { return client.socket.connected(); }));
    client.stage.run(1.5);
    EXPECT_EQ(first.receive<LoginRequestPacket>().password, "pw");

    client.connecting.retry();
    EXPECT_TRUE(first.gone());
    client.stage.run(2.01);
    auto second = other.accept();
    EXPECT_NE(second.receive<LoginRequestPacket>().user.find(R"("gameid":8005)"), std::string::npos);
    EXPECT_EQ(client.stage.settings().number("id_default"), 8005);
    EXPECT_EQ(client.stage.settings().text("ipsv_default"), other.address() + ";");
}

TEST_F(ConnectSequenceTest, ANewOneEndsTheOneBefore) {
    int logins = 0;
    const auto start = [&](const ScriptedServer& server) {
        client.connecting.start(*client.screens.loginView, server.address(), {0.5, 0.5, 1},
                                [&] { ++logins; });
    };
    start(one);
    client.stage.run(0.9);
    start(other);
    client.stage.run(2.1);
    auto connection = other.accept();
    EXPECT_EQ(logins, 1);

    start(one);
    client.stage.run(0.9);
    client.screens.loginView->remove();
    client.stage.run(3);
    EXPECT_EQ(logins, 1);
    EXPECT_FALSE(connects());
}

}  // namespace
