/*
 * Takes the player from the start to the login screen by a chain of web requests, where the
 * handler of one answer sends the next. The path is onReopen, checkConfig, gotLinks, registered,
 * gotUpdateInfo, getConfig, gotConfig and finish. A failed step still reaches its handler,
 * normally as a null document, and the handler then works with kept or built-in values. Dialogs
 * can hold the chain: their buttons ask again, go on or quit. Values pass between steps through
 * registration_, updateInfo_ and the ConfigManager, so the steps can't change places.
 */
#include "gui/login/LoadingGame.h"

#include "config/ConfigManager.h"
#include "config/Deployment.h"
#include "config/RemoteConfig.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/net/Http.h"
#include "engine/scene/Actions.h"
#include "navigator/GameViewManager.h"
#include "network/ServerChoice.h"
#include "platform/Analytics.h"
#include "platform/HostBridge.h"
#include "platform/Social.h"
#include "state/GameManager.h"
#include "util/Backgrounds.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"
#include "util/WebService.h"

namespace {

// Takes the paths that readConfig did not find. They are only logged, and the start goes on with
// the values already in place.
void complain(const std::vector<std::string>& missing) {
    for (const std::string& path : missing) logs::warning("the configuration lacks ", path);
}

void quit() {
    Stage::current().quit();
}

// Without a list in this start's answers, the last start's counts, or the built-in one.
void settleGames() {
    constexpr char key[] = "listGame";
    Settings& settings = Stage::current().settings();
    ConfigManager& config = ConfigManager::getInstance();
    std::string list;
    // Ids 3 and 7 become "3;7;", the form that readGameIds is given at a later start. A non-empty
    // list is saved and left as it is.
    for (const int id : config.listGame) list += std::to_string(id) + ';';
    if (!list.empty()) return settings.set(key, list);
    config.listGame = readGameIds(settings.text(key));
    if (config.listGame.empty()) config.parseDefaultListGame();
}

}  // namespace

void LoadingGame::init() {
    // This edition gives its tracking probe the ordinary timeout of a Request; the steps of the
    // chain use patience instead.
    init({updateInformation, remoteConfiguration, Request{}.timeout});
    add(make<ProgressUtil>());
}

// Derived screens call this overload from their own init, and edition_ must be set before the
// first answer comes, because the handlers take their rows from it.
void LoadingGame::init(const Edition& edition) {
    edition_ = edition;
    const auto background = NodeBackground::create();
    background->setPosition(Stage::current().size().middle());
    add(background, -1);
}

// Each step of the chain goes through here, so whatever timeout the caller gave is replaced by
// patience. The document is a temporary that lives until the handler returns: a handler may read
// it, but a later callback must hold its own copies of what it needs.
void LoadingGame::request(Step step, Request asked, void (LoadingGame::*onAnswer)(const json::Value&)) {
    asked.timeout = patience;
    Http::send(std::move(asked), whileAlive(this, [this, step, onAnswer](const Reply& reply) {
                   (this->*onAnswer)(answer(step, reply));
               }));
}

// The point where an edition can put another document in place of a failed one before the handler
// sees it.
json::Document LoadingGame::answer(Step step, const Reply& reply) {
    return documentOf(step, reply);
}

json::Document LoadingGame::documentOf(Step step, const Reply& reply) {
    // As the operator's own files call them.
    static constexpr const char* services[]{"configLinks", "registration", "updateInfo", "url_payment_config",
                                            "configuration"};
    logs::debug("result : ", reply.body);
    // Steps count from 1 and the array from 0: Registration is 2 and takes index 1,
    // "registration". The names must stay in the order of the enum.
    return answerOf(services[step - Links], reply);
}

void LoadingGame::onReopen() {
    HostBridge& bridge = HostBridge::getInstance();
    bridge.callOut(HostBridge::Application);
    logs::info("Bundle ID: ", bridge.device.bundleId, ", version: ", bridge.device.gameVersion);
    if (bridge.checkInternetConnection()) return checkConfig();
    // The first request waits for a connection. The dialog's button comes back to onReopen, so the
    // check repeats until it succeeds; the delay puts a pause before each dialog.
    Stage::current().scene()->run(sequence(delay(1), call(whileAlive(this, [this] {
                                               DialogUtil::showMessageDialog(CFS("err_network"), this,
                                                                             [this] { onReopen(); });
                                           }))));
}

void LoadingGame::checkConfig() {
    request(Links, {.url = Deployment::getInstance().configLinks}, &LoadingGame::gotLinks);
}

