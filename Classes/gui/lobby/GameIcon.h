#pragma once

#include "engine/widgets/Button.h"

// A game's tile, with a ring of light that goes from one tile to the next.
class GameIcon : public Button {
public:
    static std::shared_ptr<GameIcon> create(int game) { return make<GameIcon>(game); }
    void init(int game);

    void setAnimIcon(int index, int count);  // of the tiles; without it there is no ring
};
