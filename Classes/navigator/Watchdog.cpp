#include "navigator/Watchdog.h"

#include "engine/base/Settings.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "engine/scene/NineSlice.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "platform/HostBridge.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/ProgressUtil.h"
#include "util/SystemPopup.h"

namespace {

// Seconds of silence; the words end where the offer begins.
constexpr double sign = 10, words = 15, hope = 20, offer = 25;

void showPopup(const std::string& text) {
    const auto popup = SystemPopup::shown();
    if (!popup || popup->text() != text) SystemPopup::showWithContent(text);
}

}  // namespace

void Watchdog::init() {
    onFrame([this](float seconds) { update(seconds); });
}

void Watchdog::update(float seconds) {
    GameViewManager& screens = GameViewManager::getInstance();
    if (silence < 0 || ProgressUtil::isShown() || screens.loginView) return;
    if (std::exchange(wasAway, false) && !SocketZq::getInstance().connected()) return screens.reconnectGame();
    silence += seconds;
    // Whole microseconds, so that many short frames are not more than their sum.
    const Time counted = toTime(silence);
    if (counted > toTime(offer))
        offerReconnect();
    else if (counted >= toTime(words))
        explain();
    else if (counted > toTime(sign))
        showIndicator();
}

void Watchdog::packetCame() {
    silence = 0;
    if (const auto& scene = Stage::current().scene()) scene->removeTagged(tags::networkIndicator);
    const auto dialog = screen<DialogUtil>(DialogUtil::shownTag);
    if (!dialog || dialog->text() != CFS("connection_error")) return;
    DialogUtil::remove();  // the connection is back by itself
    Stage::current().settings().set("clickReconnectVelo", false);
}

void Watchdog::answerMissing() {
    constexpr double already = 13;  // the next thing the player hears of is a lost connection
    if (silence < 0) silence = already;
}

void Watchdog::stop() {
    silence = -1;
    Stage::current().scene()->removeTagged(tags::networkIndicator);
}

void Watchdog::showIndicator() {
    internetLacked_ = false;
    asked_ = 0;
    const auto& scene = Stage::current().scene();
    if (scene->child(tags::networkIndicator)) return;
    Animation waves{{}, 0.8};
    for (int i = 0; i < 4; ++i)
        waves.frames.push_back(Pictures::frame("network/network_" + std::to_string(i) + ".png"));
    const auto indicator = Sprite::create(waves.frames.front());
    const Size size = indicator->size();
    indicator->setPosition(Vec2{Stage::current().size().width, Stage::current().size().height} -
                           Vec2{size.width, size.height} * 0.7f);
    const auto plate = NineSlice::create("img/tip_board.png", {100, 100});
    plate->setPosition(size.middle());
    plate->setColor({153, 102, 102});
    indicator->add(plate, -1);
    indicator->run(forever(animate(waves)));
    scene->add(indicator, 1000000, tags::networkIndicator);
}

void Watchdog::explain() {
    if (silence >= asked_ + 1) {
        asked_ = silence;
        HostBridge::getInstance().checkInternetConnection();
    }
    if (!HostBridge::getInstance().device.hasInternet) {
        internetLacked_ = true;
        showPopup(CFS("err_network"));
    } else if (internetLacked_ && silence >= hope) {
        showPopup(CFS("reconnecting"));
    }
}

void Watchdog::offerReconnect() {
    const std::string text = CFS("connection_error");
    const auto dialog = screen<DialogUtil>(DialogUtil::shownTag);
    if (!dialog) DialogUtil::remove();  // a panel that keeps dialogs away; its form can't be sent any more
    // Another dialog hides the offer, which is the only way on: ask until it is the one that is open.
    if (!dialog || dialog->text() != text)
        return DialogUtil::showReconnectDialog(text, [] { GameViewManager::getInstance().reconnectGame(); });
    stop();
}
