#pragma once

#include "gui/shed/SheddingTable.h"
#include "gui/slave/Exchange.h"

struct SlaveSeat : ShedSeat {
    int points = 0;  // of the half that is over
    int title = 0;   // 1 to 4: King, Queen, People, Slave
    std::shared_ptr<Node> titleLabel, oldTitleLabel;
};

// Four play two halves. Who runs out of cards gets the next title, and the titles of the first half decide
// who gives cards to whom before the second. No game id opens it.
class Slave_GameView : public SheddingTable {
public:
    static std::shared_ptr<Slave_GameView> create() { return make<Slave_GameView>(); }
    void init();

private:
    bool play(const std::string& event, const json::Value& message) override;
    void finish(const json::Value& message) override;
    void watch(const json::Value& table) override;
    void watchUntold() override;
    std::unique_ptr<Seat> newSeat() override { return std::make_unique<SlaveSeat>(); }
    void handSettled() override;
    void handDealt(const std::string& first) override;
    rules::Codes usable() const override;
    void played(ShedSeat& seat, const json::Value& message) override;
    const char* verdict(const ShedResult& result) const override { return winOrLoss(result, laoWins); }

    void startGame(const json::Value& message);
    void startGameRound2(const json::Value& message);
    void beginHalf(int half);
    void finishHalf(const json::Value& lines);
    void showPoints(const SlaveSeat& seat);
    void receivedCards(const json::Value& message);
    void endExchange();
    void setIconKingSlave(SlaveSeat& seat, int title);
    void showFactor(int factor);
    void clearGame();

    std::shared_ptr<Exchange> exchange_;
    std::shared_ptr<Label> factorLabel_, roundLabel_;
    std::shared_ptr<Node> points_;  // of the half that is over: a result that follows at once lets them be
    int out_ = 0;                   // so many have no cards left in this half
    bool opening_ = false;          // nobody has played yet in the first half
    bool halfRuns_ = false;         // between the halves it is nobody's turn
};
