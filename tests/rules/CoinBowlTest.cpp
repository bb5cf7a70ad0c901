/*
 * Checks which areas win on each result of the coin bowl and which chips stand for a bet.
 */
#include <gtest/gtest.h>

#include "rules/CoinBowl.h"

using namespace rules;

TEST(CoinBowl, ResultsTellTheRedCoinsAndTheAreasThatWin) {
    std::vector<int> red, winners;
    // 0 and 7 lie outside the results and must win nothing.
    for (int result = 0; result <= 7; ++result) red.push_back(redCoins(result));
    EXPECT_EQ(red, (std::vector{0, 2, 3, 0, 1, 3, 4, 0}));
    for (int area = 0; area <= 7; ++area)
        for (int result = 0; result <= 7; ++result)
            if (winsXocDia(area, result)) winners.push_back(10 * area + result);
    // 24 means area 2 on result 4, which has one red coin.
    EXPECT_EQ(winners, (std::vector{11, 13, 16, 22, 24, 25, 33, 44, 55, 66}));
}

TEST(CoinBowl, ABetShowsItsOwnChipOrOneOfEachKind) {
    const std::vector<std::int64_t> chips{1000, 5000, 10'000, 50'000, 100'000};
    EXPECT_EQ(chipsShown(10'000, chips), (std::vector{2}));
    // These are positions in the list of chips, highest first. 100,000 fits twice, yet its 4
    // stands there once.
    EXPECT_EQ(chipsShown(250'000, chips), (std::vector{4, 3, 0}));
    EXPECT_EQ(chipsShown(100'050, chips), (std::vector{3, 0}));
    EXPECT_EQ(chipsShown(700, std::vector<std::int64_t>{100, 0, 0, 0, 0}),
              (std::vector{0}));  // a bankrupt's chips
}
