#pragma once

#include <string>
#include <vector>

#include "network/ServerList.h"

struct Reply;

// What the service that knows all servers answered. When it gave no list, the one of an earlier start counts.
struct ServerAnswer {
    bool arrived = false;   // it answered at all
    bool fresh = false;     // and with a list
    std::string ofTheGame;  // the address for the current game, if there is one
};

// Where the next login goes. Addresses are as in the list of servers: hostOf() gives what to connect to.
class ServerChoice {
public:
    static ServerChoice& getInstance();

    std::vector<ServerIP> serverList;
    std::string serverAddress;     // the current game's; empty while it is not known
    bool isOfAnotherGame = false;  // for once: none of the current game's has answered

    std::string currentServer() const;  // that, or the default one

    // The last server that a login worked on, or the operator's.
    static std::string defaultServer();
    static void setDefaultServer(const std::string& address);  // an empty one changes nothing

    // Makes another server than the one at `host` the current one; the game stays. Returns its address, or
    // the current one's when there is no other.
    std::string switchServer(const std::string& host);

    ServerAnswer takeServerList(const Reply& reply);       // keeps the list, also for later starts
    std::string chooseServer(const ServerAnswer& answer);  // the host for the login that waits for it
};
