#pragma once

#include "util/Json.h"

// Messages of the game channel that more than one game knows.
class GeneralHandler {
public:
    static void handlerCommon(const json::Value& message);  // of every game: the host has changed the stake
    static void generalHandle(const json::Value& message);  // chat lines and gold from the server
};
