// Whoever wants to get in, gets in: against a server and a network with moods, on the stepped clock.
#include <gtest/gtest.h>

#include <chrono>
#include <deque>
#include <map>
#include <thread>

#include "engine/base/Settings.h"
#include "gui/lobby/GameChoice.h"
#include "gui/lobby/ServerSwitch.h"
#include "gui/login/LoginView.h"
#include "support/LoginPlaces.h"
#include "support/TestClient.h"
#include "util/LoadingBarUtil.h"
#include "util/ProgressUtil.h"

namespace {

using namespace login_places;

// What the server says to a login, and how many seconds later. Nothing: it hangs up.
using Answer = std::vector<std::pair<double, std::optional<Packet>>>;

// Its status keeps the default, where refuses() sets 1. Name and gold aren't in it; they come with
// the profile.
const Packet in = LoginResponsePacket{.playerId = 7};
Packet says(const std::string& message) {
    return ServiceTransportPacket{.serviceData = message};
}
// The data is JSON inside a JSON string. Its name and gold are the ones isIn() looks for, so a
// change here needs one there too.
const Packet profile = says(R"({"evt":"0","data":"{\"Userid\":7,\"Username\":\"ann\",\"AG\":500}"})");
const Packet gold = says(R"({"evt":"uag","ag":500})");

Packet refuses(const std::string& reason) {
    return LoginResponsePacket{.status = 1, .message = reason};
}
const Answer welcome{{0, in}, {0, profile}};

// A server that a test can take away and bring back: reset the door, then emplace it, with the old
// address if it is to be the same. The count of logins picks the answer, so a test that hands out
// new answers halfway sets it back to 0.
struct GameServer {
    std::optional<ScriptedServer> door{std::in_place};
    std::vector<Answer> answers{};  // to each login; the last one to all that follow
    std::size_t logins = 0;

    std::string address() const { return door->address() + ';'; }
};

// A test presses or reconnects and then lets time go by with pass(), which steps the client and
// after it plays the servers and the address service. They react nowhere else, so answers, list
// and doors can be changed between two calls.
struct GettingIn : testing::Test {
    TestClient client{{.serverList = "http://ip"}, {1280, 720}, [](ScreenMakers& makers) {
                          makers.login = LoginView::create;
                      }};
    GameServer home, other;                               // of the games 8008 and 8005
    // Calls home.address(), so it has to stay below home: members are initialised in the order of
    // their declaration.
    std::string list = served({{8008, home.address()}});  // what the service that knows all servers says
    Time silentUntil = 0;
    std::vector<Time> logins;

    GettingIn() {
        client.stage.scene()->add(client.screens.watch);
        client.host.answers[9] = {{5, "1"}};
        client.session.remember({"ann", "pw"});
        client.servers.serverAddress = home.address();
        client.socket.onLogin = [this] {
            logins.push_back(now());
            sent_ = true;
        };
    }
    // A rule for each test of this fixture and of those derived from it: two logins in a row are
    // at least two seconds apart, however often he presses. Logins at 10 and 11.5 seconds would
    // fail.
    ~GettingIn() override {
        for (std::size_t i = 1; i < logins.size(); ++i) EXPECT_GE(logins[i] - logins[i - 1], toTime(2)) << i;
    }

    static std::string served(const std::vector<ServerIP>& servers) {
        std::vector<json::Object> entries;
        for (const ServerIP& one : servers) entries.push_back({{"Gid", one.gameId}, {"Ip", one.address}});
        return json::Object{{"Lip", json::Object::Part(entries).text()}}.text();
    }
    Time now() { return client.stage.clock().now(); }

