#pragma once

#include <memory>
#include <utility>

// Removes a node that is only there at times, and forgets it.
template <class T>
void takeAway(std::shared_ptr<T>& node) {
    if (node) std::exchange(node, nullptr)->remove();
}
