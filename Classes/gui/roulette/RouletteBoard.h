#pragma once

#include <functional>
#include <span>
#include <vector>

#include "engine/scene/Sprite.h"
#include "gui/roulette/RouletteBets.h"

// The betting board: tells which field was touched, and shows chips, what they cover and what has won.
class RouletteBoard : public Sprite {
public:
    using Touched = std::function<void(int field, Vec2 placeForChip)>;
    void init(Touched touched);

    void lay(const RouletteBets::Chip& chip, bool allIn);
    void layAgain(std::span<const RouletteBets::Chip> chips);
    void takeBack();  // the last chip
    void MoveChipsWin();
    void frameWinners(int number);
    void clear();

private:
    int fieldAt(Vec2 point) const;  // -1 beside and between the fields
    Sprite& addChip(int type, Vec2 place, float scale);
    void flash(int number, double in, double out);
    void showAmount(const RouletteBets::Chip& chip);

    std::vector<std::shared_ptr<Sprite>> flashes_;  // by number
    std::shared_ptr<Node> pieces_;                  // chips, amounts and frames
    std::vector<std::shared_ptr<Sprite>> chips_;    // as they were laid
};
