/*
 * Plain lookups without state, from friends, days and rank to a step or an angle.
 */
#include "gui/bonus/BonusTiers.h"

#include <algorithm>
#include <array>

#include "util/Screens.h"

std::optional<int> BonusTiers::ofFriends(const DailyBonusInfo& bonus) {
    // Searched from the top: with counts 1, 5 and 10, seven friends give tier 1.
    for (int tier = std::min(count, static_cast<int>(bonus.friendCounts.size())) - 1; tier >= 0; --tier)
        if (bonus.friendCounts[tier] <= bonus.friends) return tier;
    return {};
}

std::optional<int> BonusTiers::ofDays(const DailyBonusInfo& bonus) {
    if (bonus.days < 1) return {};
    // One day gives tier 0; five or more give tier 4.
    return std::min(bonus.days, count) - 1;
}

std::string BonusTiers::entry(const std::vector<int>& ladder, int tier) {
    return std::to_string(tier < std::ssize(ladder) ? ladder[tier] : 0);
}

float BonusTiers::vipAngle(int vipLevel) {
    constexpr std::array<float, 11> angles{0, 0, 0, 0, 60, 60, 120, 120, 180, 240, 300};
    return vipLevel >= 0 && vipLevel < std::ssize(angles) ? angles[vipLevel] : 0;
}
