// The login screen: from the form, the social network or the last login to the game server.
#include <gtest/gtest.h>

#include <thread>

#include "engine/base/Settings.h"
#include "gui/login/LoginView.h"
#include "support/LoginPlaces.h"
#include "support/TestClient.h"
#include "util/ProgressUtil.h"

namespace {

using Texts = std::vector<std::string>;

using namespace login_places;

struct LoginTest : TestParts, testing::Test {
    // Has to stand before the client, whose deployment is built with this server's address.
    ScriptedServer server;
    // Holds the connections that login() accepted, so that they stay open until the test ends.
    std::vector<ScriptedServer::Client> lines;
    Client client{host,
                  analyst,
                  {.login = LoginView::create, .hall = maker<TestHall>()},
                  {.gameServer = server.address(),
                   .signature = "0123456789abcdefghijkl",
                   .serverList = "http://ip/?u=%username%&did=%did%"}};
    GameViewManager& screens = client.screens;
    Settings& settings = stage.settings();

    // The screens hang under the root node, so it has to be in the scene before a test shows the
    // first one. The device id turns up again in the list's address and in the login request.
    LoginTest() {
        screens.rootNode = Node::create();
        stage.scene()->add(screens.rootNode);
        client.game.deviceId = "d1";
    }

    // Adds to what the field holds instead of replacing it: "pw" and then "2" make "pw2". The
    // touch elsewhere leaves the field before anything is pressed.
    void write(Vec2 field, const std::string& text) {
        stage.touch(field);
        stage.type(text);
        stage.touch({300, 600});  // elsewhere
        stage.step(0);
    }
    // What the press brings up; empty when it is no message.
    std::string press(Vec2 button) {
        stage.touch(button);
        stage.step(0);
        stage.step(0);
        const auto dialog = screen<DialogUtil>(DialogUtil::shownTag);
        const std::string text = dialog ? dialog->text() : "";
        // Without this the next press would find the old message and report it as its own.
        DialogUtil::remove();
        stage.step(0);
        return text;
    }
    // The answer of the service that knows the servers.
    void answer(const std::string& servers, int status = 200) {
        // The list travels as a text inside the JSON object, so it is parsed twice: first the
        // object, then its Lip. The beginning of the address is enough to find the request, and
        // the check fails if none is waiting.
        EXPECT_TRUE(stage.answer("http://ip", json::Object{{"Lip", servers}}.text(), status));
        stage.step(0);
    }
    // Looks for the warning picture anywhere on the stage, the sign that the list service didn't
    // answer.
    bool warns() const {
        return stage.find([](const Node& node) {
            const auto* sprite = dynamic_cast<const Sprite*>(&node);
            return sprite && sprite->picture() && sprite->picture()->name == "img/warning.png";
        }) != nullptr;
    }
    // The connection that was asked for, and the login on it a second later. The server keeps the line.
    LoginRequestPacket login() {
        lines.push_back(server.accept());
        EXPECT_TRUE(stage.until([&] { return client.socket.connected(); }));
        stage.run(1.01);
        return lines.back().receive<LoginRequestPacket>();
    }
    bool connects() {
        // This is real time, not the stage's: a connection under way gets 20 ms to come about, so
        // that "not connected" means that none was begun.
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        return client.socket.connected();
    }
};

TEST_F(LoginTest, TheFirstLoginAsksWhereTheGameIsServed) {
    screens.showLogin();
    EXPECT_EQ(press(loginButton), CFS("login_empty"));
    // A name with the signs that separate parameters. They must arrive escaped, or the name would
    // bring a did of its own into the address.
    write(userName, "ann&did=x");
    write(password, "pw");
    EXPECT_EQ(press(loginButton), "");
    EXPECT_EQ(stage.requests.back().request.url, "http://ip/?u=ann%26did%3Dx&did=d1");
    EXPECT_EQ(analyst.events, Texts{"SigninClick"});

    const std::string own = server.address();
    answer(R"([{"Gid":8008,"Ip":")" + own + R"(;"},{"Gid":8005,"Ip":")" + own + R"("},{"Gid":8008,"Ip":")" +
           own + R"(;b;"}])");
    EXPECT_FALSE(warns());
    // Of the two entries for 8008 the last one counts, and it is kept whole. The setting below
    // gets its host alone, without the ";b;".
    EXPECT_EQ(client.servers.serverAddress, server.address() + ";b;");
    EXPECT_EQ(settings.text("ipsv_default"), server.address());
    // The connection is opened a second after the list has come: at 0.99 there is none yet, at
    // 1.01 there is.
    stage.run(0.99);
    EXPECT_FALSE(connects());
    stage.run(0.02);
    auto connection = server.accept();
    ASSERT_TRUE(stage.until([&] { return client.socket.connected(); }));
    stage.run(1);
    const auto login = connection.receive<LoginRequestPacket>();
    EXPECT_EQ(login.user,
              R"({"Userid":1,"Username":"ann&did=x","From":"tovrin","gameid":8008,"deviceId":"d1",)"
              R"("Signid":"0123456789abcdefghijkl"})");
    EXPECT_EQ(login.password, "pw");

    // The server says no. Its connection is still good, and the list is known.
    connection.send(LoginResponsePacket{.status = 1, .message = "Wrong password"});
    // The packet comes through a real socket, so the test first waits until it lies in the
    // client's queue. Only then does stage time help, which lets the client handle it.
    ASSERT_TRUE(stage.until([&] { return client.socket.waiting() > 0; }));
    stage.run(0.2);
    EXPECT_EQ(screen<DialogUtil>(DialogUtil::shownTag)->text(), "Wrong password");
    DialogUtil::remove();
    write(password, "2");
    press(loginButton);
    EXPECT_EQ(connection.receive<LoginRequestPacket>().password, "pw2");
    EXPECT_EQ(stage.requests.size(), 1u);
}

