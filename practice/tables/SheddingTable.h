#pragma once

#include <vector>

#include "practice/tables/SharedTable.h"
#include "rules/Shedding.h"

namespace practice {

// The games in which a hand is played off card by card: "lc", then "dc" and "cc" in turn, "finish". Who has
// passed sits out until the round is over. The first without cards wins a stake for each card of the others.
// The house plays its lowest cards that will do, and so does the table for a guest who has to lead and is
// late.
class SheddingTable : public SharedTable {
protected:
    using Codes = rules::Codes;

    struct Shedding {
        const rules::ShedGame& game;
        int cards;             // for each
        double patience = 20;  // s
    };
    // What one of those who were dealt to holds. It stays when he leaves.
    struct Hand {
        PlayerPtr player;
        Codes cards;  // the lowest first
        bool passed = false;
        bool gone = false;
        int verdict = 0;  // "V" of the result
    };
    struct Move {
        Hand* by = nullptr;
        Codes cards;
    };
    // A play that costs the one it beats a stake.
    struct Cut {
        Move move, beaten;
    };

    SheddingTable(Terms terms, Shedding shedding) : SharedTable(std::move(terms)), shedding_(shedding) {}

    // --- What a game may change.
    virtual int winsAtOnce(const std::vector<rules::Card>& cards) const = 0;  // the verdict; 0: it doesn't
    virtual void dealt(Hand& lowest);                                   // who holds the lowest card begins
    virtual bool isCut(const Codes& cards, const Codes& beaten) const;  // a two falls to another kind of play
    virtual bool endsHand(const Move& move) const { return move.by->cards.empty(); }
    virtual int stakesLost(const Hand& hand) const { return static_cast<int>(hand.cards.size()); }
    virtual void settle(Hand& winner);  // moves the gold and gives the verdicts
    virtual void describeFinish(const Hand& /*winner*/, json::Object& /*message*/) const {}

    // --- What it may use.
    static constexpr int two = 15;         // its rank
    static constexpr double dealTime = 2;  // s until clients have their cards
    void play(const PlayerPtr& from, const json::Value& message) override;
    void leftHand(const PlayerPtr& player) override;
    void giveTurn(Hand& hand, double delay = 0);
    // How many ranks are held so many times or more.
    static int ranksHeld(const std::vector<rules::Card>& cards, int times);

    std::vector<Hand> hands;  // in the order of the seats
    std::vector<Cut> cuts;

private:
    void start() override;
    void describe(const Player& player, json::Object& seat, const Player& viewer) const override;

    bool mayPlay(const Hand& hand, const Codes& cards) const;
    Codes lowestPlay(const Hand& hand) const;  // none: he has to pass
    void moveFor(Hand& hand);
    void put(Hand& hand, const Codes& cards);
    void pass(Hand& hand);
    Hand& nextInRound(const Hand& after);
    void finish(Hand& winner);

    const Shedding shedding_;
    Hand* turn_ = nullptr;
    Move toBeat_;               // no cards: the turn leads
    std::int64_t forfeit_ = 0;  // paid by those who left; the winner's
};

}  // namespace practice
