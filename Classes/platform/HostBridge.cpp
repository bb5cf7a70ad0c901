/*
 * Packs requests to the host as JSON and hands its numbered answers to the parts of the client
 * that they concern. callIn() looks the code up in one table, whose entries write device fields,
 * settings or game state, or call the purchases. An answer may come in while callOut() is still
 * running, so the methods that return a device flag ask first and then read what callIn() left
 * there. The account answers 101 to 104 only fill settings; 105 then makes use of them.
 */
#include "platform/HostBridge.h"

#include <functional>
#include <map>

#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/scene/Stage.h"
#include "network/SocketZq.h"
#include "platform/Analytics.h"
#include "platform/HostClasses.h"
#include "state/GameManager.h"
#include "util/Json.h"
#include "util/StringUtil.h"

namespace {

// The player has logged in to the social network, or out.
void socialStatusChanged() {
    const std::string status = FacebookInterface::getStatus();
    const bool open = FacebookInterface::isOpen(status);
    // Whoever has set onSocialLogin comes first, and a true result ends the matter here. Otherwise
    // an open session leads to a request for the friends and a closed one to a login; while it is
    // "OPENING" nothing is started.
    if (const auto& taken = HostBridge::getInstance().onSocialLogin; taken && taken(open)) return;
    if (open) {
        FacebookInterface::getInvitableFriends(4, "");
    } else if (status != "OPENING") {
        FacebookInterface::login(0);
    }
}

// Common end of a purchase, whether it succeeded, failed or was cancelled.
void purchaseEnded(const char* event) {
    HostBridge::getInstance().purchases.isBuyingIap = false;
    Analytics::getInstance().sendFBEvents(event);
    SocketZq::getInstance().sendUAG();
}

void purchaseRefused(const char* event) {
    // Forgets who touched the product. Otherwise a receipt that comes later would be put down to
    // the buyer of this refused purchase.
    HostBridge::getInstance().purchases.receipts.refused();
    purchaseEnded(event);
}

bool isOn(const std::string& text) {
    return StringUtil::stringToInt(text) != 0;
}

using Text = const std::string&;

const std::map<int, std::function<void(Text)>>& answers() {
    static const auto game = GameManager::getInstance;
    // The table is built once, but these look the instance up at each answer instead of holding on
    // to an object.
    static const auto device = []() -> Device& { return HostBridge::getInstance().device; };
    static const auto purchases = []() -> Purchases& { return HostBridge::getInstance().purchases; };
    // Only the pointer to the key is captured, so the key has to outlive the table, as a string
    // literal does.
    static const auto store = [](const char* key) {
        return [key](Text text) { Stage::current().settings().set(key, text); };
    };
    static const std::map<int, std::function<void(Text)>> answers{
        // The device and the application.
        {1, [](Text text) { game().deviceId = text; }},
        {2, [](Text text) { game().smsProviderType = StringUtil::stringToInt(text); }},
        {5, [](Text text) { device().hasInternet = isOn(text); }},
        {10, [](Text text) { device().hasEffects = isOn(text); }},
        {13, [](Text text) { device().adCount = text; }},
        {14, [](Text text) { device().applicationId = text; }},
        {15, [](Text text) { device().osVersion = text; }},
        {16, [](Text text) { device().bundleId = text; }},
        {17, [](Text text) { device().gameVersion = text; }},
        {106, [](Text text) { device().carrierType = StringUtil::stringToInt(text); }},
        {110, [](Text text) { device().notificationsOn = isOn(text); }},
        // The store.
        {4, [](Text) { purchases().process(); }},
        {6, [](Text list) { purchases().processGoldIAP(list); }},
        {7, [](Text list) { purchases().processPrice(list); }},
        {8, [](Text) { purchases().showErrIAP(); }},
        {9, [](Text receipt) { purchases().procesPurcharseToServer(receipt); }},
        {107, [](Text) { purchaseEnded("PurchaseIAPSuccess"); }},
        {108, [](Text) { purchaseRefused("PurchaseIAPFail"); }},
        {109, [](Text) { purchaseRefused("PurchaseIAPCancel"); }},
        // Accounts: of the social network, and the host's own.
        {0, [](Text) { socialStatusChanged(); }},
        {101, store("userName")},
        {102, store("sesstionID")},
        {103, store("loginType")},
        {104, store("accestoken")},
        {105,
         [](Text text) {
             // Must come before signedIn() below, which reads the user id from the settings. For
             // the same reason the host has to send 101 to 104 before 105, or the account is put
             // together from older values.
             store("userID")(text);
             Stage::current().settings().set("checkLogin", true);
             // A new session of who plays. Another user's is for the next login.
             Account& playing = Session::getInstance().account;
             if (playing.hostUserId == text) playing = HostBridge::signedIn();
         }},
    };
    return answers;
}

}  // namespace

void HostBridge::callOut(Function function, const std::vector<std::string>& parameters) {
    const std::string request = json::Object{{"functionName", int{function}}, {"params", parameters}}.text();
    // A paid message's text buys gold, and an address may name the player's session.
    const bool secret = function == SendSms || function == OpenAddress;
    // For these two functions the log shows just the number, such as "13 (hidden)"; the host still
    // gets the whole request.
    logs::debug("callOut Start ", secret ? std::to_string(function) + " (hidden)" : request);
    InterfaceJNI::callOut(request);
    logs::debug("callOut Done ");
}

void HostBridge::callIn(int code, const std::string& text) {
    const bool secret = code == 9 || code == 102 || code == 104;  // receipt, session, token
    logs::info("GameManager::callIn ", code, " - param ", secret ? "(hidden)" : text);

    // A code that isn't in the table is logged above and otherwise ignored.
    const auto answer = answers().find(code);
    if (answer != answers().end()) answer->second(text);
}

Account HostBridge::signedIn() {
    const Settings& settings = Stage::current().settings();
    const std::string session = settings.text("sesstionID");
    // Either sign is enough: a session that starts with "FB" counts as social whatever the login
    // type says. For other accounts the token is left empty, even if the settings still hold one
    // from an earlier social login.
    const bool social = settings.text("loginType") == "FB" || session.starts_with("FB");
    return {settings.text("userName"), session, social ? settings.text("accestoken") : "", social,
            settings.text("userID")};
}

// Returns what callIn() stored last under code 5. That is the fresh answer only if the host gives
// it before callOut() returns; until a first answer has come, the result is false.
bool HostBridge::checkInternetConnection() {
    callOut(Internet);
    return device.hasInternet;
}

bool HostBridge::checkDeviceCompatibleForFX() {
    callOut(Effects);
    return device.hasEffects;
}
