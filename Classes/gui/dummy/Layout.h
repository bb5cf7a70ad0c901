#pragma once

#include <vector>

#include "gui/table/cards/CardSprite.h"

// Where everything lies at a Dummy table, in the window that we have. Places are numbered counter-clockwise
// from the own one, at the lower left.
class DummyLayout {
public:
    static constexpr int places = 4;
    static constexpr CardStyle style{&rules::decks::dummy, "img/card/card_back_poker.png"};
    static constexpr float handScale = 0.785f, discardScale = 0.385f, meldScale = 0.3465f, backScale = 0.7f;

    DummyLayout();

    Size face;      // of a card, unscaled
    Vec2 middle;    // of the table, above that of the window
    Size half;      // of the table's picture
    float stretch;  // it is so much wider than its picture

    Vec2 seat(int place) const;
    Vec2 heap(int place) const;  // his cards, face down
    Vec2 alert(int place) const;
    Vec2 points(int place) const;  // that he has just won or lost: beside their total, clear of his gold
    Vec2 effect(int place) const;

    Vec2 stock() const;
    Vec2 discard(int i, int n) const;
    Vec2 inHand(int i, int n) const;
    float buttonsY() const { return middle.y - half.height / 2; }

    // A seat's melds get two rows, and are as large as these let them be.
    struct Melds {
        float scale;
        std::vector<Vec2> cards;  // meld by meld
    };
    Melds melds(int place, const std::vector<rules::Codes>& melds) const;

private:
    float closedUp(float step, int n, float room) const;

    Size field_;  // half of the felt inside the rim, as it is shown
    float seatWidth_, stockWidth_;
};
