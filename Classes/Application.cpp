/*
 * Ties the client to the life of the program: it starts the first screen and follows the stage's
 * pause and resume. Going out of sight stores the time of day, and coming back compares it with
 * the present one; after a long absence the connection's watch is told. The client is either built
 * and owned here or borrowed, and the rest works through client_ without knowing which.
 */
#include "Application.h"

#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/scene/Stage.h"

namespace {

// A longer time out of sight has cost the connection.
constexpr int longAbsence = 30;

int secondsOfTheDay() {
    const std::tm now = Stage::current().localTime();
    return now.tm_hour * 3600 + now.tm_min * 60 + now.tm_sec;
}

}  // namespace

Application::Application(Host& host, Analytics& analytics, Deployment deployment, ScreenMakers edition)
    : own_(std::in_place, host, analytics, std::move(edition), std::move(deployment)), client_(*own_) {
    start();
}

Application::Application(Client& client) : client_(client) {
    start();
}

Application::~Application() {
    Stage::current().onPause({});
    Stage::current().onResume({});
}

void Application::start() {
    Stage::current().onPause([this] { goToBackground(); });
    Stage::current().onResume([this] { comeBack(); });
    Settings& settings = Stage::current().settings();
    // Settings outlive the run, so these flags would otherwise still say what happened last time.
    for (const char* ofTheLastRun :
         {"clickReconnectVelo", "handleLoginResponsePacket", "openApp", "DidEnterBackground"})
        settings.set(ofTheLastRun, false);
    settings.set("time_from_background", 0);
    client_.screens.init();
}

void Application::goToBackground() {
    Settings& settings = Stage::current().settings();
    settings.set("time_from_background", secondsOfTheDay());
    settings.set("DidEnterBackground", true);
}

void Application::comeBack() {
    Settings& settings = Stage::current().settings();
    if (!settings.flag("DidEnterBackground")) return;
    const auto away = secondsOfTheDay() - settings.number("time_from_background");
    logs::info("app after seconds == ", away);
    // Leaving at 12:00:00 stores 43200; coming back at 12:00:30 gives 30 and changes nothing,
    // while 12:00:31 gives 31 and marks the absence.
    if (away <= longAbsence) return;
    settings.set("clickReconnectVelo", true);
    client_.screens.watch->wasAway = true;
}
