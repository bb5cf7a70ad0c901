#pragma once

#include <memory>

#include "engine/scene/Node.h"
#include "rules/Dice.h"

// A cup that rests small in the upper left corner, and comes to the middle to be shaken or opened. It is to
// be put into a node that lies on the window.
class DiceCup : public Node {
public:
    static std::shared_ptr<DiceCup> create() { return make<DiceCup>(); }
    void init();

    void onShakeCup();
    void onShowCup(const rules::Dice& dice);

private:
    void close();
    ActionPtr goHome(double seconds) const;

    Vec2 home_;
    std::shared_ptr<Node> bottom_, top_;
};