TEST_F(LoginTest, ANewAccountNeedsANameAndTheSamePasswordTwice) {
    screens.showLogin();
    EXPECT_EQ(press(registerButton), "") << "only opens the form";
    EXPECT_EQ(press(loginButton), "") << "and this one closes it";
    press(registerButton);
    EXPECT_EQ(press(registerButton), CFS("login_empty"));
    // The least is 6 bytes, not letters: Đ and à take two each and o one, which makes 5. The "1"
    // added further down makes 6 and is accepted.
    write(userName, "Đào");  // 5 bytes
    write(password, "pw");
    // With both faults present the differing passwords are reported first. The "w" typed later
    // completes the "pw".
    write(rePassword, "p");
    EXPECT_EQ(press(registerButton), CFS("reg_not_pass"));
    write(rePassword, "w");
    EXPECT_EQ(press(registerButton), CFS("reg_name_too_short"));
    write(userName, "1");
    EXPECT_EQ(press(registerButton), "");
    // One event for many presses: opening the form and the refused attempts are not counted.
    EXPECT_EQ(analyst.events, Texts{"RegLoginClick"});
    answer("[]");
    stage.run(1.01);
    EXPECT_TRUE(login().user.ends_with(R"(","Reg":1})"));
}

TEST_F(LoginTest, WithoutTheServiceTheServerThatWorkedLastIsTaken) {
    // A list kept from an earlier login. It is read when the service fails, as its one entry shows
    // at the end, but its address doesn't replace the one the client already has.
    settings.set("Lip", R"([{"Gid":8008,"Ip":"127.0.0.7;"}])");
    screens.showLogin();
    write(userName, "ann");
    press(loginButton);
    EXPECT_LT(stage.requests.back().request.timeout, 6);
    answer("", 503);
    EXPECT_TRUE(warns());
    stage.run(1.01);
    // A name alone is enough to log in; the password then goes out empty.
    EXPECT_EQ(login().password, "");
    EXPECT_EQ(client.servers.serverAddress, server.address()) << "where he is";
    EXPECT_EQ(client.servers.serverList.size(), 1u);
}

