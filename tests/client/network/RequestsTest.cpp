/*
 * Checks what the client puts on the wire by reading its requests back at a server that the test
 * itself plays. The fixture opens a connection before each test body runs; the tests then call the
 * client's request functions and compare the packets in the order the server receives them. Two
 * tests take the connection away or let the server hang up, to see which requests are kept for
 * later and which are given up.
 */
#include <gtest/gtest.h>

#include "engine/base/Settings.h"
#include "state/GameId.h"
#include "support/ScriptedServer.h"
#include "support/TestClient.h"
#include "util/ProgressUtil.h"

namespace {

class Requests : public testing::Test {
protected:
    TestClient client;
    SocketZq& socket = client.socket;
    ScriptedServer server;
    // Has to stay the last member: its initialiser runs connect(), which uses client, socket and
    // server, and members are built in the order they are declared.
    ScriptedServer::Client line = connect();

    // Fills in the player, table, room and game that the requests take their numbers from, then
    // returns once the client has noticed the connection too, not just the server. A test may call
    // it again for a second connection.
    ScriptedServer::Client connect() {
        client.game.user.id = 501;
        client.game.tableId = 77;
        client.game.roomNumber = 2;
        client.game.currentGameId = GameId::Poker;
        socket.connect(server.address());
        auto line = server.accept();
        EXPECT_TRUE(client.stage.until([this] { return socket.connected(); }));
        return line;
    }
    std::string service() { return line.receive<ServiceTransportPacket>().serviceData.data; }
    std::string game() { return line.receive<GameTransportPacket>().gameData.data; }
};

TEST_F(Requests, OfTheServiceChannel) {
    socket.sendLogout();
    EXPECT_EQ(service(), R"({"evt":"logout"})");
    socket.sendUAG();
    EXPECT_EQ(service(), R"({"evt":"uag"})");
    socket.getMails(11);
    EXPECT_EQ(service(), R"({"evt":"15","T":11,"P":0})");
    socket.sendInvitesTo("a,b");
    EXPECT_EQ(service(), R"({"evt":"inviteF","data":"a,b"})");
    socket.validateIAPReceipt("cGF5");
    EXPECT_EQ(service(), R"({"evt":"iap_ios","receipt_encoded64":"cGF5"})");
    socket.sendSelecR(3);
    // The 8008 is not passed in: it is the current game, Poker, as set by connect().
    EXPECT_EQ(service(), R"({"evt":"selectR","gameid":8008,"id":3})");
}

TEST_F(Requests, OfTheGameChannelAreKeptForSupport) {
    socket.sendStartGame();
    const auto start = line.receive<GameTransportPacket>();
    // Table and player are taken from client.game as well, not from the call.
    EXPECT_EQ(start.tableId, 77);
    EXPECT_EQ(start.playerId, 501);
    EXPECT_EQ(start.gameData.data, R"({"evt":"sgame"})");
    socket.sendReadyGame();
    EXPECT_EQ(game(), R"({"evt":"rtable"})");
    EXPECT_EQ(client.analyst.events, std::vector<std::string>{"PlayReadyClick"});
    socket.sendChat("Ann", "hi");
    EXPECT_EQ(game(), R"({"evt":"chattable","Name":"Ann","NName":"","Data":"hi","T":""})");
    socket.sendCancelBet();
    EXPECT_EQ(game(), R"({"evt":"unbet","N":0})");
    socket.sendReBet();
    EXPECT_EQ(game(), R"({"evt":"sellbet","N":0})");
    socket.sendX2Bet();
    EXPECT_EQ(game(), R"({"evt":"buybet","N":0})");

    // Storing the log writes the game texts to the settings with semicolons between them, so the
    // first two requests of this test stand at the front.
    client.game.sentLog.store();
    const std::string sent = client.stage.settings().text("sendData");
    EXPECT_TRUE(sent.starts_with(R"({"evt":"sgame"};{"evt":"rtable"};)")) << sent;
}

// The player has been told that they failed, and may have tried again.
TEST_F(Requests, ThatSpendAreNotMadeUpForOnTheNextConnection) {
    socket.closeSocket();
    Mail::sendGold("bob", 100'000);
    socket.searchTable();
    socket.sendJoinTable(5);
    socket.sendReadyGame();
    socket.sendUAG();
    client.mail.safe50K = {std::make_shared<MailData>(MailData{.id = 1, .gold = 50'000})};
    client.mail.goldMails = {std::make_shared<MailData>(MailData{.id = 2, .gold = 5})};
    // The braces copy both lists, so the loop does not depend on what take() does to the client's
    // own ones.
    for (const Mails& letters : {client.mail.safe50K, client.mail.goldMails}) client.mail.take(letters);

    auto next = connect();
    const auto heard = [&next] { return next.receive<ServiceTransportPacket>().serviceData.data; };
    // Asked for before the login, yet expected behind it and behind the uag kept from the closed
    // connection. Had an earlier transfer or letter been kept as well, it would turn up in place
    // of one of the two texts below.
    Mail::sendGold("bob", 200'000);
    socket.sendPacket(LoginRequestPacket{"ann", "secret"});
    EXPECT_EQ(next.receive<LoginRequestPacket>().user, "ann") << "the server must know whose they are";
    EXPECT_EQ(heard(), R"({"evt":"uag"})");
    EXPECT_EQ(heard(), R"({"evt":"10","AG":200000,"Name":"bob"})");
}

// A server that has closed its side is still "connected" until a write fails.
TEST_F(Requests, ThatSpendAreNotSentWhereNobodyHearsThem) {
    line.hangUp();
    ASSERT_TRUE(client.stage.until([this] { return !socket.isHeard(); }));
    EXPECT_TRUE(socket.connected());
    // Since connected() still holds, it cannot be the ground for this refusal. The caller gets
    // false and the player a dialog.
    EXPECT_FALSE(Spending::ask({{"evt", "cashout"}, {"M", "50000"}}));
    EXPECT_EQ(client.dialog(), CFS("not_sent"));
}

TEST_F(Requests, LeadFromGameToTable) {
    socket.sendSelectGame(GameId::Pokerquelm);
    EXPECT_EQ(service(), R"({"evt":"selectG","gameid":8020})");
    socket.sendSelectGame(GameId::Poker);
    EXPECT_EQ(service(), R"({"evt":"selectG","gameid":8008})");

    socket.subcribeRoom();
    const auto room = line.receive<LobbySubscribePacket>();
    EXPECT_EQ(room.gameId, GameId::Poker);
    // The 2 is the room number from connect().
    EXPECT_EQ(room.address, "0/2");
    socket.sendJoinTable(5);
    EXPECT_EQ(line.receive<JoinRequestPacket>().tableId, 5);
    EXPECT_TRUE(ProgressUtil::isShown());
    // Leaves table 77 from client.game: the request to join table 5 has had no answer, so it has
    // not moved the player.
    socket.backGameClick();
    EXPECT_EQ(line.receive<LeaveRequestPacket>().tableId, 77);
}

TEST_F(Requests, ANewTableSaysWhatTheGameLetsChoose) {
    // Asks for a table of one game and returns the parameters as a line of key=value pairs. The
    // lobby subscription is given up first, so that packet has to be read before the request.
    const auto created = [&](int gameId, std::int64_t stake) {
        client.game.currentGameId = gameId;
        socket.sendCreateGame(stake, 4, {.type = 1, .points = 51, .guide = 2, .fail = 3});
        EXPECT_EQ(line.receive<LobbyUnsubscribePacket>().gameId, gameId);
        const auto request = line.receive<CreateTableRequestPacket>();
        EXPECT_EQ(request.gameId, gameId);
        EXPECT_EQ(request.seats, 4);
        std::string text;
        // A text value has two bytes in front of its characters, which are cut off here; a number
        // is read through a list that holds just this parameter.
        for (const Param& param : request.params)
            text += param.key + '=' +
                    (param.type == Param::Text ? param.value.data.substr(2)
                                               : std::to_string(readIntParam({param}, param.key))) +
                    ' ';
        return text;
    };
    // AG is ten times the stake, and this game passes on none of the four options it was given.
    EXPECT_EQ(created(GameId::TienLen, 1000),
              "gameId=8005 Name=nhao` zo^ Mark=1000 AG=10000 Vip=0 Player=4 ");
    // Ten times 500,000,000 does not fit into a signed 32-bit number, so AG stops at 2147483647.
    // Of the options this game takes type and points, the next one type, guide and fail.
    EXPECT_EQ(created(GameId::DummyPlus, 500'000'000),
              "gameId=8024 Name=nhao` zo^ Mark=500000000 AG=2147483647 Vip=0 Player=4 Type=1 MarkFinish=51 ");
    EXPECT_EQ(created(GameId::Chan, 100),
              "gameId=8007 Name=nhao` zo^ Mark=100 AG=1000 Vip=0 Player=4 Type=1 Guide=2 Fail=3 ");
}

TEST_F(Requests, ALoginTellsWhichClientItIs) {
    client.game.deviceId = "d1";
    socket.sendLogin({.userName = "ann", .password = "pw"}, true);
    const auto login = line.receive<LoginRequestPacket>();
    // The user field is itself a JSON text. Its gameid is the current game, but Userid is 1 and
    // not the player's 501.
    EXPECT_EQ(login.user, R"({"Userid":1,"Username":"ann","From":"tovrin","gameid":8008,"deviceId":"d1",)"
                          R"("Signid":"","Reg":1})");
    EXPECT_EQ(login.password, "pw");
}

}  // namespace
