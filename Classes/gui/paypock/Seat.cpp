/*
 * Places, opens and moves the two cards of a seat. The cards start as backs at cardPlace();
 * turnUp() opens them during the hand and showDown() at its end, which also works out the hand's
 * name. For a duel stepForward() brings widget and cards to the middle above everything else at
 * the table's seats, showHandName() adds a plate, and goHome() undoes both.
 */
#include "gui/paypock/Seat.h"

#include <utility>

#include "engine/scene/Actions.h"
#include "gui/table/Seating.h"
#include "gui/table/cards/HandNames.h"
#include "rules/Three.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

// From each place to its second card, in widths and heights of a face.
constexpr Vec2 toCards[]{{.18f, .42f},  {0, .6f},      {-.76f, .55f}, {-.76f, -.32f}, {-.75f, -.35f},
                         {.98f, -.35f}, {.98f, -.32f}, {.98f, .55f},  {.22f, .6f}};
constexpr float ownStep = 53.3f, ownScale = 1.2f;   // of a back
constexpr float otherStep = 33, otherScale = 0.9f;  // small enough to leave the own ones free
constexpr float shrinksTo = 0.7f;                   // at the showdown, from the size of a back's scale
constexpr double flip = 0.5;                        // s
constexpr int duelZ = 100, plateTag = 123;

std::string nameOf(const rules::Codes& codes) {
    constexpr const char* keys[]{"paypock_diem",      "paypock_bodoi",    "paypock_dongchat",
                                 "paypock_dongchat2", "paypock_bodoiJQK", "paypock_bodoiAA"};
    const rules::PayPockHand hand = rules::payPockHand(codes);
    // The keys stand in the order of the enum's values, so a new kind of hand needs its key at the
    // same position.
    const char* const key = keys[static_cast<int>(hand)];
    return hand == rules::PayPockHand::Points ? pointsText(rules::points(rules::decks::payPock, codes), key)
                                              : CFS(key);
}

}  // namespace

CardPlace PayPockSeat::cardPlace(int card) const {
    const Size face = style.faceSize();
    const float step = place == 0 ? ownStep : otherStep;
    // toCards gives the second card, and the first lies one step to its left: for card 0 the
    // factor is -1, at the own seat -53.3 before scaling.
    const Vec2 way{across(toCards[place].x * face.width + (card - 1) * step), toCards[place].y * face.height};
    return {at + way, place == 0 ? across(ownScale) : shrinking() * otherScale};
}

CardPlace PayPockSeat::openPlace(int card) const {
    const CardPlace back = cardPlace(card);
    // In a window of full width an own back of scale 1.2 opens at 0.55 * 1.2 + 0.3 = 0.96,
    // somebody else's of 0.9 at 0.7 * 0.9 = 0.63.
    return {back.at, place == 0 ? 0.55f * back.scale + 0.3f : shrinksTo * back.scale};
}

// The own seat and the two beside it would have their names under their cards.
int PayPockSeat::homeZ() const {
    return place <= 1 || place == 8 ? aboveOpenHands : 0;
}

void PayPockSeat::lay(const rules::Codes& codes) {
    for (int i = 0; i < std::min<int>(cardsEach, std::ssize(codes)); ++i) {
        const CardPtr card = cards.emplace_back(CardSprite::create(style, codes[i]));
        // Is overwritten by each card, so the last one decides.
        open = card->code() != CardSprite::faceDown;
        view->parent()->add(card, openZ(i));
        (open ? openPlace(i) : cardPlace(i)).lay(*card);
    }
}

void PayPockSeat::turnUp(const rules::Codes& codes) {
    // The order matters: open is set last, so codes of the wrong number don't use up the one turn
    // that a hand allows.
    if (codes.size() != cards.size() || cards.empty() || std::exchange(open, true)) return;
    for (int i = 0; const CardPtr& card : cards) {
        card->setZ(openZ(i));
        openPlace(i).turnUp(*card, codes[i], flip);
        ++i;
    }
}

void PayPockSeat::showDown(const rules::Codes& codes) {
    open = true;
    for (int i = 0; i < std::min(std::ssize(cards), std::ssize(codes)); ++i) {
        // A code that the deck doesn't know leaves its card as it lies.
        if (!style.deck->card(codes[i])) continue;
        CardSprite& card = *cards[i];
        // Resets the scale too, because scaleBy() below is relative. A card opened before at 0.63
        // would otherwise shrink to 0.44 instead of staying at 0.63.
        cardPlace(i).lay(card);
        card.show(codes[i]);
        card.setZ(openZ(i));
        card.run(scaleBy(flip, shrinksTo));
    }
    handName = nameOf(codesOf(cards));
}

void PayPockSeat::stepForward(float x, double seconds) const {
    view->setZ(duelZ);
    view->run(moveTo(seconds, inWindow(x, .5f)));
    tintCards(Color::white);
    // The cards lie above the widget, at 101 and 102, and the second one 40 to the right of the
    // first.
    for (int i = 0; const CardPtr& card : cards) {
        card->setZ(duelZ + 1 + i);
        card->run(moveTo(seconds, inWindow(x + .1f, .5f) + Vec2{across(40) * i++, 0}));
    }
}

void PayPockSeat::showHandName() const {
    if (handName.empty()) return;
    const auto plate = Sprite::create("img/winner_bg.png");
    // The tag is how goHome() finds the plate again.
    put(*view, plate, {0, view->size().height / 2 + 65}, 200)->setTag(plateTag);
    plate->setOpacity(180);
    addCaption(*plate, handName, 0.5f, "fonts/normal_50.fnt");
    plate->run(scaleTo(0.3, 1.5f));
}

void PayPockSeat::goHome(double seconds) const {
    view->removeTagged(plateTag);
    view->setZ(homeZ());
    view->run(moveTo(seconds, at));
    // Just position and layer go back; the cards keep the size that the showdown gave them.
    for (int i = 0; const CardPtr& card : cards) {
        card->setZ(openZ(i));
        card->run(moveTo(seconds, cardPlace(i++).at));
    }
}

void PayPockSeat::tintCards(Color color) const {
    for (const CardPtr& card : cards) card->setColor(color);
}
