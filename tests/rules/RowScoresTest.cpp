/*
 * Checks the settling of arranged hands as a list of steps, each with its points per player, and
 * the moving of cards within a hand. The first test compares both the order of the steps and the
 * sum each player ends with, so a right total reached by wrong steps still fails.
 */
#include <gtest/gtest.h>

#include "rules/Arrangement.h"
#include "rules/RowScores.h"

namespace {

using namespace rules;
using Points = std::vector<int>;

// Thirteen codes in the order front row, middle row, back row. The four hands share out the 52
// cards without a repeat.
const Codes a{49, 41, 44, 31, 20, 28, 15, 51, 22, 48, 9, 35, 23},
    b{32, 36, 11, 5, 26, 50, 46, 18, 3, 12, 29, 16, 25}, c{45, 37, 38, 8, 14, 34, 2, 21, 52, 4, 30, 17, 39},
    d{42, 43, 19, 47, 6, 10, 7, 33, 24, 27, 1, 13, 40};

}  // namespace

TEST(RowScores, EveryHandIsSetAgainstEveryOther) {
    const struct {
        const char* what;
        std::vector<RowsHand> hands;
        std::string steps;
        Points totals;
    } cases[]{
        {"one tank, two shots", {{a}, {b}, {c}, {d}}, "RRRT", {8, -7, 10, -11}},
        {"all shoot at a foul", {{a}, {b}, {c}, {d, true}}, "SRRRTTT", {9, -3, 9, -15}},
        {"a special hand collects from it too",
         {{a}, {b, false, 13}, {c}, {d, true}},
         "SRRRTT",
         {-13, 60, -17, -30}},
        {"equal special hands", {{a, false, 14}, {b, false, 14}, {c, false, 10}}, "S", {0, 50, -50}},
        {"foul and special is foul", {{a}, {b, true, 13}}, "S", {0, 0}},
        {"an unknown number", {{a}, {b, false, 77}}, "S", {0, 0}},
        {"two: neither sweep nor shot", {{c}, {d}}, "RRR", {3, -3}},
        {"a sweep of three", {{c}, {b, true}, {d, true}}, "SW", {6, -3, -3}},
        {"a sweep of four, and shots beside it", {{c}, {b}, {d}, {a, true}}, "SRRRWTT", {24, -3, -5, -16}},
    };
    for (const auto& [what, hands, steps, totals] : cases) {
        std::string taken;
        Points sums(hands.size());
        for (const RowScore& score : rowScores(hands)) {
            // Turns the kind into a letter by its value from 0 to 3, so the order of the kinds
            // matters here.
            taken += "SRWT"[score.kind];
            // Points stand in the order of the hands. What one wins another loses: the totals of
            // each case add up to zero.
            for (std::size_t i = 0; i < sums.size(); ++i) sums[i] += score.points[i];
        }
        EXPECT_EQ(taken, steps) << what;
        EXPECT_EQ(sums, totals) << what;
    }
}

TEST(Arrangement, MovedCardsLandByRankAndPushOthersToTheFreedPlaces) {
    const Codes hand{1, 14, 27, 2, 3, 4, 5, 6, 50, 45, 47, 9, 10};
    // Places 8, 9 and 10 hold 50, 45 and 47, which land as 45, 47, 50. A pushed card goes where
    // its successor came from: 27 gives way to 50 and so takes place 8.
    EXPECT_EQ(moved(hand, {8, 9, 10}, 0), (Codes{45, 47, 50, 2, 3, 4, 5, 6, 27, 1, 14, 9, 10}));
    // The target overlaps the moved places: 45 stays at 9, 50 goes to 10, and 47 fills the freed
    // place 8.
    EXPECT_EQ(moved(hand, {8, 9}, 9), (Codes{1, 14, 27, 2, 3, 4, 5, 6, 47, 45, 50, 9, 10}));
}
