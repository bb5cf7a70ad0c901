#pragma once

#include <array>
#include <memory>

#include "gui/dummy/Layout.h"

// The floor and the table on it, whose quarters light up for the player on turn.
class DummyFelt : public Node {
public:
    void init(const DummyLayout& layout);
    void light(int place);  // and no other; what is no place darkens all

private:
    std::array<std::shared_ptr<Sprite>, DummyLayout::places> lights_;
};
