/*
 * Lets a client and a practice portal talk to each other, from the login to a seat at a table.
 * After each request soon() is given both sides and a condition on the client's state, and the
 * next step is taken when that condition holds. The first test calls the socket directly and reads
 * the recorded calls; the second touches the real screens and has to change servers on the way.
 */
#include <gtest/gtest.h>

#include "support/LobbyClient.h"
#include "support/portal/Soon.h"

// The client's own connection and handlers understand what the portal says.
TEST(Portal, TheClientFindsItsWayToATableAndBack) {
    TestPortal portal;
    TestClient client;
    client.screens.showLogin();
    client.socket.connect(portal.address);
    client.socket.sendLogin({.userName = "ann", .password = "secret"});
    // The gold stays at 0 until the player's profile has come, so this waits for more than the
    // bare login.
    ASSERT_TRUE(soon(portal, client, [&] { return client.game.user.gold > 0; }));
    EXPECT_EQ(client.game.user.name, "ann");
    EXPECT_GT(client.game.user.unreadMails, 0);

    client.screens.showLobby();
    client.socket.sendSelectGame(8005);
    ASSERT_TRUE(soon(portal, client, [&] { return client.tables.stakeListReceived; }));
    EXPECT_EQ(client.tables.roomList.size(), 4U);
    client.socket.sendSelecR(1);
    ASSERT_TRUE(soon(portal, client, [&] { return !client.tables.tables.empty(); }));

    for (const auto& table : client.tables.tables)
        if (table.seated == 1) client.socket.sendJoinTable(table.tableId);
    ASSERT_TRUE(soon(portal, client, [&] { return client.screens.currentView != nullptr; }));
    // Makes a condition for soon() that looks for one exact line among the recorded calls. The
    // line is captured by copy because the condition outlives the argument.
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

// With the real screens, and a game that is played on the other server.
TEST(Portal, TwoTouchesLeadFromTheHallToASeat) {
    TestPortal portal;
    LobbyClient client;
    const std::string dummy = "img/logos/8021.png";
    client.config.listGame = {8021};
    client.screens.showLogin();
    client.session.account.userName = "ann";
    client.session.account.password = "secret";
    const auto places = practice::Places::read(portal.deployment);
    const json::Document servers = json::parse(portal.get(places.serverList));
    client.servers.serverList = readServerList(json::text(servers, "Lip")).value();
    // Starts on the server that hosts game 8008. Game 8021 lives on another, so touching its logo
    // must change this address, which is checked further down.
    client.servers.serverAddress = addressOf(8008, client.servers.serverList);
    client.socket.connect(hostOf(client.servers.serverAddress));
    client.socket.sendLogin(client.session.account);
    ASSERT_TRUE(soon(portal, client, [&] { return client.button(dummy) && !ProgressUtil::isShown(); }));

    client.touch(dummy);
    // Looked up afresh at each call, since the grid may not be there yet; a null result simply
    // keeps soon() waiting.
    const auto firstTable = [&client]() -> std::shared_ptr<Node> {
        const auto grid = client.grid();
        return grid ? grid->cell(0) : nullptr;
    };
    ASSERT_TRUE(soon(portal, client, [&] { return firstTable() && !ProgressUtil::isShown(); }));
    EXPECT_NE(client.servers.serverAddress, addressOf(8008, client.servers.serverList));

    client.stage.touch(firstTable());
    ASSERT_TRUE(soon(portal, client, [&] { return client.screens.currentView != nullptr; }));
}
