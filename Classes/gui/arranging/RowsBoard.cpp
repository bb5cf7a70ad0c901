/*
 * Keeps the own cards in their places and turns a drag into a swap of two of them. The list of
 * cards and the list of codes run in parallel, both by place, and lay() brings both into a new
 * order before it sets the cards down or sends them on their way. A drag hands a swapped order to
 * rearrange(), which lays it and reports the change.
 */
#include "gui/arranging/RowsBoard.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Actions.h"

namespace {

constexpr int aboveAll = 1'000'000;

// The position is carried over as it is, which works because the board lies unmoved on its parent.
void moveOver(const CardPtr& card, Node& parent, int z) {
    card->remove();
    parent.add(card, z);
}

}  // namespace

void RowsBoard::init(const CardStyle& style) {
    style_ = style;
    setQuick();
    const auto ifItCounts = [this](std::function<void(const Touch&)> step) {
        return [this, step = std::move(step)](const Touch& touch) {
            if (fingerCounts_) step(touch);
        };
    };
    onTouch(
        {.began =
             [this](const Touch& touch) { return fingerCounts_ = open_ && !moving_ && touched(touch.point); },
         .moved = ifItCounts([this](const Touch& touch) { carried(touch); }),
         .ended = ifItCounts([this](const Touch&) { dropped(); }),
         .cancelled = ifItCounts([this](const Touch&) { lay(order_, 0); })});
}

void RowsBoard::take(const rules::Codes& order) {
    letGo();
    for (const CardPtr& card : std::exchange(cards_, {})) card->remove();
    order_ = order;
    for (const int code : order_) add(cards_.emplace_back(CardSprite::create(style_, code)));
    lay(order_, 0);
}

void RowsBoard::lay(const rules::Codes& order, double seconds, const Curve& curve) {
    fingerCounts_ = false;
    // This has to come before cards_ changes, because letGo() looks up the held card's place
    // there.
    letGo();
    std::vector<CardPtr> laid;
    // With 5, 9, 7 lying and 9, 5, 7 wanted, the cards at 1, 0, 2 are picked. A code that is not
    // on the board makes at() throw.
    for (const int code : order) laid.push_back(cards_.at(std::ranges::find(order_, code) - order_.begin()));
    cards_ = std::move(laid);
    order_ = order;

    moving_ = seconds > 0;
    for (int i = 0; const CardPtr& card : cards_) {
        const CardPlace to = place(i);
        card->setZ(i++);
        card->halt();
        if (!moving_)
            to.lay(*card);
        else
            card->run(curve ? eased(curve, moveTo(seconds, to.at)) : to.flight(seconds));
    }
    // The timer of an earlier move would otherwise declare the board at rest while this one still
    // runs.
    arrival_.stop();
    if (!moving_) return;
    arrival_ = after(seconds, [this] {
        moving_ = false;
        if (rested) rested();
    });
}

void RowsBoard::rearrange(const rules::Codes& order, double seconds, const Curve& curve) {
    lay(order, seconds, curve);
    if (changed) changed();
}

void RowsBoard::open(bool open) {
    if (std::exchange(open_, open) && !open && !moving_) lay(order_, 0);
}

int RowsBoard::placeOf(const CardPtr& card) const {
    return static_cast<int>(std::ranges::find(cards_, card) - cards_.begin());
}

// --- One card onto another.

bool RowsBoard::touched(Vec2 point) {
    held_ = cardAt(cards_, point);
    if (held_) moveOver(held_, *parent(), aboveAll);
    return held_ != nullptr;
}

void RowsBoard::carried(const Touch& touch) {
    held_->setPosition(touch.point);
    // The held card lies under the finger itself, so it is left out of the search for a target.
    std::vector<CardPtr> others = cards_;
    std::erase(others, held_);
    under_ = cardAt(others, touch.point);
    for (const CardPtr& card : others) card->setColor(card == under_ ? Color::grey : Color::white);
}

void RowsBoard::dropped() {
    // A tap that never moved, or a drop beside the cards, has no target and sends the card home.
    if (!under_) return lay(order_, 0);
    rules::Codes order = order_;
    std::swap(order[placeOf(held_)], order[placeOf(under_)]);
    rearrange(order, 0.1);
}

void RowsBoard::letGo() {
    if (const CardPtr card = std::exchange(held_, nullptr)) moveOver(card, *this, placeOf(card));
    if (const CardPtr card = std::exchange(under_, nullptr)) card->setColor(Color::white);
}
