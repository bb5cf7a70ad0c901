#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/base/Clock.h"
#include "engine/net/SocketIo.h"

namespace json {
class Object;
}

// What the operator wants to know about how the client is used. Names of events are his.
class Analytics {
public:
    static Analytics& getInstance();
    virtual ~Analytics() = default;

    // Where the player is; the client sees to it.
    struct Place {
        std::string scene;  // the name of the screen, such as "LOBBY"
        std::string game;   // the code name of the game being played, or "hall"
    };
    std::function<Place()> place;

    // --- Through the host.
    virtual void sendFBEvents(const std::string& event, std::int64_t value = 0);
    void logEventCheckNoti();  // asks whether notifications are on
    std::string getOSVersion();

    // --- Through the operator's own channel; dropped while there is none.
    void startTrackingEvent();  // opens it, if he has one and it isn't open
    void stopLogingEvent();
    void logEvent();  // another screen is shown
    // 1: the configuration has come, 2: the player is in, 3: the server refused him, and why.
    void logEventLoadConfigAndLogin(int type, int code, const std::string& message);
    // 1: a card was paid with, 2: it was refused, 3: a text message goes to this number.
    void logEventCashCard(int type, const std::string& number, const std::string& error);
    void logEventDetect(int type);
    void setEventCTable(int tableId, std::int64_t stake);
    void sendLogDataGame();  // the newest game messages of both directions

    // --- How long things take: the configuration, and a login up to its answer and on to the profile.
    void configRequested() { config_.start(); }
    void configArrived() { config_.stop(); }
    void loginSent() { login_.start(); }
    void loginAnswered();
    bool awaitsProfile() const { return profile_.running(); }

protected:
    virtual std::unique_ptr<EventChannel> open(const std::string& address, EventChannel::Calls calls);

private:
    class Stopwatch {
    public:
        void start();  // from 0, unless it runs
        void stop();
        double take();  // the seconds; stops it, and forgets them
        bool running() const { return since_.has_value(); }

    private:
        std::optional<Time> since_;
        double seconds_ = 0;
    };

    std::string sceneName() const { return place ? place().scene : ""; }
    void introduce();                  // who and where this client is; the first event of a channel
    void logEventStateGame(int type);  // 1: the player is ready, 2: a hand starts, 3: it is over
    void emit(const char* name, const json::Object& message);

    std::unique_ptr<EventChannel> channel_;
    Stopwatch config_, login_, profile_;
};
