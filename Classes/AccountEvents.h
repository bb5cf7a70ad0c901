#pragma once

#include "network/HandlerParseJson.h"

// The player's profile, his gold and what he changes about himself.
void enterAccountEvents(HandlerParseJson& events);

// The server knows him: by its answer to his login or by his profile, whichever comes first.
void letIn(int userId);
