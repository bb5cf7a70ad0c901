#pragma once

#include <chrono>

#include "engine/base/Clock.h"

// What is left of a time that the server counts too. It doesn't rest while the program is out of sight, as
// the stage's clock does.
class TimeLeft {
public:
    explicit TimeLeft(double seconds = 0);
    Time inFrame(float seconds);  // told each frame, and how long that was; below 0 once the time is over

private:
    Time end_;
    std::chrono::system_clock::time_point lastFrame_;
};
