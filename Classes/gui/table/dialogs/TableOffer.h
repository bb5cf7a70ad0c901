#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "state/GameId.h"

struct CreateTableStruct;

// What a new table of a game can be: its stakes, its seats and its options.
struct TableOffer {
    struct Stake {
        std::string text;
        std::int64_t amount = 0;
        bool allowed = true;  // to this player
    };

    static constexpr int fewestSeats = 2;

    TableTerms terms;           // the game's own
    std::vector<Stake> stakes;  // by the server's list, where it has any; never empty
    int maxPlayers = 0;
    std::vector<std::int64_t> pointValues;  // up to three

    static TableOffer of(int gameId, const std::vector<CreateTableStruct>& serverList);
};
