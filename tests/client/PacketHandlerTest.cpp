/*
 * Each test builds its own TestClient, brings it to some screen, feeds it a packet or a JSON
 * message and checks what became of the views, the game state, the dialogs and the outgoing
 * messages. What has been sent gathers until sent() is called, which hands it over and starts
 * afresh; a bare call of it therefore drops what the preparation has sent. Time passes where the
 * stage is run, so delays are tested without real waiting. The last test does without a client and
 * parses message texts directly.
 */
#include <gtest/gtest.h>

#include "engine/base/Settings.h"
#include "network/GameText.h"
#include "support/TestClient.h"
#include "util/ProgressUtil.h"

using Texts = std::vector<std::string>;

TEST(PacketHandler, ALoginOpensTheHallAndChoosesTheGame) {
    TestClient client;
    client.screens.showLogin();
    // No tap follows the login: opening the hall and choosing a game both come from this one
    // packet.
    client.receive(LoginResponsePacket{.playerId = 501});
    EXPECT_TRUE(client.screens.hallView);
    EXPECT_EQ(client.game.user.id, 501);
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"selectG","gameid":8008})"});
}

// Two refusals: one has no player id and comes while the login view is open, the other has a
// status and comes in the lobby. The first leaves the player where he is, the second leads him
// back to the login view once he has pressed the button.
TEST(PacketHandler, ARefusedLoginIsExplainedWhereThePlayerIs) {
    TestClient client;
    client.screens.showLogin();
    client.receive(LoginResponsePacket{.playerId = 0, .message = "no such name"});
    EXPECT_EQ(client.calls.take().back(), "login.loginRefused");
    EXPECT_EQ(client.dialog(), "no such name");
    EXPECT_TRUE(client.screens.loginView);

    client.openLobby();
    // An open dialog must not keep the refusal from being seen, so this text has to give way to
    // the server's.
    DialogUtil::showMessageDialog("something else");
    client.receive(LoginResponsePacket{.status = 3, .message = "logged in elsewhere"});
    EXPECT_EQ(client.dialog(), "logged in elsewhere");
    client.press(0);
    EXPECT_TRUE(client.screens.loginView);
    EXPECT_FALSE(client.screens.hallView);
}

// Taking a seat also clears the lobby's state: the table list is emptied and the wish to play at
// once is reset, so that neither acts on a later visit.
TEST(PacketHandler, ASeatOpensTheTable) {
    TestClient client;
    client.openLobby();
    client.tables.tables.resize(3);
    client.game.currentGameId = 8005;
    client.tables.playNow = true;
    client.receive(JoinResponsePacket{.tableId = 77});
    EXPECT_TRUE(client.screens.currentView);
    EXPECT_EQ(client.game.tableId, 77);
    EXPECT_TRUE(client.tables.tables.empty());
    EXPECT_FALSE(client.tables.playNow);

    // A leave answer counts if it reports no error and names the table the player sits at. Status
    // 1 fails the first condition, table 76 the second.
    client.receive(LeaveResponsePacket{.tableId = 77, .status = 1});
    client.receive(LeaveResponsePacket{.tableId = 76});
    // Calling back() on an empty vector is undefined, hence the check for empty first.
    EXPECT_TRUE(client.calls.lines.empty() || client.calls.lines.back() != "table.leave");
    client.receive(LeaveResponsePacket{.tableId = 77});
    EXPECT_EQ(client.calls.lines.back(), "table.leave");
}

// For this game no table view opens, but the server has already given the seat. The client must
// send a leave request, or the seat would stay taken; the table list is kept because the player
// remains in the lobby.
TEST(PacketHandler, ASeatOfAGameWithoutATableIsGivenBack) {
    TestClient client;
    client.openLobby();
    client.tables.tables.resize(3);
    client.game.currentGameId = 8016;
    client.receive(JoinResponsePacket{.tableId = 77});
    EXPECT_EQ(client.popup(), CFS("comming_soon"));
    EXPECT_EQ(client.sent(), Texts{"packet " + std::to_string(wire::classId(LeaveRequestPacket{}))});
    EXPECT_EQ(client.tables.tables.size(), 3U);
}

TEST(PacketHandler, ATakenSeatIsAskedForElsewhereWhileThePlayerWaits) {
    TestClient client;
    client.openLobby();
    client.game.user.id = 501;
    client.tables.playNow = true;
    ProgressUtil::show(Wait::Seat);
    // Each refusal is followed by one new search, a second later. The number it carries is the
    // user id set above.
    for (int second = 0; second < 3; ++second) {
        client.receive(JoinResponsePacket{.status = 1});
        EXPECT_EQ(client.sent(), Texts{}) << "not at once: there may be many who search";
        client.stage.run(1);
        EXPECT_EQ(client.sent(), Texts{R"({"gameid":501,"evt":"searchTRe"})"});
    }
    client.receive(TableSnapshotListPacket{});
    // The three rounds took 3 seconds, and these 9 make 12. The empty list that came in between
    // has not ended the wait, so its popup still appears.
    client.stage.run(9);
    EXPECT_EQ(client.popup(), CFS("no_seat"));
    client.sent();

    // The wait is over, but playNow is still set: this refusal just resets it, without a new
    // search or a dialog. The next one finds it reset and is explained to the player.
    client.receive(JoinResponsePacket{.status = 1});
    EXPECT_EQ(client.sent(), Texts{});
    EXPECT_EQ(client.dialog(), "");
    EXPECT_FALSE(client.tables.playNow);

    client.receive(JoinResponsePacket{.status = 1});
    EXPECT_EQ(client.dialog(), CFS("login_table_error"));
}

