/*
 * Builds the controls of a Pokdeng player and sends his bet and his choice about a third card. The
 * three offer methods only show, hide or relabel them, and may be called again and again with the
 * same state. After sending, betSent or choiceSent tells the owner, who must have set both before
 * a button is pressed, since calling an empty std::function throws.
 */
#include "gui/pokdeng/Buttons.h"

#include "engine/scene/Actions.h"
#include "gui/table/Seating.h"
#include "network/SocketZq.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

RaiseLook betLook() {
    // Starts from the upright look and changes only what this table needs; the places are measured
    // from the window's lower right corner.
    RaiseLook look = RaiseLook::upright(inWindow(1, 0) + Vec2{-70.4f, 31}, 1);
    look.quick.clear();
    look.plus.scale = look.minus.scale = 1;
    look.plus.at.y = 580;   // below the chat button, which stands in its corner in wide windows
    look.minus.at.y = 275;  // above the seat at the right, whose bank's mark must show
    look.confirmsNothing = true;
    look.shields = false;  // two seats' markers lie under it
    return look;
}

}  // namespace

void Pokdeng_Button::init() {
    lamCaiButton =
        put(*this, Button::create("img/xocdia/ombrel_bg_bt_xocdia.png"), inWindow(.5f, .75f) - Vec2{5, 80});
    lamCaiButton->setScale(across(1) - 0.3f);
    bankCaption_ = addCaption(*lamCaiButton, "");

    betArea = put(*this, make<RaisePanel>(betLook()), {}, 5);
    betArea->onConfirm([this](std::int64_t amount) {
        SocketZq::getInstance().sendDataGame({{"M", amount}, {"evt", "bm"}});
        betSent();
    });
    drawButton = addChoice("gameplay_pokdeng_btn_bocbai", .65f, 1);
    standButton = addChoice("gameplay_pokdeng_btn_cancel", .8f, 0);
}

std::shared_ptr<Button> Pokdeng_Button::addChoice(const char* caption, float x, int cards) {
    const auto button = Button::create("img/dummy/btn2.png", "img/dummy/btn1.png");
    addCaption(*button, CFS(caption), 0.9f);
    button->setScale(std::min(1.f, across(1.2f)));
    // The number that is sent as "A" is how many cards he wants: 1 to draw, 0 to stand.
    button->onClick([this, cards] {
        SocketZq::getInstance().sendDataGame({{"A", cards}, {"evt", "ac"}});
        choiceSent();
    });
    // The x is a part of the window's width, and the height keeps the button just above the lower
    // edge.
    return put(*this, button, inWindow(x, 0) + Vec2{0, 0.6f * button->size().height});
}

void Pokdeng_Button::offerBank(bool offered, bool isBanker) {
    constexpr float rims = 20;
    lamCaiButton->setVisible(offered);
    bankCaption_->setText(CFS(isBanker ? "huy_cai" : "lam_cai"));
    // The text must be set first, because the scale depends on how wide it is.
    scaleToFit(*bankCaption_, 0.9f, lamCaiButton->size().width - rims);
}

void Pokdeng_Button::offerBet(bool offered, std::int64_t stake) {
    // A visible panel isn't opened again, since that would begin its wager anew. A negative stake
    // counts as 0.
    if (!offered)
        betArea->close();
    else if (!betArea->visible())
        betArea->open(rules::Raise::wager(std::max<std::int64_t>(0, stake)));
}

void Pokdeng_Button::offerCard(bool offered) {
    drawButton->setVisible(offered);
    standButton->setVisible(offered);
}

void Pokdeng_Button::hieuUngTo(Vec2 from, Vec2 to) {
    // The chip takes 0.2 s, rests for 0.15 s and removes itself, so nobody has to keep it.
    put(*this, Sprite::create("img/xito/chip.png"), from, 15)
        ->run(sequence(moveTo(0.2, to), delay(0.15), removeSelf()));
}
