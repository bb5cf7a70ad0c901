#pragma once

#include "gui/table/Seating.h"

// Where a seat's cards lie at a Phom table, and where they fly from and to.
struct PhomLayout {
    struct Row {
        WindowPoint first;
        Vec2 step;
        Vec2 operator()(int card) const;
    };

    static const PhomLayout& of(int place, int seats);
    static Vec2 inHand(int i, int n);  // the own card i of n

    Vec2 discard(int card) const;
    Vec2 inMeld(int meld, int card) const;

    WindowPoint faceDown;
    WindowPoint firstDiscard, firstMeld;
    Row eaten, revealed;
    WindowPoint drawnTo = faceDown, discardsFrom = faceDown, meldsFrom = faceDown;
};
