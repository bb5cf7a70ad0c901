#pragma once

#include <span>

#include "rules/Cards.h"

namespace rules {

// The hands of Poker and XiTo, numbered as they are ranked.
enum class PokerHand { None, Pair, TwoPairs, Three, Straight, Flush, FullHouse, Four, StraightFlush };

// The name of the best five of a seat's cards. It is only shown: the server decides who wins. The ace is
// high, also beside a two.
PokerHand bestHand(const Deck& deck, std::span<const int> codes);

}  // namespace rules
