#pragma once

#include "engine/drawing/Canvas.h"

// What the graphics card gets, without one: only our own work counts.
struct NoCanvas : Canvas {
    void quads(const Quads&, const Texture&, Blend) override {}
    void fill(const Quads&, Blend) override {}
    void push(const Clip&) override {}
    void pop() override {}
};
