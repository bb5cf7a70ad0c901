#pragma once

#include "engine/scene/Node.h"

// How a hand begins: the cards fly to four piles, one is shown on the pile of one place, and all of them turn
// until that pile lies before who begins. Then it is gone. Places: bottom, right, top, left.
class ChanOpening : public Node {
public:
    static constexpr double seconds = 2.5;  // until the table is free again

    void init(int shownCard, int shownAt, int beginsAt);
};
