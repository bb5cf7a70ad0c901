/*
 * Fills a layer with one quad and rebuilds its corner colours in draw only after the version of
 * its look has moved on.
 */
#include "engine/scene/ColorLayer.h"

void ColorLayer::init(Color color, Size size) {
    Layer::init();
    if (size != Size{}) setSize(size);
    setColor(color);
    setOpacity(color.a);
}

void ColorLayer::setGradient(Color top, Color bottom) {
    top_ = top;
    bottom_ = bottom;
    changed();
}

void ColorLayer::draw(Canvas& canvas) {
    if (drawn_ != look().version) {
        drawn_ = look().version;
        quads_.clear();
        addQuad(quads_, look().place, {0, 0, size().width, size().height}, {}, look().color);
        // The first two corners take the bottom colour, the last two the top one.
        for (int i = 0; i < 4; ++i) quads_[i].color = quads_[i].color * (i < 2 ? bottom_ : top_);
    }
    if (look().color.a > 0) canvas.fill(quads_);
}
