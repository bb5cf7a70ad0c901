#pragma once

#include "network/HandlerParseJson.h"

// Letters, and letters with gold.
void enterMailEvents(HandlerParseJson& events);
