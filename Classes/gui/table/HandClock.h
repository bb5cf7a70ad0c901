#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Node.h"

// Steps that wait belong to the hand that asked for them, and never reach into the next one.
//     hand().show(1, [this] { turnCardsOver(); });
//     hand().settle(5, [this] { seatWhoWaited(); });
// A step may run after a player has gone: it keeps his name, not his seat.
class HandClock : public Node {
public:
    using Step = std::function<void()>;

    void init();

    void show(double seconds, Step step);    // only shows something: the next hand drops it
    void settle(double seconds, Step step);  // is owed: the next hand does it at once

    // A hand begins: what the last one owes is done, in order of time, unless a step closes the table.
    void nextHand();
    void forget() { waiting_.clear(); }  // the table is told anew from the beginning

private:
    struct Waiting {
        Time due;
        bool owed;
        Step step;
    };
    void wait(double seconds, bool owed, Step step);
    Waiting takeFirst();

    std::vector<Waiting> waiting_;  // by time, then in the order they were asked for
};
