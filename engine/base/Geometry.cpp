/*
 * Undoes affine maps and finds the upright box around a mapped rectangle.
 */
#include "engine/base/Geometry.h"

#include <algorithm>

Affine Affine::inverse() const {
    const float area = a * d - b * c;
    // A map that flattens everything has no inverse; each point then goes far away, where no
    // ordinary box contains it.
    if (area == 0) return {0, 0, 0, 0, -1e9f, -1e9f};
    const float by = 1 / area;  // one division is enough for every touch on every node
    return {d * by, -b * by, -c * by, a * by, (c * ty - d * tx) * by, (b * tx - a * ty) * by};
}

Rect Affine::bounds(const Rect& of) const {
    // Turning can make any corner the outermost: a 4 by 2 box turned by 90° becomes 2 by 4.
    const Vec2 corners[] = {apply({of.x, of.y}), apply({of.right(), of.y}), apply({of.x, of.top()}),
                            apply({of.right(), of.top()})};
    Vec2 low = corners[0], high = corners[0];
    for (Vec2 p : corners) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}
