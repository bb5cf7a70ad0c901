#pragma once

#include <string>
#include <vector>

#include "util/Json.h"

// What a server said to "me" at one table, from tests/hands/<name>.txt. Each line is the seconds that pass
// and the message that comes then, if any; "data" is written out, and sent as the text it travels as.
//     0    {"evt":"stable","data":{"M":100,"ArrP":[{"N":"A"},{"N":"me"}]}}
//     hand
//     1    {"evt":"lc","Arr":[…]}
//     busiest
//     …
//     6
// What follows "hand" can be played again and again: it leaves the same people, and all is settled when its
// last line is over. "busiest" stands before the second in which the most moves; "#" begins a remark.
struct RecordedHand {
    struct Line {
        double wait = 0;
        std::string message;
        bool busiest = false;
    };
    using Lines = std::vector<Line>;

    explicit RecordedHand(const std::string& name);  // throws when it can't be read

    static std::string asSent(const std::string& message);

    Lines seating, hand;
};

std::string textOf(const json::Value& value);
