#pragma once

#include <vector>

#include "gui/betting/BettingTable.h"

// Two cards each and five for all. Nobody tells of the blinds: they follow from who deals.
class Poker_GameView : public BettingTable {
public:
    void init();

    const std::vector<CardPtr>& boardCards() const { return board_; }

private:
    bool play(const std::string& event, const json::Value& message) override;
    void dealHand(const json::Value& message) override;
    void layWatched(BetSeat& seat) override;
    void reveal(BetSeat& seat) override;
    void showResults(const Showdown& showdown) override;
    void handSettled() override;
    Vec2 tagPlace(const BetSeat& seat) const override;

    CardPlace cardPlace(const Seat& seat, int card) const;
    void postBlinds(const std::string& dealer);
    void turnOwnCards();
    void showCards(BetSeat& seat) const;
    void showBoard(const rules::Codes& codes);
    void clearBoard();

    Vec2 dealer_;
    std::vector<CardPtr> board_;
    std::size_t boardShown_ = 0;  // cards that have been turned over in this hand
};
