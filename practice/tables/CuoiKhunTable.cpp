/*
 * Adds to a shedding game the hands that win at once, the plays that earn a stake, and their
 * listing at the finish.
 */
#include "practice/tables/CuoiKhunTable.h"

#include <algorithm>

namespace practice {

namespace {

enum Verdict { FourOfAKind = 10, FiveOfOneSuit = 12, ThreeTwos = 14 };

void append(std::string& list, char separator, const std::string& item) {
    list += (list.empty() ? "" : std::string{separator}) + item;
}

std::string listed(const rules::Codes& cards) {
    std::string list;
    for (const int code : cards) append(list, ';', std::to_string(code));
    return list;
}

}  // namespace

int CuoiKhunTable::winsAtOnce(const std::vector<rules::Card>& cards) const {
    if (ranksHeld(cards, 4) > 0) return FourOfAKind;
    for (const rules::Card& low : cards) {
        const auto inRow = [&low](const rules::Card& card) {
            // The five must follow each other upwards from low, and min() keeps a two out of the
            // run. From rank 5, the ranks 5 to 9 must all be there.
            return card.suit == low.suit && card.rank >= low.rank && card.rank < std::min(low.rank + 5, two);
        };
        if (std::ranges::count_if(cards, inRow) == 5) return FiveOfOneSuit;
    }
    return std::ranges::count(cards, two, &rules::Card::rank) == 3 ? ThreeTwos : 0;
}

bool CuoiKhunTable::isCut(const Codes& cards, const Codes& beaten) const {
    return beaten.size() == 1 && cards.size() >= 3;
}

// Two lists run in step, one entry for each play: two cuts give "a;b;c#d;e;f" and "1#1". A hand
// that won at once comes first, with 5.
void CuoiKhunTable::describeFinish(const Hand& winner, json::Object& message) const {
    std::string plays, stakes;
    if (winner.verdict) {
        plays = listed(winner.cards);
        stakes = '5';
    }
    for (const Cut& cut : cuts) {
        append(plays, '#', listed(cut.move.cards));
        append(stakes, '#', "1");
    }
    message.add("ArrC", plays).add("ArrM", stakes);
}

}  // namespace practice
