#include "gui/login/LoadingGame.h"

#include "Client.h"
#include "config/RemoteConfig.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/net/Http.h"
#include "engine/scene/Actions.h"
#include "network/ServerChoice.h"
#include "util/Backgrounds.h"
#include "util/DialogUtil.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"

namespace {

// What a web service says; null when it failed or says no JSON.
json::Document answer(const Reply& reply) {
    logs::debug("result : ", reply.body);
    return json::parse(reply.ok ? reply.body : "");
}

void complain(const std::vector<std::string>& missing) {
    for (const std::string& path : missing) logs::warning("the configuration lacks ", path);
}

void quit() {
    Stage::current().quit();
}

}  // namespace

void LoadingGame::init() {
    const auto background = NodeBackground::create();
    background->setPosition(Stage::current().size().middle());
    add(background, -1);
    add(make<ProgressUtil>());
}

void LoadingGame::request(const std::string& url, void (LoadingGame::*onReply)(const Reply&)) {
    Http::get(url, whileAlive(this, [this, onReply](const Reply& reply) { (this->*onReply)(reply); }));
}

void LoadingGame::onReopen() {
    Client& client = Client::current();
    client.bridge.callOut(16);
    logs::info("Bundle ID: ", client.screens.bundleId, ", version: ", client.screens.gameVersion);
    if (client.bridge.checkInternetConnection()) return checkConfig();
    Stage::current().scene()->run(sequence(delay(1), call(whileAlive(this, [this] {
                                               DialogUtil::showMessageDialog(CFS("err_network"), this,
                                                                             [this] { onReopen(); });
                                           }))));
}

void LoadingGame::checkConfig() {
    request(Client::current().deployment.configLinks, &LoadingGame::gotLinks);
}

void LoadingGame::gotLinks(const Reply& reply) {
    const Client& client = Client::current();
    registration_ = client.deployment.registration;
    updateInfo_ = client.deployment.updateInfo;
    const ConfigRows links{{"url_dis_register", &registration_, "url_dis_register"},
                           {"url_dis_get_update_info", &updateInfo_, "url_dis_get_update_info"}};
    loadConfig(links);
    readConfig(links, answer(reply));
    const json::Object installation{{"bundleID", client.screens.bundleId},
                                    {"version", client.screens.gameVersion},
                                    {"operatorID", 5000},
                                    {"os", "Android_native"},
                                    {"publisher", client.deployment.publisher}};
    Http::post(registration_, installation.text(),
               whileAlive(this, [this](const Reply& reply) { registered(reply); }));
}

void LoadingGame::registered(const Reply& reply) {
    Client& client = Client::current();
    client.bridge.callOut(1, {"", ""});
    const std::string device = Http::encoded(client.game.deviceId);
    Settings& settings = Stage::current().settings();
    const std::string id = json::text(answer(reply), "id");
    std::string url;
    if (id.empty()) {
        // Only the way to the service is known: an installation without a number takes any.
        const std::string known = settings.text("dis_id", std::to_string(Random::below(1000)));
        url = updateInfo_.substr(0, updateInfo_.find('%')) + Http::encoded(known) + '/' + device;
    } else {
        client.analytics.configRequested();
        settings.set("dis_id", id);
        client.screens.disId = id;
        url = StringUtil::replace(StringUtil::replace(updateInfo_, "%dis_id%", Http::encoded(id)), "%dev_id%",
                                  device);
    }
    request(url, &LoadingGame::gotUpdateInfo);
}

void LoadingGame::gotUpdateInfo(const Reply& reply) {
    loadConfig(updateInformation(Client::current()));
    const json::Document document = answer(reply);
    const json::Value& status = json::member(document, "status");
    if (!status.IsBool()) return getConfig();

    Client::current().analytics.configArrived();
    saveDocConfigDefault(document);
    if (status.IsFalse()) return DialogUtil::showMessageDialog(CFS("err_load_config"), this, quit);
    const int mode = json::integer(document, "updatemode");
    Stage::current().settings().set("mode", mode);
    offerUpdate(mode, document);
}

void LoadingGame::saveDocConfigDefault(const json::Value& document) {
    Client& client = Client::current();
    complain(readConfig(updateInformation(client), document));
    // This switch comes as a text, too.
    if (const json::Value& notices = json::member(document, "gamenotification"); notices.IsString()) {
        client.config.gamenotification = json::text(notices) != "false";
        Stage::current().settings().set("gamenotification", client.config.gamenotification);
    }
    if (!json::member(document, "urlTrackingEvent").IsNull())
        Http::get(client.config.urlTrackingEvent, [&analytics = client.analytics](const Reply& reply) {
            if (reply.status == 200) analytics.startTrackingEvent();
        });
    const std::string& own = client.config.fbprivateappid;
    if (!json::member(document, "fbprivateappid").IsNull())
        client.bridge.callOut(3, {own.empty() ? client.config.fbappid : own});
    if (const std::string advertisement = json::text(document, "adurl"); !advertisement.empty())
        client.bridge.callOut(14, {advertisement, std::to_string(json::integer(document, "adid"))});
}

void LoadingGame::offerUpdate(int mode, const json::Value& document) {
    const auto update = [url = json::text(document, "updatetarget")] {
        Social::getInstance().openURL(url);
        quit();
    };
    const auto goOn = [this] { getConfig(); };
    const std::string message = json::text(document, "updatemsg"), first = json::text(document, "updateop1");
    switch (mode) {
        case 0:
            return getConfig();
        case 1:
            return DialogUtil::showSelectionDialog(
                message, this, {{first, update}, {json::text(document, "updateop2"), goOn}});
        case 2:
            return DialogUtil::showMessageDialog(message, this, update, first);
        case 3:
            return DialogUtil::showMessageDialog(message, this, goOn, first);
        case 4:
            return DialogUtil::showMessageDialog(message, this, quit, first);
    }
}

void LoadingGame::getConfig() {
    Client& client = Client::current();
    client.screens.disableGame(client.config.disablegames);
    client.config.disableGameFromUser(client.config.disablegamesbyuser);
    request(client.config.configURL, &LoadingGame::gotConfig);
}

void LoadingGame::gotConfig(const Reply& reply) {
    Client& client = Client::current();
    const ConfigRows rows = remoteConfiguration(client);
    loadConfig(rows);
    const json::Document document = answer(reply);
    if (!document.IsObject()) {
        for (const int list : {1, 2, 3}) client.config.smsProviders.loadDefaultConfigSms(list);
        return finish();
    }
    client.config.smsProviders.loadConfigSms(1, json::member(document, "sms_providers"));
    client.config.smsProviders.loadConfigSms(2, json::member(document, "sms_providers_2"));
    client.config.smsProviders.loadConfigSms(3, json::member(document, "sms_providers_3"));
    complain(readConfig(rows, document));
    setDefaultServer(json::text(json::member(document, "info"), "ip"));
    if (client.config.listGame.empty()) client.config.listGame = client.config.spareListGame;

    const json::Value& state = json::member(document, "state");
    if (json::flag(state, "show")) return DialogUtil::showMessageDialog(json::text(state, "msg"));
    client.bridge.callOut(6, {client.config.requestAdminPm ? "ok" : "", client.config.requestAdminPmContent});
    finish();
    client.analytics.sendFBEvents("AppLauncher");
}

void LoadingGame::finish() {
    GameViewManager::getInstance().showLogin();
    remove();
}
