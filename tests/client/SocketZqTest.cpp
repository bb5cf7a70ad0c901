/*
 * Runs the client's socket against a scripted server in the same process, over real connections.
 * Received frames reach the handler when the stage is stepped, so a test has to tick until the
 * expected effect shows. Pings go straight back and note their tick, which lets a test see that
 * the client is still reading; other packets are gathered in seen. Connecting and disconnecting
 * take real time and are polled with soon().
 */
#include <gtest/gtest.h>

#include <thread>

#include "ScriptedServer.h"
#include "engine/Stage.h"
#include "network/SocketZq.h"

namespace {

// A client that sends pings back and notes what else it is handed.
class SocketZqTest : public testing::Test {
protected:
    Stage stage{{}};
    int ticks = 0;
    std::vector<int> pingTicks;
    std::vector<Packet> seen;
    // The handler uses the counters and lists above, which are declared earlier and so outlive the
    // socket. It may name the socket inside its own initializer because it runs later, when a
    // packet is handed over.
    SocketZq socket{[this](const Packet& packet) {
        if (std::holds_alternative<PingPacket>(packet)) {
            pingTicks.push_back(ticks);
            socket.sendPacket(packet);
        } else {
            seen.push_back(packet);
        }
    }};
    ScriptedServer server;

    void tick() {
        ++ticks;
        stage.step(0.1);
    }
    ScriptedServer::Client connect(ScriptedServer& to) {
        socket.connect(to.address());
        auto client = to.accept();
        // The server may have accepted before the client knows of it, so a test must not go on
        // until the client reports the connection, too.
        EXPECT_TRUE(soon([&] { return socket.connected(); }));
        return client;
    }
    ScriptedServer::Client connect() { return connect(server); }

