#pragma once

#include <string>

struct Reply;

// Where the next login goes. Addresses are as in the list of servers: hostOf() gives what to connect to.

// The server of the current game, when it is known; else the default one.
std::string currentServer();

// The last server that a login worked on, or the operator's.
std::string defaultServer();
void setDefaultServer(const std::string& address);  // an empty one changes nothing

// Makes another server the current one, and its game the current game; up to four tries at random. Returns
// its address, or the current one's when there is no other.
std::string switchServer();

// What the service that knows all servers answered. When it gave no list, the one of an earlier start counts.
struct ServerAnswer {
    bool arrived = false;   // it answered at all
    bool fresh = false;     // and with a list
    std::string ofTheGame;  // the address for the current game, if there is one
};
ServerAnswer takeServerList(const Reply& reply);       // keeps the list for the navigator and later starts
std::string chooseServer(const ServerAnswer& answer);  // the host for the login that waits for it
