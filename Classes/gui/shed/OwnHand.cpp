#include "gui/shed/OwnHand.h"

#include <algorithm>

#include "engine/scene/Actions.h"

namespace {
constexpr float lift = 20;
constexpr double liftTime = 0.1;
constexpr float closingSpeed = 900;
}  // namespace

void OwnHand::init(const CardStyle& style) {
    style_ = style;
    onTouch({.began = [this](const Touch& touch) { return touched(touch.point); }});
}

void OwnHand::deal(const rules::Codes& codes, const Row& row, const Dealing& how) {
    row_ = row;
    for (const int code : codes) {
        const int i = count();
        const CardPtr card = CardSprite::create(style_);
        card->setPosition(how.from);
        add(card, i);
        held_.push_back({code, card, row.first.x + static_cast<float>(i) * row.step});
        const auto faceUp = [card = card.get(), code, scale = row.scale] {
            card->show(code);
            card->setScale(scale);
        };
        card->run(sequence(delay(how.leaves(i)), call(faceUp), moveTo(how.flight, restOf(held_.back()))));
    }
}

void OwnHand::land() {
    for (const Held& held : held_) {
        held.card->halt();
        held.card->show(held.code);
        held.card->setScale(row_.scale);
        held.card->setPosition(restOf(held));
    }
}

rules::Codes OwnHand::codes() const {
    rules::Codes codes;
    for (const Held& held : held_) codes.push_back(held.code);
    return codes;
}

void OwnHand::reorder(const rules::Codes& codes) {
    std::ranges::stable_sort(held_, {},
                             [&](const Held& held) { return std::ranges::find(codes, held.code); });
}

void OwnHand::select(const rules::Codes& codes) {
    const rules::Codes before = std::exchange(selected_, codes);
    for (const Held& held : held_)
        if (std::ranges::count(before, held.code) != std::ranges::count(selected_, held.code))
            held.card->run(moveTo(liftTime, restOf(held)));
    if (changed_) changed_();
}

std::vector<CardPtr> OwnHand::take(const rules::Codes& codes) {
    std::vector<CardPtr> taken;
    for (const int code : codes) {
        const auto held = std::ranges::find(held_, code, &Held::code);
        if (held == held_.end()) continue;
        taken.emplace_back(held->card)->remove();
        held_.erase(held);
    }
    select({});
    closeUp();
    return taken;
}

bool OwnHand::touched(Vec2 point) {
    if (!live_ || closingUp_.running()) return false;
    std::vector<CardPtr> cards;
    for (const Held& held : held_) cards.push_back(held.card);
    const CardPtr card = cardAt(cards, point);
    if (!card) return false;
    rules::Codes wanted = selected_;
    if (std::erase(wanted, card->code()) == 0) wanted.push_back(card->code());
    select(wanted);
    return true;
}

Vec2 OwnHand::restOf(const Held& held) const {
    return {held.x, row_.first.y + (std::ranges::count(selected_, held.code) > 0 ? lift : 0)};
}

void OwnHand::closeUp() {
    double longest = 0;
    for (int i = 0; Held & held : held_) {
        held.x = row_.first.x + static_cast<float>(i) * row_.step;
        held.card->setZ(i++);
        const double seconds = (restOf(held) - held.card->position()).length() / closingSpeed;
        held.card->run(moveTo(seconds, restOf(held)));
        longest = std::max(longest, seconds);
    }
    closingUp_.stop();
    if (longest > 0) closingUp_ = run(delay(longest));
}
