/*
 * Shades the screen, holds the menu's content layer and shrinks it away on dismissal.
 */
#include "gui/velo/MenuPopup.h"

#include "engine/scene/Actions.h"

void MenuPopup::init() {
    OnTopObjectUtil::init();
    dim(50);
    content_ = Layer::create();
    add(content_);
    onTouch({.ended = [this](const Touch&) { dismiss(); }});
    onBack({.released = [this] { dismiss(); }});
}

void MenuPopup::dismiss() {
    constexpr double going = 0.2;
    // Cleared first, so that a second tap cannot start the closing again.
    onTouch({});
    onBack({});
    setPassesOpacity(true);
    run(fadeOut(going / 2));  // the shade
    content_->setTouchable(false);
    content_->run(scaleTo(going, 0.01f));
    after(going, [this] { remove(); });
}
