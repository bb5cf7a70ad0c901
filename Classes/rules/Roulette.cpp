/*
 * Tells which fields win with a number and where it sits on the wheel; covered asks covers about
 * each number, and covers needs pocketOf for the colours.
 */
#include "rules/Roulette.h"

#include <algorithm>
#include <array>

namespace rules::roulette {

namespace {
constexpr std::array<int, numbers> pockets{0,  32, 15, 19, 4,  21, 2,  25, 17, 34, 6, 27, 13,
                                           36, 11, 30, 8,  23, 10, 5,  24, 16, 33, 1, 20, 14,
                                           31, 9,  22, 18, 29, 7,  28, 12, 35, 3,  26};
}

bool covers(int field, int number) {
    if (number < 0 || number >= numbers) return false;
    // The zero wins on its own field only.
    if (field < FirstColumn || number == 0) return field == number;
    // 17 is in the second column, as 16 % 3 is 1, and in the second dozen, as 16 / 12 is 1.
    if (field < FirstDozen) return (number - 1) % 3 == field - FirstColumn;
    if (field < Low) return (number - 1) / 12 == field - FirstDozen;
    const bool isRed = pocketOf(number) % 2 == 1;  // the colours take turns around the wheel
    return field == (number <= 18 ? Low : High) || field == (number % 2 ? Odd : Even) ||
           field == (isRed ? Red : Black);
}

std::vector<int> covered(int field) {
    std::vector<int> found;
    for (int number = 0; number < numbers; ++number)
        if (covers(field, number)) found.push_back(number);
    return found;
}

int pocketOf(int number) {
    // A number that isn't found gives 37, which the remainder turns into 0.
    return static_cast<int>(std::ranges::find(pockets, number) - pockets.begin()) % numbers;
}

}  // namespace rules::roulette
