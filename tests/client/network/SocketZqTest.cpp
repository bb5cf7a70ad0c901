/*
 * Drives the socket against a scripted server and checks how it cuts bytes into frames, queues
 * them and changes connections. Arriving frames wait in a queue, and each step of the stage takes
 * one off; a packet that can be read and still counts goes to the callback. A test therefore waits
 * for the queue to fill before it steps.
 */
#include <gtest/gtest.h>

#include <thread>

#include "network/SocketZq.h"
#include "support/ScriptedServer.h"
#include "support/TestStage.h"

namespace {

// A client that sends pings back and notes what it is handed.
class SocketZqTest : public testing::Test {
protected:
    TestStage stage;
    ScriptedServer server;
    std::vector<Packet> seen;
    // The callback uses the socket it belongs to, which works because it runs during later steps,
    // not while the socket is being built. The list it fills is declared before the socket and so
    // outlives it.
    SocketZq socket{[this](const Packet& packet) {
        seen.push_back(packet);
        if (std::holds_alternative<PingPacket>(packet)) socket.sendPacket(packet);
    }};

    ScriptedServer::Client connect() {
        socket.connect(server.address());
        auto client = server.accept();
        EXPECT_TRUE(stage.until([&] { return socket.connected(); }));
        return client;
    }
    // Waits until so many frames have come, and lets the client handle them.
    void handle(std::size_t frames) {
        // A failed ASSERT leaves just this function, not the test that called it. The count has to
        // match exactly, so a frame too many fails here as well.
        ASSERT_TRUE(stage.until([&] { return socket.waiting() == frames; }));
        for (; frames > 0; --frames) stage.step(0.1);
    }
    void login(const std::string& user) { socket.sendPacket(LoginRequestPacket{user, "secret"}); }
    void leave(int table) { socket.sendPacket(LeaveRequestPacket{table}); }
};

TEST_F(SocketZqTest, APingInPiecesIsAnsweredOnce) {
    auto client = connect();
    const wire::Frame ping = wire::encode(PingPacket{41});
    // A frame starts with four bytes of length. The cuts after the first and the third byte both
    // fall inside them, so the client has to put even the length together from pieces.
    for (const auto& piece : {ping.substr(0, 1), ping.substr(1, 2), ping.substr(3)}) {
        client.sendBytes(piece);
        std::this_thread::sleep_for(std::chrono::milliseconds(50));  // so that they travel apart
    }
    client.send(PingPacket{42});
    handle(2);
    EXPECT_EQ(client.receive<PingPacket>().id, 41);
    EXPECT_EQ(client.receive<PingPacket>().id, 42);
}

TEST_F(SocketZqTest, EveryFrameTakesATickAlsoOneThatIsDropped) {
    auto client = connect();
    for (const int id : {1, 2, 3}) {
        // The size is given because the text contains zero bytes. The length of 5 counts its own
        // four bytes and the one that follows.
        client.sendBytes(std::string("\0\0\0\x05\xC8", 5));  // a packet that nobody knows
        client.send(PingPacket{id});
    }
    ASSERT_TRUE(stage.until([&] { return socket.waiting() == 6; }));
    for (std::size_t tick = 1; tick <= 6; ++tick) {
        stage.step(0.1);
        // Unknown frames and pings alternate, so a packet is seen at every second tick: one after
        // tick 3 (3 / 2), two after tick 4.
        EXPECT_EQ(seen.size(), tick / 2);
    }
    for (const int id : {1, 2, 3}) EXPECT_EQ(client.receive<PingPacket>().id, id);
}

TEST_F(SocketZqTest, DamagedFramesHarmNothing) {
    auto client = connect();
    client.sendBytes(std::string("\0\0\0\x04", 4));                         // a length and nothing else
    // The last two bytes announce 32767 characters, but the frame of 11 bytes ends right there.
    client.sendBytes(std::string("\0\0\0\x0B\x0E\0\0\0\x01\x7F\xFF", 11));  // a text longer than its frame
    client.send(PingPacket{1});
    // Three frames were sent, but two come to wait: one damaged frame is not queued at all, the
    // other is dropped when its turn comes.
    handle(2);
    ASSERT_EQ(seen.size(), 1u);
    EXPECT_EQ(client.receive<PingPacket>().id, 1);
}

TEST_F(SocketZqTest, AfterAResetTheNextConnectionWorks) {
    connect().reset();
    EXPECT_TRUE(stage.until([&] { return !socket.connected(); }));

    auto client = connect();
    login("ann");
    EXPECT_EQ(client.receive<LoginRequestPacket>().user, "ann");
    client.send(LoginResponsePacket{"Ann", 501});
    handle(1);
    EXPECT_EQ(seen.size(), 1u);
}

TEST_F(SocketZqTest, FramesOfAClosedConnectionGoOutBehindTheNextLogin) {
    connect().hangUp();
    int last = 0;
    // Each poll writes another frame, since it takes a failing write to notice the hang-up. Frames
    // written before that may be lost, so the test cannot know which number is the first one kept.
    EXPECT_TRUE(stage.until([&] { return leave(++last), !socket.connected(); })) << "noticed by writing";
    leave(++last);
    login("ann");  // the next attempt brings its own

    auto client = connect();
    login("ben");
    EXPECT_EQ(client.receive<LoginRequestPacket>().user, "ben");
    // Starts from whichever number arrives first and then expects the rest without a gap. With
    // last at 4 and a first arrival of 3, one more round reads 4.
    for (int table = client.receive<LeaveRequestPacket>().tableId; table < last;)
        EXPECT_EQ(client.receive<LeaveRequestPacket>().tableId, ++table);
    leave(0);
    EXPECT_EQ(client.receive<LeaveRequestPacket>().tableId, 0);
}

TEST_F(SocketZqTest, ANewConnectionTakesOverFromASilentOne) {
    auto old = connect();
    auto client = connect();
    EXPECT_TRUE(old.gone());
    client.send(PingPacket{7});
    handle(1);
    EXPECT_EQ(client.receive<PingPacket>().id, 7);
}

// A late "you are in" must not open the hall over a connection that is not logged in.
TEST_F(SocketZqTest, OnlyTheOpenConnectionLetsIn) {
    auto old = connect();
    old.send(LoginResponsePacket{"Ann", 501});
    old.send(JoinResponsePacket{5});
    old.send(LoginResponsePacket{"Ann", 0, 1, 3, "refused"});
    old.send(ForcedLogoutPacket{1, "bye"});
    ASSERT_TRUE(stage.until([&] { return socket.waiting() == 4; }));

    auto client = connect();
    client.send(JoinResponsePacket{6});
    // Four frames of the old connection and one of the new each take a tick. The old login and the
    // old join are dropped, while the refusal and the forced logout still get through.
    handle(5);
    ASSERT_EQ(seen.size(), 3u);
    EXPECT_EQ(std::get<LoginResponsePacket>(seen[0]).message, "refused");
    EXPECT_EQ(std::get<ForcedLogoutPacket>(seen[1]).message, "bye");
    EXPECT_EQ(std::get<JoinResponsePacket>(seen[2]).tableId, 6);
}

TEST_F(SocketZqTest, ClosedMeansClosedAtOnceForBothSides) {
    auto client = connect();
    socket.closeSocket();
    // No step lies between closing and this check, so the state has to change within the call.
    EXPECT_FALSE(socket.connected());
    EXPECT_TRUE(client.gone());
}

TEST_F(SocketZqTest, OldNumericAddressesHaveANewName) {
    socket.hostNames["10.9.8.7"] = server.address();
    socket.connect("10.9.8.7");
    // Accepting is the check itself: the server is reached although the client was given the old
    // address.
    server.accept();
}

}  // namespace
