#pragma once

#include <memory>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Geometry.h"

class Node;

// What a finger would meet at each point of a scene, at one moment.
class TouchMap {
public:
    struct Thing {
        Rect box;  // in the scene
        std::weak_ptr<const Node> node;
        std::size_t meaning = 0;
        bool takesPresses = false;  // or it only lies there, as the felt, a plain panel and a shade do

        bool operator==(const Thing& other) const;
    };

    TouchMap(const Node& scene, Time now);

    Time time() const { return time_; }
    const Thing& at(Vec2 point) const;                 // in front
    bool holds(const Thing& thing, Vec2 point) const;  // there, though others may lie in front of it

private:
    void add(const Node& node, const Affine& above, Rect window, std::size_t row);

    Time time_;
    std::vector<Thing> things_;  // front first; the scene comes last
};
