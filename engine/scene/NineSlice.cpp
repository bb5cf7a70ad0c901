/*
 * Cuts a picture into three by three parts and fits them to the node's box, so that the corners
 * keep their size. setPicture sets the middle back to the central third, so setMiddle has to come
 * after it.
 */
#include "engine/scene/NineSlice.h"

#include <algorithm>
#include <array>
#include <utility>

void NineSlice::init(PicturePtr picture, Size size) {
    Sprite::init(std::move(picture));
    if (size != Size{}) setSize(size);
}

void NineSlice::setPicture(PicturePtr picture) {
    const Size box = size();
    // With no picture before, there is no box to restore.
    const bool first = !this->picture();
    Sprite::setPicture(std::move(picture));
    const Size whole = size();
    middle_ = {whole.width / 3, whole.height / 3, whole.width / 3, whole.height / 3};
    if (!first) setSize(box);
}

void NineSlice::setMiddle(Rect fromUpperLeft) {
    middle_ = fromUpperLeft;
    changed();
}

namespace {

// Three stretches along one way: in the picture and in the box. A box too small for its two ends shrinks
// them.
struct Cuts {
    std::array<float, 4> picture, box;
    Cuts(float whole, float from, float to, float length) : picture{0, from, to, whole} {
        // A picture 90 wide cut at 30 and 60 in a box of 40 has ends of 60, so shrink is 2/3 and
        // the cuts fall at 0, 20, 20 and 40.
        const float ends = from + whole - to, shrink = ends > length ? length / ends : 1;
        box = {0, from * shrink, length - (whole - to) * shrink, length};
    }
};

}  // namespace

void NineSlice::build(Quads& quads, const Affine& place) const {
    const Size whole = picture()->size, box = size();
    const Cuts across(whole.width, middle_.x, middle_.right(), box.width);
    const Cuts down(whole.height, middle_.y, middle_.top(), box.height);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect from{across.picture[column], down.picture[row],
                            across.picture[column + 1] - across.picture[column],
                            down.picture[row + 1] - down.picture[row]};
            // Rows count from the top, the box from its bottom: in a box 100 high, a top row of 30
            // starts at y = 70.
            const Rect to{across.box[column], box.height - down.box[row + 1],
                          across.box[column + 1] - across.box[column], down.box[row + 1] - down.box[row]};
            // Empty parts, such as the middle of a shrunken box, add no quad.
            if (from.width > 0 && from.height > 0 && to.width > 0 && to.height > 0)
                addPicture(quads, place, to, *picture(), from, look().color);
        }
    }
}
