/*
 * Cuts the quad that Sprite builds down to the part that the percentage shows. A bar becomes one
 * smaller rectangle, a sweep a fan of slices round the midpoint, and both find their vertices by
 * pointOf, so place and texture stay matched. The setters only store values and mark the node as
 * changed. The interval steps at the end drive setPercentage over time.
 */
#include "engine/scene/ProgressTimer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <numbers>
#include <optional>

void ProgressTimer::setPercentage(float percentage) {
    // The sweep relies on this range: its end never passes one full round.
    percentage_ = std::clamp(percentage, 0.f, 100.f);
    changed();
}

void ProgressTimer::setReversed(bool reversed) {
    reversed_ = reversed;
    changed();
}

void ProgressTimer::setBar(Vec2 midpoint, Vec2 rate) {
    // No setter turns this off again. The call of setMidpoint below marks the change for all three
    // values.
    bar_ = true;
    rate_ = rate;
    setMidpoint(midpoint);
}

void ProgressTimer::setMidpoint(Vec2 midpoint) {
    midpoint_ = midpoint;
    changed();
}

namespace {

// A point of a picture's quad, from (0, 0) at its lower left to (1, 1).
Vertex pointOf(const Quads& quad, Vec2 at) {
    // Three corners are enough, since an affine place keeps the quad a parallelogram: 0 is the
    // lower left, 1 lies along x from it and 3 along y. The colour is taken from corner 0 for
    // every point.
    const auto mix = [&](float Vertex::*part) {
        return quad[0].*part + (quad[1].*part - quad[0].*part) * at.x +
               (quad[3].*part - quad[0].*part) * at.y;
    };
    return {mix(&Vertex::x), mix(&Vertex::y), mix(&Vertex::u), mix(&Vertex::v), quad[0].color};
}

}  // namespace

void ProgressTimer::build(Quads& quads, const Affine& place) const {
    Quads whole;
    Sprite::build(whole, place);
    if (whole.empty() || percentage_ <= 0) return;
    if (!bar_) return sweep(quads, whole);
    const float done = percentage_ / 100;
    // A way with rate 0 is shown whole, one with rate 1 by the percentage. At 25 percent, rate (1,
    // 0) shows (0.25, 1); a midpoint x of 0 puts that at the left edge, 1 starts it at 0.75, and
    // 0.5 at 0.375.
    const Vec2 shown{1 - rate_.x * (1 - done), 1 - rate_.y * (1 - done)};
    const Vec2 from{midpoint_.x * (1 - shown.x), midpoint_.y * (1 - shown.y)}, to = from + shown;
    for (const Vec2 corner : {from, Vec2{to.x, from.y}, to, Vec2{from.x, to.y}})
        quads.push_back(pointOf(whole, corner));
}

void ProgressTimer::sweep(Quads& quads, const Quads& whole) const {
    constexpr float round = 2 * std::numbers::pi_v<float>;
    // Reversing only mirrors x, so the angles below grow the same way in both cases.
    const float end = round * percentage_ / 100, way = reversed_ ? -1.f : 1.f;
    const Vec2 box{size().width, size().height}, middle{midpoint_.x * box.x, midpoint_.y * box.y};

    // Where the hand that stands at an angle leaves the box.
    const auto rim = [&](float angle) {
        const Vec2 hand{way * std::sin(angle), std::cos(angle)};
        const auto reach = [](float direction, float at, float length) {
            // A hand parallel to a side never meets it; the huge value lets the other side win the
            // minimum.
            if (std::abs(direction) < 1e-6f) return std::numeric_limits<float>::max();
            return (direction > 0 ? length - at : -at) / direction;
        };
        return middle + hand * std::min(reach(hand.x, middle.x, box.x), reach(hand.y, middle.y, box.y));
    };
    // The corners that it passes on its way.
    std::array<std::pair<float, Vec2>, 4> corners;
    for (int i = 0; i < 4; ++i) {
        const Vec2 corner{i % 2 ? box.x : 0, i / 2 ? box.y : 0}, from = corner - middle;
        // Sine goes with x and cosine with y, so 0 is at the top. Negative angles are moved up by
        // a round: in a square swept from its middle the corners lie at 45, 135, 225 and 315
        // degrees.
        const float angle = std::atan2(way * from.x, from.y);
        corners[i] = {angle < 0 ? angle + round : angle, corner};
    }
    std::sort(corners.begin(), corners.end(), [](auto& a, auto& b) { return a.first < b.first; });

    const auto at = [&](Vec2 point) { return pointOf(whole, {point.x / box.x, point.y / box.y}); };
    Vec2 last = rim(0);
    const auto slice = [&](Vec2 next) {
        // A slice is a triangle; its last corner is doubled because quads take four vertices.
        for (const Vec2 corner : {middle, last, next, next}) quads.push_back(at(corner));
        last = next;
    };
    // At 50 percent of that square, the corners at 45 and 135 degrees give two slices and the
    // closing one ends at the bottom middle. The corners must be sorted, as each slice starts
    // where the last one ended.
    for (const auto& [angle, corner] : corners)
        if (angle < end) slice(corner);
    slice(rim(end));
}

namespace {

struct Progress : Interval {
    std::optional<float> given;
    float from = 0, to;
    Progress(double seconds, std::optional<float> from, float to) : Interval(seconds), given(from), to(to) {}

    void begin() override {
        // Read when the step begins, not when it is made, so progressTo goes on from wherever the
        // timer stands by then. On a target of another type the step does nothing.
        if (const auto* timer = dynamic_cast<ProgressTimer*>(&target()))
            from = given.value_or(timer->percentage());
    }
    void update(float done) override {
        if (auto* timer = dynamic_cast<ProgressTimer*>(&target()))
            timer->setPercentage(from + (to - from) * done);
    }
};

}  // namespace

IntervalPtr progressTo(double seconds, float percentage) {
    return std::make_shared<Progress>(seconds, std::nullopt, percentage);
}

IntervalPtr progressFromTo(double seconds, float from, float to) {
    return std::make_shared<Progress>(seconds, from, to);
}
