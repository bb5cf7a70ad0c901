#pragma once

#include <vector>

#include "engine/scene/Sprite.h"

// Up to five numbers that the wheel has shown, the oldest first.
class LastNumbers : public Sprite {
public:
    void init() { Sprite::init("img/Roulette/bang_history.png"); }
    void makeRoom();  // a full board begins again with its last number
    void append(int number);

private:
    void write();

    std::vector<int> numbers_;
};
