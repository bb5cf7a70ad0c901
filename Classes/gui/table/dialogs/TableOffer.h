#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct CreateTableStruct;

// What a new table of a game can be: its stakes, its seats and its options.
struct TableOffer {
    struct Stake {
        std::string text;
        std::int64_t amount = 0;
        bool allowed = true;  // to this player
    };
    // One of two ways to play.
    struct Modes {
        const char *first = nullptr, *second = nullptr;  // in the text table; none: there is only one way
        float captionEnd = 0;                            // of the first, as a part of the window
        float gap = 0;                                   // from its box to there, in boxes
    };

    static constexpr int fewestSeats = 2;

    std::vector<Stake> stakes;  // never empty
    int maxPlayers = 0;
    std::int64_t fullTablesBelow = 0;  // the older dialog offers no fewer seats at a smaller stake
    Modes modes;
    bool playedForPoints = false;
    std::vector<std::int64_t> pointValues;  // up to three
    bool hasSwitches = false;               // pot, hints and penalty

    // By the server's list; where that has no stake, by the game's own.
    static TableOffer of(int gameId, const std::vector<CreateTableStruct>& serverList);
};
