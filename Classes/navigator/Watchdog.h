#pragma once

#include "engine/scene/Node.h"

// Counts the seconds since the game server's last packet. First a sign in the corner tells the player, then
// words, and in the end a dialog offers the way back. It also takes that way by itself after a long time out
// of sight.
class Watchdog : public Node {
public:
    static std::shared_ptr<Watchdog> create() { return make<Watchdog>(); }
    void init();

    void packetCame();
    void answerMissing();
    void stop();  // nobody counts until the server speaks again

    double silence = -1;   // seconds since the last packet; below 0 nobody counts
    bool wasAway = false;  // out of sight for long

private:
    void update(float seconds);
    void showIndicator();
    void explain();
    void offerReconnect();

    double asked_ = 0;             // the silence at which the host was last asked about the internet
    bool internetLacked_ = false;  // in this silence
};
