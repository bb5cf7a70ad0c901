#pragma once

#include <string>

#include "support/TableClient.h"

// Benchmarks of a recorded hand (support/trials/RecordedHand.h). Each reports an error when it misses.
//   Frames/<name>: in its busiest second a frame is under 2 ms of our own work and at most 12 draw calls.
//   FirstFrame/<name>: from the join response to the drawn table under 50 ms, with its pictures still to
//   read. ThousandHands/<name>: played a thousand times in a row, it leaves no node, listener or byte behind.
// A game enters its row from a file of its own:
//     const bool entered = enterTableBench({.name = "Sam", .game = GameId::Sam, .hand = "sam"});
struct TableBench {
    std::string name;
    int game = 0;
    std::string hand;
    TableClient::Options options = {};
    // What the player does before a message comes. Requests would pile up, for no server takes them.
    std::function<void(TableClient&, const std::string& message)> before = {};
};

bool enterTableBench(const TableBench& row);
