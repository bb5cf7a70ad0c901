#pragma once

#include <string>

#include "util/Json.h"

// A message of the game channel. Old servers forget the quotes around players' names in chat lines; such a
// message is repaired. Null when it is no JSON even then.
json::Document parseGameMessage(const std::string& text);
