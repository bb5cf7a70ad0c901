#pragma once

#include "engine/drawing/Canvas.h"
#include "engine/scene/Node.h"

// A layer in one plain colour, or two that run into each other. As large as the window unless told otherwise.
class ColorLayer : public Layer {
public:
    static std::shared_ptr<ColorLayer> create(Color color = {0, 0, 0, 0}, Size size = {}) {
        return make<ColorLayer>(color, size);
    }
    void init(Color color = {0, 0, 0, 0}, Size size = {});

    void setGradient(Color top, Color bottom);

protected:
    void draw(Canvas& canvas) override;

private:
    Color top_, bottom_;  // times the tint
    Quads quads_;
    unsigned drawn_ = 0;
};
