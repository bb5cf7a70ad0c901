// Whoever wants to get in, gets in: against a server and a network with moods, on the stepped clock.
#include <gtest/gtest.h>

#include <chrono>
#include <deque>
#include <map>
#include <thread>

#include "engine/base/Settings.h"
#include "gui/login/LoginView.h"
#include "support/TestClient.h"
#include "util/ProgressUtil.h"

namespace {

// What the server says to a login, and how many seconds later.
using Answer = std::vector<std::pair<double, Packet>>;

const Packet in = LoginResponsePacket{.playerId = 7};
Packet says(const std::string& message) {
    return ServiceTransportPacket{.serviceData = message};
}
const Packet profile = says(R"({"evt":"0","data":"{\"Userid\":7,\"Username\":\"ann\",\"AG\":500}"})");
const Packet gold = says(R"({"evt":"uag","ag":500})");

struct GettingIn : testing::Test {
    TestClient client{{.serverList = "http://ip"}, {1280, 720}, [](ScreenMakers& makers) {
                          makers.login = LoginView::create;
                      }};
    std::optional<ScriptedServer> server{std::in_place};
    std::string list = servedAt(server->address());  // what the service that knows all servers says
    std::vector<Answer> answers;                     // to each login; the last one to all that follow
    Time silentUntil = 0;
    std::vector<Time> logins;

    GettingIn() {
        client.stage.scene()->add(client.screens.watch);
        client.host.answers[9] = {{5, "1"}};
        client.session.remember({"ann", "pw"});
        client.servers.serverAddress = server->address();
        client.socket.onLogin = [this] {
            logins.push_back(now());
            sent_ = true;
        };
    }
    ~GettingIn() override {
        for (std::size_t i = 1; i < logins.size(); ++i) EXPECT_GE(logins[i] - logins[i - 1], toTime(2)) << i;
    }

    static std::string servedAt(const std::string& address) {
        return json::Object{{"Lip", R"([{"Gid":8008,"Ip":")" + address + R"(;"}])"}}.text();
    }
    Time now() { return client.stage.clock().now(); }

    bool isIn() {
        const auto& calls = client.calls.lines;
        return client.screens.hallView && !ProgressUtil::isShown() && client.game.user.name == "ann" &&
               client.game.user.gold == 500 &&
               std::find(calls.begin(), calls.end(), "hall.initListGame") != calls.end();
    }
    // Until it holds; false when it never does.
    bool pass(double seconds, const std::function<bool()>& condition = {}) {
        for (const Time end = now() + toTime(seconds); now() < end;) {
            client.stage.step(0.1);
            serve();
            if (condition && condition()) return true;
        }
        return !condition;
    }

private:
    void serve() {
        while (client.stage.answer("http://ip", list, list.empty() ? 503 : 200)) {
        }
        soon([this] { return !client.socket.connecting(); });
        if (now() < silentUntil) return;
        const std::size_t heard = heard_;
        listen();
        if (std::exchange(sent_, false) && client.socket.connected())
            soon([&] { return listen(), heard_ > heard; });
        while (!due_.empty() && due_.begin()->first <= now()) {
            const auto [guest, packet] = due_.extract(due_.begin()).mapped();
            if (guest == guests_.size() - 1) say(packet);  // else he has gone
        }
        if (now() < nextPing_) return;
        nextPing_ = now() + toTime(3);
        say(PingPacket{1});
    }
    void say(const Packet& packet) {
        if (guests_.empty() || !client.socket.connected()) return;
        const std::size_t waiting = client.socket.waiting();
        guests_.back().send(packet);
        soon([&] { return client.socket.waiting() > waiting; });
    }
    void listen() {
        while (server && server->isCalled()) guests_.push_back(server->accept());
        for (std::size_t guest = 0; guest < guests_.size(); ++guest)
            while (const auto packet = guests_[guest].heard()) hear(guest, *packet);
    }
    void hear(std::size_t guest, const Packet& packet) {
        if (std::holds_alternative<LoginRequestPacket>(packet)) {
            const std::size_t login = heard_++;
            if (!answers.empty())
                for (const auto& [seconds, said] : answers[std::min(login, answers.size() - 1)])
                    due_.insert({now() + toTime(seconds), {guest, said}});
        }
        const auto* service = std::get_if<ServiceTransportPacket>(&packet);
        if (service && service->serviceData.data == R"({"evt":"uag"})") due_.insert({now(), {guest, gold}});
    }
    // What takes no time on the stepped clock takes some for the machine.
    static void soon(const std::function<bool()>& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(500);
        while (!condition() && std::chrono::steady_clock::now() < end) std::this_thread::yield();
    }

