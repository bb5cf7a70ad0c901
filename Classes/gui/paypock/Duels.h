#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "util/Json.h"

class SeatedTable;

// What the player and one opponent have won from each other; below 0: lost.
struct Duel {
    std::string name;
    std::int64_t mine, theirs;
};

// In the order of the seats. Who is in neither his own list ("ArrF") nor the player's has no duel.
std::vector<Duel> readDuels(const SeatedTable& table, const json::Value& results);

// The own seat goes to the middle of the table, and the opponents come to meet it one after the other. The
// table's seats are PayPockSeats, and their gold is that after the hand. Returns the seconds until all are
// home.
double showDuels(const SeatedTable& table, const std::vector<Duel>& duels);
