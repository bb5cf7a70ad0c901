#pragma once

#include "support/trials/HandTrial.h"

// A recorded hand, told wrong in every way: each member removed, mistyped, doubled, negative and 10^15; each
// message lost, doubled, early, late, behind the next one and behind the whole hand. Nothing may crash, and
// the next hand must look as ever.
//     TEST(Replay, Sam) { replay({.game = GameId::Sam, .hand = "sam"}); }
// After a crash, FENDRIX_LOG=debug tells which wrong word it was.
void replay(const HandTrial::Row& row);