    std::deque<ScriptedServer::Client> guests_;
    std::multimap<Time, std::pair<std::size_t, Packet>> due_;
    bool sent_ = false;
    std::size_t heard_ = 0;  // logins
    Time nextPing_ = 0;
};

struct Mood {
    const char* name;
    std::vector<Answer> answers;
    std::size_t logins;
};
struct Moods : GettingIn, testing::WithParamInterface<Mood> {};

TEST_P(Moods, LeadToTheHall) {
    answers = GetParam().answers;
    client.screens.reconnectGame();
    EXPECT_TRUE(pass(120, [this] { return isIn(); }));
    pass(30);
    EXPECT_TRUE(isIn());
    EXPECT_EQ(logins.size(), GetParam().logins);
}

const Packet broken = says(R"({"evt":"0","data":"{\"Userid\":7,"})");
INSTANTIATE_TEST_SUITE_P(
    OfAServer, Moods,
    testing::Values(Mood{"Quick", {{{0, in}, {0, profile}}}, 1}, Mood{"Slow", {{{5, in}, {5, profile}}}, 3},
                    Mood{"VerySlow", {{{20, in}, {21, profile}}}, 5},
                    Mood{"Deaf", {{}, {}, {}, {}, {{1, in}, {1, profile}}}, 5},
                    Mood{"Hasty", {{{0, profile}, {1, in}}}, 1}, Mood{"Forgetful", {{{0, profile}}}, 1},
                    Mood{"Stuttering", {{{0, in}, {0, in}, {0, profile}, {0, profile}}}, 1},
                    Mood{"Secretive", {{{0, in}}}, 2},
                    Mood{"Muddled", {{{0, broken}, {0, in}}, {{0, in}, {1, profile}}}, 2}),
    [](const auto& mood) { return std::string(mood.param.name); });

TEST_F(GettingIn, WhereTheServersHaveMovedTo) {
    answers = {{{0, in}, {0, profile}}};
    server.reset();
    client.screens.reconnectGame();
    EXPECT_FALSE(pass(60, [this] { return isIn(); }));
    server.emplace();
    list = servedAt(server->address());
    EXPECT_TRUE(pass(120, [this] { return isIn(); }));
}

TEST_F(GettingIn, TheLoginScreenCanAlwaysBeHadBack) {
    client.screens.reconnectGame();
    ASSERT_TRUE(pass(10, [this] { return client.stage.shown(CFS("label_cancel")) != nullptr; }));
    client.stage.touch({640, 150});
    client.stage.step(0);
    EXPECT_FALSE(client.stage.shown(CFS("label_cancel")));
    const std::size_t before = logins.size();
    pass(60);
    EXPECT_EQ(logins.size(), before) << "nobody logs in any more";

    client.stage.touch({1083, 234});  // the login button; the form is filled
    answers = {{{0, in}, {0, profile}}};
    EXPECT_TRUE(pass(10, [this] { return isIn(); }));
}

TEST_F(GettingIn, ATunnelCostsNobodyHisTable) {
    answers = {{{0, in}, {0, profile}}};
    client.screens.reconnectGame();
    ASSERT_TRUE(pass(10, [this] { return isIn(); }));
    for (const double seconds : {5, 12, 20, 27, 60}) {
        client.screens.showLobby();
        client.screens.showGame();
        const auto table = client.screens.currentView;
        pass(4);
        silentUntil = now() + toTime(seconds);
        pass(seconds);
        EXPECT_EQ(client.dialog(), seconds > 25 ? CFS("connection_error") : "") << seconds;
        pass(5);
        EXPECT_EQ(client.dialog(), "") << seconds;
        EXPECT_FALSE(client.stage.tagged(tags::networkIndicator)) << seconds;
        EXPECT_EQ(client.screens.currentView, table);
    }

    // Who doesn't wait for its end is back when it has come.
    silentUntil = now() + toTime(60);
    pass(30);
    client.press(0);
    client.calls.take();
    EXPECT_TRUE(pass(90, [this] { return isIn(); }));
    EXPECT_GT(now(), silentUntil);
}

}  // namespace
