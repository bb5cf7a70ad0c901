/*
 * Picks a round chip value for a percentage of some gold, and breaks an amount into chips, the
 * largest first.
 */
#include "rules/Chips.h"

#include <algorithm>
#include <iterator>

namespace rules {

std::int64_t chip(std::int64_t gold, int percent) {
    if (gold < 10'000) {
        const bool offered = percent == 1 || percent == 2 || percent == 5 || percent == 10;
        return offered ? 100 * percent : 0;
    }
    constexpr std::int64_t largest = 500'000'000;
    // Divided first, so that large gold doesn't overflow. 5 percent of 12'345 is 615 + 2 = 617,
    // which the loop rounds up to 1'000.
    const std::int64_t part = gold / 100 * percent + gold % 100 * percent / 100;
    for (std::int64_t unit = 100; unit < largest; unit *= 10)
        for (const int step : {1, 2, 3, 5})
            if (unit * step >= part) return unit * step;
    return largest;
}

std::vector<int> potChips(std::int64_t amount) {
    constexpr int largest = 50'000'000, mostOfThem = 40;
    if (amount <= 0) return {};
    // No more than 40 of the largest are laid; the modulo drops what goes beyond them, and a rest
    // under 10 gets no chip.
    std::vector<int> chips(std::min<std::int64_t>(amount / largest, mostOfThem), largest);
    amount %= largest;
    for (int unit = 10'000'000; unit >= 10; unit /= 10)
        for (const int value : {5 * unit, 2 * unit, unit})
            for (; amount >= value; amount -= value) chips.push_back(value);
    return chips;
}

}  // namespace rules
