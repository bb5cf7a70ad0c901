#pragma once

#include <array>
#include <utility>

#include "rules/Cards.h"

// Thirteen cards laid out in three rows: three cards in front, five in the middle, five at the back, and no
// row weaker than the one before it. MauBinh and CapsaSusun are played so. A hand is listed row by row.
namespace rules {

// Rows are numbered 1 to 3, the places of a hand 0 to 12.
inline constexpr int cardsInRows = 13;
constexpr int rowOf(int place) {
    return place < 3 ? 1 : place < 8 ? 2 : 3;
}
constexpr int firstPlace(int row) {
    return row == 1 ? 0 : row == 2 ? 3 : 8;
}
constexpr int rowLength(int row) {
    return row == 1 ? 3 : 5;
}
constexpr int columnOf(int place) {
    return place - firstPlace(rowOf(place));
}
Codes cardsOfRow(const Codes& hand, int row);
bool isWholeHand(const Codes& codes);  // thirteen different cards

// A hand as the server has judged it. A card that it does not show is 0.
struct RowsHand {
    Codes cards;
    bool foul = false;
    int special = 0;

    bool isCommon() const { return !foul && special == 0; }
};

enum class RowType {
    HighCard = 1,
    Pair,
    TwoPairs,
    ThreeOfAKind,
    Straight,
    Flush,
    FullHouse,
    FourOfAKind,
    StraightFlush
};

// 0 for a high card, else 68 for each type above it plus the rank that tells such rows apart: in four of a
// kind that of the fifth card.
int mark(const Codes& row);
RowType rowType(const Codes& row);

// What a strong row, the first to the third, wins on top of the one point for being stronger.
int bonus(RowType type, int row);

// Hands that win as a whole.
enum class SpecialHand { ThreeStraights, ThreeFlushes, SixPairs, OneColour, Dragon, OneSuit };

// The server numbers them 10 to 15.
inline constexpr int firstSpecial = 10;
constexpr bool isSpecialNumber(int number) {
    return number >= firstSpecial && number <= 15;
}

struct RowGame {
    // Rows rank by their marks. So the fifth card decides between two fours of a kind, and A-2-3-4-5 of one
    // suit equals 10-J-Q-K-A. Otherwise they rank by what makes their type.
    bool byMark;
    // The server's numbers for the special hands; the first that a hand holds counts.
    std::array<std::pair<SpecialHand, int>, 6> specials;

    // 1 when row `a` is the stronger, -1 when `b` is, 0 when they tie; any two rows, of one hand or of two.
    int compare(const Codes& a, const Codes& b) const;
    // What a row wins from the same row of another hand, in stakes; negative when it loses.
    int points(const Codes& own, const Codes& other, int row) const;

    bool isFoul(const Codes& hand) const;
    // The server's number, 0 for a common hand. A front row before two straights is left sorted.
    int special(Codes& hand) const;
};

inline constexpr RowGame mauBinh{.byMark = true,
                                 .specials = {{{SpecialHand::OneSuit, 15},
                                               {SpecialHand::Dragon, 14},
                                               {SpecialHand::OneColour, 13},
                                               {SpecialHand::SixPairs, 12},
                                               {SpecialHand::ThreeFlushes, 11},
                                               {SpecialHand::ThreeStraights, 10}}}};
inline constexpr RowGame capsaSusun{.byMark = false,
                                    .specials = {{{SpecialHand::ThreeStraights, 10},
                                                  {SpecialHand::ThreeFlushes, 11},
                                                  {SpecialHand::SixPairs, 12},
                                                  {SpecialHand::OneColour, 14},
                                                  {SpecialHand::Dragon, 13},
                                                  {SpecialHand::OneSuit, 15}}}};

// By nothing but the highest cards: decides between two equal special hands.
int compareHighCards(const Codes& a, const Codes& b);

}  // namespace rules
