#pragma once

#include <algorithm>

#include "util/Layout.h"

// The dice tables are laid out for a window 1280 wide. In another one x goes with the width and y stays;
// pictures shrink with a narrower window, and never grow.
inline Vec2 fitted(Vec2 at1280) {
    return {across(at1280.x), at1280.y};
}

inline float shrunk(float at1280) {
    return std::min(at1280, across(at1280));
}
