#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/scene/Node.h"

// The heap in the middle of the table. It lies on the window; each chip knows its value.
class PotChips : public Node {
public:
    struct Winner {
        Vec2 at;
        std::int64_t win;
    };

    void bet(Vec2 from, std::int64_t amount);
    // Each takes the chips that fit into his win, the last one also the rest. After three seconds all are
    // gone.
    void payOut(const std::vector<Winner>& winners);
    void clear();

private:
    struct Chip {
        std::shared_ptr<Node> sprite;
        int value;
    };
    std::vector<Chip> heap_;
};
