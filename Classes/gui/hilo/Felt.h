#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Sprite.h"
#include "rules/Bets.h"

// The felt with its 29 fields printed on it, and the lights that show on them.
class HiloFelt : public Node {
public:
    void init();
    static Rect box(int field);  // in the window

    void flash(int field);                       // it was touched
    void light(const rules::Bets& bets);         // these fields, and no others
    void frame(const std::vector<int>& fields);  // they have won: they blink for a while, and no others do
    const std::vector<int>& framed() const { return framed_; }
    void showOdds();

private:
    std::vector<std::shared_ptr<Sprite>> lights_;
    std::shared_ptr<Node> frames_;
    std::vector<int> framed_;
};
