#include "gui/shed/OwnHand.h"

#include <algorithm>

#include "engine/scene/Actions.h"

namespace {

constexpr float lift = 20;
constexpr double liftTime = 0.1;
constexpr float closingSpeed = 900;
constexpr double sortTime = 0.2;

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
        if (rules::holds(before, held.code) != rules::holds(selected_, held.code))
            held.card->run(moveTo(liftTime, restOf(held)));
    if (changed_) changed_();
}

std::vector<CardPtr> OwnHand::take(const rules::Codes& codes) {
    std::vector<CardPtr> taken;
    for (const int code : codes) {
        const auto held = std::ranges::find(held_, code, &Held::code);
        if (held == held_.end()) continue;
        held->card->remove();
        held->card->setColor(Color::white);
        taken.push_back(held->card);
        held_.erase(held);
    }
    select({});
    layOut([](float way) { return way / closingSpeed; });
    return taken;
}

void OwnHand::allow(const rules::Codes& codes) {
    allowed_ = codes;
    tint();
}

void OwnHand::give(const rules::Codes& codes) {
    given_ = codes;
    tint();
}

void OwnHand::sort(bool (*before)(const rules::Card&, const rules::Card&)) {
    std::ranges::stable_sort(held_, before,
                             [this](const Held& held) { return style_.deck->card(held.code); });
    layOut([](float) { return sortTime; });
}

std::optional<Vec2> OwnHand::exchange(int out, int in) {
    const auto held = std::ranges::find(held_, out, &Held::code);
    if (held == held_.end() || !style_.deck->card(in) || rules::holds(codes(), in)) return {};
    std::erase(selected_, out);
    held->code = in;
    held->card->show(in);
    held->card->run(blink(4, 10));
    return held->card->position();
}

bool OwnHand::touched(Vec2 point) {
    if (!live_ || moves()) return false;
    std::vector<CardPtr> cards;
    for (const Held& held : held_) cards.push_back(held.card);
    const CardPtr card = cardAt(cards, point);
    if (!card || rules::holds(given_, card->code())) return false;
    rules::Codes wanted = selected_;
    if (std::erase(wanted, card->code()) == 0) {
        if (!rules::holds(allowed_, card->code())) return false;
        for (const int code : picks ? picks(card->code()) : rules::Codes{card->code()})
            if (!rules::holds(wanted, code)) wanted.push_back(code);
    }
    select(wanted);
    return true;
}

Vec2 OwnHand::restOf(const Held& held) const {
    return {held.x, row_.first.y +
                        (rules::holds(selected_, held.code) || rules::holds(given_, held.code) ? lift : 0)};
}

void OwnHand::tint() {
    for (const Held& held : held_)
        held.card->setColor(rules::holds(allowed_, held.code) && !rules::holds(given_, held.code)
                                ? Color::white
                                : Color::grey);
}

void OwnHand::layOut(const std::function<double(float way)>& seconds) {
    double longest = 0;
    for (int i = 0; Held & held : held_) {
        held.x = row_.first.x + static_cast<float>(i) * row_.step;
        held.card->setZ(i++);
        const double time = seconds((restOf(held) - held.card->position()).length());
        held.card->run(moveTo(time, restOf(held)));
        longest = std::max(longest, time);
    }
    moving_.stop();
    if (longest > 0) moving_ = run(delay(longest));
}
