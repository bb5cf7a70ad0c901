// The Velo and the Lao edition, from the first frame to the game server.
#include <gtest/gtest.h>

#include "Editions.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "gui/velo/LoginView_Velo.h"
#include "network/ServerChoice.h"
#include "support/TestClient.h"
#include "util/StringUtil.h"

namespace {

using Texts = std::vector<std::string>;

// An answer that arrives with status 200 but isn't JSON, so a good status alone doesn't prove that
// a document came.
constexpr char hotelPage[] = "<html>Please log in to this network</html>";

// The edition's loader and login screen. The test plays the operator's web services.
struct Edition : TestClient {
    // The %...% parts of these addresses are filled in by the client, so the tests compare
    // finished ones: %uid% becomes 501 in the query for the server list. An empty links leaves the
    // start without an address for its first document.
    explicit Edition(const ScreenMakers& edition, const std::string& links = "http://links")
        : TestClient({.gameServer = "127.0.0.8",
                      .signature = "0123456789abcdefghijk",
                      .configLinks = links,
                      .registration = "http://built-in/register",
                      .updateInfo = "http://built-in/update/%dis_id%/%dev_id%",
                      .configuration = "http://built-in/config",
                      .serverList = "http://servers?u=%username%&id=%uid%&t=%logintype%&os=%os%&d=%did%"},
                     {1280, 720}, [&edition](ScreenMakers& makers) {
                         // Only these two makers are replaced; the others stay as TestClient has
                         // set them.
                         makers.loading = edition.loading;
                         makers.login = edition.login;
                     }) {
        host.answers[9] = {{5, "1"}};
        game.deviceId = "d";
    }
    // Builds the loader through the maker that the constructor installed and reopens it by hand,
    // which starts the chain of requests.
    void load() {
        const auto loader = screens.makers.loading();
        screens.rootNode->add(loader);
        loader->onReopen();
    }
    void reply(const std::string& address, const std::string& body, int status = 200) {
        EXPECT_TRUE(stage.answer(address, body, status)) << address;
        stage.step(0);
    }
    // An empty address fits whatever request is waiting. The step after each answer lets the
    // loader send its next request, which the loop then answers too, until none is left.
    void replyToAll(const std::string& body, int status) {
        while (stage.answer("", body, status)) stage.step(0);
    }
    // Lists the requests in the order they were sent, including those still waiting for an answer.
    Texts asked() const {
        Texts addresses;
        for (const auto& asked : stage.requests) addresses.push_back(asked.request.url);
        return addresses;
    }
    // Counts the messages sent to the host app that carry this function number; each is a JSON
    // text.
    long told(int function) const {
        return std::ranges::count_if(host.requests, [function](const std::string& request) {
            return json::integer(json::parse(request), "functionName") == function;
        });
    }
    Settings& settings = stage.settings();
};

// --- Velo's start.

constexpr char links[] = R"({"url_dis_register":"http://register","url_config_info":"http://lao?v=2",
                             "url_dis_get_update_info":"http://update/%dis_id%"})";
constexpr char veloUpdate[] = R"({"status":true,"updatemode":0,"configURL":"http://config","listGame":[8021],
    "url_payment_config":"http://offers","url_payment_card":"http://card","bank":{"fee":[1,2,3]},
    "avatar_build":"a","avatar_vip_build":"b","disablegamesbyuser":"8021;","minvip":9})";
constexpr char veloOffers[] = R"({"iap_items":[{"itemid":"gold"}]})";
// The ip in here shows up later as the default server, which tells a kept configuration from the
// built-in address.
constexpr char veloConfig[] = R"({"info":{"getIpByUser":"http://ips","ip":"h9"},"state":{"show":false}})";

void untilUpdate(Edition& client, const std::string& update) {
    client.load();
    client.reply("http://links", links);
    client.reply("http://register", R"({"id":"77"})");
    client.reply("http://update/77", update);
}

