#pragma once

#include <array>
#include <memory>

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

// The bowl: four coins on a dish under it, and on top of it the clock of the bets.
class XocDia : public Node {
public:
    static std::shared_ptr<XocDia> create() { return make<XocDia>(); }
    void init();

    void xocdia();                // closes, is shaken, and counts the time to bet
    void cover();                 // closed at once, without a clock
    void countDown(int seconds);  // the first number stands for two seconds
    void mobat(int redCoins);     // it is lifted out of the window

    int reading() const { return clock_->visible() ? reading_ : 0; }  // of the clock; 0: there is none
    int redCoins() const;                                             // that can be seen

private:
    void rest();
    // The clock comes after `wait` seconds and goes after `seconds` more; it begins with `first`.
    void startClock(int first, double seconds, double wait = 0);
    void show(int reading);

    std::shared_ptr<Sprite> dish_, bowl_, clock_;
    std::shared_ptr<Label> number_;
    std::array<std::shared_ptr<Sprite>, 4> coins_;
    int reading_ = 0;
};
