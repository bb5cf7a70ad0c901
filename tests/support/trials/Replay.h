#pragma once

#include <functional>
#include <string>

#include "support/TableClient.h"

// A recorded hand, told wrong in every way: each member removed, mistyped, doubled, negative and 10^15; each
// message lost, doubled, early, late, behind the next one and behind the whole hand. Nothing may crash, and
// the next hand, told right, must look as it does at a table that has heard no wrong word: the same seats,
// cards and buttons whenever the server pauses, the same gold at its end.
//     TEST(Replay, Sam) { replay({.game = GameId::Sam, .hand = "sam"}); }
// After a crash, FENDRIX_LOG=debug tells which wrong word it was.
struct Replay {
    int game = 0;
    std::string hand;  // see RecordedHand.h
    TableClient::Options options = {};
    std::function<void(TableClient&)> check = {};        // what holds after every message, however wrong
    std::function<std::string(TableClient&)> look = {};  // what else of the next hand has to be the same
};

void replay(const Replay& row);
