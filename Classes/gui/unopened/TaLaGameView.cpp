/*
 * Turns the common Phom table into a plainer one by changing its rules and look before the base
 * class builds it, and by overriding three steps of a hand. What needs finished parts, such as the
 * back button and the own hand, is set after PhomGameView::init. The overrides of endDeal and
 * handSettled let the base do its work first and then add theirs.
 */
#include "gui/unopened/TaLaGameView.h"

#include "engine/scene/Actions.h"
#include "gui/table/parts/Felt.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"

namespace {

constexpr PhomLook older{.dealLasts = 1.8,
                         .resultsStay = 3,
                         .dealtScale = 0.65f,
                         .watcherSeesHands = false,
                         .sounds = false,
                         .wentOut = "nhat_tala"};

// As high as the name plates of other tables, in the upper left corner.
void dressBack(Button& back) {
    const auto [width, height] = back.size();
    back.setScale(Sprite::create("img/xocdia/tenban.png")->size().height / height + across(1) - 1);
    // Measured after scaling, so that the visible edges, not the unscaled ones, end up 10 from the
    // left and the top of the window.
    const Vec2 half = back.boundingBox().size().middle();
    back.setPosition(inWindow(0, 1) + Vec2{10 + half.x, -10 - half.y});
    put(back, Sprite::create("img/button/back_03.png"), back.size().middle() + Vec2{0, 10});
    const auto caption = Label::create(CFS("back"), "fonts/font.fnt");
    put(back, caption, {width / 2, caption->size().height / 2 + 3})->setScale(0.8f);
}

}  // namespace

void TaLaGameView::init() {
    TableRules table = tableRules();
    table.slide = 0.3;
    table.slideDelay = 0.5;
    table.wayOut.always = true;
    table.waitsFromResult = table.reports.creation = false;
    table.invites = TableRules::Invites::Never;
    table.chat = TableRules::Chat::Nobody;
    table.seat.hostMark = nullptr;
    table.buttons.back = {"img/button/btn1_33.png"};
    table.buttons.backPlate = false;
    table.buttons.ready.at = Vec2{120, 100};
    table.buttons.start = {"img/ombrel_button_playnow.png"};
    PhomGameView::init(table, older);

    dressBack(*buttons().back);
    // The same picture twice, held by the middle of its right edge: unturned it covers the left of
    // the table, and turned by 180 degrees the right, so the two meet in the centre.
    for (const float turn : {0.f, 180.f}) {
        const auto half = put(*this, Sprite::create("img/bg.jpg"), size().middle(), backdropZ);
        half->setAnchor(1, .5f);
        half->setRotation(turn);
    }
    // Both conditions are asked whenever the hand calls this, not once here.
    ownHand().live = [this] { return handRuns() && !dealing(); };
}

void TaLaGameView::dealOwnCards() {
    for (int i = 0; const CardPtr& card : ownHand().cards()) {
        // Computed before i++ below moves on: card 0 goes to the start of the row, card 3 to 210
        // right of it.
        const Vec2 place = inWindow(.23f, 0) + Vec2{70 * static_cast<float>(i), 80};
        card->run(sequence(delay(PhomCards::leaves(i++)), moveTo(PhomCards::dealFlight, place)));
    }
}

void TaLaGameView::endDeal() {
    PhomGameView::endDeal();
    sortHand(false);
}

void TaLaGameView::handSettled() {
    PhomGameView::handSettled();
    if (Seat* seat = own()) unpin(*seat);
}
