/*
 * Reads side bets from messages, tells whom they are between, and words names and amounts for
 * display. decidedFor keeps those that involve a given player and have a winner, as wonBy needs.
 */
#include "gui/pokdeng/SideBet.h"

#include <algorithm>
#include <cmath>

#include "util/ConfigLoader.h"
#include "util/StringUtil.h"

SideBet SideBet::read(const json::Value& bet) {
    return {json::text(bet, "N"), json::text(bet, "NN"), std::max(0.0, json::fraction(bet, "M")),
            json::integer(bet, "result")};
}

std::vector<SideBet> SideBet::decidedFor(const std::string& name, const json::Value& result) {
    std::vector<SideBet> bets;
    // wonBy takes a result other than 1 as a win for the second, so an undecided bet must not get
    // through.
    for (const json::Value& entry : json::array(result, "arrBg"))
        if (const SideBet bet = read(entry);
            (bet.result == 1 || bet.result == -1) && !bet.opponentOf(name).empty())
            bets.push_back(bet);
    return bets;
}

std::string SideBet::opponentOf(const std::string& name) const {
    if (first == second) return {};
    return name == first ? second : name == second ? first : "";
}

std::string goldText(double amount) {
    // The sign is put in front by hand, since the formatter gets the absolute value.
    return (amount < 0 ? "-" : "") + StringUtil::formatNewMoneyNumber(std::abs(amount)) + ' ' + CFS("chip");
}

std::string sideBetText(const std::string& name, const char* separator, double amount,
                        const char* beforeName) {
    return CFS("gameplay_pokdeng_addBg") + beforeName + name + separator + goldText(amount);
}
