#pragma once

#include <algorithm>
#include <cstdint>

#include "rules/Gold.h"

namespace rules {

// An amount from 0 to `range`, chosen with a slider and in steps. The slider's ends are out of use, so that
// a finger reaches both nothing and all. No amount is above the largest bet, but "all" names none.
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
    void all();
    void share(std::int64_t pot, int percentOfPot) { set(pot * percentOfPot / 100); }

private:
    void set(std::int64_t wanted) { amount = wanted < range ? std::min(wanted, largestBet) : range; }
    std::int64_t top() const { return std::min(range, largestBet); }  // of the slider
    std::int64_t amountAt(int at) const { return (at - lowest) * top() / (highest - lowest); }
};

}  // namespace rules
