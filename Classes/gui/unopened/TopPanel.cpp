/*
 * Sizes itself to its plate and sets one button left of the middle and three at the right end, all
 * with empty handlers.
 */
#include "gui/unopened/TopPanel.h"

#include "util/ButtonUtil.h"
#include "util/Layout.h"

void TopPanel::init() {
    const auto plate = put(*this, Sprite::create("img/ombrel_bg_head.png"), {});
    plate->setAnchor(0, 0);
    setSize(plate->size());
    const Vec2 middle = size().middle();
    put(*this, ButtonUtil::createButtonWithImage("img/button/ombrel_button_naptien.png", {}),
        middle - Vec2{200, 0});

    // Runs from the right edge inwards. On a plate 960 wide, buttons 60 wide are put at 890, 825
    // and 760.
    float x = size().width - 5;
    for (const char* picture : {"img/button/ombrel_button_setting.png", "img/button/ombrel_button_mail.png",
                                "img/button/ombrel_button_friend.png"}) {
        const auto button = ButtonUtil::createButtonWithImage(picture, {});
        x -= 5 + button->size().width;
        put(*this, button, {x, middle.y});
    }
}