// Nothing calls a search off: the seat comes when the player has gone on.
TEST(PacketHandler, ALateSeatBelongsToTheGameThatTheServerKnows) {
    const auto seatIn = [](TestClient& client, int table) {
        client.receive(JoinResponsePacket{.tableId = table});
        return client.screens.currentView != nullptr;
    };
    // The client has moved from game 8005 to 8008 while a search was running. If the server has
    // confirmed the change, the seat belongs to 8008 and the table opens. If not, the seat may
    // still be one of 8005, so a packet goes out and no table opens.
    for (const bool answered : {true, false}) {
        TestClient client;
        client.openLobby();
        client.socket.sendSelectGame(8005);
        client.receive(R"({"evt":"2"})");
        client.socket.searchTable();
        client.screens.showGameList();
        client.socket.sendSelectGame(8008);
        if (answered) client.receive(R"({"evt":"2"})");
        // Drops the messages of the preparation, so that the check below sees just the reaction to
        // the seat.
        client.sent();
        EXPECT_EQ(seatIn(client, 77), answered);
        if (!answered) {
            EXPECT_EQ(client.sent(), Texts{"packet 36"});
        }
    }
    // Opened meanwhile, and in the way. The day's wheel stays: its gold is his.
    TestClient client;
    client.openHall();
    client.open<TestBank>(tags::bank);
    // Brings up the daily wheel, which has to survive the opening of the table while the bank is
    // closed.
    client.receive(R"({"evt":"firstlogin"})");
    EXPECT_TRUE(seatIn(client, 77)) << "servers seat whoever comes back";
    EXPECT_FALSE(screen<BankScreen>(tags::bank));
    EXPECT_TRUE(client.screens.dailyWheel.lock()->parent());
}

TEST(PacketHandler, ARefusedTableIsTold) {
    TestClient client;
    client.openLobby();
    // Puts up the wait that the refusal has to take down again; otherwise the player would read
    // the dialog behind a progress display.
    client.socket.sendCreateGame(100, 4, {});
    client.receive(CreateTableResponsePacket{.status = 1});
    EXPECT_FALSE(ProgressUtil::isShown());
    EXPECT_EQ(client.dialog(), CFS("create_table_error"));
}

TEST(PacketHandler, ATableListCountsOnlyInTheLobby) {
    TestClient client;
    const TableSnapshotListPacket list{{{.tableId = 1, .name = "t"}}};
    client.openLobby();
    client.tables.roomChosen = true;
    client.servers.serverAddress = "";  // never remembered
    client.receive(list);
    EXPECT_EQ(client.tables.tables.size(), 1U);
    EXPECT_EQ(client.calls.take(), Texts{"lobby.reloadTables"});
    const Settings& settings = client.stage.settings();
    EXPECT_TRUE(settings.flag("last_login_success"));
    EXPECT_EQ(settings.text("ipsv_default", "none"), "none");

    client.screens.showGameList();
    // Emptied by hand, so that anything found at the end must have come from one of the two lists
    // below: one in the game list, one at the open table.
    client.tables.tables.clear();
    client.receive(list);  // late
    client.openTable();
    client.receive(list);
    EXPECT_TRUE(client.tables.tables.empty());
    EXPECT_EQ(client.sent(), Texts(3, "packet 146"));
}

TEST(PacketHandler, GameMessagesGoToTheOpenTable) {
    TestClient client;
    client.receiveAtTable(R"({"evt":"stable"})");  // nobody there
    client.receiveAtTable("no JSON");
    client.openTable();
    client.receiveAtTable(R"({"evt":"stable"})");
    // One entry for three messages: the one that came before the table was open is not kept for
    // it, and the text that cannot be parsed is dropped.
    EXPECT_EQ(client.calls.take(), Texts{"table.receive stable"});
}

TEST(PacketHandler, PingsAreAnsweredAndEndTheSilence) {
    TestClient client;
    // Both signs of a silent connection are set by hand, the counter and the indicator. One ping
    // must clear them and be sent back as well.
    client.screens.watch->silence = 12;
    client.stage.scene()->add(Node::create(), 0, tags::networkIndicator);
    client.receive(PingPacket{7});
    EXPECT_EQ(client.sent(), Texts{"packet 7"});
    EXPECT_EQ(client.screens.watch->silence, 0);
    EXPECT_FALSE(client.stage.tagged(tags::networkIndicator));
}

TEST(GameText, NamesWithoutQuotesAreRepaired) {
    const auto message =
        parseGameMessage(R"({"evt":"chattable","Name":abc,"NName":bob,"Data":"hi, you","T":""})");
    EXPECT_EQ(json::text(message, "Name"), "abc");
    EXPECT_EQ(json::text(message, "NName"), "bob");
    // The repair works on the whole message and also takes the blank after a comma out of quoted
    // text. A message that parses as it stands is left untouched, as the next check shows.
    EXPECT_EQ(json::text(message, "Data"), "hi,you");
    EXPECT_EQ(json::text(parseGameMessage(R"({"Data":"hi, you"})"), "Data"), "hi, you");  // nothing to repair
    // What the repair cannot mend gives a null document, which callers can test for: an unquoted
    // name with no NName after it, text that breaks off, text without its brace and empty text.
    for (const char* broken : {R"({"evt":"chattable","Name":abc})", R"({"Name":)", R"("Name":)", ""})
        EXPECT_TRUE(parseGameMessage(broken).IsNull()) << broken;
}
