#pragma once

#include <cstdint>
#include <memory>

#include "gui/table/seat/SeatView.h"
#include "state/Player.h"

// Somebody who has a place at the table. A game derives from it what he holds there: cards, a bet. Nothing
// points from one seat to another.
struct Seat {
    virtual ~Seat() = default;
    const std::string& name() const { return player->name; }

    PlayerPtr player;
    std::shared_ptr<SeatView> view;
    int place = 0;
    Vec2 at;              // where the widget comes to rest
    float scale = 1;      // and at which size
    Running sliding;      // on its way there
    bool pinned = false;  // the deal has moved the widget aside, and there it stays
};

// Gold that was won or lost rises from the seat.
void goldEffec(Node& seat, std::int64_t amount);
// He has so much now, and the difference rises from his seat.
void updateGoldWithAnimation(const Seat& seat, std::int64_t gold);
