#include "gui/paypock/Seat.h"

#include <utility>

#include "config/ConfigLoader.h"
#include "engine/scene/Actions.h"
#include "gui/table/Seating.h"
#include "rules/Three.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"

namespace {

// From each place to its second card, in widths and heights of a face.
constexpr Vec2 toCards[]{{.18f, .42f},   {-.9f, .5f},   {-1, .55f},   {-1, -.32f}, {-1, -.35f},
                         {1.25f, -.35f}, {1.2f, -.32f}, {1.2f, .48f}, {.85f, .6f}};
constexpr float cardStep = 53.3f, backScale = 1.2f;
constexpr double flip = 0.5;  // s
constexpr int duelZ = 100, plateTag = 123;

std::string nameOf(const rules::Codes& codes) {
    constexpr const char* keys[]{"paypock_diem",      "paypock_bodoi",    "paypock_dongchat",
                                 "paypock_dongchat2", "paypock_bodoiJQK", "paypock_bodoiAA"};
    const rules::PayPockHand hand = rules::payPockHand(codes);
    const std::string name = CFS(keys[static_cast<int>(hand)]);
    if (hand != rules::PayPockHand::Points) return name;
    return std::to_string(rules::points(rules::decks::payPock, codes)) + ' ' + name;
}

}  // namespace

CardPlace PayPockSeat::cardPlace(int card) const {
    const Size face = style.faceSize();
    const Vec2 way{across(toCards[place].x * face.width + (card - 1) * cardStep),
                   toCards[place].y * face.height};
    return {at + way, across(backScale)};
}

CardPlace PayPockSeat::openPlace(int card) const {
    return {cardPlace(card).at, 0.55f * across(backScale) + 0.3f};
}

// The own seat and the two beside it would have their names under their cards.
int PayPockSeat::homeZ() const {
    return place <= 1 || place == 8 ? aboveOpenHands : 0;
}

void PayPockSeat::lay(const rules::Codes& codes) {
    for (int i = 0; i < std::min<int>(cardsEach, std::ssize(codes)); ++i) {
        const CardPtr card = cards.emplace_back(CardSprite::create(style, codes[i]));
        open = card->code() != CardSprite::faceDown;
        view->parent()->add(card, openZ(i));
        (open ? openPlace(i) : cardPlace(i)).lay(*card);
    }
}

void PayPockSeat::turnUp(const rules::Codes& codes) {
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
        if (!style.deck->card(codes[i])) continue;
        CardSprite& card = *cards[i];
        cardPlace(i).lay(card);
        card.show(codes[i]);
        card.setZ(openZ(i));
        card.run(scaleBy(flip, 0.7f));
    }
    handName = nameOf(codesOf(cards));
}

void PayPockSeat::stepForward(float x, double seconds) const {
    view->setZ(duelZ);
    view->run(moveTo(seconds, inWindow(x, .5f)));
    tintCards(Color::white);
    for (int i = 0; const CardPtr& card : cards) {
        card->setZ(duelZ + 1 + i);
        card->run(moveTo(seconds, inWindow(x + .1f, .5f) + Vec2{across(40) * i++, 0}));
    }
}

void PayPockSeat::showHandName() const {
    if (handName.empty()) return;
    const auto plate = Sprite::create("img/winner_bg.png");
    put(*view, plate, {0, view->size().height / 2 + 65}, 200)->setTag(plateTag);
    plate->setOpacity(180);
    addCaption(*plate, handName, 0.5f, "fonts/normal_50.fnt");
    plate->run(scaleTo(0.3, 1.5f));
}

void PayPockSeat::goHome(double seconds) const {
    view->removeTagged(plateTag);
    view->setZ(homeZ());
    view->run(moveTo(seconds, at));
    for (int i = 0; const CardPtr& card : cards) {
        card->setZ(openZ(i));
        card->run(moveTo(seconds, cardPlace(i++).at));
    }
}

void PayPockSeat::tintCards(Color color) const {
    for (const CardPtr& card : cards) card->setColor(color);
}
