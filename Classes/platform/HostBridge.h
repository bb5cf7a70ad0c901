#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/Device.h"
#include "platform/Host.h"
#include "platform/Purchases.h"
#include "state/Session.h"

// Numbered requests to the host and its numbered answers. The host answers some requests before callOut()
// returns; the answer then stands where callIn() put it.
class HostBridge {
public:
    static HostBridge& getInstance();
    explicit HostBridge(Host& host) : host_(host) {}

    // What the host is asked, by its numbers. docs/embedding.md tells parameters and answers.
    enum Function {
        DeviceId = 1,
        PhoneCompany = 2,
        SocialApplication = 3,
        LookUpProducts = 4,
        OpenAddress = 5,
        Permissions = 6,
        OpenStore = 7,
        Buy = 8,
        Internet = 9,
        Effects = 10,
        SystemVersion = 11,
        TellSupport = 12,
        SendSms = 13,
        Advertise = 14,
        Share = 15,
        Application = 16,
        SignIn = 101,
        BuyAtVelo = 103,
        CountLogin = 105,
        CountEvent = 106,
        Notifications = 107,
    };
    void callOut(Function function, const std::vector<std::string>& parameters = {""});
    void callIn(int code, const std::string& text);

    // Asked anew at every call.
    bool checkInternetConnection();
    bool checkDeviceCompatibleForFX();

    static Account signedIn();  // whom the host has signed in last

    Host& host() { return host_; }
    bool friendsKnown = false;  // those of the social network have come
    Device device;
    Purchases purchases;
    // The player has logged in to the social network, or out. False: he isn't on the way into the portal.
    std::function<bool(bool open)> onSocialLogin;

private:
    Host& host_;
};