    // A visible hall isn't enough: the progress display must be gone, the name and gold must have
    // arrived, and the hall must have set up its list since the calls were last taken. getsIn()
    // takes them first, so an earlier visit doesn't count.
    bool isIn() {
        const auto& calls = client.calls.lines;
        return client.screens.hallView && !ProgressUtil::isShown() && client.game.user.name == "ann" &&
               client.game.user.gold == 500 &&
               std::find(calls.begin(), calls.end(), "hall.initListGame") != calls.end();
    }
    // Until it holds; false when it never does.
    bool pass(double seconds, const std::function<bool()>& condition = {}) {
        // The client steps first and the servers react after it, so the client can handle their
        // answer in the next step at the earliest. The condition is asked after each tenth of a
        // second, never before the first. Without one the full time passes and the result is true.
        for (const Time end = now() + toTime(seconds); now() < end;) {
            client.stage.step(0.1);
            serve();
            if (condition && condition()) return true;
        }
        return !condition;
    }
    bool getsIn(double seconds) {
        client.calls.take();
        return pass(seconds, [this] { return isIn(); });
    }
    void press(const char* caption) {
        const auto label = client.stage.shown(CFS(caption));
        ASSERT_TRUE(label) << caption;
        client.stage.touch(label);
    }
    void pressLogin() { client.stage.touch(loginButton); }
    void write(Vec2 field, const std::string& text) {
        client.stage.touch(field);
        client.stage.type(text);
        client.stage.touch({300, 600});  // elsewhere
        pass(1);
    }

private:
    struct Guest {
        GameServer& server;
        ScriptedServer::Client line;
    };

    // One round of the world outside. The order matters: addresses are handed out, a connection
    // may finish, lines are accepted and read, and then comes what is due. So a login heard in
    // this round is answered in the same round if its delay is 0.
    void serve() {
        while (client.stage.answer("http://ip", list, list.empty() ? 503 : 200)) {
        }
        soon([this] { return !client.socket.connecting(); });
        if (now() < silentUntil) return;
        const std::size_t heard = heard_;
        listen();
        // The login has left the client but may still be on its way through the socket. Without
        // this wait it could be heard a step later, and the delays would differ from run to run.
        if (std::exchange(sent_, false) && client.socket.connected())
            soon([&] { return listen(), heard_ > heard; });
        // Entries with equal times keep the order they were put in, so {0, in}, {0, profile}
        // arrives as written.
        while (!due_.empty() && due_.begin()->first <= now()) {
            const auto [guest, packet] = due_.extract(due_.begin()).mapped();
            // Guests are never removed, so an index stays valid and the last one is the current
            // line. If a login is to be answered after 5 seconds and a new line is accepted after
            // 4, the old answer is dropped here.
            if (guest != guests_.size() - 1) continue;  // he has gone
            if (packet)
                say(*packet);
            else
                hangUp();
        }
        if (now() < nextPing_) return;
        nextPing_ = now() + toTime(3);
        say(PingPacket{1});
    }
    // Waits until the packet lies in the client's queue, so that the next step can find it. Does
    // nothing while nobody has come or the client has stopped listening.
    void say(const Packet& packet) {
        if (guests_.empty() || !client.socket.isHeard()) return;
        const std::size_t waiting = client.socket.waiting();
        guests_.back().line.send(packet);
        soon([&] { return client.socket.waiting() > waiting; });
    }
    void hangUp() {
        guests_.back().line.hangUp();
        soon([this] { return !client.socket.isHeard(); });
    }
    void listen() {
        for (GameServer* server : {&home, &other})
            while (server->door && server->door->isCalled())
                guests_.push_back({*server, server->door->accept()});
        for (std::size_t guest = 0; guest < guests_.size(); ++guest)
            while (const auto packet = guests_[guest].line.heard()) hear(guest, *packet);
    }
    // Delays count from the moment the login is heard. With two answers the third login has index
    // 2 and gets min(2, 1), the second answer again. The check for an empty list must come first,
    // because size() - 1 would wrap around; without answers the server stays silent.
    void hear(std::size_t guest, const Packet& packet) {
        if (std::holds_alternative<LoginRequestPacket>(packet)) {
            ++heard_;
            GameServer& server = guests_[guest].server;
            const std::size_t login = server.logins++;
            if (!server.answers.empty())
                for (const auto& [seconds, said] : server.answers[std::min(login, server.answers.size() - 1)])
                    due_.insert({now() + toTime(seconds), {guest, said}});
        }
        const auto* service = std::get_if<ServiceTransportPacket>(&packet);
        if (service && service->serviceData.data == R"({"evt":"uag"})") due_.insert({now(), {guest, gold}});
    }
    // What takes no time on the stepped clock takes some for the machine.
    static void soon(const std::function<bool()>& condition) {
        // Real time, not the stepped clock. It gives up after half a second, and the caller isn't
        // told whether the condition held.
        const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(500);
        while (!condition() && std::chrono::steady_clock::now() < end) std::this_thread::yield();
    }