    // The client ticks until its next packet has come to the server.
    template <class Kind>
    Kind next(ScriptedServer::Client& client) {
        // The comma makes every poll a tick first and a look at the server second. Without the
        // tick the client would not handle the frame that it is to answer.
        EXPECT_TRUE(soon([&] { return tick(), client.ready(); }));
        return client.receive<Kind>();
    }
    void login(const std::string& user) { socket.sendPacket(LoginRequestPacket{user, "secret"}); }
    void leave(int table) { socket.sendPacket(LeaveRequestPacket{table}); }
};

TEST_F(SocketZqTest, APingInPiecesIsAnsweredOnce) {
    auto client = connect();
    const wire::Frame ping = wire::encode(PingPacket{41});
    // A frame begins with a length of four bytes. Both cuts fall inside it: one byte, then two,
    // and the fourth comes with the rest.
    for (const auto& piece : {ping.substr(0, 1), ping.substr(1, 2), ping.substr(3)}) {
        client.sendBytes(piece);
        std::this_thread::sleep_for(std::chrono::milliseconds(50));  // so that they travel apart
    }
    EXPECT_EQ(next<PingPacket>(client).id, 41);
    client.send(PingPacket{42});
    // A second answer to ping 41 would arrive here in place of 42.
    EXPECT_EQ(next<PingPacket>(client).id, 42);
}

TEST_F(SocketZqTest, EveryFrameTakesATickAlsoOneThatIsDropped) {
    auto client = connect();
    // The length counts itself: four bytes and one for the id make 5. The size is given to the
    // string because the literal begins with zero bytes, at which it would otherwise end.
    const auto unknown = [](char id) { return std::string("\0\0\0\x05", 4) + id; };
    client.sendBytes(unknown('\x8F') + wire::encode(PingPacket{1}) + unknown('\x0C') +
                     wire::encode(PingPacket{2}) + unknown('\xC8') + wire::encode(PingPacket{3}));
    for (const int id : {1, 2, 3}) EXPECT_EQ(next<PingPacket>(client).id, id);
    ASSERT_EQ(pingTicks.size(), 3u);
    // The pings are the second, fourth and sixth frame. At one frame a tick, the ping with index 2
    // cannot come before tick 2 * 2 + 2 = 6.
    for (const std::size_t i : {0, 1, 2}) EXPECT_GE(pingTicks[i], 2 * static_cast<int>(i) + 2);
}

TEST_F(SocketZqTest, DamagedFramesHarmNothing) {
    auto client = connect();
    client.sendBytes(std::string("\0\0\0\x04", 4));                         // a length and nothing else
    // The frame has 11 bytes, as its length says, but its last two announce a text of 32767. It
    // must be dropped without reading on into the ping behind it.
    client.sendBytes(std::string("\0\0\0\x0B\x0E\0\0\0\x01\x7F\xFF", 11));  // a text longer than its frame
    client.send(PingPacket{1});
    EXPECT_EQ(next<PingPacket>(client).id, 1);
    EXPECT_TRUE(seen.empty());
}

TEST_F(SocketZqTest, AfterAResetTheNextConnectionWorks) {
    connect().reset();
    EXPECT_TRUE(soon([&] { return !socket.connected(); }));

    auto client = connect();
    login("ann");
    EXPECT_EQ(client.receive<LoginRequestPacket>().user, "ann");
    client.send(LoginResponsePacket{"Ann", 501});
    EXPECT_TRUE(soon([&] { return tick(), seen.size() == 1; }));
}

TEST_F(SocketZqTest, FramesOfAClosedConnectionGoOutOnTheNextAfterTheLogin) {
    connect().hangUp();
    int last = 0;
    // Some of these packets may have been written before the end was noticed and are lost.
    // Counting the tables up makes it possible to tell later which ones were kept.
    EXPECT_TRUE(soon([&] { return leave(++last), !socket.connected(); })) << "the end is noticed by writing";
    leave(++last);
    login("ann");
    login("bob");  // only the newest attempt counts

    auto client = connect();
    // The login overtakes the leave requests, although they were queued before it.
    EXPECT_EQ(client.receive<LoginRequestPacket>().user, "bob");
    // The first number to arrive depends on when the end was noticed, but from there on none may
    // be missing. If table 2 comes first and last is 4, then 3 and 4 must follow.
    for (int table = client.receive<LeaveRequestPacket>().tableId; table < last;)
        EXPECT_EQ(client.receive<LeaveRequestPacket>().tableId, ++table);
    leave(0);
    EXPECT_EQ(client.receive<LeaveRequestPacket>().tableId, 0);
}

TEST_F(SocketZqTest, ANewConnectionTakesOverFromASilentOne) {
    auto old = connect();
    ScriptedServer other;
    auto client = connect(other);
    EXPECT_TRUE(old.gone());
    client.send(PingPacket{7});
    EXPECT_EQ(next<PingPacket>(client).id, 7);
    // The end of the replaced connection must not be taken for the end of the new one.
    old.reset();
    client.send(PingPacket{8});
    EXPECT_EQ(next<PingPacket>(client).id, 8);
}

// A late "you are in" must not open the hall over a connection that is not logged in.
TEST_F(SocketZqTest, OnlyTheOpenConnectionLetsIn) {
    auto old = connect();
    // All five frames lie ready at once, but ticks stop with the ping. The other four are thus
    // still waiting when the connection changes.
    old.sendBytes(wire::encode(PingPacket{1}) + wire::encode(LoginResponsePacket{"Ann", 501}) +
                  wire::encode(JoinResponsePacket{5}) +
                  wire::encode(LoginResponsePacket{"Ann", 0, 1, 3, "refused"}) +
                  wire::encode(ForcedLogoutPacket{1, "bye"}));
    EXPECT_TRUE(soon([&] { return tick(), !pingTicks.empty(); }));
    old.receive<PingPacket>();  // the rest has come, too, and waits
    old.hangUp();

    auto client = connect();
    client.send(JoinResponsePacket{6});
    // A seat from the old connection would end this wait too early, and the checks on size and
    // table number below would fail.
    EXPECT_TRUE(soon(
        [&] { return tick(), !seen.empty() && std::holds_alternative<JoinResponsePacket>(seen.back()); }));
    // Of the old frames the refusal and the forced logout are still delivered; the successful
    // login and the seat at table 5 are dropped.
    ASSERT_EQ(seen.size(), 3u);
    EXPECT_EQ(std::get<LoginResponsePacket>(seen[0]).message, "refused");
    EXPECT_EQ(std::get<ForcedLogoutPacket>(seen[1]).message, "bye");
    EXPECT_EQ(std::get<JoinResponsePacket>(seen[2]).tableId, 6);
}

TEST_F(SocketZqTest, ClosedMeansClosedAtOnceForBothSides) {
    auto client = connect();
    // No tick follows: closing must not wait for the next step of the stage.
    socket.closeSocket();
    EXPECT_FALSE(socket.connected());
    EXPECT_TRUE(client.gone());
}

TEST_F(SocketZqTest, OldNumericAddressesHaveANewName) {
    socket.hostNames["10.9.8.7"] = server.address();
    socket.connect("10.9.8.7");
    // The test passes by getting here: the server is reached although the client was given the old
    // address.
    server.accept();
}

}  // namespace
