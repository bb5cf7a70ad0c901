#pragma once

#include <functional>
#include <string>

#include "engine/base/Clock.h"

class Node;

// The way to a game server: drop the old connection, connect, log in, with waits between, because nobody says
// when a step is done. There is one at a time: a new one ends the one before, which would break its
// connection.
class ConnectSequence {
public:
    static ConnectSequence& getInstance();

    struct Waits {
        double before, mid, after;  // until the old connection goes, the new one opens, the login follows
    };
    // Ends when the screen goes.
    void start(Node& screen, const std::string& host, Waits waits, std::function<void()> login);

    // From the login step, when the connection doesn't stand yet.
    void goOn(Node& screen, double seconds, std::function<void()> step);

    void stop() { running_.stop(); }
    bool running() const { return running_.running(); }

private:
    Running running_;
};
