#include "state/Player.h"

#include <algorithm>
#include <cstdlib>

#include "GameViewManager.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Easing.h"
#include "state/GameManager.h"
#include "util/Avatars.h"
#include "util/LabelUtil.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"

Player Player::read(const json::Value& seat) {
    Player player;
    player.name = json::text(seat, "N");
    player.gold = json::gold(seat, "AG");
    player.lq = json::integer(seat, "LQ");
    player.vipLevel = json::level(seat, "VIP");
    // Some games write true, others a number.
    player.isReady = json::flag(seat, "isStart") || json::number(seat, "isStart") != 0;
    player.isBanker = json::integer(seat, "D") == 1;
    player.ik = json::integer(seat, "IK");
    player.avatar = Util::playerAvatar(seat);
    player.networkAddress = json::text(seat, "sIP");
    return player;
}

void Player::chat(const std::string& text, const std::string& icon, const std::string& target) {
    TableChat& window = GameViewManager::getInstance().openedChatView();
    if (text.empty()) return window.addItemIcon(name, target, icon);
    window.addChat(name, text);
    if (const auto seat = seatView.lock()) seat->showChat(text);
    SoundManager::playSFX("sounds/message.mp3");
}

void Player::updateAvatar() {
    const auto seat = seatView.lock();
    if (seat && !avatar.empty()) seat->loadAvatar(avatar);
}

void Player::updateMoneyView() {
    if (const auto seat = seatView.lock()) seat->setMoney(std::max<std::int64_t>(gold, 0));
}

void Player::nhanAGtuServer(std::int64_t amount) {
    gold += amount;
    GameManager& game = GameManager::getInstance();
    if (!game.isThisPlayer(*this)) return;
    game.user.gold = gold;
    game.getValue();
    if (const auto& table = GameViewManager::getInstance().currentView) table->updateMoneyBtn();
}

void Player::updateGoldWithAnimation(std::int64_t oldGold, std::int64_t newGold) {
    gold = newGold;
    updateMoneyView();
    goldEffec(newGold - oldGold);
}

void Player::goldEffec(std::int64_t amount) {
    const auto seat = seatView.lock();
    if (!seat) return;
    const bool lost = amount < 0;
    const auto label = amountLabel(
        (lost ? "-" : "+") + StringUtil::formatMoneyNumber(std::abs(static_cast<double>(amount))), lost);
    label->setOpacity(0);
    seat->add(label, 10);
    const auto rise = eased(easeOut(2), moveBy(3, {0, 50}));
    label->run(sequence(delay(2), fadeIn(0.5), scaleTo(0.15, 1), scaleTo(0.1, 0.8), delay(0.5),
                        together(sequence(delay(2), fadeOut(1.8)), rise), removeSelf()));
}

void Player::setLamCai(bool banker) {
    if (const auto seat = seatView.lock()) seat->setLamCai(banker);
}
