#pragma once

#include <array>
#include <span>
#include <vector>

#include "rules/Cards.h"

// The games in which a hand is played off card by card: what counts as a play, and which cards of a hand
// would beat the play on the table. The table proposes them; the server alone judges what is played.
//
// One search serves all these games. What differs is a ShedGame: a few values, and what falls to what.
namespace rules {

// The first four are numbered by their cards.
enum class Play { None, Single, Pair, Three, Four, ThreePairs, FourPairs, Straight };

enum class Suits {
    Ignored,  // only a higher rank is higher; a straight may start with the ace or the two
    Decide,   // between equal ranks; a straight has no two
    Follow,   // a card falls to its own suit, a pair to its own colour; a straight is of one suit
};

// `play` is always what lies on the table, and lists are of card codes.
struct ShedGame {
    struct Beaten {
        Play play;
        int from;                // the rank of its lowest card, or above
        std::array<Play, 3> by;  // looked for in this order; the same play must be higher, others need not
    };
    const Deck& deck;
    Suits suits;
    bool ledSuitOnly;                // straights are looked for in the suit that was led
    bool sortsHand;                  // as a side effect that players see
    std::span<const Beaten> beaten;  // the first that fits the play holds; without one nothing beats it

    Play playOf(std::span<const int> cards) const;
    // Whether `cards` may be played on `play`; on an empty table, whether they are a play at all.
    bool beats(std::span<const int> cards, std::span<const int> play) const;
    // The cards of `hand` to propose against `play`; none if nothing beats it. This is not always the
    // cheapest answer: against a single card it is the first in the hand's present order.
    std::vector<int> answer(std::span<const int> play, std::vector<int>& hand) const;
    // The lowest play of one kind in `hand`, higher than `play` if that is of the same kind.
    std::vector<int> find(Play kind, std::span<const int> play, std::vector<int>& hand) const;
};

extern const ShedGame sam, tienLen, cuoiKhun, slave;
// CuoiKhun as it is tried out on the developers' test screen.
extern const ShedGame shedTest;

// Slave greys the cards of a hand that can take no part in beating `play`; these are the others.
std::vector<int> slaveUsable(std::span<const int> play, std::span<const int> hand);

// What is selected in Slave when one of the usable cards is touched and `toBeat` cards lie on the table:
// 0 to lead freely, 5 to give away cards one by one.
std::vector<int> slaveTouch(int card, std::span<const int> usable, int toBeat);

}  // namespace rules
