#pragma once

#include <vector>

#include "gui/phom/Layout.h"
#include "gui/table/Seat.h"
#include "gui/table/cards/CardSprite.h"

// What a seat has in one hand. What a card is, and what a touch on it means, follows from the row it lies in.
struct PhomHolding {
    using Cards = std::vector<CardPtr>;

    bool plays = false;  // he was dealt in
    int eats = 0;
    Cards faceDown, discards;
    Cards eaten;  // of others, until they are laid down; the own ones lie in the hand
    std::vector<Cards> melds;
};

struct PhomSeat : Seat, PhomHolding {
    const PhomLayout* rows = nullptr;  // of his place
};
