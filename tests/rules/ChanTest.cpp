/*
 * Checks how a hand of Chan cards is put in order, how a winner's cards are shown and how
 * declarations are pressed on and off.
 */
#include <gtest/gtest.h>

#include "rules/Chan.h"

namespace {

using namespace rules::chan;
using rules::Codes;

TEST(ChanRules, AHandLiesInIdenticalPairsMixedPairsTriplesAndSingles) {
    // Four codes in a row are alike and 32 make a suit. So 5 and 37 share a rank in two suits, and
    // 13, 45 and 77 in three. Codes such as 0, 101 and -1 are dropped.
    const std::pair<Codes, Codes> cases[]{
        {{81, 9, 77, 1, 45, 37, 5, 13, 2}, {1, 2, 5, 37, 13, 45, 77, 9, 81}},
        {{3, 33, 2, 1}, {1, 2, 3, 33}},  // of three alike one is left over
        {{97, 4, 3, 98, 2, 1}, {1, 2, 3, 4, 97, 98}},
        {{97, 0, 101, -1, 29}, {29, 97}},
    };
    for (const auto& [hand, order] : cases) EXPECT_EQ(sorted(hand), order);
}

TEST(ChanRules, ACardHasThreeFellows) {
    EXPECT_EQ(fellows(6), (std::array{5, 7, 8}));
    EXPECT_EQ(fellows(97), (std::array{98, 99, 100}));
    EXPECT_EQ(fellows(4), (std::array{1, 2, 3}));
}

TEST(ChanRules, TheLastPairOrCardOfAWinnerLiesAlone) {
    using Rows = std::array<Codes, 3>;
    // The order given matters: the last two cards form the third row, or the last one if the count
    // is odd.
    EXPECT_EQ(winningRows(Codes{5, 37, 1, 2, 9, 10}), (Rows{Codes{1, 2}, Codes{5, 37}, Codes{9, 10}}));
    EXPECT_EQ(winningRows(Codes{1, 2, 9}), (Rows{Codes{1, 2}, Codes{}, Codes{9}}));
    EXPECT_EQ(winningRows({}), Rows{});
}

TEST(ChanRules, DeclarationsGoOnAndOffAndTwoOfThemDouble) {
    // leo stands as 17, a second press makes it 18 and a third takes it off. Four presses of tom
    // leave the same as one.
    const std::pair<Declared, Declared> cases[]{
        {{1, tom, 1}, {19}},
        {{leo, leo}, {18}},
        {{leo, leo, leo}, {}},
        {{leo, 3, leo}, {3, 18}},
        {{tom, tom, 3, tom, tom}, {3, 19}},
        {{16, leo, 16}, {17}},
    };
    for (const auto& [presses, expected] : cases) {
        Declared declared;
        for (const int one : presses) toggle(declared, one);
        EXPECT_EQ(declared, expected);
    }
}

}  // namespace
