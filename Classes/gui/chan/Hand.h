#pragma once

#include <vector>

#include "gui/table/cards/CardSprite.h"

// The own cards, as a fan that sorts itself. A touch picks the card that is seen there, or none.
class ChanHand : public Node {
public:
    void init();

    void show(const rules::Codes& codes, double wait = 0);  // in place of those before; unseen for so long
    // Takes the card out, its middle where it was, and closes up. Null when he doesn't hold it.
    CardPtr give(int code);
    rules::Codes codes() const { return codesOf(cards_); }  // from left to right

    void pick(int code);  // a card that he doesn't hold changes nothing
    int picked() const;   // 0: none

private:
    void spread();
    void setPicked(int code);

    std::vector<CardPtr> cards_;
    int picked_ = 0;
};
