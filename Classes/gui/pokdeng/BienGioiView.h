#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Node.h"

// Five amounts, from two to ten stakes; a touch offers that side bet to the player it is named after, and
// closes it. It stands on his seat as far as the window allows.
class BienGioiView : public Node {
public:
    void init(const std::string& to, std::int64_t stake, Vec2 seat);

private:
    void sendData(std::int64_t amount);
};
