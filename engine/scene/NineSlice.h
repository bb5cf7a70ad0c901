#pragma once

#include "engine/scene/Sprite.h"

// A picture whose corners keep their size while its middle stretches. Corners are a third of the picture each
// way unless told otherwise. A new picture keeps the box.
class NineSlice : public Sprite {
public:
    static std::shared_ptr<NineSlice> create(const std::string& path, Size size = {}) {
        return make<NineSlice>(Pictures::get(path), size);
    }
    static std::shared_ptr<NineSlice> create(PicturePtr picture, Size size = {}) {
        return make<NineSlice>(std::move(picture), size);
    }
    void init(PicturePtr picture, Size size);
    using Sprite::setPicture;
    void setPicture(PicturePtr picture) override;
    void setMiddle(Rect fromUpperLeft);  // what stretches

protected:
    void build(Quads& quads, const Affine& place) const override;

private:
    Rect middle_;
};
