#pragma once

#include <functional>

#include "gui/table/parts/RaisePanel.h"

// What a player of Pokdeng presses: for the bank, for his bet, for a third card or none. It sends his bet and
// his choice; the table says what shows.
class Pokdeng_Button : public Node {
public:
    void init();

    void offerBank(bool offered, bool isBanker);      // or to give it back
    void offerBet(bool offered, std::int64_t stake);  // an amount that he is choosing stays
    void offerCard(bool offered);
    void hieuUngTo(Vec2 from, Vec2 to);  // a chip flies

    std::function<void()> betSent, choiceSent;

    std::shared_ptr<RaisePanel> betArea;
    std::shared_ptr<Button> lamCaiButton, drawButton, standButton;

private:
    std::shared_ptr<Button> addChoice(const char* caption, float x, int cards);

    std::shared_ptr<Label> bankCaption_;
};
