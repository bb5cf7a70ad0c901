#pragma once

#include <span>

#include "rules/Cards.h"

// What hands of two or three cards are called when they are shown, and their points. The server alone says
// which of them wins.
namespace rules {

// Numbered as hands of this kind are ranked.
enum class ThreeHand { Points, Faces, Run, Alike, Flush, StraightFlush };
enum class PayPockHand { Points, Pair, Suited, SuitedNeighbours, Faces, Aces };

// 0 to 9: the ace counts one, ten and faces nothing, and only the last digit of the sum stays.
int points(const Deck& deck, std::span<const int> codes);

// Lieng knows no flushes.
ThreeHand liengHand(std::span<const int> codes);
// Pokdeng and Pokerquelm.
ThreeHand pokdengHand(std::span<const int> codes);
PayPockHand payPockHand(std::span<const int> codes);

}  // namespace rules
