#pragma once

#include <optional>
#include <string>
#include <vector>

struct DailyBonusInfo;

// Where a player stands on the two ladders beside the day's wheel, and on the ring of ranks around it.
namespace BonusTiers {

constexpr int count = 5;  // on each ladder

// The highest one reached, from 0.
std::optional<int> ofFriends(const DailyBonusInfo& bonus);
std::optional<int> ofDays(const DailyBonusInfo& bonus);

std::string entry(const std::vector<int>& ladder, int tier);  // "0" where it is too short

float vipAngle(int vipLevel);  // clockwise from the top of the ring to that rank's sector

}  // namespace BonusTiers
