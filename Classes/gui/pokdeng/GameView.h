#pragma once

#include "gui/pokdeng/Buttons.h"
#include "gui/pokdeng/Seat.h"
#include "gui/pokdeng/SideBet.h"
#include "gui/table/SeatedTable.h"
#include "gui/table/parts/Banker.h"
#include "gui/table/parts/DealerFigure.h"

// All bet against a banker, get two cards and may draw a third; eight or nine points in two cards are a pok,
// and shown at once. Beside that they bet on each other.
//
// Bets are made from "startdealer" to "lc", while the hand is only announced and people come and go. They
// hang on their seats and stay until "finish".
class Pokdeng_GameView : public SeatedTable {
public:
    void init();
    void updateReadyStatus() override;

    int getPosPlayerByname(const std::string& name) const;  // how far after the player, counted over nine
    static std::string fixLabelBet(std::int64_t amount);    // "$1.5K"

    std::shared_ptr<Pokdeng_Button> panel;

private:
    bool play(const std::string& event, const json::Value& message) override;
    void finish(const json::Value& message) override;
    void watch(const json::Value& table) override;
    std::unique_ptr<Seat> newSeat() override { return std::make_unique<PokdengSeat>(); }
    std::shared_ptr<SeatView> newSeatView() override;
    void showGold(Seat& seat) override { static_cast<PokdengSeat&>(seat).showGold(); }
    void seatsMoved() override;
    void seatGoes(Seat& seat) override;
    void handSettled() override;

    PokdengSeat* seatIn(const json::Value& entry) const {
        return seatOf<PokdengSeat>(json::text(entry, "N"));
    }
    void updateControls();

    void openBets(const json::Value& message);
    void takeBet(const json::Value& message);
    void dropBets();

    void chooseSideBet(const std::string& name);
    void askForSideBet(const SideBet& offer);
    void announceSideBet(const SideBet& bet);
    void paySideBet(const SideBet& bet);

    Deal dealOf() const;
    void startGame(const json::Value& message);
    void dealThirdCards(const json::Value& cards);
    void showPoks(const json::Value& poks);

    void showOutcome(PokdengSeat& seat, const json::Value& result);
    void showOwnOutcome(const json::Value& result);

    Banker banker_;
    std::shared_ptr<DealerFigure> dealer_;
    std::shared_ptr<Label> points_;    // of the own cards
    std::shared_ptr<Node> offers_;     // holds the amounts for a side bet, while he chooses one
    std::shared_ptr<Node> questions_;  // holds those that others offer him
    bool betSent_ = false;
    bool mayDraw_ = false;
};
