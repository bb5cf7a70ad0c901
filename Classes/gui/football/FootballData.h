#pragma once

#include <cstdint>
#include <string>
#include <utility>

#include "util/Json.h"

// What a match ends in, and what can be bet on; the server's numbers.
enum Outcome { NoOutcomeYet = 0, FirstTeam = 1, Draw = 2, SecondTeam = 3 };

// A match that is offered, or one of the player's bets on one.
struct FootballData {
    static FootballData read(const json::Value& entry);

    int id = 0;
    std::string description;  // "Alpha - Beta"
    std::string timeText;
    float oddsWin = 0, oddsDraw = 0, oddsLose = 0;
    int result = NoOutcomeYet;

    std::string betName;
    std::string betOdds;
    std::int64_t betGold = 0;

    float odds(int outcome) const;
    std::pair<std::string, std::string> teams() const;  // with their blanks
    std::string describe(int outcome) const;            // "Alpha wins"
};

// A row of the ranking.
struct FootballTopData {
    static FootballTopData read(const json::Value& entry);

    std::string dateText;
    std::string userName;
    std::string match;
    std::int64_t gold = 0;
};

// Odds as the server sent them, but never so long that a payout overflows.
double readOdds(const json::Value& entry, std::string_view key);
std::string oddsText(double odds, int decimals);
// What a stake of up to ten digits brings. Odds count to the thousandth; parts of a gold are dropped.
std::int64_t payout(std::int64_t stake, double odds);
