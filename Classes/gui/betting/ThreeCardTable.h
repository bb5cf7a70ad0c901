#pragma once

#include <optional>

#include "gui/betting/BettingTable.h"
#include "rules/Three.h"

// Three cards each, after an ante. "lc" names who acts first, and he may do so before he has seen his cards.
// A game says where a card lies; no step reads where another one does.
class ThreeCardTable : public BettingTable {
public:
    enum class Moment { Back, Face, Shown };  // face down; face up during the hand; at its end

    struct Dealing {
        Vec2 from;
        double turning;                    // s that a card takes to turn over
        std::optional<double> antesHeard;  // none: when the own cards turn
    };

protected:
    void init(TableRules table, BetRules bets, const Dealing& dealing);

    // --- What a game writes.
    virtual CardPlace cardPlace(const Seat& seat, int card, Moment moment) const = 0;
    virtual void ownCardsShow() {}

    // --- What it may use.
    // `keys`: of the hands that have a name, in their order.
    std::string nameOrPoints(rules::ThreeHand hand, std::span<const char* const> keys,
                             const rules::Codes& cards) const;
    void dealOneMore(BetSeat& seat, int code, double leaves);  // face up, if it is a card

    void dealHand(const json::Value& message) override;
    void layWatched(BetSeat& seat) override;
    void reveal(BetSeat& seat) override;

private:
    Deal how() const;
    CardPlace placeInHand(const Seat& seat, int card, int code) const;
    void turnOwnCards();

    Dealing dealing_{};
};
