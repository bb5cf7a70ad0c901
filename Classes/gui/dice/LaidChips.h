#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/scene/Sprite.h"

// What one seat has lying on the felt. It only shows his bets: no gold is counted here.
class LaidChips {
public:
    struct Chip {
        int field;
        std::shared_ptr<Sprite> sprite;
    };

    // A new chip in the layer, for the game to send on its way.
    Sprite& lay(Node& layer, int field, const PicturePtr& picture, Vec2 from);
    void takeBack(Vec2 seat, double seconds);
    void clear();  // at once
    // To be paid out: whoever takes them sees them off the table.
    std::vector<Chip> release() { return std::exchange(chips_, {}); }
    void keep(Chip chip) { chips_.push_back(std::move(chip)); }

    const std::vector<Chip>& all() const { return chips_; }

private:
    std::vector<Chip> chips_;
};
