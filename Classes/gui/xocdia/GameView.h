#pragma once

#include <memory>

#include "gui/dice/DiceTable.h"

class TableResult;
class XocDia;

// XocDia: four coins are shaken under a bowl, and people bet on how many lie red.
class XocDiaGameView : public DiceTable {
public:
    void init();
    void changeBetLabel() override;

    const XocDia& bowl() const { return *bowl_; }
    static Vec2 getStartPos(const Seat& seat);  // 200 beside his place
    void prepareOut() { setTouchable(false); }

private:
    bool play(const std::string& event, const json::Value& message) override;
    void throwChips(DiceSeat& seat, rules::Bet bet) override;
    void sendBets(const rules::Bets& bets) override;
    void roundBegins() override;
    void takeUp(const json::Value& table) override;
    void reveal(const json::Value& message, const Results& results) override;

    void dressButtons();
    void glow(int field);
    void showWin(DiceSeat& seat, std::int64_t amount);
    void payOut(DiceSeat& seat);

    std::shared_ptr<XocDia> bowl_;
    std::shared_ptr<TableResult> history_;
};
