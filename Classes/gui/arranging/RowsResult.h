#pragma once

#include <algorithm>
#include <cstdint>
#include <string>

#include "rules/Rows.h"

// What the end of a hand says of one who played it. He has thirteen cards, if some only as 0.
struct RowsResult : rules::RowsHand {
    std::string name;
    std::int64_t amount = 0;  // "M": what the server says he has won
    std::int64_t change = 0;  // by how much his gold is another than just before

    bool showsAllCards() const { return std::ranges::count(cards, 0) == 0; }
};
