#pragma once

#include "engine/scene/Actions.h"

// Three seconds in which a dish or a cup is shaken; it ends where it began.
inline ActionPtr shaken(float strength = 1) {
    const auto jerk = [strength](double seconds, float way) {
        return moveBy(seconds, Vec2{way, way} * strength);
    };
    return repeat(6, sequence(jerk(0.15, -40), jerk(0.15, 60), jerk(0.1, -30), jerk(0.1, 10)));
}
