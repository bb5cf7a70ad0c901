#pragma once

#include <vector>

#include "engine/base/Clock.h"
#include "util/Json.h"
#include "util/ProgressUtil.h"

// Requests that move gold or change the account. One of a kind is under way at a time: while the last one may
// still be answered nobody knows what has become of it, and a second one could be paid as well.
//     if (Spending::getInstance().ask(Wait::Transfer, message)) ProgressUtil::show(Wait::Transfer);
class Spending {
public:
    static Spending& getInstance();

    // False when it isn't sent. Then the player has been told why, and what he typed is still of use.
    bool ask(Wait answer, const json::Object& message);
    static bool ask(const json::Object& message);  // for what has no answer of its own
    static bool isLineUp();                        // false: and he has been told
    bool begin(Wait answer);                       // for what another way leads to than the game server

    void answered(Wait what);
    void refused();   // whichever was asked first
    void loggedIn();  // what was asked on an earlier connection won't be answered any more

private:
    struct Request {
        Wait answer;
        int connection;  // 0: none of the game server's
        Timer patience;
    };
    void giveUp(Wait answer);

    std::vector<Request> requests_;  // the oldest first
};
