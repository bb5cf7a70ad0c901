#pragma once

#include <string>

#include "engine/base/Clock.h"

class Node;

// From one game server to another, for a game that is played there. The old one has said good-bye already.
class ServerSwitch {
public:
    explicit ServerSwitch(Node& hall) : hall_(hall) {}
    void start();

private:
    void logIn();

    Node& hall_;
    std::string host_;
    Time patienceEnds_ = 0;
};
