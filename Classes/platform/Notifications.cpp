#include "platform/Notifications.h"

#include "Client.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/net/Http.h"
#include "engine/scene/Stage.h"
#include "util/DialogUtil.h"
#include "util/Json.h"

namespace {

void showEvent(const json::Value& event) {
    if (!json::flag(event, "showpopup")) return;
    DialogUtil::showImageDialog(
        json::text(event, "imgurl"),
        {json::text(event, "buttontext"),
         [url = json::text(event, "clickurl")] { Social::getInstance().openURL(url); }},
        [url = json::text(event, "closeurl")] { Http::get(url, {}); });  // they count who isn't interested
}

}  // namespace

void Notifications::sendDeviceTokenInfo() {
    const Client& client = Client::current();
    const json::Object device{{"userid", std::to_string(client.game.user.id)},
                              {"username", client.game.user.name},
                              {"gcmid", ""},
                              {"apnid", Stage::current().settings().text("deviceToken")},
                              {"deviceID", client.game.deviceId},
                              {"version", client.screens.gameVersion},
                              {"bundleID", client.deployment.bundleId},
                              {"os", "Android"}};
    Http::post(client.config.notiservice, device.text(), [](const Reply& reply) {
        if (reply.ok) return showEvent(json::parse(reply.body));
        logs::info("no answer from the notification service: ", reply.status);
    });
}

void Notifications::sendInstallTrackingInfo(const std::string& installId, const std::string& data) {
    const Client& client = Client::current();
    const json::Object install{{"aiid", installId}, {"aidata", data}, {"deviceID", client.game.deviceId}};
    Http::post(client.config.installtrackinglink, install.text(),
               [](const Reply& reply) { logs::info("install tracking: ", reply.status, ' ', reply.body); });
}
