/*
 * Adds a banker's mark and a side bet marker to a player's seat, both hidden until other code
 * shows them.
 */
#include "gui/pokdeng/SeatView.h"

#include "util/Layout.h"

void PokdengSeatView::init() {
    PlayerView::init({.ring = {.fills = false, .last = Color::red, .scale = 1.02f}});
    bankerMark = Sprite::create("img/pokdeng/icon_0000_lamcai.png");
    put(*this, bankerMark, {0, parts().avatar->size().height / 2 - bankerMark->size().height});
    bankerMark->setVisible(false);

    marker = Button::create("img/pokdeng/biengioi.png");
    // Half of both heights down, so that it hangs below the seat.
    put(*this, marker, {0, -(size().height + marker->size().height) / 2}, 99);
    marker->setVisible(false);
}
