#pragma once

#include <string>

#include "engine/scene/Node.h"

class SeatView;

// Where the foot of each thrown thing's burst stands: from the seat that is hit, in widths of a seat's frame.
struct Landing {
    Vec2 hand{0, -1};
    Vec2 egg{0, -0.6f};
    Vec2 bom{0, -0.7f};
    Vec2 flower{0, -0.7f};
    Vec2 water{0.15f, -0.5f};
    Vec2 tomato{0, -0.6f};
};

// Plays what players say without words: an emoticon on the own seat, or something thrown at another. It lies
// over the table and holds what is in the air, so that all of it ends with the table.
class CommonAction : public Node {
public:
    void init(const Landing& landing) { landing_ = landing; }

    // "*e1" to "*e12" and "*f0" to "*f5"; any other code shows nothing, nor does a throw without a target.
    void showAction(SeatView& sender, const SeatView* target, const std::string& code);

private:
    struct Item;
    void toss(const Item& item, const SeatView& sender, const SeatView& target);

    Landing landing_;
};
