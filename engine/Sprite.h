#pragma once

#include <string>

#include "engine/Canvas.h"
#include "engine/Node.h"
#include "engine/Picture.h"

// A node that shows a picture. Its size is the picture's; a new picture keeps scale, tint and running
// actions.
class Sprite : public Node {
public:
    static std::shared_ptr<Sprite> create(const std::string& path) { return make<Sprite>(path); }
    static std::shared_ptr<Sprite> create(PicturePtr picture) { return make<Sprite>(std::move(picture)); }
    static std::shared_ptr<Sprite> fromFrame(const std::string& name) {
        return create(Pictures::frame(name));
    }

    void init(const std::string& path) { init(Pictures::get(path)); }
    void init(PicturePtr picture);

    const PicturePtr& picture() const { return picture_; }
    void setPicture(const std::string& path) { setPicture(Pictures::get(path)); }
    virtual void setPicture(PicturePtr picture);
    void setPart(Rect fromUpperLeft);  // shows only this much of it
    // Repeats the picture over the box instead of stretching it.
    void setTiled(bool tiled);

    bool flippedX() const { return flippedX_; }
    void setFlippedX(bool flipped);
    bool flippedY() const { return flippedY_; }
    void setFlippedY(bool flipped);
    void setBlend(Blend blend);

protected:
    void draw(Canvas& canvas) override;

private:
    PicturePtr picture_;
    Blend blend_ = Blend::Normal;
    bool tiled_ = false;
    bool flippedX_ = false;
    bool flippedY_ = false;
    Quads quads_;  // as last drawn
    unsigned drawn_ = 0;
};
