#pragma once

#include <deque>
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
    // Shows something no sooner than that, and behind all that waits in order; at once, if nothing does.
    void inOrder(double seconds, Step step);
    bool waitsInOrder() const;
    void catchUp();  // all that waits in order is shown now

    // A hand begins: what the last one owes is done, in order of time, unless a step closes the table.
    void nextHand();
    void forget() { waiting_.clear(); }  // the table is told anew from the beginning

    // What waits for the table, not for a time. In each frame these are tried in their order, up to the first
    // that returns false.
    void holdBack(std::function<bool()> attempt) { held_.push_back(std::move(attempt)); }
    bool holdsBack() const { return !held_.empty(); }
    void dropHeld() { held_.clear(); }

private:
    enum class Kind { Shown, Owed, InOrder };
    struct Waiting {
        Time due;
        Kind kind;
        Step step;
    };
    void wait(Time due, Kind kind, Step step);
    Waiting takeFirst();

    std::vector<Waiting> waiting_;  // by time, then in the order they were asked for
    std::deque<std::function<bool()>> held_;
};
