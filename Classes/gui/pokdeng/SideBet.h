#pragma once

#include <string>
#include <vector>

#include "util/Json.h"

// A bet between two players on whose hand is better, beside their bets against the banker. Which of them is
// "N" and which "NN" is the server's choice.
struct SideBet {
    std::string first, second;  // "N", "NN"
    double amount = 0;
    int result = 0;  // 1: the first has won, -1: the second

    static SideBet read(const json::Value& bet);
    static std::vector<SideBet> decidedFor(const std::string& name, const json::Value& result);  // "arrBg"

    std::string opponentOf(const std::string& name) const;  // empty unless it is between him and another
    bool wonBy(const std::string& name) const { return (result == 1) == (name == first); }
};

std::string goldText(double amount);  // "-1,500 Gold"
// "Side bet with", the name and the amount, with these between them.
std::string sideBetText(const std::string& name, const char* separator, double amount,
                        const char* beforeName = " ");
