/*
 * Reports how the client is used along two routes: numbered requests to the host, and JSON
 * messages on a socket channel of the operator's. What goes to the channel passes through emit(),
 * which drops it while channel_ is null. When the channel connects, introduce() says who and where
 * the client is and then reports how long the configuration took to load. The stopwatches run
 * whether or not there is a channel, and reporting a time also clears it.
 */
#include "platform/Analytics.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/net/Address.h"
#include "engine/scene/Stage.h"
#include "network/ServerChoice.h"
#include "platform/HostBridge.h"
#include "state/GameManager.h"
#include "state/Session.h"
#include "util/Json.h"
#include "util/StringUtil.h"

namespace {

constexpr int operatorId = 5000;

bool isLoggedIn() {
    return !GameManager::getInstance().user.name.empty();
}

// "AppLauncher" has to match as a whole, the other three are prefixes. For these events the log
// line in sendFBEvents() names no game.
bool isLogin(const std::string& event) {
    return event == "AppLauncher" || event.starts_with("Signin") || event.starts_with("RegLogin") ||
           event.starts_with("FaLogin");
}

bool isCashOut(const std::string& event) {
    return event.starts_with("CashOut");
}

// The newest messages of one direction, each with its time.
std::vector<json::Object> traffic(const char* messageKey, const char* timeKey) {
    const Settings& settings = Stage::current().settings();
    const auto messages = StringUtil::split(settings.text(messageKey), ';');
    const auto times = StringUtil::split(settings.text(timeKey), ';');
    std::vector<json::Object> entries;
    // Message and time belong together by position, so the shorter list sets the length: three
    // messages with two times give two entries.
    for (std::size_t i = 0; i < std::min(messages.size(), times.size()); ++i)
        entries.push_back({{"time", times[i]}, {"event", messages[i]}});
    return entries;
}

}  // namespace

// --- Through the host.

void Analytics::sendFBEvents(const std::string& event, std::int64_t value) {
    // These three also go to the operator's channel, besides the host below: "PlayStart" becomes
    // type 2 and arrives there as "startgame".
    if (event == "PlayReadyClick") logEventStateGame(1);
    if (event == "PlayStart") logEventStateGame(2);
    if (event == "PlayFinish") logEventStateGame(3);

    // An empty std::function throws when it is called, so place is tested first.
    const std::string game = place ? place().game : "";
    const std::string& publisher = ConfigManager::getInstance().publisher;
    const int level = GameManager::getInstance().user.vipLevel;

    // This object is for the log line only; the host gets the list further down, with game, value
    // and level for whatever event it is. "CashOutCard" with value 50 at VIP level 3 logs deno 50
    // and vip 3 but no game.
    json::Object parameters{{"fbid", ""}, {"ref", publisher}};
    if (isCashOut(event))
        parameters.add("deno", value).add("vip", level);
    else if (!isLogin(event))
        parameters.add("game", game);
    logs::info("SEND FB EVENT Android_", event, " and PARAMS: ", parameters.text());

    // The host gets eight texts without names, so the empty ones must stay to hold the places of
    // the others.
    HostBridge::getInstance().callOut(
        HostBridge::CountEvent,
        {"Android_" + event, "", publisher, game, std::to_string(value), std::to_string(level), "", ""});
}

void Analytics::logEventCheckNoti() {
    // The flag logged next is the one that callIn() stores under code 110. If the host hasn't
    // answered by the time callOut() returns, the line shows the earlier state.
    HostBridge::getInstance().callOut(HostBridge::Notifications);
    logs::info(HostBridge::getInstance().device.notificationsOn ? "Notification On" : "Notification Off");
}

std::string Analytics::getOSVersion() {
    HostBridge& bridge = HostBridge::getInstance();
    // Asked only while the version is unknown; afterwards the stored text is used. The result is
    // still empty if the host answers later than callOut() returns, and the next call then asks
    // again if need be.
    if (bridge.device.osVersion.empty()) bridge.callOut(HostBridge::SystemVersion);
    return bridge.device.osVersion;
}

// --- Through the operator's own channel.

void Analytics::startTrackingEvent() {
    const std::string& address = ConfigManager::getInstance().urlTrackingEvent;
    // An empty address means that there is no tracking. A channel that stands is kept, so another
    // one is opened only after stopLogingEvent() or an error has set channel_ to null.
    if (channel_ || address.empty()) return;
    logs::info("START TRACKING EVENT WITH URL : ", hostForLog(address));
    // An override of open() must not report "connect" before it has returned: channel_ would still
    // be null then, and emit() would drop the introduction.
    channel_ = open(address, {[this](const std::string& event, const std::string&) {
                                  logs::debug("tracking event ", event);
                                  if (event == "connect") introduce();
                              },
                              [this](const std::string& error) {
                                  logs::info("EVENT SOCKET CLOSED! ", error);
                                  channel_ = nullptr;
                              }});
}

void Analytics::stopLogingEvent() {
    channel_ = nullptr;
}

// Virtual, so a subclass can supply another kind of EventChannel without touching the callbacks.
std::unique_ptr<EventChannel> Analytics::open(const std::string& address, EventChannel::Calls calls) {
    return std::make_unique<SocketIo>(address, std::move(calls));
}

void Analytics::emit(const char* name, const json::Object& message) {
    if (!channel_) return;
    logs::debug("tracking ", name);  // an answer about a card may quote it
    channel_->emit(name, message.text());
}

