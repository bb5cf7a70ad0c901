/*
 * A numbered button that changes its picture when chosen and moves its bar once, by the room's
 * player count.
 */
#include "gui/lobby/RoomButton.h"

#include <algorithm>
#include <cstdint>
#include <string>

#include "gui/lobby/LobbyParts.h"
#include "util/Layout.h"

void RoomButton::init(int number) {
    number_ = number;
    Button::init("");
    setChosen(false);
    setGreyWhenDisabled(false);
    fill_ = put(*this, fillBar(), {size().width / 2, 6}, 1);
    fill_->setScale(0.5f, 1);
}

void RoomButton::setChosen(bool chosen) {
    setPictures("img/button/ombrel_room" + std::to_string(number_) +
                (chosen ? "_active.png" : "_normal.png"));
}

void RoomButton::showFill(const RoomInfo& room) {
    // A bar that has moved is left alone. 30 of 200 players give 15; an empty room still gets 5.
    if (fill_->percentage() != 0) return;
    const std::int64_t percent = room.maxPlayers > 0 ? std::int64_t{100} * room.players / room.maxPlayers : 0;
    fill_->run(progressTo(0.5, static_cast<float>(std::clamp<std::int64_t>(percent, 5, 100))));
}
