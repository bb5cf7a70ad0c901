#pragma once

#include <cstdint>

#include "network/HandlerParseJson.h"
#include "util/Screens.h"

class RouletteScreen {
public:
    virtual ~RouletteScreen() = default;
    virtual void betRefused() = 0;
    virtual void numberDrawn(int number) = 0;
    virtual void SpinWheel(std::int64_t won) = 0;
    virtual void goldReceived(std::int64_t gold) = 0;  // during a spin, told after its result
};

// A round: the number, then what it won, then the gold.
void enterRouletteEvents(HandlerParseJson& events);
