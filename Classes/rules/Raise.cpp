/*
 * Keeps an amount and a slider position in step: slide derives the amount from the position, while
 * plus and minus move the amount first and let the slider follow.
 */
#include "rules/Raise.h"

#include <algorithm>

namespace rules {

Raise Raise::wager(std::int64_t stake) {
    constexpr int mostStakes = 5;
    Raise raise{.range = std::min(mostStakes * stake, largestBet),
                .step = stake,
                .amount = stake,
                .slidesFrom = stake};
    raise.stride = (raise.highest - raise.lowest) / mostStakes;
    return raise;
}

void Raise::slide(int to) {
    percent = std::clamp(to, lowest, highest);
    amount = slidesFrom + (percent - lowest) * (top() - slidesFrom) / (highest - lowest);
}

void Raise::all() {
    percent = highest;
    amount = range;
}

void Raise::plus() {
    set(amount + step);
    if (amount == range) return all();
    // For wager(100) the stride is 96 / 5 = 19: the first plus gives 200, and as position 21
    // stands for only 98, the slider moves there.
    if (percent + stride < highest && amountAt(percent + stride) <= amount) percent += stride;
}

void Raise::minus() {
    amount = std::clamp<std::int64_t>(amount - step, 0, largestBet);
    if (amount == 0) percent = lowest;
    if (percent - stride > lowest && amountAt(percent - stride) >= amount) percent -= stride;
}

}  // namespace rules
