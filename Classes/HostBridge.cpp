/*
 * Exchanges numbered messages with the host. callOut sends a function number and string parameters
 * as one JSON text, and callIn files an answer, chosen by its own code, in GameManager or
 * GameViewManager. The two check methods join both directions: they ask through callOut and then
 * read the field that callIn fills.
 */
#include "HostBridge.h"

#include "GameManager.h"
#include "GameViewManager.h"
#include "engine/Log.h"
#include "util/Json.h"
#include "util/StringUtil.h"

void HostBridge::callOut(int function, const std::vector<std::string>& parameters) {
    const std::string request = json::Object{{"functionName", function}, {"params", parameters}}.text();
    logs::debug("callOut ", request);
    host_.call("korvan/pelmarok/mirodel/Game", "callOut", {request}, Host::Result::Nothing);
}

// The number is parsed before the switch, also for codes that keep the text as it is. A code
// without a case changes nothing.
void HostBridge::callIn(int code, const std::string& text) {
    GameManager& game = GameManager::getInstance();
    GameViewManager& screens = GameViewManager::getInstance();
    const int number = StringUtil::stringToInt(text);
    switch (code) {
        case 1:
            game.deviceId = text;
            break;
        case 2:
            game.smsProviderType = number;
            break;
        case 5:
            screens.hasInternet = number != 0;
            break;
        case 10:
            screens.hasEffects = number != 0;
            break;
        case 13:
            screens.adCount = text;
            break;
        case 14:
            screens.applicationId = text;
            break;
        case 15:
            screens.osVersion = text;
            break;
        case 16:
            screens.bundleId = text;
            break;
        case 17:
            screens.gameVersion = text;
            break;
        case 106:
            screens.carrierType = number;
            break;
        case 110:
            screens.notificationsOn = number != 0;
            break;
    }
}

// The question goes out as 9 but its answer comes in as code 5. An answer that arrives after
// callOut has returned is seen by the next call only.
bool HostBridge::checkInternetConnection() {
    callOut(9);
    return GameViewManager::getInstance().hasInternet;
}

bool HostBridge::checkDeviceCompatibleForFX() {
    callOut(10);
    return GameViewManager::getInstance().hasEffects;
}
