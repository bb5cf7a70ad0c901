/*
 * Posts JSON about this device to two of the operator's services. The reply to the device token
 * may describe an event, which is then shown as a picture dialog with a button; the reply to the
 * install data is only logged.
 */
#include "platform/Notifications.h"

#include "config/ConfigManager.h"
#include "config/Deployment.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/net/Http.h"
#include "engine/scene/Stage.h"
#include "platform/HostBridge.h"
#include "platform/Social.h"
#include "state/GameManager.h"
#include "util/DialogUtil.h"
#include "util/Json.h"

namespace {

void showEvent(const json::Value& event) {
    if (!json::flag(event, "showpopup")) return;
    // Both callbacks copy their address out of the event, because the parsed reply it belongs to
    // is gone once showEvent() returns, while the dialog stays.
    DialogUtil::showImageDialog(
        json::text(event, "imgurl"),
        {json::text(event, "buttontext"),
         [url = json::text(event, "clickurl")] { Social::getInstance().openURL(url); }},
        [url = json::text(event, "closeurl")] { Http::get(url, {}); });  // they count who isn't interested
}

}  // namespace

void Notifications::sendDeviceTokenInfo() {
    const GameManager& game = GameManager::getInstance();
    // User id and name are those of the moment of the call, so call this after the login if the
    // service is to know the player.
    const json::Object device{{"userid", std::to_string(game.user.id)},
                              {"username", game.user.name},
                              {"gcmid", ""},
                              {"apnid", Stage::current().settings().text("deviceToken")},
                              {"deviceID", game.deviceId},
                              {"version", HostBridge::getInstance().device.gameVersion},
                              {"bundleID", Deployment::getInstance().bundleId},
                              {"os", "Android"}};
    // A failed request is only logged; it isn't repeated here.
    Http::post(ConfigManager::getInstance().notiservice, device.text(), [](const Reply& reply) {
        if (reply.ok) return showEvent(json::parse(reply.body));
        logs::info("no answer from the notification service: ", reply.status);
    });
}

void Notifications::sendInstallTrackingInfo(const std::string& installId, const std::string& data) {
    const json::Object install{
        {"aiid", installId}, {"aidata", data}, {"deviceID", GameManager::getInstance().deviceId}};
    Http::post(ConfigManager::getInstance().installtrackinglink, install.text(),
               [](const Reply& reply) { logs::info("install tracking: ", reply.status, ' ', reply.body); });
}
