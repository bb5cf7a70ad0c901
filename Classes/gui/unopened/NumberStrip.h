#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/widgets/TableView.h"

// A strip of numbers, of which one is chosen: stakes, or seats. It stands on its lower left corner.
class NumberStrip : public TableView {
public:
    void init(std::vector<std::string> labels, int chosen);
    std::function<void()> onTouchItem;

    int chosen() const { return chosen_; }
    void dimBelow(int first);  // those before it take no touch, and a choice among them moves up to it

private:
    std::vector<std::string> labels_;
    int chosen_ = 0;
    int firstAllowed_ = 0;
};
