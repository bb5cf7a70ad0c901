#pragma once

#include "practice/tables/BettingTable.h"
#include "rules/Three.h"

namespace practice {

// Everybody antes, and the first to act moves on by one each hand. Nobody presses ready. The higher name
// wins; between two without one the points; then the highest card, last its suit.
class ThreeCardTable : public BettingTable {
protected:
    using Naming = rules::ThreeHand (*)(std::span<const int> codes);

    ThreeCardTable(Terms terms, const rules::Deck& cards, Naming naming, double pause, double patience)
        : BettingTable(std::move(terms),
                       {.pause = pause, .startsByItself = true, .keepsSeats = true, .seesOffThePoor = true},
                       cards, patience),
          naming_(naming) {}

    void dealCards(int each, double untilRound);

private:
    Value valueOf(const Hand& hand) const override;
    Strength strengthOf(const Hand& hand) const override;

    const Naming naming_;
};

// One round, which "lc" opens.
class LiengTable : public ThreeCardTable {
public:
    explicit LiengTable(Terms terms)
        : ThreeCardTable(std::move(terms), rules::decks::lieng, rules::liengHand, 6, 25) {}

private:
    void deal() override { dealCards(3, 0); }
    bool dealMore() override { return false; }
    bool announcesRounds() const override { return false; }
};

// Where "T" is 0: two cards, a round, the third card ("bc") and another round. Else three cards and one
// round.
class PokerquelmTable : public ThreeCardTable {
public:
    explicit PokerquelmTable(Terms terms)
        : ThreeCardTable(std::move(terms), rules::decks::pokerquelm, rules::pokdengHand, 6, 20) {}

private:
    void deal() override;
    bool dealMore() override;

    bool thirdToCome_ = false;
};

}  // namespace practice
