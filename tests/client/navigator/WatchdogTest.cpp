/*
 * Drives the watchdog through silence of the server and checks its three answers: a network sign
 * after 10 seconds, a popup after 15 if the internet is missing, and a dialog offering to
 * reconnect after 25. The fixture adds the watch to the scene, so that stage steps reach it, and
 * scripts the host's answer about the internet. A packet received starts the count anew.
 */
#include <gtest/gtest.h>

#include "support/TestClient.h"
#include "util/ProgressUtil.h"

namespace {

// In the lobby, where the server has just spoken.
struct WatchdogTest : testing::Test {
    TestClient client;
    double& silence = client.screens.watch->silence;

    WatchdogTest() {
        client.openLobby();
        client.stage.scene()->add(client.screens.watch);
        client.stage.step(0);
        internet(true);
    }
    void internet(bool there) { client.host.answers[9] = {{5, there ? "1" : "0"}}; }
    // Goes in tenths of a second, as frames would, so that each limit is crossed by a small step.
    // Rounding keeps 1.1 seconds at eleven steps.
    void pass(double seconds) {
        for (int i = 0; i < std::lround(seconds * 10); ++i) client.stage.step(0.1);
    }
    bool sign() const { return client.stage.tagged(tags::networkIndicator) != nullptr; }
};

TEST_F(WatchdogTest, ASignAndThenTheWayBack) {
    pass(10);
    EXPECT_FALSE(sign());
    pass(0.1);
    EXPECT_TRUE(sign());
    // The ping removes the sign and sets the count back, so the dialog is due 25 seconds from
    // here.
    client.receive(PingPacket{1});
    EXPECT_FALSE(sign());

    pass(25);
    EXPECT_TRUE(sign());
    EXPECT_EQ(client.popup(), "") << "there is internet";
    EXPECT_EQ(client.dialog(), "");
    pass(0.1);
    EXPECT_EQ(client.dialog(), CFS("connection_error"));
    EXPECT_FALSE(sign());
    client.press(0);
    EXPECT_EQ(client.calls.take().back(), "login.reConnect");
    pass(60);
    EXPECT_EQ(client.dialog(), "") << "the login screen sees to it now";
}

TEST_F(WatchdogTest, SaysWhenItIsTheInternetThatIsMissing) {
    internet(false);
    pass(14.9);
    client.host.requests.clear();
    pass(0.1);
    EXPECT_EQ(client.popup(), CFS("err_network"));
    const auto popup = SystemPopup::shown();
    pass(4);
    EXPECT_EQ(SystemPopup::shown(), popup) << "it can be read";
    // Requests were cleared at 14.9 seconds, so those at 15, 16, 17, 18 and 19 remain.
    EXPECT_EQ(client.host.requests.size(), 5u) << "the host is asked once a second";
    internet(true);
    pass(2);
    EXPECT_EQ(client.popup(), CFS("reconnecting"));
}

TEST_F(WatchdogTest, WaitsWhileSomethingElseIsWaitedFor) {
    pass(9);
    ProgressUtil::show(Wait::Tables);
    pass(11);
    EXPECT_FALSE(sign());
    ProgressUtil::close();
    // The count stood still during the wait: 9 seconds before it and 1.1 after it make 10.1, just
    // past the limit for the sign.
    pass(1.1);
    EXPECT_TRUE(sign());

    // The offer is the only way on: no other dialog may swallow it.
    DialogUtil::showMessageDialog("You won");
    pass(30);
    EXPECT_EQ(client.dialog(), "You won");
    client.press(0);
    pass(0.2);
    EXPECT_EQ(client.dialog(), CFS("connection_error"));
}

TEST_F(WatchdogTest, AfterALongTimeOutOfSightItReconnectsOnlyWhenItMust) {
    client.sent();  // connected
    client.screens.watch->wasAway = true;
    // One step uses up wasAway even though the connection was found intact. Closing the socket
    // afterwards therefore must not bring the login screen; the flag has to be set again for that.
    pass(0.1);
    EXPECT_FALSE(client.screens.loginView);
    client.socket.closeSocket();
    pass(0.1);
    EXPECT_FALSE(client.screens.loginView) << "the wish is over";

    client.screens.watch->wasAway = true;
    pass(0.1);
    EXPECT_TRUE(client.screens.loginView);
    EXPECT_LT(silence, 0);
}

}  // namespace
