#pragma once

#include <cstdint>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Texture.h"

struct Picture;

enum class Blend : std::uint8_t { Normal, Add, Multiply, Replace };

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

// Collects what a frame shows and draws neighbours with the same texture and blend mode in one call.
class Canvas {
public:
    virtual ~Canvas() = default;
    virtual void quads(const Quads& quads, const Texture& texture, Blend blend = Blend::Normal) = 0;
    virtual void fill(const Quads& quads, Blend blend = Blend::Normal) = 0;  // plain colours
};