TEST_F(LoginTest, WithoutAListOfServersTheOperatorsOwnIsTaken) {
    for (const auto& [status, body] : {std::pair{500, ""},
                                       {200, "{}"},
                                       {200, "<html>"},
                                       {200, R"({"Lip":""})"},
                                       {200, R"({"Lip":"{}"})"},
                                       {200, R"({"Lip":"[{"})"}}) {
        // Each round starts from a fresh screen, and the log-out at its end clears the way for the
        // next one.
        screens.showLogin();
        write(userName, "ann");
        press(loginButton);
        // Goes past answer(), which would wrap the text in a proper Lip object and so spoil the
        // spoiled cases.
        EXPECT_TRUE(stage.answer("http://ip", body, status));
        stage.step(0);
        // A useless answer must not be kept either, or a later login without the service would
        // fall back on it.
        EXPECT_EQ(settings.text("Lip"), "") << body;
        EXPECT_EQ(client.servers.serverAddress, server.address()) << body;
        screens.onLogOut();
    }
}

TEST_F(LoginTest, AScreenThatIsGoneConnectsToNothing) {
    screens.showLogin();
    write(userName, "ann");
    press(loginButton);
    answer("[]");
    // This falls into the second between the list and the connection. The log-out has to cancel
    // the connection that is already planned.
    stage.run(0.7);
    screens.onLogOut();
    stage.run(2);
    EXPECT_FALSE(connects());

    // The log-out has brought up a login screen again, so there is a form to write into.
    write(userName, "ann");
    press(loginButton);
    // Now the log-out comes while the request is still open. The late answer may fill the list,
    // which belongs to the client, but must not change the address, show progress or connect.
    screens.onLogOut();
    ProgressUtil::close();
    answer(R"([{"Gid":8008,"Ip":"late"}])");
    EXPECT_EQ(client.servers.serverList.at(0).address, "late");
    EXPECT_NE(client.servers.serverAddress, "late");
    EXPECT_FALSE(ProgressUtil::isShown());
    stage.run(2);
    EXPECT_FALSE(connects());
}

TEST_F(LoginTest, TheSocialNetworkVouchesForItsUsers) {
    client.config.fbappid = "app";
    client.config.fbprivateappid = "private";
    host.results["getStatus"] = "CLOSED";
    screens.showLogin();
    press(socialButton);
    // Both ids are set, and the host is given "app". With the status still closed the host is
    // asked to log in, and the list service has to wait.
    EXPECT_EQ(host.requests.back(), R"({"functionName":3,"params":["app"]})");
    EXPECT_EQ(host.calls.back(), "login");
    EXPECT_TRUE(stage.requests.empty());

    host.results["getStatus"] = "OPENED";
    host.results["getFacebookAccessToken"] = "token";
    // The host reports back. The status is open by now, so the login goes on with the token as the
    // password.
    client.bridge.callIn(0, "");
    answer("[]");
    stage.run(1.01);
    const auto request = login();
    EXPECT_TRUE(request.user.starts_with(R"({"Userid":1,"Username":1,)"));
    EXPECT_EQ(request.password, "token");
    // There is no name to keep for a social account, so a row of stars is stored in its place.
    EXPECT_EQ(settings.text("user_login"), "******");
    EXPECT_TRUE(client.session.account.social);
    EXPECT_FALSE(settings.flag("facebook_login"));
    client.socket.leaveServer();
    // The flag is written only once the server has accepted the login. The packet is handed over
    // directly, with no server sending it.
    MyPacketHandler::handlePacket(LoginResponsePacket{.playerId = 7});
    EXPECT_TRUE(settings.flag("facebook_login"));
}

TEST_F(LoginTest, WhoGotAsFarAsTheTablesIsLoggedInAgainOnce) {
    // Name and password alone fill the form but don't start a login; that takes last_login_success
    // as well.
    settings.set("user_login", "ann");
    settings.set("user_pass", "pw");
    screens.showLogin();
    stage.run(3);
    EXPECT_TRUE(stage.requests.empty()) << "the last login didn't get so far";
    EXPECT_EQ(press(loginButton), "") << "but the form is filled";
    screens.onLogOut();

    settings.set("last_login_success", true);
    // The first screen of this run has used up the automatic login, so the mark is taken back by
    // hand.
    client.session.autoConnectDone = false;  // the next start
    stage.requests.clear();
    screens.showLogin();
    // The automatic login starts about a second after the screen appears: not at 0.9, but by 1.1.
    stage.run(0.9);
    EXPECT_TRUE(stage.requests.empty());
    stage.run(0.2);
    answer("[]");
    stage.run(1.01);
    EXPECT_EQ(login().password, "pw");

    // Set again, so that a missing success can't be the reason why nothing happens after the
    // log-out.
    settings.set("last_login_success", true);
    stage.requests.clear();
    screens.onLogOut();
    stage.run(3);
    EXPECT_TRUE(stage.requests.empty()) << "whoever logs out stays out";
}

TEST_F(LoginTest, ALostConnectionIsPickedUpWithTheSameAccount) {
    client.session.account.userName = "ann";
    client.session.account.password = "pw";
    // With nothing in the settings the name can only come from the account of the session.
    settings.set("user_login", "");  // as after a log-out at a table
    screens.showLogin();
    screens.showGameList();
    client.servers.serverAddress = server.address() + ";b;";
    // Points elsewhere on purpose: the login below reaches the scripted server only if the current
    // address is used, not this setting.
    settings.set("ipsv_default", "127.0.0.7");
    client.config.urlTrackingEvent = "http://track";
    // A player and a wish to play at once, left over from the table. Reconnecting has to clear
    // both, or they would turn up in the new session.
    client.game.addPlayer({.name = "bob"});
    client.tables.autoPlayNow = true;
    settings.set("last_login_success", true);
    screens.reconnectGame();
    EXPECT_FALSE(settings.flag("last_login_success", true)) << "until there are tables again";
    EXPECT_FALSE(screens.hallView);
    EXPECT_TRUE(client.game.players.empty());
    EXPECT_FALSE(client.tables.autoPlayNow);
    // The list service gets no answer in this test; the reconnection goes ahead without it.
    stage.run(1.01);
    const auto request = login();
    EXPECT_NE(request.user.find(R"("Username":"ann")"), std::string::npos);
    EXPECT_EQ(request.password, "pw");
    EXPECT_EQ(analyst.channel, Texts{"open http://track"});
}

// The server takes the connection and says nothing.
TEST_F(LoginTest, ASilentServerIsGivenMoreTimeAndThenAnotherOneOfTheGameIsAsked) {
    ScriptedServer another, ofAnotherGame;
    // The last 8008 entry is the silent server, so it is asked first. When it is given up, the
    // other 8008 entry has to come before the 8005 one, although that one heads the list.
    const std::string list = R"([{"Gid":8005,"Ip":")" + ofAnotherGame.address() +
                             R"(;"},{"Gid":8008,"Ip":")" + another.address() + R"(;"},{"Gid":8008,"Ip":")" +
                             server.address() + R"(;"}])";
    screens.showLogin();
    write(userName, "ann");
    press(loginButton);
    answer(list);
    stage.run(1.01);
    // The time allowed doubles with each attempt. In every round the connection still stands 0.1
    // seconds before the limit; 0.1 after it the client has given up and starts over. After the
    // fifth silence, 62 seconds of waiting in all, it moves to the other server.
    for (const double patience : {2, 4, 8, 16, 32}) {
        login();
        stage.run(patience - 0.1);
        EXPECT_TRUE(client.socket.connected()) << patience;
        stage.run(0.2);
        // The result is not checked here, so a round in which the client doesn't ask for the list
        // again passes too.
        stage.answer("http://ip", json::Object{{"Lip", list}}.text());
        stage.run(1.1);
    }
    auto connection = another.accept();
    ASSERT_TRUE(stage.until([&] { return client.socket.connected(); }));
    stage.run(1.01);
    EXPECT_NE(connection.receive<LoginRequestPacket>().user.find(R"("gameid":8008)"), std::string::npos);
}

