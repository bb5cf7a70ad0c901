#pragma once

#include <algorithm>
#include <cstdint>

namespace rules {

// An amount from 0 to `range`, chosen with a slider and in steps. The slider's ends are out of use, so that
// a finger reaches both nothing and all.
struct Raise {
    std::int64_t range = 0, step = 0, amount = 0;
    int lowest = 2, highest = 98;
    int percent = lowest;
    std::int64_t slidesFrom = 0;  // the slider gives no less; only minus goes below
    int stride = 1;               // by which the slider follows a step

    // A bet against a banker: one to five stakes, beginning with one.
    static Raise wager(std::int64_t stake);

    void slide(int to);
    // The amount moves by one step exactly; the slider follows by one stride at most.
    void plus();
    void minus();
    void all() { slide(highest); }
    void share(std::int64_t pot, int percentOfPot) { amount = std::min(range, pot * percentOfPot / 100); }

private:
    std::int64_t amountAt(int at) const { return (at - lowest) * range / (highest - lowest); }
};

}  // namespace rules