TEST(VeloStart, DoesNotWaitForItsOffers) {
    Edition client(veloScreens());
    untilUpdate(client, veloUpdate);
    // The configuration and the offers are requested together, as soon as the update document has
    // been read.
    EXPECT_EQ(client.asked(), (Texts{"http://links", "http://register", "http://update/77", "http://config",
                                     "http://offers"}));
    for (const auto& asked : client.stage.requests) EXPECT_EQ(asked.request.timeout, 8);
    EXPECT_FALSE(
        client.stage.find([](const Node& node) { return dynamic_cast<const ProgressUtil*>(&node); }));

    // The offers are still unanswered here, yet the login screen comes.
    client.reply("http://config", veloConfig);
    ASSERT_TRUE(std::dynamic_pointer_cast<LoginView_Velo>(client.screens.loginView));
    EXPECT_EQ(client.told(6), 1);
    EXPECT_EQ(client.analyst.events, Texts{"AppLauncher"});
    // A frame passes with the login screen up, so the offers arrive after the change of screen and
    // must still reach the configuration.
    client.stage.step(0);
    client.reply("http://offers", veloOffers);
    EXPECT_EQ(client.config.velo.iap_items.size(), 1U);

    // The document gives three fees and they replace the first three of eleven; the other eight, 7
    // down to 0, aren't in it.
    EXPECT_EQ(client.config.bank.fees, (std::vector{1, 2, 3, 7, 6, 5, 4, 3, 2, 1, 0}));
    // The document's minvip is 9, but this edition keeps 3.
    EXPECT_EQ(client.config.bank.vipmin, 3);
    EXPECT_EQ(client.config.url_payment_card, "http://card");
    // With both builds in the document, avatar_vip_build wins over avatar_build.
    EXPECT_EQ(client.config.avatarBuild, "b");
    EXPECT_FALSE(client.config.checkDisableGameForUser(8021, 0, 0)) << "this edition has no minimums";
}

TEST(VeloStart, ARefusalStopsAllButTheOffers) {
    Edition client(veloScreens());
    untilUpdate(client, R"({"status":false,"url_payment_config":"http://offers"})");
    EXPECT_EQ(client.dialog(), CFS("err_load_config"));
    // The links, the registration, the update and the offers make four; the configuration isn't
    // requested, not even from its built-in address.
    EXPECT_EQ(client.asked().size(), 4U);
    EXPECT_EQ(client.asked().back(), "http://offers");
}

// What listGame holds when no document, fresh or kept, has named the games.
const std::vector builtInGames{8005, 8012, 8013, 8003, 8010, 8004, 8008, 1003, 1004};

// A first client completes its start and its five stored texts are copied out. Each later client
// gets only unusable answers, once with those texts in its settings and once without, which makes
// eight starts.
TEST(VeloStart, RunsOnTheDocumentsOfTheLastStart) {
    Texts kept;
    {
        Edition first(veloScreens());
        untilUpdate(first, veloUpdate);
        first.reply("http://config", veloConfig);
        first.reply("http://offers", veloOffers);
        // Read after the offers have come, as the last of the five documents is stored only then.
        for (int i = 1; i <= 5; ++i) kept.push_back(first.settings.text("config_" + std::to_string(i)));
    }
    // Four ways to fail: valid JSON with an error status, a page that isn't JSON, an empty body,
    // and JSON that is an array instead of an object.
    for (const auto& [body, status] : {std::pair{"{}", 500}, {hotelPage, 200}, {"", 200}, {"[1]", 200}}) {
        for (const bool hasKept : {true, false}) {
            Edition client(veloScreens());
            for (int i = 1; hasKept && i <= 5; ++i)
                client.settings.set("config_" + std::to_string(i), kept[i - 1]);
            client.load();
            client.replyToAll(body, status);
            EXPECT_TRUE(client.screens.loginView) << body;
            EXPECT_EQ(client.config.listGame, hasKept ? std::vector{8021} : builtInGames);
            EXPECT_EQ(client.config.velo.iap_items.size(), hasKept ? 1U : 0U);
            // With kept texts the server is the ip of the stored configuration, otherwise the
            // gameServer given to the constructor.
            EXPECT_EQ(ServerChoice::defaultServer(), hasKept ? "h9" : "127.0.0.8");
            // The third text is the update document. An unusable answer neither overwrites it nor
            // gets stored where there was none.
            EXPECT_EQ(client.settings.text("config_3"), hasKept ? veloUpdate : "");
        }
    }
}

// --- Lao's start.

constexpr char laoConfig[] = R"({"state":{"show":false},"info":{"hotline":"020","listGame":[8012]},
    "bank":{"fee":[1,2,3],"value":[1,2,3,4,5,6,7]},"game":{"url_caothu_tuan":"http://week"},
    "payment":{"config":{"allow":["K"],"card":true},"lists":[{"card":{"url":"0"}},{"type":"X","card":{"url":"1"}},
        {"type":"K","card":{"url":"2","allow":["etl"],"items":[{"USD":"1"}]},
         "sms":[{"name":"unitel","shortcut":[{"add":"8077"}]}]},{"type":"K","card":{"url":"3"}}]}})";

