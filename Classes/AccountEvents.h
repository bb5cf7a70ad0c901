#pragma once

#include "network/HandlerParseJson.h"

// The player's profile, his gold and what he changes about himself.
void enterAccountEvents(HandlerParseJson& events);
