/*
 * Feeds single server messages to a client and checks what becomes of them: the state they change,
 * the requests that go out and the calls that reach the views. Which screen is open decides much
 * of it, so the tests open hall, lobby or table before the message comes. Reading the recorded
 * calls or the sent requests also empties them, so each check sees just what has happened since
 * the last one.
 */
#include <gtest/gtest.h>

#include "support/TestClient.h"

using Texts = std::vector<std::string>;

TEST(LobbyEvents, NewcomersAreSeatedAtOnce) {
    for (const int vip : {0, 2}) {
        TestClient client;
        client.openLobby();
        client.game.user.vipLevel = vip;
        client.tables.autoPlayNow = true;
        client.receive(
            R"({"evt":"2","data":"[{\"Id\":2,\"MaxPlay\":80},{\"Id\":3,\"CurPlay\":9,\"MaxPlay\":90}]"})");
        EXPECT_EQ(client.tables.roomList.size(), 2U);
        EXPECT_EQ(client.sent(), Texts{R"({"evt":"pctable"})"});
        // Both players are led to room 3, but only the one with level 0 goes on to play. That uses
        // up the wish in autoPlayNow; for level 2 it stays set.
        EXPECT_EQ(client.calls.take(),
                  vip == 0 ? (Texts{"lobby.onRoom 3", "lobby.onPlayNow"}) : Texts{"lobby.onRoom 3"});
        EXPECT_EQ(client.tables.autoPlayNow, vip != 0);
    }
}

TEST(LobbyEvents, StakesHaveATypeInOneGameOnly) {
    TestClient client;
    for (const int game : {8008, 8024}) {
        client.game.currentGameId = game;
        client.receive(R"({"evt":"pctable","data":"[{\"M\":1000,\"D\":1,\"T\":5}]"})");
        ASSERT_EQ(client.config.createTables.size(), 1U);
        EXPECT_EQ(client.config.createTables[0].type, game == 8024 ? 5 : 0);
    }
    EXPECT_TRUE(client.tables.stakeListReceived);
    // Data that can't be read empties the list; the stakes from the message before don't stay.
    client.receive(R"({"evt":"pctable","data":"nonsense"})");
    EXPECT_TRUE(client.config.createTables.empty());
}

TEST(LobbyEvents, InvitationsReachOnlyWhoWantsThem) {
    TestClient client;
    const std::string invitation = R"({"evt":"ivp","N":"bob","AG":5000,"TID":7})";
    const auto shown = [&](const std::string& message) {
        client.receive(message);
        return client.calls.take();
    };
    client.openLobby();
    EXPECT_EQ(shown(invitation), Texts{"lobby.showInvite bob 5000 7"});
    EXPECT_EQ(shown(R"({"evt":"ivp","data":"[]"})"), Texts{});  // a table that was left asked for it
    // The setting silences the single invitation in the lobby. The list for the invite box at a
    // table still comes through below, with the setting off.
    client.game.settings.invite = false;
    EXPECT_EQ(shown(invitation), Texts{});
    client.openTable();
    EXPECT_EQ(shown(invitation), Texts{});
    EXPECT_EQ(shown(R"({"evt":"ivp","data":"[]"})"), Texts{"table.showInviteBox"});
}

TEST(LobbyEvents, OnlySomeGamesBringAPlayerBackToHisTable) {
    TestClient client;
    for (const int game : {8004, 8005, 8007}) {
        client.game.currentGameId = game;
        client.receive(R"({"evt":"reconnect","Cmd":"33"})");
    }
    // Nothing goes out for 8005. The table arrives as the text "33" and is sent back as a number.
    EXPECT_EQ(client.sent(), (Texts{R"({"evt":"reconnect","tableid":33,"gameid":8004})",
                                    R"({"evt":"reconnect","tableid":33,"gameid":8007})"}));
}

TEST(LobbyEvents, ChatLinesKnowSenderLevelAndChannel) {
    TestClient client;
    client.openHall();
    client.game.screenState = GameManager::LobbyChat;
    client.open<TestLobbyChat>(tags::chatOrFootball);
    struct {
        const char* sender;
        const char* name;
        int vipLevel;
    } const cases[] = {{"ann#12", "ann", 12},
                       {"ann#03", "ann", 3},
                       {"abc#x3", "abc", 3},
                       {"abc", "abc", 0},
                       {"abc#", "abc", 0}};
    // The level is read from behind the # in the sender: "#03" gives 3, "#x3" gives 3 as well, and
    // nothing behind it gives 0. A # in the message itself is left alone.
    for (const auto& line : cases) {
        client.receive(json::Object{{"evt", "16"}, {"N", line.sender}, {"T", 3}, {"D", "a#b"}}.text());
        const MsgChat& last = client.game.chatLists[0].back();
        EXPECT_EQ(last.name, line.name);
        EXPECT_EQ(last.vipLevel, line.vipLevel) << line.sender;
        EXPECT_EQ(last.text, "a#b");
    }
    client.calls.take();
    client.receive(R"({"evt":"16","N":"ann","T":1,"D":"hi"})");
    EXPECT_EQ(client.calls.take(), Texts{"lobbyChat.refreshChat 1"});
    // Five lines from the loop and this last one. A line with T 1 lands in both lists, those with
    // T 3 only in the first.
    EXPECT_EQ(client.game.chatLists[0].size(), 6U);
    EXPECT_EQ(client.game.chatLists[2].size(), 1U);
}

TEST(LobbyEvents, NoticesAreShownWithoutTheirMarkup) {
    TestClient client;
    client.config.gamenotification = true;
    client.openHall();
    client.receive(R"({"evt":"salert","data":"a<b>c<d"})");
    // A closed pair of brackets goes with what it holds; a single < stays.
    EXPECT_EQ(client.notice(), "ac<d");
    client.receive(R"({"evt":"100","Cmd":"news"})");
    client.receive(R"({"evt":"100"})");
    EXPECT_EQ(client.notice(), "news");
    client.openTable();
    client.receive(R"({"evt":"salert","data":"hidden"})");
    EXPECT_EQ(client.notice(), "");
}

TEST(LobbyEvents, ASaleIsABadgeOnlyWhereItCanBeUsed) {
    TestClient client;
    client.openHall();
    client.config.sms = true;
    for (const bool card : {true, false}) {
        client.config.card = card;
        client.receive(R"({"evt":"SAON","Cmd":"Now 100% more"})");
        EXPECT_TRUE(client.config.isSale);
        EXPECT_EQ(client.config.saleFlag, card);
    }
    client.receive(R"({"evt":"SAOFF"})");
    EXPECT_FALSE(client.config.isSale);
    // One refresh for each message: two that start the sale, one that ends it.
    EXPECT_EQ(client.calls.take(), Texts(3, "bar.refreshSale"));
}
