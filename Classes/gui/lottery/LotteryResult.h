#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Label.h"

// The latest draw: its date, and 27 numbers in a table of eight prizes.
class LotteryResult : public Node {
public:
    void init();
    void reload(const std::string& date, const std::string& numbers);  // each number followed by ";"

private:
    void addCells(float y, int count);

    std::shared_ptr<Label> title_;
    std::vector<std::shared_ptr<Label>> cells_;  // the jackpot first
};
