#include <gtest/gtest.h>

#include <chrono>

#include "TestPortal.h"
#include "support/TestClient.h"

namespace {

// Portal and client take turns until it is so, at most 5 s.
testing::AssertionResult soon(TestPortal& portal, TestClient& client, const std::function<bool()>& isSo) {
    using namespace std::chrono;
    for (const auto start = steady_clock::now(); steady_clock::now() - start < seconds(5);) {
        if (isSo()) return testing::AssertionSuccess();
        portal.portal.serve(5);
        client.stage.step(0.1);
    }
    return testing::AssertionFailure() << "waited in vain";
}

}  // namespace

// The client's own connection and handlers understand what the portal says.
TEST(Portal, TheClientFindsItsWayToATableAndBack) {
    TestPortal portal;
    TestClient client;
    client.screens.showLogin();
    client.socket.connect(portal.address);
    client.socket.sendLogin({.userName = "ann", .password = "secret"});
    ASSERT_TRUE(soon(portal, client, [&] { return client.game.user.gold > 0; }));
    EXPECT_EQ(client.game.user.name, "ann");
    EXPECT_GT(client.game.user.unreadMails, 0);

    client.screens.showLobby();
    client.socket.sendSelectGame(8005);
    ASSERT_TRUE(soon(portal, client, [&] { return client.screens.stakeListReceived; }));
    EXPECT_EQ(client.screens.roomList.size(), 4U);
    client.socket.sendSelecR(1);
    ASSERT_TRUE(soon(portal, client, [&] { return !client.tables.tables.empty(); }));

    for (const auto& table : client.tables.tables)
        if (table.seated == 1) client.socket.sendJoinTable(table.tableId);
    ASSERT_TRUE(soon(portal, client, [&] { return client.screens.currentView != nullptr; }));
    const auto told = [&client](const std::string& line) {
        return [&client, line] {
            return std::find(client.calls.lines.begin(), client.calls.lines.end(), line) !=
                   client.calls.lines.end();
        };
    };
    ASSERT_TRUE(soon(portal, client, told("table.receive stable")));
    client.socket.backGameClick();
    ASSERT_TRUE(soon(portal, client, told("table.leave")));
}
