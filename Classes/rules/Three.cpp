/*
 * Names hands of two or three cards and adds up their points. The codes become cards of the game's
 * deck, and the tests run from the special shapes down to plain Points. `pokdengHand` starts from
 * the result of `liengHand` and adds what suits bring.
 */
#include "rules/Three.h"

#include <algorithm>
#include <cstdlib>

namespace rules {

namespace {

constexpr int ace = 14;

bool isFace(const Card& card) {
    return card.rank >= 11 && card.rank <= 13;
}

bool allFaces(const std::vector<Card>& cards) {
    return !cards.empty() && std::ranges::all_of(cards, isFace);
}

}  // namespace

int points(const Deck& deck, std::span<const int> codes) {
    int sum = 0;
    for (int code : codes)
        if (const int value = face(deck.card(code)); value < 10) sum += value;
    // For 9, 8 and K the sum is 17, which leaves 7.
    return sum % 10;
}

ThreeHand liengHand(std::span<const int> codes) {
    std::vector<Card> cards = decks::lieng.cards(codes);
    std::ranges::sort(cards, byRank);
    if (cards.size() == 3) {
        const int low = cards[0].rank, middle = cards[1].rank, high = cards[2].rank;
        // The cards are sorted, so equal ends mean three equal ranks.
        if (low == high) return ThreeHand::Alike;
        // The ace follows the king, and also goes before the two; but no run goes on past it.
        if (middle == low + 1 && (high == middle + 1 || (low == 2 && high == ace))) return ThreeHand::Run;
    }
    // Hands of fewer than three cards come here too: J Q is Faces.
    return allFaces(cards) ? ThreeHand::Faces : ThreeHand::Points;
}

ThreeHand pokdengHand(std::span<const int> codes) {
    const ThreeHand hand = liengHand(codes);
    const std::vector<Card> cards = decks::pokdeng.cards(codes);
    // One suit overrides Faces as well.
    if (cards.size() != 3 || cards[0].suit != cards[1].suit || cards[1].suit != cards[2].suit) return hand;
    return hand == ThreeHand::Run ? ThreeHand::StraightFlush : ThreeHand::Flush;
}

PayPockHand payPockHand(std::span<const int> codes) {
    const std::vector<Card> cards = decks::payPock.cards(codes);
    if (cards.size() != 2) return PayPockHand::Points;
    const int apart = std::abs(cards[0].rank - cards[1].rank);
    // Tested before faces, so a suited J Q is SuitedNeighbours. The ace is 1 in this deck: A-2 are
    // neighbours, A-K are not.
    if (cards[0].suit == cards[1].suit)
        return apart == 1 ? PayPockHand::SuitedNeighbours : PayPockHand::Suited;
    if (allFaces(cards)) return PayPockHand::Faces;
    if (apart > 0) return PayPockHand::Points;
    return cards[0].rank == 1 ? PayPockHand::Aces : PayPockHand::Pair;
}

}  // namespace rules
