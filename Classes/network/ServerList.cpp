/*
 * Reads the list of servers and finds hosts and addresses in it.
 */
#include "network/ServerList.h"

#include "util/Json.h"

std::string hostOf(const std::string& address) {
    // "a;b" gives "a"; without a semicolon the whole address is the host.
    return address.substr(0, address.find(';'));
}

std::optional<std::vector<ServerIP>> readServerList(const std::string& text) {
    const json::Document list = json::parse(text);
    // No array gives nullopt, while an array without usable entries gives an empty list.
    if (!list.IsArray()) return std::nullopt;
    std::vector<ServerIP> servers;
    for (const json::Value& entry : json::array(list))
        if (json::member(entry, "Gid").IsInt() && json::member(entry, "Ip").IsString())
            servers.push_back({json::integer(entry, "Gid"), json::text(entry, "Ip")});
    return servers;
}

std::string addressOf(int gameId, const std::vector<ServerIP>& list) {
    // Searched from the end, so the last entry for a game wins.
    for (auto server = list.rbegin(); server != list.rend(); ++server)
        if (server->gameId == gameId) return server->address;
    return {};
}
