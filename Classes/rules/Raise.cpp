#include "rules/Raise.h"

#include <algorithm>

namespace rules {

void Raise::slide(int to) {
    percent = std::clamp(to, lowest, highest);
    amount = amountAt(percent);
}

void Raise::plus() {
    amount += step;
    if (amount >= range) return all();
    if (percent + 1 < highest && amountAt(percent + 1) <= amount) ++percent;
}

void Raise::minus() {
    amount -= step;
    if (amount <= 0) return slide(lowest);
    if (percent - 1 > lowest && amountAt(percent - 1) >= amount) --percent;
}

}  // namespace rules
