#include "navigator/Watchdog.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Animation.h"
#include "engine/scene/NineSlice.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "platform/HostBridge.h"
#include "state/GameManager.h"
#include "state/Session.h"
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
    if (screens.hallView) {
        const bool shown = GameManager::getInstance().screenState == GameManager::Hall;
        screens.hallView->setVisible(shown);
        if (const auto bar = screens.hallView->topBar())
            bar->showRename(shown && Session::getInstance().needsName);
    }

    if (screens.silence < 0 || ProgressUtil::isShown() || screens.loginView) return;
    if (std::exchange(screens.backgroundReconnect, false) && !SocketZq::getInstance().connected()) {
        screens.silence = -1;
        return screens.reconnectGame();
    }
    screens.silence += seconds;
    // Whole microseconds, so that many short frames are not more than their sum.
    const Time silence = toTime(screens.silence);
    if (silence > toTime(offer))
        offerReconnect();
    else if (silence >= toTime(words))
        explain(screens.silence);
    else if (silence > toTime(sign))
        showIndicator();
}

void Watchdog::showIndicator() {
    GameViewManager::getInstance().networkError = false;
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

void Watchdog::explain(double silence) {
    GameViewManager& screens = GameViewManager::getInstance();
    if (silence >= asked_ + 1) {
        asked_ = silence;
        HostBridge::getInstance().checkInternetConnection();
    }
    if (!HostBridge::getInstance().device.hasInternet) {
        screens.networkError = true;
        showPopup(CFS("err_network"));
    } else if (screens.networkError && silence >= hope) {
        showPopup(CFS("reconnecting"));
    }
}

void Watchdog::offerReconnect() {
    GameViewManager& screens = GameViewManager::getInstance();
    const std::string text = CFS("connection_error");
    const auto dialog = screen<DialogUtil>(DialogUtil::shownTag);
    if (!dialog) DialogUtil::remove();  // a panel that keeps dialogs away; its form can't be sent any more
    // Another dialog hides the offer, which is the only way on: ask until it is the one that is open.
    if (!dialog || dialog->text() != text)
        return DialogUtil::showReconnectDialog(text, [&screens] { screens.reconnectGame(); });
    screens.silence = -1;
    Stage::current().scene()->removeTagged(tags::networkIndicator);
}
