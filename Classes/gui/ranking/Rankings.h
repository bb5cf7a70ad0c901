#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "gui/TabRow.h"
#include "util/Json.h"

class Label;

// One line of a leaderboard.
struct RankedPlayer {
    std::string name;
    std::string pictureKey;
    int avatar = 0;
    std::int64_t figure = 0;
};

// All that tells one leaderboard from another.
struct Ranking {
    struct List {
        const char* caption;  // in the text table
        std::string address;  // of the web service
        RankedPlayer (*read)(const json::Value& line);
        std::size_t most = SIZE_MAX;

        std::vector<RankedPlayer> players(const json::Value& answer) const;  // the first is the best
    };
    struct Tabs {
        TabLook look;
        float spare, gap, y;  // spare: of the window's width, what the tabs don't take
    };

    std::string title;
    std::vector<List> lists;
    bool asksGameServer = false;                // for a list by its number, and no web service
    const std::string* introduction = nullptr;  // the address of a page, which has the last tab
    Tabs tabs;
    std::string figureHeading = {};  // without one the list lies on a board, and has no headings

    std::string (*written)(std::int64_t figure);
    Color figureColor;

    // --- The first three.
    Color bestFigureColor;
    bool bestHaveRibbons;
    void (*shortenBest)(Label& name);
};

namespace Rankings {
enum Board {
    ThanBaiView,       // points towards the portal's prizes
    CaoThuView,        // gold won in the current game
    TopGameView_Velo,  // the same, as the game server knows it
};
Ranking of(Board board);
}  // namespace Rankings
