#pragma once

#include <cstdint>

namespace rules {

// The quick bet for a part of the gold: the next amount of the usual ladder at or above it, 0 beyond its end.
// Players with little gold always get the same small chips.
std::int64_t chip(std::int64_t gold, int percent);

}  // namespace rules
