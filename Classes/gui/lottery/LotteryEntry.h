#pragma once

#include <cstdint>
#include <string>

#include "util/Json.h"

// A bet as the player has filled it in.
struct LotteryEntry {
    enum class Kind { None, X35, X75 };  // on the end of any prize, or of the jackpot

    std::string number;
    std::string gold;
    Kind kind = Kind::None;

    const char* refusal(std::int64_t goldOwned) const;  // in the text table; null when it may be sent
    json::Object message() const;
};
