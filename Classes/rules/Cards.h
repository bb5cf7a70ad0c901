#pragma once

#include <array>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

// The server names a card by a number, its code. What a code means differs from game to game; a Deck
// knows it for one game. All other rules work on what a Deck reads from the codes.
namespace rules {

using Codes = std::vector<int>;

struct Card {
    int suit = 0;  // 1 to 4, the deck's lowest suit first; in Chan 1 to 3, and 0 for the odd group
    int rank = 0;  // as the game compares it: jack 11, queen 12, king 13; 0 is no card
    int code = 0;  // what messages carry; without the hundred that marks a Dummy card
    bool star = false;

    explicit operator bool() const { return rank != 0; }
    // The same face: in Chan, four codes have it.
    friend bool operator==(const Card& a, const Card& b) { return a.suit == b.suit && a.rank == b.rank; }
};

struct Deck {
    std::array<std::string_view, 4> suits;  // their names in the art, lowest first
    int first;                              // the rank of the first code of a suit
    int length = 13;                        // ranks in a suit
    int raised = 0;                         // so many of a suit's first codes rank above its king
    int alike = 1;                          // cards with one face
    bool stars = false;

    int size() const;
    // No card for a code that is not in the deck, as 0 for a card lying face down.
    Card card(int code) const;
    // Without the codes that are no card.
    std::vector<Card> cards(std::span<const int> codes) const;
    // 0 when the deck has no such card, the first code when it has four.
    int code(int suit, int rank) const;
    std::string_view suitName(int suit) const;
};

// The number in the name of a card's picture: 1 is the ace, 2 the two, however high they rank.
inline int face(const Card& card) {
    return card.rank > 13 ? card.rank - 13 : card.rank;
}

Codes codes(std::span<const Card> cards);
bool holds(const Codes& cards, int code);

namespace decks {
using Suits = std::array<std::string_view, 4>;
inline constexpr Suits spadesLow{"bich", "tep", "ro", "co"};
inline constexpr Suits clubsLow{"tep", "ro", "co", "bich"};

inline constexpr Deck sam{spadesLow, 3};
inline constexpr Deck tienLen{spadesLow, 3};
inline constexpr Deck cuoiKhun{spadesLow, 3};
inline constexpr Deck slave{clubsLow, 3};
inline constexpr Deck mauBinh{spadesLow, 2};
inline constexpr Deck capsaSusun{spadesLow, 2};
inline constexpr Deck poker{spadesLow, 2};
inline constexpr Deck xiTo{.suits = spadesLow, .first = 7, .length = 8};
inline constexpr Deck lieng{spadesLow, 2};
inline constexpr Deck pokerquelm{clubsLow, 2};
inline constexpr Deck pokdeng{clubsLow, 2};
inline constexpr Deck payPock{spadesLow, 1};
inline constexpr Deck dummy{.suits = spadesLow, .first = 2, .stars = true};
inline constexpr Deck phom{.suits = spadesLow, .first = 1, .raised = 2};
inline constexpr Deck chan{.suits = {"chichi", "ven", "van", "sach"}, .first = 2, .length = 8, .alike = 4};
}  // namespace decks

inline bool sameRank(const Card& a, const Card& b) {
    return a.rank == b.rank;
}

// Leaves cards of one rank equal; for exchangeSort().
inline bool byRankAlone(const Card& a, const Card& b) {
    return a.rank < b.rank;
}
inline bool byRank(const Card& a, const Card& b) {
    return a.rank != b.rank ? a.rank < b.rank : a.suit < b.suit;
}
inline bool byRankHighSuitFirst(const Card& a, const Card& b) {
    return a.rank != b.rank ? a.rank < b.rank : a.suit > b.suit;
}
inline bool bySuit(const Card& a, const Card& b) {
    return a.suit != b.suit ? a.suit < b.suit : a.rank < b.rank;
}

// Sorts by exchanges. Where `before` calls two cards equal, which of them then lies first decides the
// card that is taken, and players know the hands that come of it: std::sort would leave another order.
template <class List, class Before>
void exchangeSort(List& list, Before before) {
    for (std::size_t i = 0; i < list.size(); ++i)
        for (std::size_t j = i + 1; j < list.size(); ++j)
            if (before(list[j], list[i])) std::swap(list[i], list[j]);
}

}  // namespace rules
