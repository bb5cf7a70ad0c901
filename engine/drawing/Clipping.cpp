/*
 * Splits convex polygons at the edges of a clip's box. An Opening keeps the map from the scene to
 * the unit square of its box. In that square cut measures how far each corner lies inside one
 * edge, leaves the inner piece in shape and returns the rest.
 */
#include "engine/drawing/Clipping.h"

#include <algorithm>
#include <cmath>

namespace {

Corner between(const Corner& a, const Corner& b, float part) {
    const auto mix = [part](float from, float to) { return from + (to - from) * part; };
    const auto tone = [&](std::uint8_t from, std::uint8_t to) {
        return static_cast<std::uint8_t>(std::lround(mix(from, to)));
    };
    return {mix(a.x, b.x),
            mix(a.y, b.y),
            mix(a.u, b.u),
            mix(a.v, b.v),
            mix(a.maskU, b.maskU),
            mix(a.maskV, b.maskV),
            {tone(a.color.r, b.color.r), tone(a.color.g, b.color.g), tone(a.color.b, b.color.b),
             tone(a.color.a, b.color.a)}};
}

}  // namespace

Opening::Opening(const Clip& clip) {
    // The unit square's (0, 0) goes to (0, height) in the box and its (1, 1) to (width, 0), as y
    // points up there.
    const Affine unit = clip.place * Affine{clip.size.width, 0, 0, -clip.size.height, 0, clip.size.height};
    toBox_ = unit.inverse();
}

Polygon Opening::cut(Polygon& shape, int edge) const {
    float inside[Polygon::most];
    float least = 0, most = 0;
    for (int i = 0; i < shape.count; ++i) {
        const Vec2 at = inBox(shape.corners[i]);
        const float along = edge < 2 ? at.x : at.y;
        inside[i] = edge % 2 ? 1 - along : along;
        least = std::min(least, inside[i]);
        most = std::max(most, inside[i]);
    }
    Polygon off;
    if (least == 0) return off;
    if (most == 0) {
        std::swap(off, shape);
        return off;
    }
    Polygon kept;
    for (int i = 0; i < shape.count; ++i) {
        const int next = (i + 1) % shape.count;
        const Corner& corner = shape.corners[i];
        // A corner right on the edge belongs to both pieces, so no crossing is computed for it.
        if (inside[i] >= 0) kept.add(corner);
        if (inside[i] <= 0) off.add(corner);
        if (inside[i] * inside[next] >= 0) continue;
        // Distances of 0.25 and -0.75 put the new corner a quarter of the way along.
        const Corner edge = between(corner, shape.corners[next], inside[i] / (inside[i] - inside[next]));
        kept.add(edge);
        off.add(edge);
    }
    shape = kept;
    return off;
}