// No request succeeds in this start, and nothing was kept from an earlier one.
TEST(LaoStart, WithoutLinksThereAreTheBuiltInGames) {
    Edition client(laoScreens(), "");
    client.load();
    client.replyToAll("", 0);
    EXPECT_EQ(client.asked().at(1), "http://built-in/register");
    // The configuration address comes from url_config_info in the links document. Without that
    // document the request goes out empty, and the login screen still comes.
    EXPECT_EQ(client.asked().at(3), "");
    EXPECT_TRUE(client.screens.loginView);
    EXPECT_EQ(client.config.listGame, builtInGames);
    EXPECT_EQ(client.config.bank.vipmin, 4);
    EXPECT_EQ(client.told(6), 0);
    EXPECT_EQ(client.analyst.events, Texts{});
}

TEST(LaoStart, ReadsItsConfigurationBeforeTheLoginScreenComes) {
    Edition client(laoScreens());
    // The configURL here differs from the url_config_info of the links; the reply below shows that
    // the latter is the one read.
    untilUpdate(client, R"({"status":true,"updatemode":0,"configURL":"http://other","fbprivateappid":"1",
                            "urlTrackingEvent":"http://probe"})");
    // This request stays unanswered to the end of the test, so the start can't depend on it.
    EXPECT_EQ(client.asked().at(3), "http://probe");
    EXPECT_EQ(client.stage.requests.at(3).request.timeout, 4);
    client.reply("http://lao?v=2?os=android", laoConfig);

    EXPECT_TRUE(client.stage.shown("Hotline: 020"));
    EXPECT_EQ(client.told(6), 1);
    EXPECT_EQ(client.told(3), 0);
    const ConfigManager& config = client.config;
    EXPECT_EQ(config.listGame, std::vector{8012});
    // The payment lists are searched for a type that "allow" names. The first entry has no type
    // and the second is X, so the third is taken, with card url 2; the fourth is also K but comes
    // too late.
    EXPECT_EQ(config.laoPaymentType, "K");
    EXPECT_EQ(config.url_payment_card, "2");
    EXPECT_EQ(config.laoCardList.allow, Texts{"etl"});
    EXPECT_EQ(config.laoCardList.items.size(), 1U);
    EXPECT_EQ(config.laoSmsLists.at(0).items.at(0).add, "8077");
    EXPECT_EQ(config.url_dungsi_tuan, "http://week");
    EXPECT_EQ(config.bank.fees, (std::vector{1, 2, 3, 7, 6, 5, 4, 3, 2, 1, 0}));
    // Seven values were sent and only the first six are kept.
    EXPECT_EQ(config.bank.values, (std::vector{1, 2, 3, 4, 5, 6}));
    // Neither the fees nor the links are written to the settings: -1 is the fallback given here
    // for a missing number.
    EXPECT_EQ(client.settings.number("fee0", -1), -1);
    EXPECT_EQ(client.settings.text("url_dis_register"), "");
}

