/*
 * Deals and antes for the games with three cards, opens their betting rounds, and ranks the hands
 * for the showdown and for how boldly to bet.
 */
#include "practice/tables/ThreeCardTables.h"

#include <algorithm>
#include <utility>

namespace practice {

void ThreeCardTable::dealCards(int each, double untilRound) {
    Hand& first = behindDealer(0);
    // Hands are filled up to the wanted number, and each antes before the round opens.
    for (Hand& hand : hands) {
        while (std::ssize(hand.cards) < each) hand.cards.push_back(draw());
        post(hand, terms.stake);
        hand.player->tell({{"evt", "lc"}, {"Arr", inText(hand.cards)}, {"Dealer", first.player->name()}});
    }
    openRound(first, untilRound);
}

ThreeCardTable::Value ThreeCardTable::valueOf(const Hand& hand) const {
    const rules::ThreeHand name = naming_(hand.cards);
    const rules::Card top = std::ranges::max(deck.cards(hand.cards), rules::byRank);
    // Points stay 0 for a named hand, so two of the same name are told apart by their highest
    // card.
    const int points = name == rules::ThreeHand::Points ? rules::points(deck, hand.cards) : 0;
    return {static_cast<int>(name), points, top.rank, top.suit};
}

ThreeCardTable::Strength ThreeCardTable::strengthOf(const Hand& hand) const {
    if (naming_(hand.cards) != rules::ThreeHand::Points) return Strength::Strong;
    return rules::points(deck, hand.cards) >= 6 ? Strength::Fair : Strength::Weak;
}

void PokerquelmTable::deal() {
    thirdToCome_ = valueOfT() == 0;
    dealCards(thirdToCome_ ? 2 : 3, 0);
}

bool PokerquelmTable::dealMore() {
    // The flag is cleared as it is read, so the third card comes once, and the next call ends the
    // dealing.
    if (!std::exchange(thirdToCome_, false)) return false;
    for (const PlayerPtr& player : players) {
        Hand* const hand = handOf(*player);
        // Who has no hand is told 0 instead of a card.
        player->tell({{"evt", "bc"}, {"C", hand ? hand->cards.emplace_back(draw()) : 0}});
    }
    // With 4 hands the round waits 0.7 s.
    openRound(behindDealer(0), 0.1 * static_cast<double>(hands.size()) + 0.3);  // when the cards lie
    return true;
}

}  // namespace practice
