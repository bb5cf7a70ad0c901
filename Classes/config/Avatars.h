#pragma once

#include <cstdint>
#include <string>

#include "util/Json.h"

// Where the pictures of players are. A key is a name, or "fb." and a number for a user of the social network.
namespace Util {

std::string buildAvatar(int number);  // one of the thirty built-in ones
std::string buildAvatar(const std::string& key, int number);
std::string buildFBAvatar(const std::string& userId);

// Of a player in a table's messages.
std::string playerAvatar(const json::Value& player);

}  // namespace Util
