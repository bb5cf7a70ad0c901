/*
 * Takes one spin from the request to the payout. spin() sends the request and starts a timer;
 * either showResult stops it and turns the wheel, or giveUp closes the view. The gold is credited
 * and the sum shown only after the wheel has come to rest.
 */
#include "gui/bonus/BonusWheel.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Easing.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "platform/Social.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/SoundManager.h"
#include "util/SystemPopup.h"

namespace {

constexpr double patience = 12, turning = 6, rest = 0.5;  // s
constexpr float turns = 7;

void credit(std::int64_t gold) {
    // The local balance is raised first, so that the view reloaded next shows the new amount.
    GameManager::getInstance().user.gold += gold;
    const GameViewManager& screens = GameViewManager::getInstance();
    if (screens.lobbyView)
        screens.lobbyView->reloadView();
    else if (screens.hallView && screens.hallView->topBar())
        screens.hallView->reloadView();
}

}  // namespace

void BonusWheel::init() {
    setSize(Stage::current().size());
    onTouch({});
    onBack({});
}

void BonusWheel::spin() {
    SocketZq::getInstance().sendService({{"evt", "velodaily"}});
    awaiting_ = after(patience, [this] { giveUp(); });
}

// The spin may have counted all the same; the server knows.
void BonusWheel::giveUp() {
    remove();
    SystemPopup::showWithContent(CFS("weak_connection"));
    SocketZq::getInstance().sendUAG();
}

void BonusWheel::showResult(const Result& result) {
    // The running timer marks an open request, so a second or late result neither turns the wheel
    // nor pays again.
    if (!awaiting_.running()) return;
    awaiting_.stop();
    // A prize at 79 degrees gives 2520 - 79 = 2441, which brings it to the top at the end of the
    // seventh turn.
    face().run(eased(sineInOut, spinTo(turning, turns * 360 - angleOf(result.wheel))));
    SoundManager::playSFX("sounds/quay.mp3");
    after(turning + rest, [this, result] {
        credit(result.gold);
        showSum(result);
    });
}

std::shared_ptr<CheckBox> BonusWheel::shareBox(bool ticked) {
    share_ = tickBox();
    share_->setSelected(ticked);
    return share_;
}

void BonusWheel::collect() {
    // The box exists only if the subclass asked for one.
    if (share_ && share_->selected()) Social::getInstance().shareFB();
    remove();
}
