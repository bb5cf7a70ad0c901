#pragma once

#include <GLES2/gl2.h>

#include <map>
#include <vector>

#include "engine/drawing/Canvas.h"
#include "engine/drawing/TexturePages.h"

// The least that could show the same quads: one array for each texture page, one plain shader, no order, no
// clipping.
class ByHand : public Canvas {
public:
    explicit ByHand(Size shown);

    void quads(const Quads& quads, const Texture& texture, Blend blend) override;
    void fill(const Quads&, Blend) override {}
    void push(const Clip&) override {}
    void pop() override {}

    void draw() const;

private:
    struct Corner {
        float x, y, u, v;
        Color color;
    };
    TexturePages pages_;
    std::map<GLuint, std::vector<Corner>> arrays_;
    GLuint program_ = 0, corners_ = 0, indices_ = 0;
};
