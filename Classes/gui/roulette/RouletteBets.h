#pragma once

#include <cstdint>
#include <span>
#include <utility>
#include <vector>

#include "engine/base/Geometry.h"
#include "util/Json.h"

// What lies on the roulette's board, and what was bet in the last round. `gold` is all that the player has,
// the chips on the board included.
class RouletteBets {
public:
    struct Kind {
        int value;
        const char* picture;
        const char* pale;  // on the bar, while another one is chosen
    };
    static const Kind& kind(int type);  // 1 to 4 are the small chips, 5 to 8 the large ones

    struct Chip {
        int field = 0;
        int type = 0;
        Vec2 place;
        std::vector<std::pair<int, std::int64_t>> bets;  // each number it covers, and the gold on it
        std::int64_t stake = 0;                          // all-in also takes what doesn't divide among them
        bool again = false;                              // laid by re-bet
    };

    const std::vector<Chip>& chips() const { return chips_; }
    std::int64_t total() const;

    // The chip's value on every number of the field, or the rest of the gold. Why it can't lie there, in the
    // text table; null: it does.
    const char* lay(int field, int type, Vec2 place, std::int64_t gold, bool allIn = false);
    void undo();   // the last chip, if there is one
    void sweep();  // the board only
    void clear();  // the last round too

    json::Object send();  // the message; what it bets is the last round from now on
    std::int64_t lastSum() const;
    bool mayLayAgain() const { return !lastRound_.empty() && !justLaidAgain_; }
    const char* layAgain(std::int64_t gold);  // all of the last round, or none

private:
    const char* refusal(std::span<const Chip> more, std::int64_t gold) const;

    std::vector<Chip> chips_, lastRound_;
    bool justLaidAgain_ = false;  // so that a double tap doesn't double the bet
};
