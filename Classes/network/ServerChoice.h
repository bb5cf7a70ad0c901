#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Clock.h"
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
    std::string serverAddress;     // where he is, or where his login goes; empty before the first one
    bool isOfAnotherGame = false;  // none of the current game's has answered

    std::string currentServer() const;  // that, or the default one

    // The last server that a login worked on, or the operator's.
    static std::string defaultServer();
    static void setDefaultServer(const std::string& address);  // an empty one changes nothing

    ServerAnswer takeServerList(const Reply& reply);  // keeps the list, also for later starts
    // The host for the login that waits for it: the current game's server's. But whoever has failed lately is
    // asked last, and of those the one whose failure is longest ago.
    std::string chooseServer(const ServerAnswer& answer);
    bool failed();  // the current one has; true: another may still answer
    void letIn();   // the current one has let him in

    // To the server of another game. Unless he is let in there, game and server are again what they were.
    void changeTo(const ServerIP& server);
    bool isChanging() const { return before_.has_value(); }
    void changeBack();

private:
    Time lastFailure(const ServerIP& server) const;  // 0: none in the last minutes
    ServerIP firstToAsk(const ServerIP& wanted) const;

    std::map<std::string, Time> failures_;  // by host
    bool isOnline_ = false;                 // the service for the list has answered last time
    std::optional<ServerIP> before_;
};
