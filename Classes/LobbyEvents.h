#pragma once

#include "network/HandlerParseJson.h"

// Rooms, stakes, invitations, the lobby chat and the operator's notices.
void enterLobbyEvents(HandlerParseJson& events);
