#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Picture.h"

enum class Blend : std::uint8_t { Normal, Add, Multiply, Replace };

struct Vertex {
    float x, y;    // scene
    float u, v;    // of the texture
    float mu, mv;  // of the mask that cuts the picture out
    Color color;
};

// Quads of one node, kept by it until it looks different: corners lower left, lower right, upper right, upper
// left.
using Quads = std::vector<Vertex>;

// Collects what a frame shows and draws neighbours with the same texture and blend mode in one call.
class Canvas {
public:
    virtual ~Canvas() = default;
    virtual void quads(const Quads& quads, const Texture& texture, Blend blend) = 0;
};
