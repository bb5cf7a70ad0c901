#pragma once

#include "gui/betting/ThreeCardTable.h"

// Three cards and one round of bets, which "lc" opens.
class Lieng_GameView : public ThreeCardTable {
public:
    void init();

private:
    bool play(const std::string& event, const json::Value& message) override;
    CardPlace cardPlace(const Seat& seat, int card, Moment moment) const override;
    Vec2 tagPlace(const BetSeat& seat) const override;
    std::string nameOf(const rules::Codes& cards) const override;
};
