#pragma once

#include <array>

#include "engine/drawing/Canvas.h"

// A vertex as the graphics card takes it.
struct Corner {
    float x, y;
    float u, v, maskU, maskV;  // parts of their pages
    Color color;               // multiplied by its alpha
};

// A convex piece of a quad. Every cut with an edge adds one corner at most.
struct Polygon {
    static constexpr std::size_t mostBoxes = 8;  // inside one another; what lies deeper cuts no more
    static constexpr std::size_t most = 4 + 4 * mostBoxes;
    std::array<Corner, most> corners;
    int count = 0;

    void add(const Corner& corner) { corners[count++] = corner; }
};

// A clip in force.
class Opening {
public:
    explicit Opening(const Clip& clip);

    // From (0, 0) at the upper left of the box to (1, 1).
    Vec2 inBox(const Corner& corner) const { return toBox_.apply({corner.x, corner.y}); }
    // Takes off and returns what lies beyond one of the box's four edges.
    Polygon cut(Polygon& shape, int edge) const;

private:
    Affine toBox_;
};
