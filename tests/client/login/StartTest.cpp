// From the first frame to the login screen.
#include <gtest/gtest.h>

#include <optional>

#include "Application.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "network/ServerChoice.h"
#include "support/TestClient.h"

namespace {

// The program with its real screens. The test plays the operator's web services.
struct Program : TestParts {
    // Optional, so that a test can end the application and start it again on the same stage, with
    // the settings kept.
    std::optional<Application> application;

    Program() {
        // The host's answers by function number: 1 gives the device id, 9 whether there is
        // internet, 10 whether effects are still running, 16 the bundle and its version. The space
        // in "d 1" shows whether addresses are escaped.
        host.answers = {
            {1, {{1, "d 1"}}}, {9, {{5, "1"}}}, {10, {{10, "0"}}}, {16, {{16, "b"}, {17, "1.0"}}}};
    }
    void launch() {
        // The built-in addresses serve when the service for the links names no others.
        application.emplace(host, analyst,
                            Deployment{.gameServer = "127.0.0.8",
                                       .publisher = "p",
                                       .configLinks = "http://links",
                                       .registration = "http://built-in/register",
                                       .updateInfo = "http://built-in/update/%dis_id%/%dev_id%",
                                       .configuration = "http://built-in/config"});
    }
    void start() {
        launch();
        // Long enough for the first request, the one for the links, to be waiting.
        stage.run(0.6);
    }
    // Answers the links and the registration, so that the request for the update information is
    // open next. The id 77 becomes part of its address.
    void startUntilUpdate() {
        start();
        reply(R"({"url_dis_register":"http://dis/register",
                  "url_dis_get_update_info":"http://dis/update/%dis_id%/%dev_id%"})");
        reply(R"({"id":"77"})");
    }

    // Answers what was last asked for, and returns its address.
    std::string reply(const std::string& body, int status = 200) {
        // Takes the newest request, so answers have to be given in the order of the questions, and
        // at least one must have been made. The address is copied first because the answer may
        // lead to the next request.
        const std::string url = stage.requests.back().request.url;
        EXPECT_TRUE(stage.answer(url, body, status));
        stage.step(0);
        return url;
    }
    std::string fail() { return reply("", 500); }

    std::shared_ptr<DialogUtil> dialog() {
        stage.step(0);
        return screen<DialogUtil>(DialogUtil::shownTag);
    }
    bool atLogin() const { return Client::current().screens.loginView != nullptr; }
    bool told(const std::string& request) const {
        // Compares the whole text, so the function number and all parameters have to match.
        return std::find(host.requests.begin(), host.requests.end(), request) != host.requests.end();
    }
};

// A complete configuration whose values differ from the built-in ones: one SMS provider instead of
// six, one game instead of nine, another server. So a test can tell whether it was read.
const std::string config = R"({"sms_providers":[{"bcoin":1,"vnd":2,"content":"a","add":"b"}],
    "info":{"hotline":"1900","getIpByUser":"http://ip/?u=%username%","ip":"127.0.0.9","listGame":[8005]},
    "state":{"show":false,"msg":""}})";

TEST(Start, FourAnswersLeadToTheLoginScreen) {
    Program program;
    program.startUntilUpdate();
    EXPECT_EQ(program.stage.requests.at(1).request.url, "http://dis/register");
    EXPECT_EQ(program.stage.requests.at(1).request.body,
              R"({"bundleID":"b","version":"1.0","operatorID":5000,"os":"Android_native","publisher":"p"})");
    // What comes back is the address that was asked: %dis_id% has become the 77 of the
    // registration, and "d 1" has become d%201.
    EXPECT_EQ(program.reply(R"({"status":true,"updatemode":0,"configURL":"http://config","listGame":[8012],
                                "requestAdminPm":true,"requestAdminPmContent":"x","gamenotification":"no"})"),
              "http://dis/update/77/d%201");
    EXPECT_FALSE(program.atLogin());
    EXPECT_EQ(program.reply(config), "http://config");

    EXPECT_TRUE(program.atLogin());
    EXPECT_TRUE(program.told(R"({"functionName":6,"params":["ok","x"]})"));
    EXPECT_EQ(program.analyst.events, std::vector<std::string>{"AppLauncher"});
    const ConfigManager& values = ConfigManager::getInstance();
    // Both documents name games; the 8012 of the update information wins over the 8005 of the
    // configuration.
    EXPECT_EQ(values.listGame, std::vector{8012});
    EXPECT_EQ(values.hotline, "1900");
    // The "no" is a text and not a truth value, so it is passed over and the value stays true.
    EXPECT_TRUE(values.gamenotification);
    EXPECT_EQ(values.smsProviders.of(1).size(), 1u);
    // The ip of the configuration takes the place of the deployment's 127.0.0.8.
    EXPECT_EQ(ServerChoice::defaultServer(), "127.0.0.9");
}

