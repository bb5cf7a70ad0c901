#pragma once

#include <cstdint>
#include <functional>

#include "engine/scene/Node.h"

class Button;
class NumberLabelUtil;

// The plate at the upper right, which stays while the table slides: who plays, his gold, settings and the way
// back.
class RouletteHeader : public Node {
public:
    void init(Size room, std::function<void()> leave);
    void setMoney(std::int64_t gold);
    void setButtonsEnabled(bool enabled);

private:
    std::shared_ptr<NumberLabelUtil> gold_;
    std::shared_ptr<Button> settings_, back_;
};
