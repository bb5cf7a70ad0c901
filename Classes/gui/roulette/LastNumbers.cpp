/*
 * Keeps the drawn numbers and rebuilds all their labels after each change. Appending makes room
 * first, so an index stays within the five slots.
 */
#include "gui/roulette/LastNumbers.h"

#include <array>

#include "gui/roulette/RouletteParts.h"
#include "rules/Roulette.h"

namespace {

constexpr std::array slots{0.5f, 1.44f, 2.4f, 3.38f, 4.3f};  // in fifths of the width

Color colorOf(int number) {
    using namespace rules::roulette;
    if (number == 0) return Color::yellow;
    return covers(Red, number) ? Color::red : covers(Black, number) ? Color::black : Color::white;
}

}  // namespace

void LastNumbers::makeRoom() {
    if (numbers_.size() < slots.size()) return;
    // After 7, 0, 12, 5, 31 only 31 stays, in the first slot, and the next number goes to the
    // second.
    numbers_ = {numbers_.back()};
    write();
}

void LastNumbers::append(int number) {
    makeRoom();
    numbers_.push_back(number);
    write();
}

void LastNumbers::write() {
    removeAll();
    for (std::size_t i = 0; i < numbers_.size(); ++i) {
        const Vec2 place = partsOf(*this, {slots[i] / slots.size(), 0.5f}) + Vec2{0, 10};
        putScaled(*this, rouletteLabel(' ' + std::to_string(numbers_[i])), place, 0.95f)
            ->setColor(colorOf(numbers_[i]));
    }
}
