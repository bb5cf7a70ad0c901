#pragma once

#include <vector>

#include "gui/table/Seat.h"
#include "gui/table/cards/CardSprite.h"

inline constexpr CardStyle chanCards{.deck = &rules::decks::chan,
                                     .back = "img/cards_chan/ccard_body_back.png",
                                     .prefix = "img/cards_chan/",
                                     .suitFirst = true};

// What lies open before a player.
struct ChanSeat : Seat {
    std::vector<CardPtr> row;    // what he has drawn or was offered and nobody took, the oldest first
    std::vector<CardPtr> pairs;  // what he has eaten; of a pair the lower card first
};
