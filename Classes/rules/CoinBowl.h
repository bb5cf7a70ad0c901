#pragma once

#include <cstdint>
#include <span>
#include <vector>

// Four coins, red on one side, are shaken under a bowl. Players bet on how many lie red.
namespace rules {

// How many of the coins lie red for a result as the server numbers it; none for another number.
int redCoins(int result);

constexpr int evenArea = 1,
              oddArea = 2;  // 3 to 6 are one count each: four white, one red, one white, four red

// Whether a bet on an area wins with a result: the area of its number does, and even or odd.
bool winsXocDia(int area, int result);

// Which of five chips, 0 the smallest, are shown for a bet: its own chip, or one of each kind that it takes,
// the largest first. They show what kind of bet it is, not its exact sum.
std::vector<int> chipsShown(std::int64_t amount, std::span<const std::int64_t> chips);

}  // namespace rules
