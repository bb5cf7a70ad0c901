#include "rules/CoinBowl.h"

#include <algorithm>

namespace rules {

int redCoins(int result) {
    constexpr int red[] = {2, 3, 0, 1, 3, 4};
    return result >= 1 && result <= 6 ? red[result - 1] : 0;
}

bool winsXocDia(int area, int result) {
    if (result < 1 || result > 6) return false;
    return area == result || area == (redCoins(result) % 2 == 0 ? evenArea : oddArea);
}

std::vector<int> chipsShown(std::int64_t amount, std::span<const std::int64_t> chips) {
    const auto own = std::find(chips.begin(), chips.end(), amount);
    if (own != chips.end()) return {static_cast<int>(own - chips.begin())};
    std::vector<int> shown;
    std::int64_t left = amount;
    for (int kind = static_cast<int>(chips.size()) - 1; kind > 0; --kind) {
        const std::int64_t chip = chips[static_cast<std::size_t>(kind)];
        if (chip <= 0) continue;  // of a player without gold
        // The largest chip is all that the player has, and the second smallest is shown for two at a time: so
        // players know the heaps.
        const std::int64_t each = kind == 4 ? chip + 100 : kind == 1 ? 2 * chip : chip;
        const std::int64_t count = left / each;
        if (count > 0) shown.push_back(kind);
        left -= count * chip;
    }
    shown.push_back(0);
    return shown;
}

}  // namespace rules
