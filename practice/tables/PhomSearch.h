#pragma once

#include <vector>

#include "rules/Cards.h"

// What can be made of a Phom hand.
namespace practice::phom {

using rules::Codes;

bool isMeld(const Codes& cards);
int points(const Codes& cards);  // ace 1 to king 13

struct Split {
    std::vector<Codes> melds;
    Codes rest;
};
// The melds that leave the fewest points. Eaten cards are in them wherever that can be.
Split bestSplit(const Codes& cards, const Codes& eaten);

// Whether it makes a meld with two of these cards.
bool completesMeld(int code, const Codes& cards);
// The card that helps least; never an eaten one, and there must be another.
int worstCard(const Codes& cards, const Codes& eaten);

using rules::holds;
Codes without(Codes cards, const Codes& gone);

}  // namespace practice::phom
