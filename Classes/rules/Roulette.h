#pragma once

#include <vector>

// A wheel with a single zero, and the fields of the board before it. What a bet wins is the server's to say.
namespace rules::roulette {

constexpr int numbers = 37;

// Fields 0 to 36 are the numbers themselves.
enum Field { FirstColumn = numbers, FirstDozen = 40, Low = 43, Even, Red, Black, Odd, High, fields };

bool covers(int field, int number);   // no field covers what is not on the wheel
std::vector<int> covered(int field);  // from the lowest

// Counted clockwise from the zero, which also stands in for a number that is not on the wheel.
int pocketOf(int number);

}  // namespace rules::roulette
