#pragma once

#include <algorithm>
#include <cstdint>

namespace rules {

constexpr std::int64_t mostGold = 1'000'000'000'000'000;  // sums and multiples of it stay in range

// Of a bet by message. The server reads a larger amount as another one.
constexpr std::int64_t largestBet = 2'147'483'647;

// So many stakes as gold, from 0 to mostGold: two numbers of the server's may overflow any whole one.
constexpr std::int64_t stakes(int count, std::int64_t stake) {
    return static_cast<std::int64_t>(std::clamp<double>(static_cast<double>(stake) * count, 0, mostGold));
}

}  // namespace rules
