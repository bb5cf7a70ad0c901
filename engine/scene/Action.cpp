/*
 * Turns frame time into progress for timed steps, handing back what a step does not need.
 */
#include "engine/scene/Action.h"

#include <algorithm>

void Interval::start(Node& target) {
    target_ = &target;
    passed_ = 0;
    begin();
}

bool Interval::advance(Time& time) {
    const Time step = std::min(time, length_ - passed_);
    passed_ += step;
    time -= step;
    // Length 0 ends here too, so the division below never sees it.
    if (passed_ >= length_) {
        update(1);
        return true;
    }
    const float done = static_cast<float>(static_cast<double>(passed_) / static_cast<double>(length_));
    update(curve_ ? curve_(done) : done);
    return false;
}
