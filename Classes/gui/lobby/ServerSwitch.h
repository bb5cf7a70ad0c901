#pragma once

#include <functional>
#include <string>

#include "engine/base/Clock.h"

class Node;

// From one game server to another, for a game that is played there. It ends with its screen.
class ServerSwitch {
public:
    explicit ServerSwitch(Node& screen) : screen_(screen) {}
    void start(std::function<void()> done = {});  // told when the login is out and the lobby open

private:
    void logIn();

    Node& screen_;
    std::function<void()> done_;
    std::string host_;
    Time patienceEnds_ = 0;
};
