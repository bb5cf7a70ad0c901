#pragma once

#include "gui/betting/ThreeCardTable.h"

// Three cards and one round of bets.
class Lieng_GameView : public ThreeCardTable {
public:
    void init();

private:
    CardPlace cardPlace(const Seat& seat, int card, Moment moment) const override;
    Vec2 tagPlace(const BetSeat& seat) const override;
    std::string nameOf(const rules::Codes& cards) const override;
};