void LoadingGame::gotLinks(const json::Value& document) {
    const Deployment& deployment = Deployment::getInstance();
    // Three sources in rising order of weight: the built-in address, then the kept one, then the
    // one in this answer. Each overwrites the one before, so a failed request still leaves an
    // address to ask.
    registration_ = deployment.registration;
    updateInfo_ = deployment.updateInfo;
    const ConfigRows links{{"url_dis_register", &registration_, "url_dis_register"},
                           {"url_dis_get_update_info", &updateInfo_, "url_dis_get_update_info"}};
    loadConfig(links);
    readLinks(links, document);
    const json::Object installation{{"bundleID", HostBridge::getInstance().device.bundleId},
                                    {"version", HostBridge::getInstance().device.gameVersion},
                                    {"operatorID", 5000},
                                    {"os", "Android_native"},
                                    {"publisher", deployment.publisher}};
    request(Registration, {.url = registration_, .post = true, .body = installation.text()},
            &LoadingGame::registered);
}

void LoadingGame::readLinks(ConfigRows links, const json::Value& document) {
    readConfig(links, document);
}

void LoadingGame::registered(const json::Value& document) {
    HostBridge::getInstance().callOut(HostBridge::DeviceId, {"", ""});
    // Encoded once here, because both branches below put it into an address. It is read after the
    // host has been called for the device id.
    const std::string device = Http::encoded(GameManager::getInstance().deviceId);
    Settings& settings = Stage::current().settings();
    const std::string id = json::text(document, "id");
    std::string url;
    if (id.empty()) {
        // Only the way to the service is known: an installation without a number takes any.
        const std::string known = settings.text("dis_id", std::to_string(Random::below(1000)));
        // The template is cut at its first '%' and the parts are added by hand:
        // "…/%dis_id%/%dev_id%" with number 417 and device abc gives "…/417/abc". A drawn number
        // is not stored here, so it can't pass for a registered one later.
        url = updateInfo_.substr(0, updateInfo_.find('%')) + Http::encoded(known) + '/' + device;
    } else {
        Analytics::getInstance().configRequested();
        // A registered number is kept for starts when the service gives none, and that is the
        // value the other branch looks for first.
        settings.set("dis_id", id);
        HostBridge::getInstance().device.disId = id;
        url = StringUtil::replace(StringUtil::replace(updateInfo_, "%dis_id%", Http::encoded(id)), "%dev_id%",
                                  device);
    }
    request(UpdateInfo, {.url = url}, &LoadingGame::gotUpdateInfo);
}

void LoadingGame::gotUpdateInfo(const json::Value& document) {
    // Kept values go in first, so that fields the document lacks still have something from the
    // last start.
    loadConfig(edition_.updateInformation());
    const json::Value& status = json::member(document, "status");
    // A null document has no boolean status either, so a failed request ends here and goes on
    // without an update dialog.
    if (!status.IsBool()) return getConfig();

    Analytics::getInstance().configArrived();
    // The rows are read before the status is judged, so an answer that refuses the start still
    // updates the configuration.
    saveDocConfigDefault(document);
    if (status.IsFalse()) return DialogUtil::showMessageDialog(CFS("err_load_config"), this, quit);
    const int mode = json::integer(document, "updatemode");
    Stage::current().settings().set("mode", mode);
    offerUpdate(mode, document);
}

void LoadingGame::saveDocConfigDefault(const json::Value& document) {
    complain(readConfig(edition_.updateInformation(), document));
    // Runs beside the chain, and no step waits for it. The callback holds the Analytics singleton
    // and not this screen, so the reply may come after the login screen has taken over. The rows
    // must have been read before, as the address comes from the configuration.
    if (!json::member(document, "urlTrackingEvent").IsNull())
        Http::send({.url = ConfigManager::getInstance().urlTrackingEvent, .timeout = edition_.probePatience},
                   [&analytics = Analytics::getInstance()](const Reply& reply) {
                       if (reply.status == 200) analytics.startTrackingEvent();
                   });
    readExtras(document);
}

void LoadingGame::readExtras(const json::Value& updateInfo) {
    readNoticesAndAppId(updateInfo);
    if (const std::string advertisement = json::text(updateInfo, "adurl"); !advertisement.empty())
        HostBridge::getInstance().callOut(HostBridge::Advertise,
                                          {advertisement, std::to_string(json::integer(updateInfo, "adid"))});
}

void LoadingGame::readNoticesAndAppId(const json::Value& updateInfo) {
    ConfigManager& config = ConfigManager::getInstance();
    // This switch comes as a text, too.
    if (const json::Value& notices = json::member(updateInfo, "gamenotification"); notices.IsString()) {
        // Any text other than exactly "false" switches notices on, even "False" or an empty one. A
        // value that is no text leaves the switch alone here.
        config.gamenotification = json::text(notices) != "false";
        Stage::current().settings().set("gamenotification", config.gamenotification);
    }
    // The private id goes to the host if there is one, otherwise the general one. The host is told
    // only when the document has the field, though the field may be empty.
    const std::string& own = config.fbprivateappid;
    if (!json::member(updateInfo, "fbprivateappid").IsNull())
        HostBridge::getInstance().callOut(HostBridge::SocialApplication,
                                          {own.empty() ? config.fbappid : own});
}

