/*
 * Checks the names given to poker hands in three ways: by picked examples, by counting the hands
 * of a 32-card deck, and by comparing the name of seven cards with the best name among their
 * five-card parts. In decks::poker thirteen codes make a suit, with 1 a two and 13 an ace.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <numeric>
#include <random>

#include "rules/Names.h"

using namespace rules;

namespace {

using Codes = std::vector<int>;

TEST(Names, OfTheBestFive) {
    const struct {
        Codes codes;
        PokerHand hand;
    } cases[] = {
        {{13, 1, 15, 29, 43, 21, 38}, PokerHand::None},  // A 2 3 4 5 9 K: the ace is only high
        {{9, 23, 37, 51, 13}, PokerHand::Straight},      // 10 J Q K A
        {{2, 15, 28, 7, 20, 33, 51}, PokerHand::FullHouse},
        {{13, 26, 1, 14}, PokerHand::Pair},  // two pairs are named from five cards on
        {{13, 26, 1, 14, 5}, PokerHand::TwoPairs},
        {{13, 26, 39, 52}, PokerHand::Four},
        {{}, PokerHand::None},
    };
    for (const auto& c : cases)
        EXPECT_EQ(bestHand(decks::poker, c.codes), c.hand) << testing::PrintToString(c.codes);
}

TEST(Names, EveryHandOfXiTo) {
    // Indexed by the value of PokerHand, so reordering that enum moves these counts.
    std::array<int, 9> found{};
    for (int a = 1; a <= 32; ++a)
        for (int b = 1; b < a; ++b)
            for (int c = 1; c < b; ++c)
                for (int d = 1; d < c; ++d)
                    for (int e = 1; e < d; ++e)
                        ++found[static_cast<int>(bestHand(decks::xiTo, std::array{a, b, c, d, e}))];
    // The counts add up to 201'376, the ways to take 5 cards from 32. Eight ranks hold four runs
    // of five, which gives 4 × 1'024 = 4'096 straights: 4'080 mixed and 16 of one suit.
    EXPECT_EQ(found, (std::array{53'040, 107'520, 24'192, 10'752, 4'080, 208, 1'344, 224, 16}));
}

TEST(Names, SevenCardsAreNamedByTheirBestFive) {
    std::mt19937 random(8);
    Codes deck(52);
    std::iota(deck.begin(), deck.end(), 1);
    for (int round = 0; round < 10'000; ++round) {
        // Draws seven cards without repeats. The swaps keep the deck a permutation of 1 to 52, so
        // it needs no reset between rounds.
        for (int i = 0; i < 7; ++i) std::swap(deck[i], deck[i + random() % (52 - i)]);
        const Codes seven(deck.begin(), deck.begin() + 7);
        PokerHand best = PokerHand::None;
        for (int a = 0; a < 7; ++a)
            for (int b = 0; b < a; ++b) {
                Codes five;
                for (int i = 0; i < 7; ++i)
                    if (i != a && i != b) five.push_back(seven[i]);
                // Leaving out two of seven gives 21 hands of five. std::max needs PokerHand to be
                // declared from weakest to strongest.
                best = std::max(best, bestHand(decks::poker, five));
            }
        ASSERT_EQ(bestHand(decks::poker, seven), best) << testing::PrintToString(seven);
    }
}

}  // namespace