TEST(Start, WithoutAnyServiceItRunsOnWhatWasKept) {
    Program program;
    program.stage.settings().set("hotline", "1800");
    program.start();
    program.fail();
    EXPECT_EQ(program.fail(), "http://built-in/register");
    const std::string update = program.fail();
    // Without a registration there is no id to expect, so the middle of the address is left open.
    // Nothing may be stored as dis_id either.
    EXPECT_TRUE(update.starts_with("http://built-in/update/") && update.ends_with("/d%201")) << update;
    EXPECT_EQ(program.stage.settings().text("dis_id"), "");
    EXPECT_EQ(program.fail(), "http://built-in/config");

    EXPECT_TRUE(program.atLogin());
    // Every service fails here, so the sum of the timeouts is the longest a user can wait for the
    // login screen: four requests of 8 seconds, 32 in all.
    double longestWait = 0;
    for (const auto& asked : program.stage.requests) longestWait += asked.request.timeout;
    EXPECT_EQ(longestWait, 4 * 8);
    EXPECT_TRUE(program.analyst.events.empty());
    EXPECT_FALSE(program.told(R"({"functionName":6,"params":["",""]})"));
    const ConfigManager& values = ConfigManager::getInstance();
    for (const int company : {1, 2, 3}) EXPECT_EQ(values.smsProviders.of(company).size(), 6u);
    EXPECT_EQ(values.hotline, "1800");
    EXPECT_EQ(ServerChoice::defaultServer(), "127.0.0.8");
}

// Hotels and airports answer for every service.
TEST(Start, NonsenseIsNoAnswer) {
    Program program;
    // Values of an earlier start. An id of null must not overwrite the 5, which the next address
    // shows, and the configuration is asked for at the kept address.
    program.stage.settings().set("dis_id", "5");
    program.stage.settings().set("configURL", "http://kept");
    program.start();
    program.reply("[1,2");
    program.reply(R"({"id":null})");
    EXPECT_EQ(program.reply("<html>Please log in to this network</html>"), "http://built-in/update/5/d%201");
    // Valid JSON, but no object, so there is nothing to read from it.
    EXPECT_EQ(program.reply("7"), "http://kept");
    EXPECT_TRUE(program.atLogin());
}

TEST(Start, TheLogSaysWhichServiceIsWrong) {
    std::string log;
    // The sink writes to a local string by reference, so it has to be taken out again before the
    // test ends.
    logs::setSink([&log](LogLevel level, const std::string& line) {
        if (level == LogLevel::Warning) log += line + '\n';
    });
    Program program;
    program.start();
    // The bodies carry a number that must not reach the log: a line names the service and the
    // status or the parser's complaint, not the text received.
    program.reply("PIN 1234", 404);
    program.reply("{\"id\":\"1234\"\n\"a\":1}");
    logs::setSink({});
    EXPECT_EQ(log,
              "configLinks answers 404\n"
              "registration answers no JSON: Missing a comma or '}' after an object member.\n");
}

