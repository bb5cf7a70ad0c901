#pragma once

#include <array>

#include "gui/table/cards/Deal.h"
#include "rules/Rows.h"

// How the thirteen cards lie before one seat, in the window. It is read from the scene that was laid out in
// an editor: what that lacks is 0, a scale 1.
struct CapsaSusunLayout {
    static std::array<CapsaSusunLayout, 4> read();  // by the seat's place

    Vec2 middle;
    float scale = 1;  // of the cards, and of all that lies on them
    std::array<CardPlace, rules::cardsInRows> cards;
    Vec2 doneSign, arrangingSign;
};
