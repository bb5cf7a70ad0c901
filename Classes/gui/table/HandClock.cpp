#include "gui/table/HandClock.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Stage.h"

void HandClock::init() {
    onFrame([this](float) {
        const Time now = Stage::current().clock().now();
        while (onStage() && !waiting_.empty() && waiting_.front().due <= now) takeFirst().step();
    });
}

void HandClock::show(double seconds, Step step) {
    wait(seconds, false, std::move(step));
}

void HandClock::settle(double seconds, Step step) {
    wait(seconds, true, std::move(step));
}

void HandClock::nextHand() {
    while (onStage() && !waiting_.empty())
        if (const Waiting first = takeFirst(); first.owed) first.step();
}

void HandClock::wait(double seconds, bool owed, Step step) {
    const Time due = Stage::current().clock().now() + toTime(seconds);
    waiting_.insert(std::ranges::upper_bound(waiting_, due, {}, &Waiting::due), {due, owed, std::move(step)});
}

HandClock::Waiting HandClock::takeFirst() {
    Waiting first = std::move(waiting_.front());
    waiting_.erase(waiting_.begin());
    return first;
}
