#pragma once

#include <cstdint>

// How players of rank are shown: five stars, each of two levels, and a golden frame. Rank can be earned by
// playing or by being rich.
bool checkVip(std::int64_t gold, int vipLevel);  // has the frame
const char* vipStar(int vipLevel, int star);     // the picture of star 0 to 4

float goldScale(std::int64_t gold);  // of the label under a player's picture: long numbers are smaller
