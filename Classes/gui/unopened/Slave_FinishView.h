#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>

#include "engine/scene/Sprite.h"

class WebPicture;

// One player's column of the board: picture, name, title and points of each half, their sum, and his gold.
class PlayerViewFinish : public Node {
public:
    struct Result {
        std::string name;
        std::array<int, 2> titles, points;
        std::int64_t gold;
    };
    void init(int slot, const Result& result);
    void loadAvatar(const std::string& address);

private:
    std::shared_ptr<WebPicture> avatar_;
};

// A board that sums up a game of Slave, a column for each of four players. Nothing under it can be touched.
// The table doesn't open it.
class Slave_FinishView : public Layer {
public:
    static std::shared_ptr<Slave_FinishView> create() { return make<Slave_FinishView>(); }
    void init();

    // Slots 1 to 4, from the left; null for any other.
    std::shared_ptr<PlayerViewFinish> initPlayerViewFinish(int slot, const PlayerViewFinish::Result& result);

private:
    std::shared_ptr<Sprite> board_;
};
