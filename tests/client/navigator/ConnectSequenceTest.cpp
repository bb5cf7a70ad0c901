/*
 * Checks that starting a second connect sequence replaces the one under way, and that removing the
 * login view a sequence runs on ends it too. The fixture shows the login screen first, and the
 * test then moves stage time by hand while scripted servers wait for callers.
 */
#include <gtest/gtest.h>

#include <thread>

#include "support/TestClient.h"

namespace {

struct ConnectSequenceTest : testing::Test {
    TestClient client;
    ScriptedServer one, other;

    ConnectSequenceTest() { client.screens.showLogin(); }
    // Time enough for a connection that should not be there.
    bool connects() {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        return client.socket.connected();
    }
};

TEST_F(ConnectSequenceTest, ANewOneEndsTheOneBefore) {
    int logins = 0;
    const auto start = [&](const ScriptedServer& server) {
        client.connecting.start(*client.screens.loginView, server.address(), {0.5, 0.5, 1},
                                [&] { ++logins; });
    };
    start(one);
    client.stage.run(0.9);
    start(other);
    client.stage.run(1.1);
    auto connection = other.accept();
    ASSERT_TRUE(client.stage.until([&] { return client.socket.connected(); }));
    client.stage.run(1);
    // One login, not two: the sequence that was replaced never calls back.
    EXPECT_EQ(logins, 1);

    start(one);
    client.stage.run(0.9);
    client.screens.loginView->remove();
    client.stage.run(3);
    EXPECT_EQ(logins, 1);
    EXPECT_FALSE(connects());
}

}  // namespace
