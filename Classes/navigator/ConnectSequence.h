#pragma once

#include <functional>
#include <string>

#include "engine/base/Clock.h"

class Node;

// The way to a game server: drop the old connection, connect, log in. There is one at a time: a new one ends
// the one before, which would break its connection. Whatever the login has still to wait for is a step of it.
class ConnectSequence {
public:
    static ConnectSequence& getInstance();

    struct Waits {
        double before, mid, after;  // until the old connection goes, the new one opens, the login follows
    };
    // Ends when the screen goes. The login comes when it is known whether anybody is there.
    void start(Node& screen, const std::string& host, Waits waits, std::function<void()> login);
    void goOn(Node& screen, double seconds, std::function<void()> step);

    void stop() { running_.stop(); }
    bool running() const { return running_.running(); }

private:
    void arrive(Node& screen, const std::function<void()>& login);

    Running running_;
};
