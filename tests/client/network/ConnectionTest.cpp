/*
 * Runs Connection against real sockets on the local machine: one server that answers, one that
 * never does, and one that accepts but stops reading. open() does not wait for the outcome, so the
 * tests poll openNumber(), which is 0 without a connection and otherwise tells which call of
 * open() succeeded. Timeouts are passed to the constructor, short where a failure is awaited and
 * long where nobody should have to wait for it.
 */
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "network/Connection.h"
#include "support/ScriptedServer.h"
#include "support/TestStage.h"

using namespace std::chrono_literals;

namespace {

TEST(Connection, TriesEveryAddressOfAName) {
    TestStage stage;
    const ScriptedServer server("127.0.0.1", 0);  // "localhost" is ::1 as well, where nobody listens
    Connection connection;
    connection.open("localhost", server.port());
    EXPECT_TRUE(stage.until([&] { return connection.openNumber() != 0; }));
}

// Its queue of callers is full, so that a connect to it is never answered.
class EngagedServer {
public:
    // Binds to port 0, so that the system picks a free one, and reads the choice back into name_
    // for port(). Then callers are added until one is left without an answer; how many that takes
    // depends on the system.
    EngagedServer() {
        bind(listener_, address(), sizeof name_);
        listen(listener_, 0);
        socklen_t size = sizeof name_;
        getsockname(listener_, address(), &size);
        do {
            // Without SOCK_NONBLOCK the last connect would block here, as nobody ever accepts it.
            callers_.push_back(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0));
            ::connect(callers_.back(), address(), sizeof name_);
        } while (answered(callers_.back()));
    }
    ~EngagedServer() {
        // The callers are kept open until now because they are what fills the queue.
        for (const int caller : callers_) close(caller);
        close(listener_);
    }
    int port() const { return ntohs(name_.sin_port); }

private:
    sockaddr* address() { return reinterpret_cast<sockaddr*>(&name_); }
    static bool answered(int caller) {
        // A socket becomes writable once its connect is settled. Nothing within 200 ms means that
        // the queue is full.
        pollfd connected{caller, POLLOUT, 0};
        return poll(&connected, 1, 200) == 1;
    }

    sockaddr_in name_{
        .sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    const int listener_ = socket(AF_INET, SOCK_STREAM, 0);
    std::vector<int> callers_;
};

TEST(Connection, AServerThatNeverAnswersHoldsNobodyUp) {
    TestStage stage;
    const EngagedServer engaged;
    ScriptedServer server;
    // With a limit of one minute, finishing within 5 seconds proves that a new open() gives up the
    // pending connect and does not sit out its timeout.
    Connection connection(1min);
    const auto start = std::chrono::steady_clock::now();
    connection.open("127.0.0.1", engaged.port());
    connection.open("no such host", 4123);
    connection.open("127.0.0.1", engaged.port());
    connection.open(server.address(), server.port());
    server.accept();
    // The fourth call is the one that got through; the three before it never count as open.
    EXPECT_TRUE(stage.until([&] { return connection.openNumber() == 4; }));
    connection.open("127.0.0.1", engaged.port());
    EXPECT_LT(std::chrono::steady_clock::now() - start, 5s);
}

TEST(Connection, AConnectThatTakesTooLongHasFailed) {
    TestStage stage;
    // Atomic, so that a line logged on another thread can be noticed here.
    std::atomic<bool> failed = false;
    logs::setSink(
        [&](LogLevel, const std::string& line) { failed = failed || line.starts_with("Unable to connect"); });
    const EngagedServer engaged;
    Connection connection(100ms);
    connection.open("127.0.0.1", engaged.port());
    EXPECT_TRUE(stage.until([&] { return failed.load(); }));
    // The sink refers to a local variable, so it has to be removed before the test ends.
    logs::setSink(nullptr);
}

TEST(Connection, AWriteThatGetsNowhereHasFailed) {
    TestStage stage;
    Connection connection(500ms);
    ScriptedServer server;
    connection.open(server.address(), server.port());
    auto deaf = server.accept();
    ASSERT_TRUE(stage.until([&] { return connection.openNumber() != 0; }));
    connection.send(wire::encode(PingPacket{1}));
    EXPECT_EQ(deaf.receive<PingPacket>().id, 1);

    // Six million bytes are meant to exceed what the sockets buffer while deaf reads nothing. The
    // write then stalls, and after 500 ms without progress the connection counts as closed.
    const wire::Frame large = wire::encode(GameTransportPacket{1, 1, std::string(6'000'000, ' ')});
    connection.send(large);
    EXPECT_TRUE(stage.until([&] { return connection.openNumber() == 0; }));

    connection.open(server.address(), server.port());
    // The login has to be the first thing on the new connection. The frame that was cut off
    // follows it from its beginning, since the server cannot use half of one.
    connection.sendLogin(wire::encode(LoginRequestPacket{}));
    auto heard = server.accept();
    heard.receive<LoginRequestPacket>();
    EXPECT_EQ(heard.receive<GameTransportPacket>().gameData.data.size(), 6'000'000u) << "sent again, whole";
}

}  // namespace
