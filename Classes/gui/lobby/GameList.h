#pragma once

#include <memory>
#include <vector>

#include "engine/widgets/ListView.h"

// The strip of tiles in the hall, one for each game that this player can choose.
class GameList : public Node {
public:
    static std::shared_ptr<GameList> create() { return make<GameList>(); }
    void init();

    void initListGame();  // once the account is known; later it changes nothing
    void onTouch(int index);

private:
    std::vector<int> games_;  // as shown
    std::shared_ptr<ListView> strip_;
};
