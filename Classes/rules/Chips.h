#pragma once

#include <cstdint>
#include <vector>

namespace rules {

// The quick bet for a part of the gold: the next amount of the usual ladder at or above it, or its last one.
// Players with little gold always get the same small chips.
std::int64_t chip(std::int64_t gold, int percent);

// The chips that a bet puts into a heap, from 50,000,000 down to 10. Of the largest there are at most 40.
std::vector<int> potChips(std::int64_t amount);

}  // namespace rules
