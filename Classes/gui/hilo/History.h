#pragma once

#include <array>
#include <deque>
#include <memory>
#include <vector>

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "rules/Dice.h"

// The last throws: their totals on a strip, and their dice on a panel that a touch draws out from behind it.
// It stands on its lower left corner.
class HiloHistories : public Node {
public:
    static std::shared_ptr<HiloHistories> create() { return make<HiloHistories>(); }
    void init();

    void set(const std::vector<rules::Dice>& throws);  // the newest last, in place of all there were
    void addHistory(const rules::Dice& dice);

    std::vector<int> totals() const;
    bool isOpen() const { return open_; }

private:
    struct Set {
        std::shared_ptr<Label> total;
        std::array<std::shared_ptr<Sprite>, 3> dice;
    };
    void addTotals();
    void addSets();
    bool touched(Vec2 point);
    void remember(const rules::Dice& dice);
    void show();

    std::deque<rules::Dice> throws_;
    std::shared_ptr<Sprite> strip_, newest_, panel_, arrow_;
    std::array<std::shared_ptr<Label>, 22> totals_;  // the oldest first
    std::array<Set, 12> sets_;                       // the newest first
    bool open_ = false;
};
