/*
 * Moves a board and its title together, as children of one inner node, between shown and hidden in
 * the window's corner.
 */
#include "gui/unopened/PhomPopup.h"

#include "engine/scene/NineSlice.h"
#include "gui/table/Seating.h"
#include "util/Layout.h"

void PhomPopup::init() {
    inner_ = put(*this, Node::create(), inWindow(.5f, .5f));
    board_ = put(*inner_, NineSlice::create("img/dialog.png"), {});
    board_->setScale(5, 2);

    const auto [width, height] = board_->size();
    // The title is the board's sibling, not its child, so the board's stretching by 5 and 2 does
    // not distort it.
    title_ = put(*inner_, Label::create("", "fonts/font.fnt"), {width / 2 - 20, 0.8f * height});
    title_->setSpacing(7);
    title_->setColor(Color::red);
    title_->setScale(1.5f);
}

void PhomPopup::appear() {
    inner_->setPosition(inWindow(1, 0) - Vec2{board_->size().width, 0});
    inner_->setVisible(true);
}

void PhomPopup::disappear() {
    inner_->setPosition(inWindow(1, 0));
    inner_->setVisible(false);
}

void PhomPopup::setTitlePopup(const std::string& text) {
    title_->setText(text);
}
