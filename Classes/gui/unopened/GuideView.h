#pragma once

#include <memory>

#include "engine/scene/Node.h"

// A tutorial of two pages over the screens: 1 points at the hall's first tile, 2 at the lobby's "play now".
// Nothing opens it.
class GuideView : public Node {
public:
    static std::shared_ptr<GuideView> create() { return make<GuideView>(); }
    void initMenu(int page);  // any other is empty
};
