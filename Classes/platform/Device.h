#pragma once

#include <string>

// What the host has said of the device and of this installation.
struct Device {
    bool hasInternet = false;
    bool hasEffects = false;
    bool notificationsOn = false;
    std::string osVersion;
    int carrierType = 0;

    std::string applicationId;
    std::string bundleId;
    std::string gameVersion;
    std::string adCount;
    std::string disId;  // of this installation; the operator gives it
};
