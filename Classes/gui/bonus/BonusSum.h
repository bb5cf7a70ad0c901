#pragma once

#include <array>
#include <string>

#include "util/Screens.h"

// What stands on the board after a spin: ( wheel + friends + days ) x rank = gold
namespace BonusSum {

struct Style {
    std::array<std::string, 5> headings;
    const char* font;
    int size;     // headings are smaller, signs and amounts larger
    float level;  // of the sum, as a part of the board's height
    float plusDrop = 0, amountDrop = 0;
};
void write(Node& board, const DailyWheel::Result& result, const Style& style);

void addShareBox(Node& board, const std::shared_ptr<Node>& box, float scale, const std::string& caption,
                 const char* font, float gap);

}  // namespace BonusSum
