#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/drawing/Texture.h"

struct Picture;

enum class Blend : std::uint8_t { Normal, Add };

struct Vertex {
    float x, y;  // scene
    float u, v;  // pixels of the texture, from its upper left
    Color color;
};

// Four corners each: lower left, lower right, upper right, upper left. A node keeps its quads until
// look().version is another one.
using Quads = std::vector<Vertex>;

// Shows a part of a texture in a box of the node whose look().place is given. A turned part lies 90°
// clockwise in the texture.
void addQuad(Quads& quads, const Affine& place, const Rect& box, const Rect& part, Color color,
             bool turned = false);
// The same with a rectangle of a picture, from its upper left.
void addPicture(Quads& quads, const Affine& place, const Rect& box, const Picture& picture,
                const Rect& section, Color color);

// A box through which something is seen, the more the higher the alpha of the mask that is stretched over it.
struct Clip {
    Affine place;  // of the box in the scene
    Size size;
    const Texture* mask = nullptr;  // no side above 1024 pixels
    bool aroundToo = false;         // what lies outside the box is seen as well
};

// What a frame is drawn on.
class Canvas {
public:
    virtual ~Canvas() = default;
    virtual void quads(const Quads& quads, const Texture& texture, Blend blend = Blend::Normal) = 0;
    virtual void fill(const Quads& quads, Blend blend = Blend::Normal) = 0;  // plain colours

    // For what follows, until it is taken back. Of masks inside one another the innermost counts; the boxes
    // all do.
    virtual void push(const Clip& clip) = 0;
    virtual void pop() = 0;
};