// The page in place of the update document doesn't end the start: the configuration is still
// requested from the address in the links. Its state then shows a message and holds back the login
// screen, while its info is read all the same.
TEST(LaoStart, TheOperatorsStopLeavesTheRestRead) {
    Edition client(laoScreens());
    untilUpdate(client, hotelPage);
    client.reply("http://lao", R"({"state":{"show":true,"msg":"closed"},"info":{"hotline":"020"}})");
    EXPECT_EQ(client.dialog(), "closed");
    EXPECT_FALSE(client.screens.loginView);
    EXPECT_EQ(client.config.hotline, "020");
}

// --- Velo's login.

constexpr char message[] = R"({"Userid":1,"From":"tovrin","gameid":8008,"deviceId":"d",)"
                           R"("Signid":"0123456789abcdefghijk","UserIdZing":"501","Username":%d})";

// Fixture for the login tests. It collects the log at debug level for the whole test, and the
// sessions and tokens in use contain the word "secret", so the destructor can check that none of
// them was logged.
struct VeloLogin : Edition, testing::Test {
    ScriptedServer server;
    std::string log;
    // Taken before the constructor body changes the level, so that the destructor can put it back.
    const LogLevel level = logs::level();

    VeloLogin() : Edition(veloScreens()) {
        logs::setLevel(LogLevel::Debug);
        logs::setSink([this](LogLevel, const std::string& line) { log += line + '\n'; });
    }
    ~VeloLogin() override {
        // The sink writes to a member of this object, so it has to go before the members do.
        logs::setSink({});
        logs::setLevel(level);
        EXPECT_EQ(log.find("secret"), std::string::npos) << log;
    }
    // The host answers in five calls, one code each. 103 and 105 return in the query for the
    // server list as t=ZING and id=501; 102 is the session and 104 the token, one of which becomes
    // the password.
    void hostAnswers(const std::string& session, const std::string& user = "501") {
        for (const auto& [code, text] : {std::pair{101, std::string("ann")},
                                         {102, session},
                                         {103, "ZING"},
                                         {104, "secret token"},
                                         {105, user}})
            bridge.callIn(code, text);
    }
    void serversAnswer() {
        // Both entries lead to the same scripted server. What follows the first semicolon isn't
        // part of the address that the client stores.
        const std::vector<json::Object> list{{{"Gid", 8008}, {"Ip", server.address() + ";b;"}},
                                             {{"Gid", 8008}, {"Ip", server.address() + ";d"}}};
        reply("http://servers", json::Object{{"Lip", json::Object::Part(list).text()}}.text());
    }
    // The connection is asked for after one second, the login follows after two.
    LoginRequestPacket login() {
        // The two runs enclose the one-second mark: nothing at 0.98, a connection by 1.02.
        stage.run(0.98);
        EXPECT_FALSE(socket.connecting());
        stage.run(0.04);
        auto connection = server.accept();
        // The server's accepting doesn't mean that the client has noticed yet, so frames run until
        // it has.
        EXPECT_TRUE(stage.until([&] { return socket.connected(); }));
        stage.run(1);
        return connection.receive<LoginRequestPacket>();
    }
    // The whole way to a login packet. The host is asked about half a second after the screen
    // opens, so 0.6 is past that; the next 0.5 gives the view time to request the server list.
    LoginRequestPacket signIn(const std::string& session) {
        screens.showLogin();
        stage.run(0.6);
        hostAnswers(session);
        stage.run(0.5);
        serversAnswer();
        return login();
    }
    LoginView_Velo& view() { return dynamic_cast<LoginView_Velo&>(*screens.loginView); }
};

TEST_F(VeloLogin, AsksTheHostOnceAndWaits) {
    settings.set("checkLogin", true);
    screens.showLogin();
    stage.run(0.45);
    EXPECT_EQ(told(101), 0);
    stage.run(0.1);
    EXPECT_EQ(host.requests.back(), R"({"functionName":101,"params":[""]})");
    // With no answer from the host the view neither repeats its question nor requests the servers.
    stage.run(20);
    EXPECT_EQ(told(101), 1);
    EXPECT_EQ(asked(), Texts{});
}

