/*
 * Owns the sprites of the others' heaps and of the plays, while the seats keep pointers to their
 * own heap cards. play() lays cards in the middle and notes them in round_ and lastPlay_;
 * endRound() hands the round out, so that turnOver() can work on it later while new plays arrive.
 * gather() and sweep() end it all and start the stacking order anew. Every child must be a
 * CardSprite, since gather() casts them unchecked.
 */
#include "gui/shed/Pile.h"

#include "engine/base/Random.h"
#include "engine/scene/Actions.h"
#include "gui/table/Seating.h"
#include "util/Layout.h"

namespace {

constexpr float likeABack = 0.55f;  // a face at this scale
constexpr float played = 0.75f;
constexpr double gathering = 0.2;

void toMiddle(Node& card) {
    card.setRotation(0);
    card.run(moveTo(gathering, inWindow(.5f, .5f)));
}

// Somewhere in a square of 100 whose corner lies so far from the middle.
Vec2 nearMiddle(Vec2 corner) {
    const auto x = static_cast<float>(Random::below(100));
    return inWindow(.5f, .5f) + corner + Vec2{x, static_cast<float>(Random::below(100))};
}

}  // namespace

void Pile::init(const CardStyle& style, bool fans) {
    style_ = style;
    fans_ = fans;
}

CardPtr Pile::addBack(Vec2 at) {
    return put(*this, CardSprite::create(style_), at);
}

void Pile::scatter(int cards) {
    for (int i = 0; i < cards; ++i) addBack(nearMiddle({-50, -50}));
}

void Pile::play(const std::vector<CardPtr>& cards) {
    spot_ = nearMiddle({-75, -50});
    lastPlay_ = cards;
    // Long plays start further left: five cards by 70, eight by 140.
    spot_.x -= cards.size() > 7 ? 140 : cards.size() > 4 ? 70 : 0;
    for (float angle = -20; const CardPtr& card : cards) {
        // Cards from the own hand may come without a parent; those of a heap are children already.
        if (!card->parent()) add(card);
        card->halt();
        card->setZ(top_++);
        card->setScale(likeABack);
        card->run(sequence(moveBy(0.05, {0, 20}), moveTo(0.1, spot_), scaleTo(0.2, played)));
        // The turn waits 0.15 s, the time of the hop and the flight together.
        if (fans_ && cards.size() > 1) card->run(sequence(delay(0.15), rotateTo(0.3, angle)));
        round_.push_back(card);
        spot_ += fans_ ? Vec2{25, -10} : Vec2{40, 0};
        angle += 25;
    }
}

void Pile::reveal(const std::vector<CardPtr>& cards, const rules::Codes& codes, Vec2 first) {
    for (std::size_t i = 0; const CardPtr& card : cards) {
        card->halt();
        // Cards beyond the codes stay backs at full size.
        card->show(i < codes.size() ? codes[i] : CardSprite::faceDown);
        card->setScale(card->card() ? likeABack : 1);  // small, to leave the gold above them in sight
        card->setZ(top_++);
        card->run(moveTo(0.3, first + Vec2{20 * static_cast<float>(i++), 0}));
    }
}

void Pile::showLastPlay() {
    constexpr Vec2 step{30, 0};
    // Centred on the middle: three cards start 30 to its left, one card right on it.
    Vec2 spot = inWindow(.5f, .5f) + Vec2{0, 89} - step * (static_cast<float>(lastPlay_.size()) - 1) / 2;
    for (const CardPtr& card : lastPlay_) {
        card->halt();
        card->setZ(top_++);
        card->run(together(moveTo(0.3, spot), scaleTo(0.3, likeABack)));
        spot += step;
    }
}

std::vector<CardPtr> Pile::endRound() {
    lastPlay_.clear();
    return std::exchange(round_, {});
}

void Pile::turnOver(const std::vector<CardPtr>& cards) const {
    for (const CardPtr& card : cards) {
        if (card->card()) card->setScale(likeABack);
        card->run(card->turnedTo(CardSprite::faceDown, 0.2));
        if (fans_) toMiddle(*card);
    }
}

void Pile::gather(const std::vector<CardPtr>& own) {
    for (const CardPtr& card : own) add(card);
    for (const auto& child : children()) {
        auto& card = static_cast<CardSprite&>(*child);
        // Cards still in flight are stopped first, or their old moves would compete with the one
        // to the middle.
        card.halt();
        card.show(CardSprite::faceDown);
        card.setScale(1);
        toMiddle(card);
    }
    endRound();
    top_ = 1;
}

void Pile::sweep(const std::vector<CardPtr>& own) {
    gather(own);
    // Only the children of this moment are removed, so backs added right after for a new deal
    // stay.
    for (const auto& card : children()) card->run(sequence(delay(gathering), removeSelf()));
}
