#pragma once

#include <memory>
#include <vector>

#include "gui/dice/DiceTable.h"
#include "gui/hilo/DiceShow.h"

class AlarmClock;
class HiloFelt;
class HiloHistories;

// Hilo: a dealer throws three dice, and people bet on faces, totals and triples.
class Hilo_GameView : public DiceTable {
public:
    void init();

    const HiloFelt& felt() const { return *felt_; }
    const HiloHistories& history() const { return *history_; }
    const AlarmClock& clock() const { return *clock_; }

    // --- A result without the dealer, and a short count to the next round; no message asks for them.
    void showEffFinish(const rules::Dice& dice);
    void cleanWhenFinish();

private:
    std::shared_ptr<SeatView> newSeatView() override;
    void seatsMoved() override;
    void throwChips(DiceSeat& seat, rules::Bet bet) override;
    void sendBets(const rules::Bets& bets) override;
    void roundBegins() override;
    void takeUp(const json::Value& table) override;
    void reveal(const json::Value& message, const Results& results) override;
    void fieldTouched(int field) override;
    void ownBetsAre(const rules::Bets& bets) override;

    void clearShow();
    void countDown(int seconds);
    Vec2 landing(int field, Size chip) const;

    // --- The pay-out, a second apart.
    void moveChipToCase(const rules::Dice& dice);
    void moveChipToWinTable();
    void moveChipToWiner();
    void showWinLoseAnim(const Results& results);

    DiceShow show_;
    std::shared_ptr<HiloFelt> felt_;
    std::shared_ptr<HiloHistories> history_;
    std::shared_ptr<AlarmClock> clock_;
    std::shared_ptr<Node> tray_;
    Running ticks_;
    Vec2 beside_;  // a chip that has won, where its winnings come to lie
};
