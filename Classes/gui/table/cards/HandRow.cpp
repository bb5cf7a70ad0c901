/*
 * Keeps cards in screen order and lets a finger tap or drag them. cards_ holds the order and
 * raised_ the codes that stand higher; restOf() makes a position out of both, and send() brings a
 * card there. A touch passes through press(), pull() and release(), which share pressed_, dragged_
 * and grip_. The game has to set place before the row is laid out or dragged in.
 */
#include "gui/table/cards/HandRow.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <utility>

#include "engine/scene/Actions.h"

namespace {

constexpr int draggedZ = 99;
constexpr float reach = 0.8f;  // of a card's height: dropped further above or below the row, it goes back

}  // namespace

void HandRow::init() {
    setQuick();
    onTouch({.began = [this](const Touch& touch) { return press(touch.point); },
             .moved = [this](const Touch& touch) { pull(touch); },
             .ended = [this](const Touch&) { release(false); },
             .cancelled = [this](const Touch&) { release(true); }});
}

// --- The cards.

CardPtr HandRow::find(int code) const {
    const auto found = std::ranges::find(cards_, code, &CardSprite::code);
    return found == cards_.end() ? nullptr : *found;
}

void HandRow::take(CardPtr card) {
    card->remove();
    card->setColor(Color::white);
    add(card, static_cast<int>(cards_.size()));
    cards_.push_back(std::move(card));
}

CardPtr HandRow::give(int code) {
    const CardPtr card = find(code);
    if (!card) return nullptr;
    // With pressed_ null, the pull() and release() that still follow do nothing.
    if (card == pressed_) std::exchange(pressed_, nullptr)->setColor(Color::white);
    std::erase(cards_, card);
    std::erase(raised_, code);
    card->remove();
    return card;
}

void HandRow::clear() {
    while (!cards_.empty()) give(cards_.front()->code());
}

void HandRow::sort(const std::function<bool(const rules::Card&, const rules::Card&)>& before) {
    std::ranges::stable_sort(cards_, before, &CardSprite::card);
}

void HandRow::layOut(double seconds) {
    // Must come before slide(), since restOf() adds the lift to whatever is still in raised_.
    raised_.clear();
    slide([seconds](float) { return seconds; });
    if (changed) changed();
}

double HandRow::slide(const Pace& pace) {
    double longest = 0;
    for (int i = 0; i < std::ssize(cards_); ++i) {
        const double seconds = pace((restOf(i) - cards_[i]->position()).length());
        send(i, seconds);
        longest = std::max(longest, seconds);
    }
    return longest;
}

int HandRow::indexOf(const CardPtr& card) const {
    return static_cast<int>(std::ranges::find(cards_, card) - cards_.begin());
}

// The row must hold a card, as there is no smallest of nothing. Of two places equally near, the
// one with the lower index wins.
int HandRow::nearestPlace(float x) const {
    const int n = static_cast<int>(cards_.size());
    return std::ranges::min(std::views::iota(0, n), {}, [&](int i) { return std::abs(place(i, n).x - x); });
}

Vec2 HandRow::restOf(int i) const {
    return place(i, static_cast<int>(cards_.size())) +
           Vec2{0, rules::holds(raised_, cards_[i]->code()) ? lift : 0};
}

void HandRow::send(int i, double seconds) {
    const CardPtr& card = cards_[i];
    if (card == pressed_ && dragged_) return;
    // Ends an earlier flight, which would otherwise pull the card elsewhere.
    card->halt();
    card->setZ(i);
    if (seconds > 0) {
        card->run(together(moveTo(seconds, restOf(i)), scaleTo(seconds, cardScale)));
    } else {
        card->setPosition(restOf(i));
        card->setScale(cardScale);
    }
}

// `to` is the index after the card has been taken out: A B C D with A moved to 2 becomes B C A D.
void HandRow::reorder(const CardPtr& card, int to) {
    std::erase(cards_, card);
    cards_.insert(cards_.begin() + to, card);
}

// --- What is raised.

rules::Codes HandRow::raised() const {
    rules::Codes up = codes();
    std::erase_if(up, [this](int code) { return !rules::holds(raised_, code); });
    return up;
}

// Only cards whose state changes are sent, so the others keep any flight they are in. With 5 and
// 18 up, raising 18 and 20 lowers 5, lifts 20 and leaves 18 alone. Codes that are not in the row
// are dropped.
void HandRow::raise(const rules::Codes& codes) {
    const rules::Codes before = std::exchange(raised_, codes);
    std::erase_if(raised_, [this](int code) { return !find(code); });
    for (int i = 0; i < std::ssize(cards_); ++i)
        if (const int code = cards_[i]->code(); rules::holds(before, code) != rules::holds(raised_, code))
            send(i, liftTime);
    if (changed) changed();
}

void HandRow::toggle(int code) {
    rules::Codes wanted = raised_;
    if (std::erase(wanted, code) == 0) wanted.push_back(code);
    raise(wanted);
}

// --- The finger.

bool HandRow::press(Vec2 point) {
    const CardPtr card = !live || live() ? cardAt(cards_, point) : nullptr;
    if (!card || (open && !open(card->code()))) return false;
    if (tapsOnPress) {
        tap(card->code());
        return true;
    }
    pressed_ = card;
    dragged_ = false;
    grip_ = card->position().x - point.x;
    if (greyWhilePressed) card->setColor(Color::grey);
    return true;
}

void HandRow::pull(const Touch& touch) {
    if (!pressed_ || drag == Drag::none) return;
    if (!dragged_) {
        // Sideways movement alone makes a drag: with a card 80 wide, 39 is still a tap and 40
        // starts dragging.
        if (std::abs(touch.point.x - touch.start.x) < pressed_->boundingBox().width / 2) return;
        dragged_ = true;
        pressed_->halt();
        pressed_->setZ(draggedZ);
    }
    if (drag == Drag::free) return pressed_->setPosition(touch.point);

    const int n = static_cast<int>(cards_.size());
    // The card keeps its distance from the finger but stays between the first and last place. The
    // clamp needs places that run from left to right.
    const float x = std::clamp(touch.point.x + grip_, place(0, n).x, place(n - 1, n).x);
    if (const int to = nearestPlace(x); to != indexOf(pressed_)) {
        reorder(pressed_, to);
        // send() passes over the dragged card, so only its neighbours jump.
        for (int i = 0; i < n; ++i) send(i, 0);
    }
    pressed_->setPosition(x, restOf(indexOf(pressed_)).y);
}

void HandRow::release(bool cancelled) {
    // Let go first, or send() would skip this card when layOut() brings it to its place.
    const CardPtr card = std::exchange(pressed_, nullptr);
    if (!card) return;
    if (greyWhilePressed) card->setColor(Color::white);
    if (cancelled) return layOut();
    if (dragged_) {
        const int to = nearestPlace(card->position().x);
        const float off = card->position().y - place(to, static_cast<int>(cards_.size())).y;
        // A card 100 high may be dropped up to 80 off the row and still take the new place.
        if (std::abs(off) < reach * card->boundingBox().height) reorder(card, to);
        return layOut();
    }
    if (live && !live()) return;  // the hand has ended under his finger
    tap(card->code());
}
