#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Geometry.h"

class Node;

// What has lain where for the last moments. Nobody aims at what he has had no time to see: what has just
// appeared, been uncovered, moved there or got another meaning.
class LastSeen {
public:
    void look(const Node& scene, Time now);  // once a frame
    // Whether what a finger meets there is what it would have met a quarter of a second ago.
    bool hasSeen(const Node& scene, Vec2 point, Time now) const;
    void seeAll(const Node& scene);  // as if it had been there for long

private:
    struct Thing {
        Rect box;  // in the scene
        std::weak_ptr<const Node> node;
        std::size_t meaning;

        bool operator==(const Thing& other) const;
    };
    struct Look {
        Time at;
        std::vector<Thing> things;  // front first
        const Thing* thingAt(Vec2 point) const;
    };
    class Looker;

    std::deque<Look> looks_;
};
