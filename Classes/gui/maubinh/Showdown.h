#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "gui/arranging/RowsResult.h"

// What a showdown has to tell, row by row. Every hand is set against the own one and no other, and only while
// both are common hands. The amounts are the client's own reckoning: they need not add up to the results.
struct MauBinhShowdown {
    struct Row {
        const char* nameKey = nullptr;  // none: some of its cards are closed
        std::int64_t amount = 0;        // won from the own hand; of the own hand, from all others
    };
    enum class Sweep { None, Won, Lost };  // all three rows, as the own hand sees it
    struct Hand : RowsResult {
        std::array<Row, 3> rows = {};
        Sweep sweep = Sweep::None;
        std::string badge = {};  // over a hand that is foul or special
        std::string notes = {};
    };

    MauBinhShowdown(const std::vector<RowsResult>& results, const std::string& ownName, std::int64_t stake);

    std::vector<Hand> hands;
    bool plays = false;  // the own hand is one of them
};
