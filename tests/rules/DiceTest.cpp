/*
 * Checks how bets are read from text, which fields three dice win and what those fields pay.
 */
#include <gtest/gtest.h>

#include "rules/Bets.h"
#include "rules/Dice.h"

using namespace rules;

TEST(Bets, AreReadInPairsAndMergedByField) {
    EXPECT_EQ(readBets("7", "1000"), (Bets{{7, 1000}}));
    // Field 3 has no amount and falls away.
    EXPECT_EQ(readBets("7;28;3;", "1000;500;"), (Bets{{7, 1000}, {28, 500}}));
    // An empty or unreadable part becomes 0, and an amount too large to read becomes mostGold.
    EXPECT_EQ(readBets("1;x;3", ";5;99999999999999999999"), (Bets{{1, 0}, {0, 5}, {3, mostGold}}));
    EXPECT_EQ(merged({{7, 1000}, {28, 500}, {7, 2000}}), (Bets{{7, 3000}, {28, 500}}));
}

TEST(Dice, FieldsWinByFacesTotalsAndTriples) {
    // The field of a total is the total plus 3: 2 + 3 + 5 wins 13. A triple wins 21 and also 21
    // plus its face. One impossible die makes the whole throw win nothing.
    const std::pair<Dice, std::vector<int>> cases[]{{{1, 1, 1}, {1, 21, 22, 28}},
                                                    {{6, 6, 6}, {6, 21, 27, 29}},
                                                    {{2, 3, 5}, {2, 3, 5, 13, 28}},
                                                    {{4, 4, 5}, {4, 5, 16, 29}},
                                                    {{0, 4, 4}, {}},
                                                    {{7, 1, 1}, {}}};
    for (const auto& [dice, fields] : cases) EXPECT_EQ(winningFields(dice), fields);
}

TEST(Dice, RareFieldsPayMore) {
    std::vector<int> odds;
    for (int total = 4; total <= 17; ++total) odds.push_back(oddsOfTotal(total));
    EXPECT_EQ(odds, (std::vector{64, 32, 18, 12, 8, 6, 6, 6, 6, 8, 12, 18, 32, 64}));
    // A face pays once for each die that shows it.
    EXPECT_EQ(hiloPays(4, {4, 4, 5}), 2);
    // Field 9 is the total 6, which pays 18 as in the list above.
    for (const auto& [field, pays] :
         {std::pair{2, 3}, {9, 18}, {21, 30}, {23, 180}, {28, 1}, {0, 0}, {30, 0}})
        EXPECT_EQ(hiloPays(field, {2, 2, 2}), pays) << field;
}
