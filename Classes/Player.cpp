/*
 * Pushes a player's state to his seat view, held weakly; without a view each call does nothing.
 */
#include "Player.h"

#include <algorithm>

#include "Screens.h"

void Player::updateAvatar() {
    const auto seat = seatView.lock();
    if (seat && !avatar.empty()) seat->loadAvatar(avatar);
}

void Player::updateMoneyView() {
    // A negative balance is shown as 0.
    if (const auto seat = seatView.lock()) seat->setMoney(std::max<std::int64_t>(gold, 0));
}

void Player::setLamCai(bool banker) {
    if (const auto seat = seatView.lock()) seat->setLamCai(banker);
}
