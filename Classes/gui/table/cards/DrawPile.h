#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

// The cards that are left to draw, and their number. A touch asks the server for one, whoever's turn it is,
// and goes on to what lies below.
class DrawPile : public Sprite {
public:
    struct Face {
        const char* picture = "img/card/card_back_xl.png";
        float scale = 1;  // of the picture; the number keeps its font's size
        const char* font = "fonts/normal_40.fnt";
        Color color = Color::white;
    };

    void init(const Face& face);  // hidden

    int count() const { return count_; }
    void show(int count);  // below 0: without a number
    void drawOne();        // with the last card it goes

    std::function<bool(Vec2 point)> keepsStill;  // this touch is meant for something else

private:
    int count_ = 0;
    std::shared_ptr<Label> number_;
};

// Bobs over what may be taken. Its position is its tip.
class BobbingArrow : public Sprite {
public:
    struct Face {
        const char* picture = "img/triangle.png";
        float height = 10;  // it rises in half a second
        double fall = 0.3;  // s
    };

    void init(const Face& face);  // hidden

    void pointAt(Vec2 point);
    void hide();

private:
    Face face_;
};
