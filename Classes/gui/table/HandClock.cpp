/*
 * Delayed steps wait in one list sorted by time and run from a frame callback, which then tries
 * the held attempts. A step leaves the list before it runs, so it may itself add steps or clear
 * the list. Since it may also close the table, the loops ask onStage() each time.
 */
#include "gui/table/HandClock.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Stage.h"

namespace {

Time in(double seconds) {
    return Stage::current().clock().now() + toTime(seconds);
}

}  // namespace

void HandClock::init() {
    onFrame([this](float) {
        const Time now = Stage::current().clock().now();
        while (onStage() && !waiting_.empty() && waiting_.front().due <= now) takeFirst().step();
        while (onStage() && holdsBack() && held_.front()()) held_.pop_front();
    });
}

void HandClock::show(double seconds, Step step) {
    wait(in(seconds), Kind::Shown, std::move(step));
}

void HandClock::settle(double seconds, Step step) {
    wait(in(seconds), Kind::Owed, std::move(step));
}

void HandClock::inOrder(double seconds, Step step) {
    const auto last = std::ranges::find(waiting_.rbegin(), waiting_.rend(), Kind::InOrder, &Waiting::kind);
    // If one waits until 5 s and the next asks for 2 s, that one gets 5 s too and runs behind it.
    if (last != waiting_.rend())
        return wait(std::max(in(seconds), last->due), Kind::InOrder, std::move(step));
    seconds > 0 ? wait(in(seconds), Kind::InOrder, std::move(step)) : step();
}

bool HandClock::waitsInOrder() const {
    return std::ranges::count(waiting_, Kind::InOrder, &Waiting::kind) > 0;
}

void HandClock::catchUp() {
    const auto next = [this] { return std::ranges::find(waiting_, Kind::InOrder, &Waiting::kind); };
    // Searched anew each time, because a step may change the list and leave an old iterator
    // invalid.
    for (auto first = next(); first != waiting_.end(); first = next()) {
        const Step step = std::move(first->step);
        waiting_.erase(first);
        step();
    }
}

void HandClock::nextHand() {
    while (onStage() && !waiting_.empty())
        if (const Waiting first = takeFirst(); first.kind == Kind::Owed) first.step();
}

void HandClock::wait(Time due, Kind kind, Step step) {
    // The upper bound puts a step behind those due at the same time.
    waiting_.insert(std::ranges::upper_bound(waiting_, due, {}, &Waiting::due), {due, kind, std::move(step)});
}

HandClock::Waiting HandClock::takeFirst() {
    Waiting first = std::move(waiting_.front());
    waiting_.erase(waiting_.begin());
    return first;
}
