#pragma once

#include "gui/table/Seating.h"
#include "gui/table/cards/Deal.h"

// Where things lie on MauBinh's table. A card is known by its place in the hand, a row by its number.
namespace MauBinhLayout {

inline constexpr CardStyle cardStyle{&rules::decks::mauBinh};

Seating seating();
Vec2 clock();

// --- While all arrange.
float ownColumn();  // from one own card to the next
CardPlace ownCard(int place, bool handedIn);
CardPlace closedCard(const Seat& other, int place, bool handedIn);  // a heap, or a fan

// --- In the showdown.
struct Shown {
    CardPlace card;
    Vec2 rowName;
};
Shown inRow(const Seat& seat, bool own, int place);
CardPlace inWholeHand(const Seat& seat, int place);

}  // namespace MauBinhLayout
