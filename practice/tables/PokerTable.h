#pragma once

#include "practice/tables/BettingTable.h"

namespace practice {

// Blinds of one stake and two, two cards each, and a round before and after each of three "cc" that bring
// the board to three, four and five cards. Nobody presses ready.
class PokerTable : public BettingTable {
public:
    explicit PokerTable(Terms terms)
        : BettingTable(std::move(terms), {.startsByItself = true, .keepsSeats = true, .seesOffThePoor = true},
                       rules::decks::poker) {}

private:
    void deal() override;
    bool dealMore() override;
};

}  // namespace practice
