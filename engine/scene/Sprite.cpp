/*
 * Builds the quads of a picture, stretched over the node's box or repeated across it, and draws
 * them. draw() keeps the quads until the look's version changes; addTo() checks that there is a
 * picture and applies the mirroring before it calls build(), which relies on both.
 */
#include "engine/scene/Sprite.h"

#include <algorithm>
#include <utility>

void Sprite::setPicture(PicturePtr picture) {
    picture_ = std::move(picture);
    setSize(picture_ ? picture_->size : Size{});
}

void Sprite::build(Quads& quads, const Affine& place) const {
    const Size whole = size(), tile = picture_->size;
    // Tiles smaller than one unit are stretched instead: with a size of 0 the loops below would
    // never end.
    if (!tiled_ || tile.width < 1 || tile.height < 1) {
        addPicture(quads, place, {0, 0, whole.width, whole.height}, *picture_,
                   {0, 0, tile.width, tile.height}, look().color);
        return;
    }
    // From the upper left, the way pictures run.
    for (float top = whole.height; top > 0; top -= tile.height) {
        for (float left = 0; left < whole.width; left += tile.width) {
            // The last column and row are cut, not squeezed: a box 250 wide with tiles of 100 gets
            // 100, 100 and 50.
            const float width = std::min(tile.width, whole.width - left), height = std::min(tile.height, top);
            addPicture(quads, place, {left, top - height, width, height}, *picture_, {0, 0, width, height},
                       look().color);
        }
    }
}

void Sprite::addTo(Quads& quads, const Affine& place) const {
    if (!picture_) return;
    // Mirroring turns x into -x; the shift by the width brings the picture back over its own box.
    const Affine flip{
        flippedX_ ? -1.f : 1.f,         0, 0, flippedY_ ? -1.f : 1.f, flippedX_ ? size().width : 0.f,
        flippedY_ ? size().height : 0.f};
    build(quads, place * flip);
}

void Sprite::draw(Canvas& canvas) {
    if (!picture_) return;
    if (drawn_ != look().version) {
        drawn_ = look().version;
        quads_.clear();
        addTo(quads_, look().place);
    }
    canvas.quads(quads_, *picture_->texture, blend_);
}
