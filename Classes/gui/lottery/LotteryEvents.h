#pragma once

#include "util/Screens.h"
#include "network/HandlerParseJson.h"

class LotteryScreen {
public:
    virtual ~LotteryScreen() = default;
    virtual void refresh() = 0;  // a bet was taken
};

void enterLotteryEvents(HandlerParseJson& events);
