/*
 * A click flips the mark, tells the toggle handler the new state, then goes on as an ordinary
 * button click.
 */
#include "engine/widgets/CheckBox.h"

void CheckBox::init(const std::string& box, const std::string& mark, const std::string& pressedBox) {
    Button::init(box, pressedBox);
    mark_ = Sprite::create(mark);
    mark_->setPosition(size().middle());
    add(mark_);
    setSelected(false);
}

void CheckBox::click() {
    setSelected(!selected());
    if (const auto call = toggled_) call(selected());
    Button::click();
}
