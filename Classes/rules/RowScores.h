#pragma once

#include <span>
#include <vector>

#include "rules/Rows.h"

// CapsaSusun's showdown: every hand against every other, step by step. Hands are known by their index.
namespace rules {

struct RowScore {
    enum Kind {
        Specials,  // foul and special hands lie open, and the special ones collect
        Row,       // of the common hands
        Sweep,     // one has won all rows against everybody
        Shot       // or against some
    } kind;
    int row = 0;                   // 1 to 3
    int winner = 0;                // who sweeps or shoots
    std::vector<int> losers = {};  // whom; in a row: who has lost to anybody
    std::vector<int> points = {};  // for each hand
    std::vector<int> base = {};    // in a row: without what strong rows bring on top
};

// The steps that these hands make, in the order in which they are shown.
std::vector<RowScore> rowScores(std::span<const RowsHand> hands);

int specialPoints(int special);  // from each hand that it beats; 0 for a number that is not known

}  // namespace rules