    std::deque<Guest> guests_;
    std::multimap<Time, std::pair<std::size_t, std::optional<Packet>>> due_;
    bool sent_ = false;
    std::size_t heard_ = 0;  // logins
    Time nextPing_ = 0;
};

struct Mood {
    const char* name;
    std::vector<Answer> answers;
    std::size_t logins;
};
void PrintTo(const Mood& mood, std::ostream* out) {
    *out << mood.name;
}
struct Moods : GettingIn, testing::WithParamInterface<Mood> {};

TEST_P(Moods, LeadToTheHall) {
    home.answers = GetParam().answers;
    client.screens.reconnectGame();
    EXPECT_TRUE(getsIn(120));
    // Time for a late login to show: one that comes after he is in would push the count past the
    // expected number.
    pass(30);
    EXPECT_TRUE(isIn());
    EXPECT_EQ(logins.size(), GetParam().logins);
}

const Packet broken = says(R"({"evt":"0","data":"{\"Userid\":7,"})");
// The number is how many logins it takes. Deaf is silent for four and answers the fifth after a
// second, so 5. Hasty sends the profile first, Forgetful sends nothing else, Muddled cuts it
// short, and still one login has to do. Secretive sends no profile at all, so the 500 gold can
// come from this server only in its reply to the question for it.
INSTANTIATE_TEST_SUITE_P(
    OfAServer, Moods,
    testing::Values(Mood{"Quick", {welcome}, 1}, Mood{"Slow", {{{5, in}, {5, profile}}}, 3},
                    Mood{"VerySlow", {{{20, in}, {21, profile}}}, 5},
                    Mood{"SlowerThanHalfAMinute", {{{40, in}, {41, profile}}}, 6},
                    Mood{"Deaf", {{}, {}, {}, {}, {{1, in}, {1, profile}}}, 5},
                    Mood{"Hasty", {{{0, profile}, {1, in}}}, 1}, Mood{"Forgetful", {{{0, profile}}}, 1},
                    Mood{"Stuttering", {{{0, in}, {0, in}, {0, profile}, {0, profile}}}, 1},
                    Mood{"Secretive", {{{0, in}}}, 1}, Mood{"Muddled", {{{0, broken}, {0, in}}}, 1},
                    Mood{"Thoughtful", {{{0, in}, {15, profile}}}, 1}),
    [](const auto& mood) { return std::string(mood.param.name); });

// --- Without a profile.

TEST_F(GettingIn, CardsArePaidToANameThatIsKnown) {
    // He is accepted without a profile, as by the Secretive server, but his account is a social
    // one, and such a login doesn't carry his name. So he must end at a dialog and not in the
    // hall.
    home.answers = {{{0, in}}};
    client.session.account.social = true;
    client.screens.reconnectGame();
    EXPECT_FALSE(getsIn(20));
    EXPECT_EQ(client.dialog(), CFS("no_profile"));
    client.press(0);
    EXPECT_TRUE(client.screens.loginView);

    // His last profile has told it, and he is back at his table before the next one comes.
    home.answers = {welcome, {{0, in}, {0, JoinResponsePacket{.tableId = 11}}}};
    // The logins above have moved the count on. From 0, the next login gets the welcome and the
    // one after it the table.
    home.logins = 0;
    client.screens.reconnectGame();
    ASSERT_TRUE(getsIn(10));
    client.screens.reconnectGame();
    ASSERT_TRUE(pass(10, [this] { return client.screens.currentView != nullptr; }));
    EXPECT_FALSE(ProgressUtil::isShown());
    pass(20);
    EXPECT_TRUE(client.screens.currentView);
    EXPECT_EQ(client.game.user.name, "ann");
}

TEST_F(GettingIn, NothingCoversTheCardsOfWhoIsDealtAHandAtOnce) {
    home.answers = {{{0, in}, {0, JoinResponsePacket{.tableId = 11}}, {8, profile}}};
    client.screens.showLogin();
    write(userName, "ann");
    pressLogin();
    ASSERT_TRUE(pass(10, [this] { return client.screens.currentView != nullptr; }));
    EXPECT_FALSE(LoadingBarUtil::isShown());
}

// --- Other servers.

TEST_F(GettingIn, WhereTheServersHaveMovedTo) {
    home.answers = {welcome};
    home.door.reset();
    client.screens.reconnectGame();
    EXPECT_FALSE(getsIn(60));
    // The new door has its own address, so the list is made again. Nobody presses anything here:
    // the client must still be trying by itself, and ask for the list once more.
    home.door.emplace();
    list = served({{8008, home.address()}});
    EXPECT_TRUE(getsIn(20));
}

struct OtherServers : GettingIn {
    OtherServers() {
        home.answers = other.answers = {welcome};
        list = served({{8008, home.address()}, {8005, other.address()}});
        client.stage.settings().set("user_login", "ann");
        client.stage.settings().set("user_pass", "pw");
        client.screens.showLogin();
    }
    // He cancels and tries again after so many seconds.
    bool getsInWhenImpatient(double seconds) {
        // With a patience of 3 seconds he presses again about every 3.5, until 60 have gone by.
        // The two seconds between logins that the destructor demands hold for these presses too.
        const Time end = now() + toTime(60);
        pressLogin();
        while (!getsIn(seconds)) {
            if (now() >= end) return false;
            press("label_cancel");
            pass(0.5);
            pressLogin();
        }
        return true;
    }
    void sitDown() {
        client.screens.showLobby();
        client.screens.showGame();
        client.game.addPlayer({.name = "ann"});
    }
};

TEST_F(OtherServers, AreAskedWhenHisOwnIsGone) {
    home.door.reset();
    pressLogin();
    EXPECT_TRUE(getsIn(10));
    EXPECT_EQ(client.game.currentGameId, 8008);
}

TEST_F(OtherServers, AreAskedWhenHisOwnHangsUp) {
    home.answers = {{{0, std::nullopt}}};
    pressLogin();
    EXPECT_TRUE(getsIn(10));
}

TEST_F(OtherServers, AreThereForTheImpatientToo) {
    home.door.reset();
    EXPECT_TRUE(getsInWhenImpatient(3));
}

TEST_F(OtherServers, AreAskedNextTimeWhenHisOwnIsSilent) {
    home.answers = {{}};
    EXPECT_TRUE(getsInWhenImpatient(5));
}

TEST_F(OtherServers, AreSlowAtRushHourToo) {
    // Ten seconds are within his patience of 15, but a client that moved on sooner would lose each
    // answer together with its line.
    home.answers = other.answers = {{{10, in}, {10, profile}}};
    EXPECT_TRUE(getsInWhenImpatient(15));
}

TEST_F(OtherServers, HaveToWaitWhileHisCardsLieAtHis) {
    pressLogin();
    ASSERT_TRUE(getsIn(10));
    sitDown();
    const std::string address = home.door->address();
    home.door.reset();
    client.screens.reconnectGame();
    EXPECT_FALSE(getsIn(25));
    home.door.emplace(address);
    EXPECT_TRUE(getsIn(5));

    // He is still there for his server, and logs in once more.
    sitDown();
    home.answers = {{{0, refuses("You are already logged in")}, {0, std::nullopt}}, welcome};
    home.logins = 0;
    client.screens.reconnectGame();
    EXPECT_FALSE(getsIn(5));
    client.press(0);
    pass(1);
    pressLogin();
    EXPECT_TRUE(getsIn(10));
    // Counted from the start of the test: neither the closed door nor the refusal may have sent
    // him to the other server.
    EXPECT_EQ(other.logins, 0U);
}

TEST_F(OtherServers, AreAskedAfterARefusal) {
    // This one answer is repeated for each login at home, so the second press can succeed only at
    // the other server.
    home.answers = {{{0, refuses("under repair")}}};
    pressLogin();
    EXPECT_FALSE(getsIn(10));
    EXPECT_EQ(client.dialog(), "under repair");
    client.press(0);
    pass(1);
    pressLogin();
    EXPECT_TRUE(getsIn(10));
}

TEST_F(OtherServers, HaveNoUseForSomebodyWhoMistypes) {
    home.answers = {{{0, refuses("Wrong password")}, {0, std::nullopt}}, welcome};
    pressLogin();
    EXPECT_FALSE(getsIn(5));
    client.press(0);
    pass(1);
    write(password, "w");
    pressLogin();
    EXPECT_TRUE(getsIn(10));
    EXPECT_EQ(other.logins, 0U);
}

// He is in the hall, and taps a game that another server has.
TEST_F(OtherServers, LeaveHimWhereHeWasIfTheyDontWantHim) {
    pressLogin();
    ASSERT_TRUE(getsIn(10));
    // He is in the hall already, so a new login at home is asked for as well; the old visit could
    // satisfy isIn() by itself. With isLetGo false the callback doesn't switch servers, and he
    // must get back all the same.
    const auto comesBack = [&](const std::string& reason, bool isLetGo = true) {
        pass(2);
        const std::size_t before = home.logins;
        GameChoice::enter(8005, [&] {
            if (isLetGo) switchServer(*client.screens.hallView);
        });
        client.calls.take();
        EXPECT_TRUE(pass(15, [&] { return home.logins > before && isIn(); })) << reason;
        EXPECT_EQ(client.dialog(), reason);
        EXPECT_EQ(client.game.currentGameId, 8008);
        EXPECT_EQ(client.servers.serverAddress, home.address());
        client.closeDialog();
    };
    other.answers = {{{0, refuses("under repair")}}};
    comesBack("under repair");
    other.answers = {{}};
    comesBack(CFS("err_connect_server"));
    comesBack(CFS("err_connect_server"), false);
    other.door.reset();
    comesBack(CFS("err_connect_server"));
}

// --- Who is in, and who isn't.

TEST_F(GettingIn, TheLoginScreenCanAlwaysBeHadBack) {
    client.screens.reconnectGame();
    ASSERT_TRUE(pass(10, [this] { return client.stage.shown(CFS("label_cancel")) != nullptr; }));
    press("label_cancel");
    client.stage.step(0);
    EXPECT_FALSE(client.stage.shown(CFS("label_cancel")));
    // Home has been given no answers, so he cancelled while the client was still waiting. A retry
    // left running would show in the minute that follows.
    const std::size_t before = logins.size();
    pass(60);
    EXPECT_EQ(logins.size(), before) << "nobody logs in any more";

    pressLogin();  // the form is filled
    home.answers = {welcome};
    EXPECT_TRUE(getsIn(10));
}

TEST_F(GettingIn, WhoIsNewReadsWhyNot) {
    home.answers = {{{2.2, refuses("This name is taken")}, {2.2, std::nullopt}}};
    client.screens.showLogin();
    client.stage.touch(registerButton);
    write(userName, "annette");
    write(password, "pw");
    write(rePassword, "pw");
    client.stage.touch(registerButton);
    EXPECT_TRUE(pass(20, [this] { return client.dialog() == "This name is taken"; }));
}

TEST_F(GettingIn, ALineThatBreaksAtTheDoorIsToldOf) {
    home.answers = {{{0, in}, {0.2, std::nullopt}}};
    client.screens.reconnectGame();
    EXPECT_TRUE(pass(50, [this] { return client.dialog() == CFS("connection_error"); }));
}

TEST_F(GettingIn, WhoPlaysElsewhereIsLeftInPeace) {
    // A second login would be welcomed, so the count of one shows that the client didn't try
    // again.
    home.answers = {{{1, ForcedLogoutPacket{.message = "elsewhere"}}}, welcome};
    client.screens.reconnectGame();
    EXPECT_FALSE(getsIn(60));
    EXPECT_EQ(client.dialog(), "elsewhere");
    EXPECT_EQ(logins.size(), 1U);
    EXPECT_FALSE(client.stage.tagged(tags::networkIndicator));
}

TEST_F(GettingIn, WhatALogOutAtTheTableForgotStaysForgotten) {
    home.answers = {welcome};
    client.screens.reconnectGame();
    ASSERT_TRUE(getsIn(10));
    for (const char* key : {"user_login", "user_pass"})
        EXPECT_EQ(client.stage.settings().text(key, "nothing"), "nothing") << key;
}

TEST_F(GettingIn, ATunnelCostsNobodyHisTable) {
    home.answers = {welcome};
    client.screens.reconnectGame();
    ASSERT_TRUE(getsIn(10));
    // During each silence no pings come either. Up to 20 seconds bring no dialog; 27 and 60 do,
    // and it must be gone 5 seconds later without a press. The table has to be the same object as
    // before, not a new one.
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
    EXPECT_TRUE(getsIn(90));
    EXPECT_GT(now(), silentUntil);
}

}  // namespace