TEST(Start, TheOperatorOffersAnUpdateOrStops) {
    // Powers of two, so that one number can hold several outcomes: opening the page and quitting
    // together make 6.
    enum Outcome { GoesOn = 1, Opens = 2, Quits = 4 };
    const struct {
        const char* document;
        std::vector<int> outcomes;  // of each choice
    } cases[]{
        {R"("status":true,"updatemode":1)", {Opens | Quits, GoesOn}},
        {R"("status":true,"updatemode":2)", {Opens | Quits}},
        {R"("status":true,"updatemode":3)", {GoesOn}},
        {R"("status":true,"updatemode":4)", {Quits}},
        {R"("status":true,"updatemode":5)", {}},
        {R"("status":false,"updatemode":0)", {Quits}},
    };
    for (const auto& [document, outcomes] : cases) {
        SCOPED_TRACE(document);
        // Every choice gets a program of its own, because a press uses up the dialog. Mode 5 has
        // no choices, but still runs once to show that no dialog appears.
        for (std::size_t choice = 0; choice < std::max<std::size_t>(outcomes.size(), 1); ++choice) {
            Program program;
            program.startUntilUpdate();
            program.reply(
                std::string("{") + document +
                R"(,"updatemsg":"News","updateop1":"1","updateop2":"2","updatetarget":"http://new"})");
            const auto dialog = program.dialog();
            ASSERT_EQ(dialog ? dialog->choices().size() : 0, outcomes.size());
            if (!dialog) continue;
            const std::size_t asked = program.stage.requests.size();
            dialog->press(choice);
            program.stage.step(0);
            // Puts together what really happened: a new request means that the start goes on,
            // function 5 with the target means that the page was opened. For mode 1 the first
            // button gives 6 and the second 1.
            EXPECT_EQ((program.stage.requests.size() > asked ? GoesOn : 0) |
                          (program.told(R"({"functionName":5,"params":["http://new"]})") ? Opens : 0) |
                          (program.stage.quitting() ? Quits : 0),
                      outcomes[choice]);
        }
    }
}

TEST(Start, WhoClosesTheOfferOfAnUpdateGoesOn) {
    Program program;
    program.startUntilUpdate();
    program.reply(R"({"status":true,"updatemode":1,"updatemsg":"News","updateop1":"1","updateop2":"2"})");
    ASSERT_TRUE(program.dialog());
    // The back key closes the dialog without choosing a button, and the start goes on to the
    // configuration.
    program.stage.back();
    program.stage.step(0);
    EXPECT_EQ(program.fail(), "http://built-in/config");
    EXPECT_TRUE(program.atLogin());
}

TEST(Start, WithoutTheServicesThereAreTheGamesOfTheLastStart) {
    Program program;
    program.start();
    // On a first start with no answers the nine built-in games are left.
    for (int service = 0; service < 4; ++service) program.fail();
    const std::vector<int> builtIn = ConfigManager::getInstance().listGame;
    EXPECT_EQ(builtIn.size(), 9U);

    // The order matters: the first round receives the configuration and keeps its games, the
    // second gets no answer and has to find them again.
    for (const bool lastStart : {true, false}) {
        // The old application has to be gone before the next one starts. The requests are cleared
        // as well, since reply() takes the newest one.
        program.application.reset();
        program.stage.requests.clear();
        program.start();
        for (int service = 0; service < 3; ++service) program.fail();
        lastStart ? program.reply(config) : program.fail();
        EXPECT_EQ(ConfigManager::getInstance().listGame, std::vector{8005});
    }
}

TEST(Start, MaintenanceKeepsEverybodyOutUntilItIsOver) {
    Program program;
    program.startUntilUpdate();
    program.fail();
    program.reply(R"({"info":{"hotline":"1901"},"state":{"show":true,"msg":"Back at noon"}})");
    ASSERT_TRUE(program.dialog());
    EXPECT_EQ(program.dialog()->text(), "Back at noon");
    // The rest of the document counts even during maintenance: the new hotline is stored already.
    EXPECT_EQ(program.stage.settings().text("hotline"), "1901");
    program.dialog()->press(0);
    // Closing the message lets nobody in. Within this minute the configuration is asked for again,
    // and the next reply ends the maintenance.
    program.stage.run(60);
    EXPECT_FALSE(program.atLogin());
    program.reply(config);
    EXPECT_TRUE(program.atLogin());
    EXPECT_EQ(ConfigManager::getInstance().smsProviders.of(1).size(), 1U);
}

TEST(Start, WaitsForTheEffectsAndForTheInternet) {
    Program program;
    // Effects that don't end hold up the start, but not for good: at 2.4 seconds nothing has
    // happened yet, at 2.6 the missing internet is reported.
    program.host.answers[10] = {{10, "1"}};
    program.host.answers[9] = {{5, "0"}};
    program.launch();
    program.stage.run(2.4);
    EXPECT_FALSE(program.dialog());
    program.stage.run(0.2);
    ASSERT_TRUE(program.dialog());
    EXPECT_EQ(program.dialog()->text(), CFS("err_network"));
    EXPECT_TRUE(program.stage.requests.empty());

    program.host.answers[9] = {{5, "1"}};
    // Forgets the earlier questions, so that the check below sees only what the button sets off.
    program.host.requests.clear();
    program.dialog()->press(0);
    EXPECT_TRUE(program.told(R"({"functionName":16,"params":[""]})"));
    EXPECT_EQ(program.stage.requests.size(), 1u);
}

TEST(Start, TheTrackingChannelOpensWhenItsServerAnswers) {
    for (const auto& [status, channels] : {std::pair{200, 1}, {204, 0}, {502, 0}}) {
        Program program;
        program.startUntilUpdate();
        program.reply(R"({"status":true,"updatemode":5,"urlTrackingEvent":"http://track"})");
        // The newest request is now the one to the tracking address. Its body is empty and its
        // status decides: 200 opens the channel, while 204 doesn't, although it is a success too.
        program.reply("", status);
        EXPECT_EQ(program.analyst.channel.size(), channels) << status;
    }
}

TEST(Start, TheHostLearnsOfItsApplicationAndAdvertisement) {
    Program program;
    program.startUntilUpdate();
    // The ids are passed on although the status is false. The number 7 reaches the host as a text.
    program.reply(R"({"status":false,"fbappid":"one","fbprivateappid":"","adurl":"http://ad","adid":7})");
    EXPECT_TRUE(program.told(R"({"functionName":3,"params":["one"]})"));
    EXPECT_TRUE(program.told(R"({"functionName":14,"params":["http://ad","7"]})"));
}

// --- Out of sight and back.

TEST(Start, ALongTimeOutOfSightReconnects) {
    // The limit lies between the two: 30 seconds are forgiven, 31 are not.
    for (const auto& [seconds, reconnects] : {std::pair{30, false}, {31, true}}) {
        Program program;
        // A mark left by a run that ended in the background. Coming back without having left must
        // not count as an absence.
        program.stage.settings().set("DidEnterBackground", true);  // by an earlier run
        program.start();
        GameViewManager& screens = Client::current().screens;
        program.stage.resume();
        EXPECT_FALSE(screens.watch->wasAway) << "it was never out of sight";

        screens.showLogin();
        screens.showGameList();
        // Rules out the other reason to reconnect, a connection that has been silent too long, so
        // that only the time out of sight decides.
        screens.watch->silence = 0;
        program.stage.pause();
        program.stage.passWallTime(seconds);
        program.stage.resume();
        program.stage.step(0);
        // The list of games had replaced the login screen, so its return shows the reconnection.
        EXPECT_EQ(screens.loginView != nullptr, reconnects) << seconds;
        EXPECT_EQ(program.stage.settings().flag("clickReconnectVelo"), reconnects);
    }
}

// The time is that of the day.
TEST(Start, ATimeOutOfSightOverMidnightIsNoticedBySilenceOnly) {
    Program program;
    program.start();
    const std::tm now = program.stage.localTime();
    // Moves the clock to ten seconds before midnight. At 14:00:00, for example, 50,400 seconds of
    // the day are gone and 86,400 - 10 - 50,400 = 35,990 are passed. The hour out of sight then
    // ends at 00:59:50, an earlier time of day than it began, and is not noticed.
    program.stage.passWallTime(24 * 3600 - 10 - (now.tm_hour * 3600 + now.tm_min * 60 + now.tm_sec));
    program.stage.pause();
    program.stage.passWallTime(3600);
    program.stage.resume();
    EXPECT_FALSE(Client::current().screens.watch->wasAway);
}

}  // namespace
