#pragma once

#include <functional>
#include <vector>

#include "engine/widgets/ListView.h"

// Tiles in two rows, for all games but the current one. It takes every touch on its board.
class GameList_Velo : public Node {
public:
    void init(Rect board, std::function<void()> done);  // told when the chosen game is open

    void setData(const std::vector<int>& games);
    void setTouchEnable(bool enabled) { strip_->setTouchable(enabled); }

private:
    void choose(int game);

    std::shared_ptr<ListView> strip_;
    std::function<void()> done_;
    bool hasEffects_ = false;
};
