#pragma once

#include "gui/table/SeatedTable.h"
#include "rules/Cards.h"

// Everybody gets two cards, peeks at them or shows them, and in the end settles with everybody else. Its
// seats are PayPockSeats.
class PayPock_GameView : public SeatedTable {
public:
    void init();
    void updateReadyStatus() override;

    std::shared_ptr<Button> peekButton, turnOverButton;

private:
    bool play(const std::string& event, const json::Value& message) override;
    void finish(const json::Value& message) override;
    void watch(const json::Value& table) override;
    std::unique_ptr<Seat> newSeat() override;
    void showGold(Seat& seat) override;
    void seatsMoved() override;
    void seatGoes(Seat& seat) override;
    void handSettled() override;

    void startGame(const std::string& codes);
    void openCards(const json::Value& opened);
    void peek();
    void turnOver();
    void updatePanel();

    Vec2 dealersHand_;
    rules::Codes ownCodes_;    // they lie face down until he looks
    bool turnedOver_ = false;  // he has shown them to all
};
