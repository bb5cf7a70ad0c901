#pragma once

#include "gui/phom/GameView.h"

// The older Phom table: plainer, silent in deal and finish, and the own cards come one by one. No game opens
// it.
class TaLaGameView : public PhomGameView {
public:
    void init();

private:
    void dealOwnCards() override;
    void endDeal() override;
    void handSettled() override;
};
