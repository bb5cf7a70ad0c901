/*
 * Draws a die as a blank picture with a face sprite laid over it, which show() swaps by number or
 * hides.
 */
#include "gui/hilo/Die.h"

#include "rules/Dice.h"
#include "util/Layout.h"
#include "util/StringUtil.h"

void Die::init(int number) {
    Sprite::init("img/hilo/dice.png");
    setScale(0.5f);
    setPassesOpacity(true);
    face_ = put(*this, Sprite::create("img/hilo/1.png"), size().middle());
    show(number);
}

void Die::show(int number) {
    face_->setVisible(rules::isFace(number));
    if (face_->visible()) face_->setPicture(StringUtil::fill("img/hilo/%d.png", {number}));
}
