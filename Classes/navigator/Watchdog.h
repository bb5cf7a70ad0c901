#pragma once

#include "engine/scene/Node.h"

// Counts the seconds since the game server's last packet. First a sign in the corner tells the player, then
// words, and in the end a dialog offers the way back. It also takes that way by itself after a long time out
// of sight.
class Watchdog : public Node {
public:
    static std::shared_ptr<Watchdog> create() { return make<Watchdog>(); }
    void init();

private:
    void update(float seconds);
    void showIndicator();
    void explain(double silence);
    void offerReconnect();

    double asked_ = 0;  // the silence at which the host was last asked about the internet
};
