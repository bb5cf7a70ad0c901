#pragma once

#include <memory>

#include "engine/widgets/Button.h"

// Phom's moves, in a column at the right edge. Those that are offered stand packed from the bottom up.
class TaLaGameBtn : public Node {
public:
    struct Offered {
        bool sort = false, discard = false, layDown = false, layOff = false;
    };

    void init();
    void show(const Offered& offered);

    std::shared_ptr<Button> sort, discard, layDown, layOff;
};
