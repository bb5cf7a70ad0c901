#pragma once

#include <cstddef>
#include <deque>
#include <string>

#include "engine/base/Clock.h"

// The newest game messages of one direction, with their times, kept for the operator's support. Both are
// stored as texts in which every entry ends with ";".
class TrafficLog {
public:
    static constexpr std::size_t limit = 500;

    TrafficLog(std::string messageKey, std::string timeKey);
    ~TrafficLog();

    void add(const std::string& message);
    void store();  // now; add() sees to it within a second

private:
    const std::string messageKey_, timeKey_;
    std::deque<std::string> messages_, times_;
    Timer storing_;
};
