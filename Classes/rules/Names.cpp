/*
 * Names the best poker hand among a seat's cards: one pass tallies ranks and suits, then the hands
 * are tested from the strongest down, so that the first hit is the answer.
 */
#include "rules/Names.h"

#include <algorithm>
#include <array>
#include <bit>

namespace rules {

namespace {
// Ranks are kept as bits.
bool straight(unsigned ranks) {
    // A bit survives only if the four above it are set as well, as bit 5 does for ranks 5 to 9.
    return ranks & ranks >> 1 & ranks >> 2 & ranks >> 3 & ranks >> 4;
}
bool flush(unsigned ranks) {
    return std::popcount(ranks) >= 5;
}
}  // namespace

PokerHand bestHand(const Deck& deck, std::span<const int> codes) {
    std::array<int, 15> alike{};
    std::array<unsigned, 5> suits{};
    unsigned ranks = 0;
    int cards = 0;
    for (int code : codes) {
        const Card card = deck.card(code);
        if (!card) continue;
        ++cards;
        ++alike[card.rank];
        suits[card.suit] |= 1u << card.rank;
        ranks |= 1u << card.rank;
    }
    const auto groups = [&](int least) {
        return std::ranges::count_if(alike, [&](int count) { return count >= least; });
    };

    if (std::ranges::any_of(suits, straight)) return PokerHand::StraightFlush;
    if (groups(4) > 0) return PokerHand::Four;
    // groups(2) counts the three of a kind too, hence more than one.
    if (groups(3) > 0 && groups(2) > 1) return PokerHand::FullHouse;
    if (std::ranges::any_of(suits, flush)) return PokerHand::Flush;
    if (straight(ranks)) return PokerHand::Straight;
    if (groups(3) > 0) return PokerHand::Three;
    if (groups(2) > 1 && cards > 4) return PokerHand::TwoPairs;  // two pairs are five cards
    return groups(2) > 0 ? PokerHand::Pair : PokerHand::None;
}

}  // namespace rules
