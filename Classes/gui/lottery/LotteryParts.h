#pragma once

#include <array>
#include <string>

#include "engine/base/Geometry.h"

class Node;

// What the lottery's pages have in common.
namespace LotteryParts {

constexpr Color ink{40, 11, 0};
constexpr Color headingColor{255, 250, 21};

// Lines of a table, from their left or lower end.
void addLine(Node& table, Vec2 from, float length, Color color = ink);
void addWall(Node& table, Vec2 from, float height);

// The service writes month/day/year, and perhaps a time that stays with the year.
std::array<std::string, 3> dayMonthYear(const std::string& date);

}  // namespace LotteryParts
