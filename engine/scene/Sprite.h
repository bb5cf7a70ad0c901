#pragma once

#include <string>

#include "engine/drawing/Canvas.h"
#include "engine/drawing/Picture.h"
#include "engine/scene/Node.h"

// A node that shows a picture. Its size is the picture's; a new picture keeps scale, tint and running
// actions.
class Sprite : public Node {
public:
    static std::shared_ptr<Sprite> create(const std::string& path) { return make<Sprite>(path); }
    static std::shared_ptr<Sprite> create(PicturePtr picture) { return make<Sprite>(std::move(picture)); }
    static std::shared_ptr<Sprite> fromFrame(const std::string& name) {
        return create(Pictures::frame(name));
    }

    Sprite() { setAnchor(0.5f, 0.5f); }
    void init(const std::string& path) { init(Pictures::get(path)); }
    void init(PicturePtr picture) { setPicture(std::move(picture)); }

    const PicturePtr& picture() const { return picture_; }
    void setPicture(const std::string& path) { setPicture(Pictures::get(path)); }
    virtual void setPicture(PicturePtr picture);
    void setPart(Rect fromUpperLeft) { setPicture(Pictures::part(picture_, fromUpperLeft)); }
    // Repeats the picture over the box instead of stretching it.
    void setTiled(bool tiled) { set(tiled_, tiled); }

    bool flippedX() const { return flippedX_; }
    void setFlippedX(bool flipped) { set(flippedX_, flipped); }
    bool flippedY() const { return flippedY_; }
    void setFlippedY(bool flipped) { set(flippedY_, flipped); }
    void setBlend(Blend blend) { blend_ = blend; }

    void addTo(Quads& quads, const Affine& place) const;  // as it is drawn, but at that place

protected:
    void draw(Canvas& canvas) override;
    virtual void build(Quads& quads, const Affine& place) const;

private:
    void set(bool& flag, bool to) {
        flag = to;
        changed();
    }

    PicturePtr picture_;
    Blend blend_ = Blend::Normal;
    bool tiled_ = false;
    bool flippedX_ = false;
    bool flippedY_ = false;
    Quads quads_;  // as last drawn
    unsigned drawn_ = 0;
};
