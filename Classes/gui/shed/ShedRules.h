#pragma once

#include "rules/Shedding.h"

// What differs between the games in which a hand is played off.
struct ShedRules {
    const rules::ShedGame* game;
    int cards;  // in a hand
    const char* titleKey;
    float felt = 1;  // the scale of the table's picture

    // The own row.
    float rowWidth = 0.8f;   // of the window, for all cards side by side
    float rowHeight = 1.4f;  // in cards, in a window 960 wide; less in wider ones
    float rowStart = 0.1f;   // of the window, beside the width of the own seat

    double turn = 20;       // seconds
    bool showsZero = true;  // a result of 0 rises like any loss
};
