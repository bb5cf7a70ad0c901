/*
 * Talks to a real Socket.IO server running in Node, and to servers that are none, are not trusted
 * or never answer. Talk turns whatever the channel reports into lines of a log, and the tests step
 * the stage until an expected line is there. Tests that need Node's package are skipped where it
 * is not installed.
 */
#include "engine/net/SocketIo.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "places/Places.h"
#include "support/Program.h"
#include "support/TestStage.h"
#include "support/UntrustedServer.h"
#include "support/WebServer.h"

namespace {

const std::string modules = places::source() / "build/node/node_modules";

// The protocol's own server.
struct NodeServer : Program {
    // The base class has started the program by the time this member is initialised, so line() can
    // read from it; what it reads is used as the port.
    const std::string url = "http://localhost:" + line();
    explicit NodeServer(const std::string& patience)
        : Program({"node", places::source() / "tests/engine/SocketIoServer.js", patience}) {}
};

// Writes down what a channel says.
struct Talk {
    TestStage stage;
    std::vector<std::string> log;
    std::unique_ptr<EventChannel> channel;

    explicit Talk(const std::string& url)
        : channel(std::make_unique<SocketIo>(
              url, EventChannel::Calls{[this](const std::string& name, const std::string& message) {
                                           // Name and message are joined without a gap, hence
                                           // expected lines such as heard["heard",...].
                                           log.push_back(name + message);
                                       },
                                       [this](const std::string& error) {
                                           log.push_back(error.empty() ? "closed" : "failed");
                                       }})) {}

    // Searches the whole log and removes nothing, so a line that came earlier counts as well.
    bool hears(const std::string& line) {
        return stage.until([&] { return std::find(log.begin(), log.end(), line) != log.end(); });
    }
};

struct SocketIoServer : testing::Test {
    void SetUp() override {
        if (!std::filesystem::exists(modules + "/socket.io"))
            GTEST_SKIP() << "needs the package socket.io in build/node; ./check installs it";
        // Node looks here for packages that it does not find beside the script.
        setenv("NODE_PATH", modules.c_str(), 1);
    }
};

TEST_F(SocketIoServer, AndClientTellEachOtherEvents) {
    NodeServer server("20000");
    Talk talk(server.url);
    // Sent before there is a connection.
    talk.channel->emit("early", "{}");
    ASSERT_TRUE(talk.hears("connect"));
    talk.channel->emit("a \"name\"", R"({"who":"Nguyễn","gold":[1,2.5]})");
    const std::string large(300'000, 'x');
    talk.channel->emit("large", '"' + large + '"');
    talk.channel->emit("too large", '"' + std::string(1'000'000, 'x') + '"');
    EXPECT_TRUE(talk.hears(R"(heard["heard","/","a \"name\"",{"who":"Nguyễn","gold":[1,2.5]}])"));
    EXPECT_TRUE(talk.hears(R"(heard["heard","/","large",")" + large + "\"]"));
    EXPECT_TRUE(talk.hears(R"(alive["alive"])"));  // it has asked, and was answered
    talk.channel->emit("bye", "null");
    EXPECT_TRUE(talk.hears("closed"));
    talk.channel->emit("late", "{}");
    talk.stage.step(0);
    // Five of the six lines were awaited above, so the early, too large, last and late events
    // together may have added just one.
    EXPECT_EQ(talk.log.size(), 6u);
}

TEST_F(SocketIoServer, MayHaveSeveralRoomsAndMayFallSilent) {
    NodeServer server("1900");
    // The path in the address chooses the room, and the server's echo names it.
    Talk talk(server.url + "/table");
    ASSERT_TRUE(talk.hears("connect"));
    talk.channel->emit("sit", "7");
    EXPECT_TRUE(talk.hears(R"(heard["heard","/table","sit",7])"));
    // A stopped process keeps its sockets open, so the client gets no sign of an end and has to
    // conclude it from the silence.
    kill(server.process, SIGSTOP);
    EXPECT_TRUE(talk.hears("closed"));
}

TEST(SocketIo, FailsOnceWhereNoSuchServerIs) {
    const WebServer other([](const WebServer::Asked&) { return WebServer::page("hello"); });
    // A web server that speaks another protocol, a port where nobody listens, text that is no
    // address, and a name that cannot be resolved. Each must end in one failure, not in repeated
    // ones.
    for (const std::string& url : {other.url(), std::string("http://127.0.0.1:1"), std::string("nonsense"),
                                   std::string("http://no-such-host.invalid")}) {
        Talk talk(url);
        EXPECT_TRUE(talk.hears("failed")) << url;
        EXPECT_EQ(talk.log.size(), 1u) << url;
    }
}

TEST(SocketIo, ChecksCertificates) {
    UntrustedServer server;
    Talk talk(server.url());
    EXPECT_TRUE(talk.hears("failed"));
    EXPECT_TRUE(server.refused());
}

TEST(SocketIo, MayGoWhileItConnects) {
    const WebServer silent(nullptr);
    Talk talk(silent.url());
    talk.stage.step(0);
    // Destroys the channel in the middle of connecting; no callback may come after that.
    talk.channel = nullptr;
    talk.stage.step(0);
    EXPECT_TRUE(talk.log.empty());
}

}  // namespace
