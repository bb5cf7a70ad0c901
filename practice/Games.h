#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "practice/tables/PracticeTable.h"

namespace practice {

// One row of the list of games.
struct Game {
    int id = 0;
    bool elsewhere = false;  // lives on the second game server
    int seats = 0;           // at most
    std::vector<std::int64_t> stakes;
    Opener open = nullptr;
    std::vector<int> points = {};  // to win, in games that are played for points
};

const std::vector<Game>& games();
const Game* game(int id);  // null for one that has no tables

}  // namespace practice
