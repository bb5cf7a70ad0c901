#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "rules/Gold.h"

// What lies on which field, in the games of coins and dice.
namespace rules {

struct Bet {
    int field;
    std::int64_t amount;
    bool operator==(const Bet&) const = default;
};
using Bets = std::vector<Bet>;

// "7;28;" and "1000;500;", or "7" and "1000": the pairs that both lists have. What is no number reads as 0.
Bets readBets(const std::string& fields, const std::string& amounts);
std::string fieldList(const Bets& bets);   // "7;28;"
std::string amountList(const Bets& bets);  // "1000;500;"

Bets merged(const Bets& bets);  // one for each field, in the order of the first bets
std::int64_t sum(const Bets& bets);
std::int64_t amountOn(const Bets& bets, int field);

}  // namespace rules
