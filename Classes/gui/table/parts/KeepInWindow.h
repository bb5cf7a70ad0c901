#pragma once

#include <algorithm>

#include "engine/scene/Node.h"
#include "engine/scene/Stage.h"

// Moves a seat's mark as far as the window's sides or top would cut it off: seats stand close to the edges.
inline void keepInWindow(Node& node) {
    const Rect box = node.boundingBox();
    const Size window = Stage::current().size();
    const Vec2 shift{std::max(-box.x, std::min(0.f, window.width - box.right())),
                     std::min(0.f, window.height - box.top())};
    node.setPosition(node.position() + shift);
}
