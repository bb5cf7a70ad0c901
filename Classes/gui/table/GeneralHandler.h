#pragma once

#include "util/Json.h"
#include "util/Screens.h"

// What every table hears alike.
class GeneralHandler {
public:
    // Before the game itself hears it: the host has changed the stake. Null: the table is closed already.
    static void handlerCommon(TableScreen* table, const json::Value& message);
    static void chattable(TableScreen& table, const json::Value& message);  // a line, an icon, a thrown item
    static void am(TableScreen& table, const json::Value& message);  // the server gives gold, or takes it
};
