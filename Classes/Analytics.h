#pragma once

#include <cstdint>
#include <string>

// What the operator wants to know about how the client is used. Names of events are his.
class Analytics {
public:
    static Analytics& getInstance();
    virtual ~Analytics() = default;

    virtual void sendFBEvents(const std::string& event, std::int64_t value = 0) = 0;  // through the host

    // Through the operator's own channel; dropped while there is none.
    virtual void logEvent() = 0;  // another screen is shown
    virtual void logEventLoadConfigAndLogin(int type, int code, const std::string& message) = 0;
    virtual void logEventCheckNoti() = 0;  // asks the host whether notifications are on
    virtual void setEventCTable(int tableId, std::int64_t stake) = 0;
    virtual void startTrackingEvent() = 0;  // opens the channel, if the operator has one
    virtual void restartTrackingEvent() = 0;

    // Stopwatches: for the configuration, and from the login request to its answer and on to the profile.
    virtual void configRequested() = 0;
    virtual void configArrived() = 0;
    virtual void loginSent() = 0;
    virtual void loginAnswered() = 0;
    virtual bool awaitsProfile() const = 0;
};
