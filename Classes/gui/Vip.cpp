/*
 * Works out from gold and level whether a player has the frame, how full a star is and how small
 * the gold label gets.
 */
#include "gui/Vip.h"

#include <algorithm>

bool checkVip(std::int64_t gold, int vipLevel) {
    constexpr struct {
        std::int64_t gold;
        int vipLevel;
    } enough[]{{3'000'000, 0}, {2'000'000, 3}, {1'500'000, 4}, {1'000'000, 5}, {500'000, 6}};
    // Less gold needs a higher level: 2'000'000 is enough from level 3, and from level 7 gold
    // doesn't matter.
    return vipLevel >= 7 || std::ranges::any_of(enough, [&](const auto& both) {
               return gold >= both.gold && vipLevel >= both.vipLevel;
           });
}

const char* vipStar(int vipLevel, int star) {
    // At level 5, stars 0 and 1 are full, star 2 has one level left and is half, and the rest are
    // empty.
    const int levels = vipLevel - 2 * star;
    return levels >= 2 ? "img/star.png" : levels == 1 ? "img/star1.png" : "img/star0.png";
}

float goldScale(std::int64_t gold) {
    return gold >= 1'000'000'000 ? 0.5f : gold >= 100'000'000 ? 0.56f : 0.67f;
}
