#pragma once

#include "gui/velo/MenuPopup.h"

// The other games on a board. It goes when one of them has opened.
class MoreGameView : public MenuPopup {
public:
    static constexpr int shownTag = 123666;

    static std::shared_ptr<MoreGameView> create() { return make<MoreGameView>(); }
    void init();
};
