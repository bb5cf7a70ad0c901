#pragma once

#include <functional>
#include <optional>

#include "support/TableClient.h"

// What a server tells somebody whose line was broken, and who comes back into the hand that this table shows.
struct ComingBack {
    using More = std::function<json::Object(const std::string& name, json::Object entry)>;

    const char* event;
    json::Object table;      // what it says of the hand,
    More entry;              // and of each player
    bool tellsMoves = true;  // false: he may do something of which no list tells
};

// None: the game has no way back into a hand, and he watches it.
std::optional<ComingBack> comingBack(TableClient& client);
