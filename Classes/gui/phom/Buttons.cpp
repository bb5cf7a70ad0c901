/*
 * Makes the four buttons of a Phom player once and then just hides, shows and stacks them; what a
 * click does is set from outside through the public pointers.
 */
#include "gui/phom/Buttons.h"

#include <utility>

#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

void TaLaGameBtn::init() {
    const auto addButton = [this](const std::string& caption) {
        const auto button = put(*this, ButtonUtil::createButtonWithImage("img/button/btn1.png", {}), {});
        addCaption(*button, caption, 0.67f, "fonts/normal_50.fnt");
        return button;
    };
    sort = addButton(CFS("xep_bai"));
    sort->setQuick();
    discard = addButton(CFS("danh_bai"));
    layDown = addButton(CFS("ha_bai"));
    layOff = addButton(CFS("gui_bai"));
    // Nothing is offered until the table says so.
    show({});
}

void TaLaGameBtn::show(const Offered& offered) {
    constexpr float fromEdge = 20, gap = 5;
    const auto [width, height] = sort->size();
    Vec2 slot{Stage::current().size().width - fromEdge - width / 2, gap + height / 2};
    for (const auto& [button, shown] : {std::pair{sort, offered.sort},
                                        {discard, offered.discard},
                                        {layDown, offered.layDown},
                                        {layOff, offered.layOff}}) {
        button->setVisible(shown);
        // A hidden button takes up no slot. With buttons 60 high the first shown one is centred at
        // 5 + 30 = 35 and the next at 100, whichever they are.
        if (!shown) continue;
        button->setPosition(slot);
        slot.y += height + gap;
    }
}
