#include "rules/Raise.h"

#include <algorithm>

namespace rules {

Raise Raise::wager(std::int64_t stake) {
    constexpr int mostStakes = 5;
    Raise raise{.range = mostStakes * stake, .step = stake, .amount = stake, .slidesFrom = stake};
    raise.stride = (raise.highest - raise.lowest) / mostStakes;
    return raise;
}

void Raise::slide(int to) {
    percent = std::clamp(to, lowest, highest);
    amount = slidesFrom + (percent - lowest) * (range - slidesFrom) / (highest - lowest);
}

void Raise::plus() {
    amount += step;
    if (amount >= range) return all();
    if (percent + stride < highest && amountAt(percent + stride) <= amount) percent += stride;
}

void Raise::minus() {
    amount = std::max<std::int64_t>(0, amount - step);
    if (amount == 0) percent = lowest;
    if (percent - stride > lowest && amountAt(percent - stride) >= amount) percent -= stride;
}

}  // namespace rules
