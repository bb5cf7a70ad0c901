#pragma once

#include <string>

// Tells the operator's services where messages and news can reach this device.
class Notifications {
public:
    static void sendDeviceTokenInfo();  // the answer may be an event to show
    static void sendInstallTrackingInfo(const std::string& installId, const std::string& data);
};
