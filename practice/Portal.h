#pragma once

#include <filesystem>

#include "practice/Doors.h"
#include "practice/Lobby.h"
#include "practice/WebPages.h"

namespace practice {

// A whole portal for one machine: the web services that a client asks at start, and two game servers.
//     Portal portal(Places::read(deployment), assets);
//     while (playing) {
//         portal.serve(100);
//         portal.pass(secondsSinceLastTime);
//     }
class Portal {
public:
    // Opens all doors that the deployment puts on this machine. Throws when one is taken. The same
    // seed deals the same cards.
    Portal(const Places& places, const std::filesystem::path& art, unsigned seed = 1, Speech speech = {});

    void serve(int milliseconds) { doors_.serve(milliseconds); }
    void pass(double seconds);
    Lobby& lobby() { return lobby_; }

private:
    Lobby lobby_;
    const WebPages pages_;
    Doors doors_;  // goes first: who still talks there refers to the others
};

}  // namespace practice
