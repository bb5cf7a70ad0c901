#pragma once

#include <functional>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/scene/Action.h"

// What nodes can do. Times are in seconds; a step takes its start values when its turn comes.
//   badge->run(sequence(delay(4), fadeOut(1), removeSelf()));

// Absolute and relative moves may run side by side: the relative ones add to the others. Of several absolute
// ones the latest has the node.
IntervalPtr moveTo(double seconds, Vec2 position);
IntervalPtr moveBy(double seconds, Vec2 way);
IntervalPtr jumpTo(double seconds, Vec2 position, float height, int jumps = 1);
IntervalPtr jumpBy(double seconds, Vec2 way, float height, int jumps = 1);

IntervalPtr scaleTo(double seconds, float scale);
IntervalPtr scaleTo(double seconds, float x, float y);
IntervalPtr scaleBy(double seconds, float factor);

IntervalPtr rotateBy(double seconds, float degrees);
IntervalPtr rotateTo(double seconds, float degrees);  // the shorter way round
IntervalPtr spinTo(double seconds,
                   float degrees);  // drops whole turns first, then plainly: 2520 is seven turns
IntervalPtr turnBy(double seconds, float degrees);  // about the vertical axis, as a card is turned over
IntervalPtr turnTo(double seconds, float degrees);

IntervalPtr fadeTo(double seconds, int opacity);
IntervalPtr fadeIn(double seconds);
IntervalPtr fadeOut(double seconds);
IntervalPtr tintTo(double seconds, Color color);
IntervalPtr blink(double seconds, int times);  // and then as it was before

// Any value that an own setter takes.
IntervalPtr change(double seconds, float from, float to, std::function<void(float)> set);

IntervalPtr delay(double seconds);
ActionPtr call(std::function<void()> what);
ActionPtr place(Vec2 position);
ActionPtr showSelf();
ActionPtr hideSelf();
ActionPtr removeSelf();

ActionPtr sequence(std::vector<ActionPtr> steps);
ActionPtr together(std::vector<ActionPtr> steps);
template <class... Steps>
ActionPtr sequence(ActionPtr first, Steps... rest) {
    return sequence(std::vector<ActionPtr>{std::move(first), std::move(rest)...});
}
template <class... Steps>
ActionPtr together(ActionPtr first, Steps... rest) {
    return together(std::vector<ActionPtr>{std::move(first), std::move(rest)...});
}
ActionPtr repeat(int times, ActionPtr round);
ActionPtr forever(ActionPtr round);  // a round that takes no time runs once a frame
