#pragma once

#include <array>
#include <cstdint>

#include "engine/base/Geometry.h"

// What goes into the safe and out of it, in the order of the store's buckets. Places are in the safe's frame.
struct Note {
    const char* picture;
    std::int64_t amount;
    Vec2 left;   // to take some out
    Vec2 right;  // to put one in
};

inline constexpr std::array<Note, 6> notes{{
    {"img/bank/50k_btn.png", 50'000, {120, 325}, {850, 310}},
    {"img/bank/100k_btn.png", 100'000, {320, 325}, {850, 205}},
    {"img/bank/200k_btn.png", 200'000, {520, 325}, {850, 100}},
    {"img/bank/500k_btn.png", 500'000, {120, 185}, {1100, 310}},
    {"img/bank/1m_btn.png", 1'000'000, {320, 185}, {1100, 205}},
    {"img/bank/2m_btn.png", 2'000'000, {520, 185}, {1100, 100}},
}};

// How a note lies in the safe.
constexpr float storedScale = 0.7f, storedRotation = -20;
