#include "rules/Cards.h"

#include <algorithm>

namespace rules {

namespace {
// Chan's hundred cards are three suits of eight faces and this one; four cards have each face.
constexpr int oddGroup = 24;
constexpr Card oddCard{.suit = 0, .rank = 10};
}  // namespace

int Deck::size() const {
    return alike == 1 ? 4 * length : alike * (oddGroup + 1);
}

Card Deck::card(int code) const {
    Card card;
    if (stars) {
        // The server adds hundreds to the first card turned up from the stock; two cards always count extra.
        card.star = code > size() || code == 11 || code == 14;
        if (code > size()) code %= 100;
    }
    if (code < 1 || code > size()) return {};
    const int place = (code - 1) / alike;
    if (alike > 1 && place == oddGroup) {
        card = oddCard;
    } else {
        const int step = place % length;
        card.suit = place / length + 1;
        card.rank = first + step + (step < raised ? 13 : 0);
    }
    card.code = code;
    return card;
}

std::vector<Card> Deck::cards(std::span<const int> codes) const {
    std::vector<Card> cards;
    cards.reserve(codes.size());
    for (int code : codes)
        if (const Card one = card(code)) cards.push_back(one);
    return cards;
}

int Deck::code(int suit, int rank) const {
    for (int code = 1; code <= size(); ++code)
        if (card(code) == Card{suit, rank}) return code;
    return 0;
}

std::string_view Deck::suitName(int suit) const {
    const int index = alike > 1 ? suit : suit - 1;
    return index >= 0 && index < 4 ? suits[index] : std::string_view{};
}

Codes codes(std::span<const Card> cards) {
    Codes codes;
    codes.reserve(cards.size());
    for (const Card& card : cards) codes.push_back(card.code);
    return codes;
}

bool holds(const Codes& cards, int code) {
    return std::ranges::find(cards, code) != cards.end();
}

}  // namespace rules
