/*
 * Maps the share of time gone to the share of the way covered. The factories return a closure that
 * holds the rate; the other curves are plain functions that fit a Curve as they stand.
 */
#include "engine/scene/Easing.h"

#include <cmath>
#include <numbers>

namespace {
constexpr float pi = std::numbers::pi_v<float>;
}

IntervalPtr eased(Curve curve, IntervalPtr step) {
    step->setCurve(std::move(curve));
    return step;
}

Curve easeIn(float rate) {
    return [rate](float t) { return std::pow(t, rate); };
}
Curve easeOut(float rate) {
    return [rate](float t) { return std::pow(t, 1 / rate); };
}
Curve easeInOut(float rate) {
    return [rate](float t) {
        return t < 0.5f ? std::pow(2 * t, rate) / 2 : 1 - std::pow(2 * (1 - t), rate) / 2;
    };
}

float sineIn(float t) {
    return 1 - std::cos(t * pi / 2);
}
float sineOut(float t) {
    return std::sin(t * pi / 2);
}
float sineInOut(float t) {
    return (1 - std::cos(t * pi)) / 2;
}
float cubicOut(float t) {
    return 1 + (t - 1) * (t - 1) * (t - 1);
}
float exponentialIn(float t) {
    // The power alone would start at 2^-10, about 0.001, so the start is pinned to 0.
    return t <= 0 ? 0 : std::pow(2.f, 10 * (t - 1));
}
float exponentialOut(float t) {
    return t >= 1 ? 1 : 1 - std::pow(2.f, -10 * t);
}

float backIn(float t) {
    constexpr float overshoot = 1.70158f;
    // Dips below 0 first: t = 0.5 gives 0.25 * (1.35079 - 1.70158), about -0.088.
    return t * t * ((overshoot + 1) * t - overshoot);
}
float backOut(float t) {
    return 1 - backIn(1 - t);
}

float bounceOut(float t) {
    // Four arcs, each a quarter as high as the one before.
    constexpr float steep = 7.5625f;
    struct Arc {
        float until, middle, height;
    };
    // For t = 0.5 the second arc applies: from is about -0.0455, which gives 0.0156 + 0.75 =
    // 0.7656.
    for (const Arc arc : {Arc{1, 0, 0}, Arc{2, 1.5f, 0.75f}, Arc{2.5f, 2.25f, 0.9375f}})
        if (t < arc.until / 2.75f) {
            const float from = t - arc.middle / 2.75f;
            return steep * from * from + arc.height;
        }
    const float from = t - 2.625f / 2.75f;
    return steep * from * from + 0.984375f;
}

float elasticOut(float t) {
    // At t = 1 the formula would end near 1.0005 instead of 1.
    if (t <= 0 || t >= 1) return t;
    constexpr float period = 0.3f;
    return std::pow(2.f, -10 * t) * std::sin((t - period / 4) * 2 * pi / period) + 1;
}
