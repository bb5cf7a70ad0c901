/*
 * Builds the move buttons and shows, pictures and places them anew from each Situation. init()
 * makes them once and ends with an empty Situation, which hides them all. show() sets what is
 * visible first and lays out the row from that. While a meld or lay-off is being chosen, confirm
 * and cancel replace the other moves, except knock.
 */
#include "gui/dummy/Buttons.h"

#include <vector>

#include "engine/scene/Actions.h"
#include "gui/table/Seating.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

constexpr const char* pressed = "img/dummy/btn0.png";
constexpr const char* idle = "img/dummy/btn1.png";
constexpr const char* offered = "img/dummy/btn2.png";

void blink(Button& button) {
    const auto look = [&button](const char* picture) {
        return call([&button, picture] { button.setPictures(picture, pressed); });
    };
    button.setPictures(pressed, pressed);
    button.run(forever(sequence(delay(0.4), look(offered), delay(0.6), look(pressed))));
}

// A blink begins with the offer.
void offer(Button& button, bool shown) {
    // show() may repeat the same answer; without this a second endless blink would start beside
    // the first.
    if (shown == button.visible()) return;
    button.setVisible(shown);
    shown ? blink(button) : button.stopActions();
}

}  // namespace

std::shared_ptr<Node> addDummyCaption(Node& button, const std::string& text, float size) {
    constexpr float rim = 8;
    const auto label = put(button, Label::create(text, "fonts/tahoma.ttf", size), button.size().middle());
    scaleToFit(*label, 1, button.size().width - 2 * rim);
    return label;
}

void Dummy_Button::init(float rowY) {
    rowY_ = rowY;
    const auto addButton = [this](const std::string& caption, const char* picture = offered) {
        const auto button = put(*this, Button::create(picture, picture == offered ? pressed : ""), {});
        addDummyCaption(*button, caption);
        return button;
    };
    meld = addButton(CFS("gameplay_dummy_btn_ha"));
    layOff = addButton(CFS("gameplay_dummy_btn_gui"));
    draw = addButton(CFS("gameplay_dummy_btn_boc"));
    discard = addButton(CFS("gameplay_dummy_btn_danh"));
    confirm = addButton(CFS("gameplay_dummy_btn_confirm"));
    cancel = addButton(CFS("gameplay_dummy_btn_cancel"));
    knock = addButton(CFS("gameplay_dummy_btn_ungay"), "img/dummy/btn3.png");
    confirm->setPosition(placeInRow(0, 2));
    cancel->setPosition(placeInRow(1, 2));

    sort = Button::create("img/dummy/sort1.png", "img/dummy/sort2.png");
    sort->setQuick();
    put(*this, sort, inWindow(1, 0) + Vec2{-sort->size().width, sort->size().height} * 0.6f);
    show({});
}

// Centres the row on the window: for n = 3 the places are -1, 0 and 1 step from the middle, for n
// = 2 they are -0.5 and 0.5. The step is taken from meld's width, so meld must exist first.
Vec2 Dummy_Button::placeInRow(int i, int n) const {
    const float step = (n == 2 ? 1.04f : 1.02f) * meld->size().width;
    return {inWindow(.5f, 0).x + step * static_cast<float>(2 * i - n + 1) / 2, rowY_};
}

void Dummy_Button::show(const Situation& now) {
    sort->setVisible(now.plays && !now.chooses);
    offer(*meld, now.mayMeld && !now.chooses);
    offer(*layOff, now.mayLayOff && !now.chooses);
    draw->setVisible(now.mayDraw && !now.chooses);
    discard->setVisible(now.mayDiscard && !now.chooses);
    discard->setPictures(now.raisedWillDo ? offered : idle);
    knock->setVisible(now.mayKnock);
    confirm->setVisible(now.chooses && now.raisedWillDo);
    cancel->setVisible(now.chooses);

    std::vector row{meld, layOff, draw, discard, knock};
    // Reads the visibility set above, so this must come after it; hidden buttons leave no gap.
    std::erase_if(row, [](const auto& button) { return !button->visible(); });
    for (int i = 0; const auto& button : row)
        button->setPosition(placeInRow(i++, static_cast<int>(row.size())));
    // The loop has centred knock, alone in its row; index 2 of 2 gives 1.5 steps, one beyond
    // cancel.
    if (now.chooses) knock->setPosition(placeInRow(2, 2));  // beside the two of the choice
}
