#pragma once

#include <functional>
#include <vector>

#include "gui/table/Seat.h"
#include "gui/table/cards/CardSprite.h"

class SeatedTable;

// Where and how a card lies. The scale is that of the picture it shows there.
struct CardPlace {
    Vec2 at;
    float scale = 1, rotation = 0;

    void lay(CardSprite& card) const;                               // at once, whatever it was doing
    ActionPtr flight(double seconds) const;                         // a step for a card to run
    void turnUp(CardSprite& card, int code, double seconds) const;  // a back lands there, and turns over
};

// A seat with cards before it. They hang in the table.
struct DealtSeat : Seat {
    std::vector<CardPtr> cards;

    void dropCards();
    // Of a face at an oval table: above the dealer, and hand on hand in such an order that every rank shows.
    int openZ(int card) const;
    static constexpr int dealerZ = 50, aboveOpenHands = 80;
};

// Backs from the dealer's hand, one at a time round the table, for everybody but a watcher.
struct Deal {
    CardStyle style;
    Vec2 from;
    int cards;  // for each
    std::function<CardPlace(const DealtSeat&, int card)> place;
    int z = 5;  // of a seat's first card; each next one lies on the one before
};

// The table's seats are DealtSeats; what they held goes. Returns the seconds until the last card lies.
double deal(SeatedTable& table, const Deal& how);
// One more back for a seat, which leaves the dealer's hand so much later.
CardPtr dealCard(SeatedTable& table, const Deal& how, DealtSeat& seat, double leaves);

// The dealer's figure behind the upper rim of an oval table. Returns the point from which she deals.
Vec2 addDealer(Node& table, int z = DealtSeat::dealerZ);