void Analytics::introduce() {
    const Device& device = HostBridge::getInstance().device;
    const GameManager& state = GameManager::getInstance();
    json::Object message{{"disid", device.disId},
                         {"bundle", device.bundleId},
                         {"app_version", device.gameVersion},
                         {"operator", operatorId},
                         {"did", state.deviceId},
                         {"device_OS", "Android"},
                         {"device_OS_version", getOSVersion()}};
    // Without a login the message tells only of the device and the scene; the player's fields are
    // left out rather than sent empty.
    if (isLoggedIn())
        message.add("username", state.user.name)
            .add("userid", state.user.id)
            .add("logged_in_game_host", ServerChoice::getInstance().serverAddress)
            .add("gameid", GameManager::getInstance().currentGameId)
            .add("ag", state.user.gold)
            .add("vip", state.user.vipLevel);
    emit("reginfo", message.add("scene_name", sceneName()));
    // Type 1 uses neither code nor text. take() clears the time, so a channel that connects a
    // second time reports 0 unless the configuration has been requested again.
    logEventLoadConfigAndLogin(1, 0, "");
}

void Analytics::logEvent() {
    if (!isLoggedIn()) return;
    const GameManager& state = GameManager::getInstance();
    emit("changeScene", {{"username", state.user.name},
                         {"userid", state.user.id},
                         {"operator", operatorId},
                         {"logged_in_game_host", ServerChoice::getInstance().serverAddress},
                         {"gameid", GameManager::getInstance().currentGameId},
                         {"scene_name", sceneName()}});
}

// The stopwatches are read even if nobody is told: the next login must not be given the time of this one.
void Analytics::logEventLoadConfigAndLogin(int type, int code, const std::string& text) {
    const Settings& settings = Stage::current().settings();
    if (type == 1) {
        // take() runs before emit() looks at the channel, which is what clears the time even when
        // the message is dropped. A stopwatch still running is stopped here and gives the time so
        // far.
        emit("event", {{"event", "load_config"}, {"d", config_.take()}});
    } else if (type == 2) {
        // Login sent at 10 s, answered at 12 s and reported here at 15 s gives d1 = 2 and d2 = 3.
        // The profile stopwatch is stopped by this take().
        json::Object message{{"event", "login_success"}, {"d1", login_.take()}, {"d2", profile_.take()}};
        if (settings.flag("facebook_login")) message.add("FBName", settings.text("userName"));
        emit("event", message);
    } else if (type == 3) {
        emit("event", {{"event", "login_failed"},
                       {"d", login_.take()},
                       {"host", ServerChoice::getInstance().serverAddress},
                       {"gameid", GameManager::getInstance().currentGameId},
                       {"username", Session::getInstance().account.userName},  // who tried
                       {"errorcode", code},
                       {"errormsg", text}});
    }
}

void Analytics::logEventStateGame(int type) {
    static constexpr const char* states[] = {"ready", "startgame", "finish"};
    // The type must be 1 to 3, as it picks the array element: 2 gives states[1], "startgame". The
    // first two are reported for anyone, "finish" only while a player is logged in.
    if (type < 3 || isLoggedIn()) emit("event", {{"event", states[type - 1]}});
}

// The number matters only for type 3 and the error only for type 2. Other types send nothing.
void Analytics::logEventCashCard(int type, const std::string& number, const std::string& error) {
    if (type == 1) emit("event", {{"event", "payment_success"}});
    if (type == 2) emit("event", {{"event", "payment_failed"}, {"errcode", error}});
    if (type == 3) emit("event", {{"event", "send_sms"}, {"add", number}});
}

void Analytics::logEventDetect(int type) {
    // Types 1 and 2 are reported even before a login, other types only after it.
    if (isLoggedIn() || type == 1 || type == 2) emit("event", {{"event", "detectsms"}, {"type", type}});
}

void Analytics::setEventCTable(int tableId, std::int64_t stake) {
    emit("event", {{"event", "ctable"}, {"tid", tableId}, {"stake", stake}});
}

void Analytics::sendLogDataGame() {
    GameManager& state = GameManager::getInstance();
    // Keep both calls ahead of emit(): traffic() reads the texts in the settings, not these logs.
    state.receivedLog.store();
    state.sentLog.store();
    emit("event", {{"username", state.user.name},
                   {"gameID", Stage::current().settings().number("id_default")},
                   {"gameData", traffic("logData", "timeLog")},
                   {"sendData", traffic("sendData", "timeSend")}});
}

// --- How long things take.

void Analytics::loginAnswered() {
    // One stopwatch ends where the other begins, so the two times of a login adjoin without a gap.
    login_.stop();
    profile_.start();
}

void Analytics::Stopwatch::start() {
    // A second start doesn't shorten the time: started at 5 s, again at 8 s and stopped at 10 s,
    // it gives 5 seconds.
    if (since_) return;
    since_ = Stage::current().clock().now();
    seconds_ = 0;
}

void Analytics::Stopwatch::stop() {
    // The exchange empties since_, so stopping twice keeps the first result.
    if (since_) seconds_ = toSeconds(Stage::current().clock().now() - *std::exchange(since_, std::nullopt));
}

// Gives 0 if the stopwatch wasn't started since the last take().
double Analytics::Stopwatch::take() {
    stop();
    return std::exchange(seconds_, 0);
}