// Mode 0 goes on at once, 1 leaves the choice to the player, 2 has the update as its one button, 3
// goes on after a message and 4 quits after one.
void LoadingGame::offerUpdate(int mode, const json::Value& document) {
    // The address is captured by itself because the document is gone by the time a button is
    // pressed.
    const auto update = [this, url = json::text(document, "updatetarget")] {
        Social::getInstance().openURL(url);
        // A host without a browser shows the address, and he has to read it.
        offer_.stop();
        // This takes the place of the watch that mode 1 starts, which would otherwise ask for the
        // configuration once the dialog has closed. If openURL has opened no dialog, the next tick
        // quits.
        offer_ = every(0, [] {
            if (!DialogUtil::isShown()) quit();
        });
    };
    const auto goOn = [this] { getConfig(); };
    const std::string message = json::text(document, "updatemsg"), first = json::text(document, "updateop1");
    switch (mode) {
        case 0:
            return getConfig();
        case 1:
            // The second button needs no command: closing the dialog is enough for the watch below
            // to go on.
            DialogUtil::showSelectionDialog(message, this,
                                            {{first, update}, {json::text(document, "updateop2"), {}}});
            // Whichever way he closes it, he goes on.
            offer_ = every(0, [this] {
                if (DialogUtil::isShown() || Stage::current().quitting()) return;
                // Stopped before going on, or each further tick would send the request again.
                offer_.stop();
                getConfig();
            });
            return;
        case 2:
            return DialogUtil::showMessageDialog(message, this, update, first);
        case 3:
            return DialogUtil::showMessageDialog(message, this, goOn, first);
        case 4:
            return DialogUtil::showMessageDialog(message, this, quit, first);
    }
}

void LoadingGame::getConfig() {
    ConfigManager& config = ConfigManager::getInstance();
    // Both lists of disabled games are applied before the request, so they hold even if no
    // configuration arrives.
    ConfigManager::getInstance().disableGame(config.disablegames);
    config.disableGameFromUser(config.disablegamesbyuser);
    request(Configuration, {.url = config.configURL}, &LoadingGame::gotConfig);
}

void LoadingGame::gotConfig(const json::Value& document) {
    ConfigManager& config = ConfigManager::getInstance();
    const ConfigRows rows = edition_.configuration();
    loadConfig(rows);
    // Without a document the kept rows stay in force, the SMS lists take their defaults, and the
    // login screen comes all the same.
    if (!document.IsObject()) {
        loadDefaultConfigUrl();
        return finish();
    }
    complain(readConfig(rows, document));
    ServerChoice::setDefaultServer(json::text(json::member(document, "info"), "ip"));
    // The spare list comes before the sources in settleGames, which are tried only if this one is
    // empty too.
    if (config.listGame.empty()) config.listGame = config.spareListGame;

    const json::Value& state = json::member(document, "state");
    // While the state is shown the chain stops here, and each press of the button asks again with
    // the same handler. Offers and permissions are left until an answer without it.
    if (json::flag(state, "show"))  // closed; he may ask whether it still is
        return DialogUtil::showMessageDialog(json::text(state, "msg"), this, [this, &config] {
            request(Configuration, {.url = config.configURL}, &LoadingGame::gotConfig);
        });
    readOffers(document);
    HostBridge::getInstance().callOut(HostBridge::Permissions,
                                      {config.requestAdminPm ? "ok" : "", config.requestAdminPmContent});
    finish();
    Analytics::getInstance().sendFBEvents("AppLauncher");
}

void LoadingGame::readOffers(const json::Value& configuration) {
    // The numbers 1 to 3 are the same slots that loadDefaultConfigUrl fills when there is no
    // document.
    SmsProviders& providers = ConfigManager::getInstance().smsProviders;
    providers.loadConfigSms(1, json::member(configuration, "sms_providers"));
    providers.loadConfigSms(2, json::member(configuration, "sms_providers_2"));
    providers.loadConfigSms(3, json::member(configuration, "sms_providers_3"));
}

void LoadingGame::loadDefaultConfigUrl() {
    for (const int list : {1, 2, 3}) ConfigManager::getInstance().smsProviders.loadDefaultConfigSms(list);
}

void LoadingGame::finish() {
    // The games are settled before the login screen is shown, and the screen removes itself last.
    // Code that runs after finish must not use its members.
    settleGames();
    GameViewManager::getInstance().showLogin();
    remove();
}
