#pragma once

#include <cstdint>

namespace practice {

// The telephone cards that gold can be traded for: every value of every company.
constexpr const char* cardCompanies[]{"VIETTEL", "MOBIFONE", "VINAPHONE"};
constexpr int cardValues[]{20'000, 50'000, 100'000, 200'000, 500'000};

constexpr std::int64_t costOfCard(int value) {
    return std::int64_t{5} * value;
}

}  // namespace practice
