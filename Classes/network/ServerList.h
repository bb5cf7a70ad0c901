#pragma once

#include <optional>
#include <string>
#include <vector>

// Each game is served somewhere. An address text names a host for each tier of rooms, each followed by ";";
// only the first is ever connected to.
struct ServerIP {
    int gameId = 0;
    std::string address;
};

std::string hostOf(const std::string& address);

// A JSON array of {"Gid": game id, "Ip": address}; entries without either are passed over. Nothing when the
// text is no array.
std::optional<std::vector<ServerIP>> readServerList(const std::string& text);

// Where the game is served; the last entry counts. Empty when it is not in the list.
std::string addressOf(int gameId, const std::vector<ServerIP>& list);
