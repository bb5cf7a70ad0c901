#pragma once

#include <algorithm>

#include "engine/scene/Node.h"
#include "engine/scene/Stage.h"

// How far a box must move so that neither the window's sides nor its top cut it off.
inline Vec2 wayIntoWindow(Rect box) {
    const Size window = Stage::current().size();
    return {std::max(-box.x, std::min(0.f, window.width - box.right())),
            std::min(0.f, window.height - box.top())};
}

// For a seat's marks: seats stand close to the edges.
inline void keepInWindow(Node& node) {
    node.setPosition(node.position() + wayIntoWindow(node.boundingBox()));
}
