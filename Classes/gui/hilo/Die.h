#pragma once

#include <memory>

#include "engine/scene/Sprite.h"

// A blank die with a face on it. A number that no die has leaves it blank.
class Die : public Sprite {
public:
    void init(int number);
    void show(int number);

private:
    std::shared_ptr<Sprite> face_;
};