// The server has made the account, but its answer is lost.
TEST_F(LoginTest, WhoIsRegisteredReadsNotThatHisNameIsTaken) {
    screens.showLogin();
    press(registerButton);
    write(userName, "annette");
    write(password, "pw");
    write(rePassword, "pw");
    press(registerButton);
    answer("[]");
    stage.run(1.01);
    EXPECT_TRUE(login().user.ends_with(R"("Reg":1})"));
    // Two seconds of patience and one until the next connection. The second attempt is a plain
    // login without Reg, since the account may exist by now.
    stage.run(3.1);
    auto connection = server.accept();
    ASSERT_TRUE(stage.until([&] { return client.socket.connected(); }));
    stage.run(1.01);
    EXPECT_FALSE(connection.receive<LoginRequestPacket>().user.ends_with(R"("Reg":1})"));

    // Or it hasn't, and only the registration's own answer is for him.
    const auto refuse = [&](const char* reason) {
        connection.send(LoginResponsePacket{.status = 1, .message = reason});
        EXPECT_TRUE(stage.until([&] { return client.socket.waiting() > 0; }));
        stage.run(0.2);
    };
    // The plain login was the client's own idea, so its refusal is kept from the user. It shows
    // that the account was not made, and the registration is sent once more.
    refuse("No such account");
    EXPECT_FALSE(DialogUtil::isShown());
    stage.run(2);
    EXPECT_TRUE(connection.receive<LoginRequestPacket>().user.ends_with(R"("Reg":1})"));
    // This answers the registration itself, so now the message is shown.
    refuse("This name is taken");
    EXPECT_EQ(screen<DialogUtil>(DialogUtil::shownTag)->text(), "This name is taken");
}

}  // namespace
