/*
 * Holds the player's cards as sprites that share one point and differ in their angle. show() fills
 * the fan and give() takes a card out; both clear the pick and end in spread(), which sorts
 * cards_, so its order is also that from left to right and from back to front.
 */
#include "gui/chan/Hand.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "gui/chan/Seat.h"
#include "rules/Chan.h"
#include "util/Layout.h"

namespace {

constexpr float pivotY = 120;
constexpr Vec2 pivotOfCard{.5f, -.2f};  // below it, so that every card's name stays in sight
constexpr float degreesApart = 13;
constexpr float width = 1.15f, height = 1.25f, pickedHeight = 1.33f;
constexpr double spreading = 0.4;  // s

}  // namespace

void ChanHand::init() {
    setQuick();
    const auto touched = [this](const Touch& touch) {
        // Without cards, or with more than a full hand, touches are left alone.
        if (cards_.empty() || std::ssize(cards_) > rules::chan::fullHand) return false;
        const CardPtr card = cardAt(cards_, touch.point);
        setPicked(card ? card->code() : 0);
        return true;
    };
    onTouch({.began = touched, .swallows = false});
}

void ChanHand::show(const rules::Codes& codes, double wait) {
    stopActions();
    removeAll();
    cards_.clear();
    const Vec2 pivot{Stage::current().size().width / 2, pivotY};
    for (const int code : differentCards(*chanCards.deck, codes))
        cards_.emplace_back(put(*this, CardSprite::create(chanCards, code), pivot))->setAnchor(pivotOfCard);
    setPicked(0);
    // While the fan waits, the first spread() just sorts; the cards open when the second one finds
    // it visible.
    setVisible(wait <= 0);
    spread();
    if (!visible()) run(sequence(delay(wait), showSelf(), call([this] { spread(); })));
}

void ChanHand::spread() {
    const rules::Codes order = rules::chan::sorted(codes());
    std::ranges::sort(cards_, {},
                      [&order](const CardPtr& card) { return std::ranges::find(order, card->code()); });
    const float middle = static_cast<float>(std::ssize(cards_) - 1) / 2;
    for (int i = 0; i < std::ssize(cards_); ++i) {
        cards_[i]->setZ(i);
        cards_[i]->stopActions();
        // Angles lie evenly around the middle: five cards get -26, -13, 0, 13 and 26 degrees.
        if (visible()) cards_[i]->run(rotateTo(spreading, (static_cast<float>(i) - middle) * degreesApart));
    }
}

CardPtr ChanHand::give(int code) {
    const auto held = std::ranges::find(cards_, code, &CardSprite::code);
    if (held == cards_.end()) return nullptr;
    CardPtr card = *held;
    cards_.erase(held);
    // The middle has to be worked out while the card still has its parent, angle and old anchor;
    // afterwards it would jump.
    card->setPosition(fromScene(card->toScene(card->size().middle())));
    card->setAnchor(.5f, .5f);
    card->remove();
    setPicked(0);
    spread();
    return card;
}

void ChanHand::pick(int code) {
    if (std::ranges::count(cards_, code, &CardSprite::code) > 0) setPicked(code);
}

int ChanHand::picked() const {
    return visible() ? picked_ : 0;  // nobody plays a card that he has yet to see
}

void ChanHand::setPicked(int code) {
    picked_ = code;
    for (const CardPtr& card : cards_) card->setScale(width, card->code() == code ? pickedHeight : height);
}
