#pragma once

#include <string>

#include "util/Json.h"

class SeatedTable;

// The events that all tables know. What a game has taken never comes here; "rjtable" is for those who know
// it.
namespace TableMessages {
void handle(SeatedTable& table, const std::string& event, const json::Value& message);
bool overtakes(const std::string& event);  // a deal that waits: what tells all anew, and talk
}  // namespace TableMessages
