/*
 * Finds the hands that win as dealt, before a card is played.
 */
#include "practice/tables/TienLenTable.h"

#include <algorithm>

namespace practice {

namespace {
// These numbers reach clients as "V"; 0 is left for no verdict.
enum Verdict { FourTwos = 3, FivePairsInARow, SixPairs, Dragon };
}

int TienLenTable::winsAtOnce(const std::vector<rules::Card>& cards) const {
    const auto held = [&cards](int rank) { return std::ranges::count(cards, rank, &rules::Card::rank); };
    const auto longestRow = [&held](int times) {
        int longest = 0;
        // A missing rank sets the row back to 0, and twos never belong to one.
        for (int rank = 3, row = 0; rank < two; ++rank)
            longest = std::max(longest, row = held(rank) >= times ? row + 1 : 0);
        return longest;
    };
    if (longestRow(1) == 12) return Dragon;
    if (held(two) == 4) return FourTwos;
    if (longestRow(2) >= 5) return FivePairsInARow;
    // Four of a rank count as two pairs: one four and four pairs make 5 + 1 = 6.
    return ranksHeld(cards, 2) + ranksHeld(cards, 4) == 6 ? SixPairs : 0;
}

}  // namespace practice
