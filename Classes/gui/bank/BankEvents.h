#pragma once

#include "network/HandlerParseJson.h"

// Gold sent to others, and gold taken out of the safe.
void enterBankEvents(HandlerParseJson& events);
