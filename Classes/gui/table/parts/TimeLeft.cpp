/*
 * Sets the end on the stage's clock and moves it earlier by the real time of a pause: 30 seconds
 * with 10 of them paused leave 20.
 */
#include "gui/table/parts/TimeLeft.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Stage.h"

TimeLeft::TimeLeft(double seconds)
    : end_(Stage::current().clock().now() + toTime(seconds)), lastFrame_(Stage::current().wallTime()) {}

Time TimeLeft::inFrame(float seconds) {
    Stage& stage = Stage::current();
    const std::chrono::duration<double> real = stage.wallTime() - std::exchange(lastFrame_, stage.wallTime());
    if (seconds == 0) end_ -= toTime(std::max(0.0, real.count()));  // the first frame after a pause
    return end_ - stage.clock().now();
}
