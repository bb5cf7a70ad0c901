#pragma once

#include <memory>

#include "engine/scene/Node.h"
#include "engine/scene/Stage.h"

// Hangs a node into another, at a place, and hands it back for what else there is to say of it.
//     put(*board, smallLabel(name), {20, 43})->setAnchor(0, 0.5f);
template <class T>
std::shared_ptr<T> put(Node& parent, std::shared_ptr<T> child, Vec2 position, int z = 0) {
    child->setPosition(position);
    parent.add(child, z);
    return child;
}

// A distance across that is meant for a window 1280 wide, in the one we have.
inline float across(float at1280) {
    return at1280 * Stage::current().size().width / 1280;
}