// He may have closed its form.
TEST_F(VeloLogin, ATouchAsksTheHostAgain) {
    screens.showLogin();
    stage.run(1);
    stage.touch({640, 360});
    // Two touches in a row lead to one more question, so the count goes from 1 to 2.
    stage.touch({640, 360});
    stage.run(1);
    EXPECT_EQ(told(101), 2);
    hostAnswers("secret");
    stage.touch({640, 360});
    stage.run(1);
    EXPECT_EQ(told(101), 2) << "it has just answered";
    serversAnswer();
    EXPECT_EQ(login().password, "secret");
}

TEST_F(VeloLogin, TheFirstAnswerLogsIn) {
    screens.showLogin();
    // This answer comes before the view has asked by itself, and it counts. The second one, with
    // user 502, changes neither the request nor the password.
    hostAnswers("secret");
    stage.run(0.6);
    hostAnswers("other", "502");
    stage.run(1);
    EXPECT_EQ(asked(), Texts{"http://servers?u=&id=501&t=ZING&os=Android&d=d"});
    settings.set("reconnectVelo", true);
    serversAnswer();
    EXPECT_FALSE(settings.flag("reconnectVelo"));
    const LoginRequestPacket packet = login();
    // The number filled in is 2 for an ordinary session and 1 for one such as FB1.
    EXPECT_EQ(packet.user, StringUtil::fill(message, {2}));
    EXPECT_EQ(packet.password, "secret");
    EXPECT_EQ(settings.text("ipsv_default"), server.address());
    EXPECT_EQ(settings.text("user_login"), "ann");
}

TEST_F(VeloLogin, ASessionOfTheSocialNetworkSendsTheToken) {
    // For this session the password is the token of code 104 instead of the session itself, and
    // the stored name is masked.
    const LoginRequestPacket packet = signIn("FB1");
    EXPECT_EQ(packet.user, StringUtil::fill(message, {1}));
    EXPECT_EQ(packet.password, "secret token");
    EXPECT_EQ(settings.text("user_login"), "******");
}

TEST_F(VeloLogin, ALostConnectionNeedsNoHost) {
    const LoginRequestPacket first = signIn("secret");
    for (const bool wished : {true, false}) {
        // The login is completed before the connection drops. Then login() runs without
        // hostAnswers or serversAnswer, so the packet must come from what the client still holds,
        // whether or not the player wished to reconnect.
        receive(LoginResponsePacket{.playerId = 7});
        socket.leaveServer();
        settings.set("clickReconnectVelo", wished);
        screens.reconnectGame();
        const LoginRequestPacket again = login();
        EXPECT_EQ(again.user, first.user);
        EXPECT_EQ(again.password, "secret");
    }
    EXPECT_EQ(told(101), 1);
}

TEST_F(VeloLogin, AfterARefusalHasBeenReadTheHostIsAskedAgain) {
    signIn("secret");
    receive(LoginResponsePacket{.status = 1, .code = 1, .message = "no"});
    // While the message is still open the host isn't asked, however long it stays; pressing its
    // button brings the second question.
    stage.run(3);
    EXPECT_EQ(told(101), 1);
    press(0);
    stage.run(1);
    EXPECT_EQ(told(101), 2);
    hostAnswers("another secret");
    stage.run(0.5);
    serversAnswer();
    EXPECT_EQ(login().password, "another secret");
}

TEST_F(VeloLogin, AWishToReconnectDoesNotLeaveItWaiting) {
    // The flag is already set when the screen opens. It is cleared, and the host is asked as
    // usual.
    settings.set("clickReconnectVelo", true);
    screens.showLogin();
    stage.run(1.1);
    EXPECT_EQ(told(101), 1);
    EXPECT_FALSE(settings.flag("clickReconnectVelo"));
}

TEST_F(VeloLogin, ReconnectKeepsTheServerItGoesTo) {
    signIn("secret");
    ScriptedServer other;
    // The new list names a different server than the one signed in to. The login must arrive
    // there, and its address without the semicolon replaces the stored one.
    servers.serverList = {{8008, other.address() + ';'}};
    view().reconnect();
    EXPECT_EQ(other.accept().receive<LoginRequestPacket>().user, StringUtil::fill(message, {2}));
    EXPECT_EQ(settings.text("ipsv_default"), other.address());
}

}  // namespace
