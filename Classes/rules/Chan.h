#pragma once

#include <array>
#include <span>
#include <vector>

#include "rules/Cards.h"

// Chan is played in pairs: two cards with one face are an identical pair, two of one value a mixed one.
namespace rules::chan {

constexpr int fullHand = 20;  // of who has to discard, or has won; the pairs before him count

// A hand as a player holds it; each group by value, then suit. Codes that are no card are left out.
struct Groups {
    Codes identical;
    Codes mixed, triples, singles;  // what is then left of a value: two cards, three, one
};
Groups grouped(std::span<const int> hand);
Codes sorted(std::span<const int> hand);  // the groups, one after the other

// The three other cards with its face, ascending. Who holds them may take it out of turn: a chiu.
std::array<int, 3> fellows(int code);

// A winner's cards, which come pair by pair, as they are shown: pairs of one suit, the others, the last one.
std::array<Codes, 3> winningRows(std::span<const int> cards);

// --- What a winner says his hand is worth, by the server's numbers. The server judges it.
using Declared = std::vector<int>;
constexpr int declarations = 24;
constexpr int leo = 17, tom = 19;  // the next number says that he has it twice
constexpr bool mayDouble(int declaration) {
    return declaration == leo || declaration == tom;
}
// On and off; what may double goes from once to twice, and then off. The latest choice is the last.
void toggle(Declared& declared, int declaration);

}  // namespace rules::chan
