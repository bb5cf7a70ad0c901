#pragma once

#include "engine/base/Geometry.h"

// Where a seat's cards lie at a Phom table, and where they fly from and to.
struct PhomRows {
    // A part of the window, and so many units from there.
    struct Point {
        Vec2 part, offset = {};
        Vec2 operator()() const;
    };
    struct Row {
        Point first;
        Vec2 step;
        Vec2 operator()(int card) const;
    };

    static const PhomRows& of(int place, int seats);
    static Vec2 inHand(int i, int n);  // the own card i of n

    Vec2 discard(int card) const;
    Vec2 inMeld(int meld, int card) const;

    Point faceDown;
    Point firstDiscard, firstMeld;
    Row eaten, revealed;
    Point drawnTo = faceDown, discardsFrom = faceDown, meldsFrom = faceDown;
};
