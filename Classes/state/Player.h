#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "util/Json.h"

// What the server says of a seat. Cards and bets belong to the table that deals them.
struct Player {
    std::string name;
    std::int64_t gold = 0;
    int lq = 0;  // level, as the server counts it
    int vipLevel = 0;
    bool isReady = false;
    bool isBanker = false;
    int ik = 0;          // the server's own mark of a seat, carried unchanged
    std::string avatar;  // address of the picture
    std::string networkAddress;

    static Player read(const json::Value& seat);  // as tables' messages describe one
};
using PlayerPtr = std::shared_ptr<Player>;
