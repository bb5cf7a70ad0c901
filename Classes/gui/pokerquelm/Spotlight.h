#pragma once

#include "engine/scene/Sprite.h"

// A beam that turns about its lower end, and reaches to whose turn it is.
class Spotlight : public Sprite {
public:
    void init();

    void pointAt(Vec2 point);
    void newRound() { swings_ = false; }  // next time it is there at once
    void goOut();

private:
    bool swings_ = false;
};
