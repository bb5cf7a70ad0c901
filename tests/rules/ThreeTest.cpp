/*
 * Checks the naming and counting of hands of up to three cards in three games. Picked cases show
 * where the games differ, and full counts over the deck, worked out by hand, catch hands that fall
 * under two names. Code 1 is a two for lieng and pokdeng but an ace for payPock.
 */
#include <gtest/gtest.h>

#include <array>

#include "rules/Three.h"

using namespace rules;

namespace {

using Codes = std::vector<int>;

TEST(Three, Names) {
    const struct {
        Codes codes;
        ThreeHand lieng, pokdeng;
    } cases[] = {
        {{10, 24, 38}, ThreeHand::Run, ThreeHand::Run},            // J Q K
        {{10, 11, 12}, ThreeHand::Run, ThreeHand::StraightFlush},  // of one suit
        {{10, 23, 11}, ThreeHand::Faces, ThreeHand::Faces},        // J J Q
        {{13, 24, 12}, ThreeHand::Run, ThreeHand::Run},            // A Q K
        {{15, 13, 1}, ThreeHand::Run, ThreeHand::Run},             // 3 A 2
        {{12, 26, 1}, ThreeHand::Points, ThreeHand::Points},       // K A 2
        {{12, 25, 38}, ThreeHand::Alike, ThreeHand::Alike},        // K K K
        {{1, 6, 8}, ThreeHand::Points, ThreeHand::Flush},          // 2 7 9
        {{10, 25}, ThreeHand::Faces, ThreeHand::Faces},
        {{6, 19}, ThreeHand::Points, ThreeHand::Points},
        {{}, ThreeHand::Points, ThreeHand::Points},
    };
    // The two games share one enum, but liengHand does not tell suits apart: three neighbours of
    // one suit are a Run there and a StraightFlush in pokdeng.
    for (const auto& c : cases) {
        EXPECT_EQ(liengHand(c.codes), c.lieng) << testing::PrintToString(c.codes);
        EXPECT_EQ(pokdengHand(c.codes), c.pokdeng) << testing::PrintToString(c.codes);
    }
}

TEST(Three, EveryHandOfADeck) {
    // Indexed by the value of ThreeHand. The last two places, Flush and StraightFlush, stay 0 for
    // lieng.
    std::array<int, 6> lieng{}, pokdeng{};
    for (int a = 1; a <= 52; ++a)
        for (int b = 1; b < a; ++b)
            for (int c = 1; c < b; ++c) {
                ++lieng[static_cast<int>(liengHand(Codes{a, b, c}))];
                ++pokdeng[static_cast<int>(pokdengHand(Codes{a, b, c}))];
            }
    // 12 runs of 64, 13 ranks of 4, 4 suits of 286; pairs of faces beside another, 3 × 6 × 8.
    EXPECT_EQ(lieng, (std::array{22'100 - 768 - 52 - 144, 144, 768, 52, 0, 0}));
    // Of the 768 runs 48 are of one suit, which leaves 720. Those 48 are also among the 4 × 286 =
    // 1'144 hands of one suit, which leaves 1'096 as Flush.
    EXPECT_EQ(pokdeng, (std::array{22'100 - 720 - 52 - 1'144 - 144, 144, 720, 52, 1'096, 48}));
}

TEST(Three, PayPock) {
    const struct {
        Codes codes;
        PayPockHand hand;
    } cases[] = {
        {{11, 12}, PayPockHand::SuitedNeighbours},
        {{11, 13}, PayPockHand::Suited},
        {{11, 24}, PayPockHand::Faces},
        {{1, 14}, PayPockHand::Aces},
        {{10, 23}, PayPockHand::Pair},
        {{1, 2}, PayPockHand::SuitedNeighbours},
        {{13, 1}, PayPockHand::Suited},
        {{22, 39}, PayPockHand::Points},
        {{11}, PayPockHand::Points},
    };
    // An ace is low here, so A 2 are neighbours and K A are not. A pair of faces counts as Faces,
    // not as Pair.
    for (const auto& c : cases) EXPECT_EQ(payPockHand(c.codes), c.hand) << testing::PrintToString(c.codes);

    // Of the 78 pairs 6 are aces and 18 are faces, which leaves 54 as Pair. The other 54 are the
    // Faces, with those 18 among them.
    std::array<int, 6> all{};
    for (int a = 1; a <= 52; ++a)
        for (int b = 1; b < a; ++b) ++all[static_cast<int>(payPockHand(Codes{a, b}))];
    // Of one suit 4 × 78, 48 of them neighbours; two faces of two suits 9 × 12 / 2.
    EXPECT_EQ(all, (std::array{1'326 - 54 - 264 - 48 - 54 - 6, 54, 264, 48, 54, 6}));
}

TEST(Three, Points) {
    // Only the last digit of the sum counts. Faces add nothing to it and an ace adds one: 5 + 0 +
    // 1 = 6.
    EXPECT_EQ(points(decks::lieng, Codes{4, 12, 13}), 6);  // 5 K A
    EXPECT_EQ(points(decks::lieng, Codes{9, 10, 11}), 0);  // 10 J Q
    EXPECT_EQ(points(decks::pokdeng, Codes{8, 21}), 8);    // 9 9
    EXPECT_EQ(points(decks::payPock, Codes{7, 21}), 5);    // 7 8
    EXPECT_EQ(points(decks::payPock, Codes{1, 22}), 0);    // A 9
}

}  // namespace
