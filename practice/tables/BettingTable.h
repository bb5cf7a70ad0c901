#pragma once

#include <vector>

#include "practice/tables/SharedTable.h"
#include "rules/Betting.h"
#include "rules/Cards.h"

namespace practice {

// The games in which players bet against each other: rounds of "sbm", "bm" and "bd", then "finish". Gold
// moves at the end, or when somebody leaves; nobody wins more from another than he has bet himself. A guest
// who is late checks, or folds when something is due.
class BettingTable : public SharedTable {
protected:
    using Codes = rules::Codes;
    using Value = std::vector<int>;  // of cards: the greater wins

    // One of those who were dealt to. It stays when he leaves.
    struct Hand : rules::Bettor {
        PlayerPtr player;
        Codes cards = {};
        bool asked = false;  // in this round
        bool gone = false;
    };
    enum class Strength { Weak, Fair, Strong };  // the house folds when it gets dear; calls; raises

    BettingTable(Terms terms, Customs customs, const rules::Deck& cards, double patience = 20)
        : SharedTable(std::move(terms), customs), deck(cards), patience_(patience) {}

    // --- What a game writes.
    virtual void deal() = 0;      // blinds or ante, cards, and sooner or later the first round
    virtual bool dealMore() = 0;  // a round is over: more cards and the next one. False: the showdown
    virtual bool announcesRounds() const { return true; }  // by "sbm"
    virtual Codes seenByOthers(const Hand& hand) const { return Codes(hand.cards.size()); }
    // Both judge as in Poker, by his cards and the common ones.
    virtual Value valueOf(const Hand& hand) const;
    virtual Strength strengthOf(const Hand& hand) const;

    // --- What it may use.
    void play(const PlayerPtr& from, const json::Value& message) override;
    void leftHand(const PlayerPtr& player) override;
    void cameBack(const PlayerPtr& player) override { tellAnew("vtable", *player); }
    Hand* handOf(const Player& player);  // null unless he is still in
    Hand& behindDealer(int seats);       // the deal moves on by one each hand
    int draw() { return stock_.draw(); }
    void post(Hand& hand, std::int64_t total);
    // With him, or the next who can bet. It is announced after the delay, or when he moves before that.
    void openRound(Hand& first, double delay);
    Value pokerValue(const Codes& cards) const;  // of the best five
    static std::string inText(const Codes& cards) { return json::Object::Part(cards).text(); }

    const rules::Deck& deck;
    std::vector<Hand> hands;  // in the order of the seats
    Codes common;

private:
    void start() override;
    void describe(const Player& player, json::Object& seat, const Player& viewer) const override;

    Codes withCommon(const Hand& hand) const;
    std::int64_t highest() const;
    Hand* nextToAsk(const Hand& from);  // he, or somebody behind him; null: the round is over
    void announce();
    void await();
    void moveFor(Hand& hand);
    void bet(Hand& hand, std::int64_t above);
    void fold(Hand& hand);
    void moved(Hand& hand, json::Object news);
    void endRound();
    void sharePots();
    void finish();

    const double patience_;
    Stock stock_;
    Hand* turn_ = nullptr;
    bool announced_ = true;
    int round_ = 0;
    int raises_ = 0;  // in this round
};

}  // namespace practice
