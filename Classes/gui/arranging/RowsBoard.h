#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Easing.h"
#include "gui/table/cards/Deal.h"

// The own thirteen cards, each on one of thirteen places. The order says which card has which place, and the
// cards follow it: nothing is ever read back from where one lies. The board lies unmoved on its table.
//
// While it is open and at rest, a finger drags one card onto another, and the two change places.
class RowsBoard : public Node {
public:
    std::function<CardPlace(int place)> place;  // 0 to 2, 3 to 7, 8 to 12; asked whenever cards are laid
    std::function<void()> changed;              // by the player; the cards have only begun to move
    std::function<void()> rested;               // they have arrived

    void init(const CardStyle& style);

    void take(const rules::Codes& order);  // new cards, at once in their places; none: the board is empty
    // The same cards; whoever lies elsewhere moves to his place. It ends what a finger has begun.
    void lay(const rules::Codes& order, double seconds, const Curve& curve = {});
    void rearrange(const rules::Codes& order, double seconds,
                   const Curve& curve = {});  // as the player's doing
    void open(bool open);                     // closing ends a drag: the card goes home

    const rules::Codes& order() const { return order_; }
    const std::vector<CardPtr>& cards() const { return cards_; }  // by place
    bool moving() const { return moving_; }

protected:
    // --- What a finger does.
    virtual bool touched(Vec2 point);  // false: the touch is not the board's
    virtual void carried(const Touch& touch);
    virtual void dropped();
    virtual void letGo();  // nothing is held or marked any more; the cards are laid afterwards

private:
    int placeOf(const CardPtr& card) const;

    CardStyle style_{};
    rules::Codes order_;
    std::vector<CardPtr> cards_;
    Running arrival_;
    bool open_ = false, moving_ = false;
    bool fingerCounts_ = false;  // it came down on the cards as they lie now
    CardPtr held_, under_;
};
