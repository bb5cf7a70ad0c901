#pragma once

#include <set>

#include "practice/tables/BettingTable.h"

namespace practice {

// An ante, and two cards of which everybody shows one ("fc"); then a round, and another after each of three
// "dc". The best open cards begin.
class XiToTable : public BettingTable {
public:
    explicit XiToTable(Terms terms)
        : BettingTable(std::move(terms), {.keepsSeats = true, .seesOffThePoor = true}, rules::decks::xiTo) {}

private:
    void deal() override;
    bool dealMore() override;
    Codes seenByOthers(const Hand& hand) const override;
    void play(const PlayerPtr& from, const json::Value& message) override;
    void leftHand(const PlayerPtr& player) override;

    void show(Hand& hand, int code);
    void hasChosen(const Hand& hand);
    void bestOpenCardsBegin();

    std::set<const Hand*> choosing_;
};

}  // namespace practice
