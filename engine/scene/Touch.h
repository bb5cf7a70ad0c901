#pragma once

#include <functional>
#include <memory>

#include "engine/base/Geometry.h"

struct Touch {
    Vec2 point;  // all in the scene
    Vec2 start;
    Vec2 previous;
    Vec2 way() const { return point - previous; }
};

// Touches go to the front first: children before their parent, in drawing order. Who claims a touch gets the
// rest of it.
struct TouchListener {
    std::function<bool(const Touch&)>
        began;  // claims it with true; none: claims what falls on the node's box
    std::function<void(const Touch&)> moved;
    std::function<void(const Touch&)> ended;
    std::function<void(const Touch&)> cancelled;  // none: ended is not called either
    bool swallows = true;                         // hides a claimed touch from what lies behind
    bool overhears = false;  // also sees touches that something inside this node has swallowed, as lists do
};

// The back key (Escape on a desktop) goes to the front one only; its release to whoever took the press.
struct BackListener {
    std::function<bool()> pressed;  // takes it with true; none: takes it
    std::function<void()> released;
};

// What a node listens to. Held by shared_ptr, so that a handler may replace itself and still finish.
struct Ears {
    std::shared_ptr<const TouchListener> touch;
    std::shared_ptr<const BackListener> back;
    std::shared_ptr<const std::function<void(Vec2)>> wheel;
};
