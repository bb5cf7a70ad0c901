/*
 * Lets the handler of bet answers refresh the lottery without knowing its view.
 */
#pragma once

#include "network/HandlerParseJson.h"
#include "util/Screens.h"

class LotteryScreen {
public:
    virtual ~LotteryScreen() = default;
    virtual void refresh() = 0;  // a bet was taken
};

void enterLotteryEvents(HandlerParseJson& events);
