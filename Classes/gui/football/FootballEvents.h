#pragma once

#include "network/HandlerParseJson.h"

// Answers to football bets.
void enterFootballEvents(HandlerParseJson& events);
