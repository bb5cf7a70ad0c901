/*
 * Reads bets from two lists separated by semicolons, writes them back the same way, and adds them
 * up. Field and amount belong together by position alone, so fieldList() and amountList() must be
 * given the same bets.
 */
#include "rules/Bets.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <sstream>

namespace rules {

namespace {

// On overflow strtoll stops at its own limits, and the clamp then brings the number within what
// the caller can hold; for a field this happens before the cast to int.
std::int64_t numberUpTo(const std::string& text, std::int64_t most) {
    return std::clamp<std::int64_t>(std::strtoll(text.c_str(), nullptr, 10), -most, most);
}

}  // namespace

Bets readBets(const std::string& fields, const std::string& amounts) {
    Bets bets;
    std::istringstream fieldsLeft(fields), amountsLeft(amounts);
    for (std::string field, amount;
         std::getline(fieldsLeft, field, ';') && std::getline(amountsLeft, amount, ';');)
        bets.push_back({static_cast<int>(numberUpTo(field, std::numeric_limits<int>::max())),
                        numberUpTo(amount, mostGold)});
    return bets;
}

std::string fieldList(const Bets& bets) {
    std::string list;
    for (const Bet& bet : bets) list += std::to_string(bet.field) + ';';
    return list;
}

std::string amountList(const Bets& bets) {
    std::string list;
    for (const Bet& bet : bets) list += std::to_string(bet.amount) + ';';
    return list;
}

// Bets of 100 on 7, 50 on 28 and 200 on 7 become 300 on 7 and 50 on 28.
Bets merged(const Bets& bets) {
    Bets each;
    for (const Bet& bet : bets) {
        const auto first = std::ranges::find(each, bet.field, &Bet::field);
        if (first == each.end())
            each.push_back(bet);
        else
            first->amount += bet.amount;
    }
    return each;
}

std::int64_t sum(const Bets& bets) {
    std::int64_t all = 0;
    for (const Bet& bet : bets) all += bet.amount;
    return all;
}

std::int64_t amountOn(const Bets& bets, int field) {
    std::int64_t all = 0;
    for (const Bet& bet : bets)
        if (bet.field == field) all += bet.amount;
    return all;
}

}  // namespace rules
