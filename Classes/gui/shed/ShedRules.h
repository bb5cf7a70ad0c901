#pragma once

#include <string>

#include "rules/Shedding.h"

// What differs between the games in which a hand is played off.
struct ShedRules {
    enum class SortButton { None, Shown, Hidden };
    enum class Commas { InMidDeal, Always, Never };

    const rules::ShedGame* game;
    int cards;  // in a hand
    std::string title;
    float felt = 1;  // the scale of the table's picture

    // --- The own row.
    float cardWidth = 0.08f;  // of the window
    float step = 0.9f;        // from card to card, in cards
    float rowHeight = 1.4f;   // in cards, in a window 960 wide; less in wider ones
    float rowStart = 0.1f;    // of the window, beside the width of the own seat
    SortButton sortButton = SortButton::None;
    float sortHeight = 1;  // of the row's height

    // --- Turns.
    double turn = 20;          // seconds
    bool countsCards = false;  // a number over each heap
    bool passesLead = true;    // who leads a round has a pass button too
    bool raisesAnswer = true;  // when the own turn comes
    bool fans = false;         // plays lie in a fan, and gather in the middle when their round is over
    bool playsOn = false;      // when the first hand has run out

    // --- The result.
    bool showsHands = true;  // of the others; else all cards gather face down
    bool showsZero = true;   // a result of 0 rises like any loss
    Commas commas = Commas::InMidDeal;
};
