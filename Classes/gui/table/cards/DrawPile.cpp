/*
 * Shows the pile left to draw, which sends a request when touched, and an arrow that bobs over a
 * point. Both start hidden and appear with show() or pointAt(). Touching the pile leaves its count
 * alone; only show() and drawOne() change that.
 */
#include "gui/table/cards/DrawPile.h"

#include <algorithm>
#include <string>

#include "engine/scene/Actions.h"
#include "network/SocketZq.h"
#include "util/Layout.h"

void DrawPile::init(const Face& face) {
    setPicture(face.picture);
    setScale(face.scale);
    setVisible(false);
    number_ = put(*this, Label::create("", face.font), size().middle() + Vec2{0, 3});
    // Undoes the scale the label inherits from the pile.
    number_->setScale(1 / face.scale);
    number_->setColor(face.color);

    const auto draws = [this](const Touch& touch) {
        if (!contains(touch.point) || (keepsStill && keepsStill(touch.point))) return false;
        SocketZq::getInstance().sendDataGame({{"evt", "bc"}});
        return true;
    };
    onTouch({.began = draws, .swallows = false});
}

void DrawPile::show(int count) {
    count_ = std::max(count, 0);
    number_->setText(count < 0 ? "" : std::to_string(count));
    setVisible(true);
}

// A pile shown without a number counts as 0, so this hides it.
void DrawPile::drawOne() {
    show(count_ - 1);
    setVisible(count_ > 0);
}

void BobbingArrow::init(const Face& face) {
    face_ = face;
    setPicture(face.picture);
    setAnchor(.5f, 0);
    hide();
}

void BobbingArrow::pointAt(Vec2 point) {
    // Otherwise the old endless bobbing would go on beside the new one.
    stopActions();
    setPosition(point);
    setVisible(true);
    run(forever(sequence(moveBy(0.5, {0, face_.height}), moveBy(face_.fall, {0, -face_.height}))));
}

void BobbingArrow::hide() {
    stopActions();
    setVisible(false);
}
