/*
 * Checks how thirteen cards are split into a front row of three and two rows of five. Exact cases
 * pin down which of several equal cards goes where. Random hands then check what must hold for any
 * layout: no row outranks the one behind it, and the cards are those of the hand. An empty result
 * means that no layout was found with the back rows asked for.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <numeric>
#include <random>

#include "rules/Arrangement.h"

using namespace rules;

namespace {

TEST(Arrangement, EqualCardsKeepTheOrderThatExchangesLeave) {
    std::vector<Card> cards = decks::mauBinh.cards(Codes{2, 41, 14});
    exchangeSort(cards, byRankAlone);
    // 2 and 41 are both threes and 14 is a two. Exchanging 2 with 14 puts it behind 41, where a
    // stable sort would give 14, 2, 41.
    EXPECT_EQ(codes(cards), (Codes{14, 41, 2}));

    const Codes hand{12, 40, 3, 4, 5, 19, 20, 21, 30, 31, 32, 44, 13};
    const RowType straight[]{RowType::Straight}, four[]{RowType::FourOfAKind};
    EXPECT_EQ(arrange(mauBinh, hand, straight), (Codes{40, 4, 5, 31, 32, 21, 12, 13, 3, 30, 44, 19, 20}));
    // The hand has three sixes and no rank with four cards.
    EXPECT_EQ(arrange(mauBinh, hand, four), Codes{});
}

TEST(Arrangement, BackRows) {
    // 2 2, 3 3 3, 4, 5 5, 9, 10, and A A A in the suits 1 to 4 from the left
    const Codes hand{1, 14, 2, 15, 28, 3, 4, 43, 8, 9, 13, 26, 39};
    const struct {
        RowType type;
        Codes row;
    } cases[] = {
        {RowType::Pair, {1, 14, 2, 3, 4}},        // the lowest pair
        {RowType::TwoPairs, {26, 13, 1, 14, 2}},  // the highest pair and the lowest
        {RowType::ThreeOfAKind, {2, 15, 28, 1, 3}},
        {RowType::Straight, {14, 28, 3, 4, 13}},  // the ace is low
        {RowType::Flush, {3, 4, 8, 9, 13}},       // the best of seven
        {RowType::FullHouse, {2, 15, 28, 1, 14}},
        {RowType::FourOfAKind, {}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(static_cast<int>(c.type));
        // takeRow cuts the row out of this copy. If it finds none, it must leave the cards as they
        // were.
        Codes rest = hand;
        EXPECT_EQ(takeRow(c.type, rest), c.row);
        EXPECT_EQ(rest.size() + c.row.size(), hand.size());
        if (c.row.empty()) {
            EXPECT_EQ(rest, hand);
        }
    }
}

TEST(Arrangement, TwoFoursOfAKindStillFillTheFrontRow) {
    // 2, and all the 3s, 5s and 9s
    const Codes hand{1, 2, 15, 28, 41, 4, 17, 30, 43, 8, 21, 34, 47};
    const RowType four[]{RowType::FourOfAKind};
    const Codes laid = arrange(mauBinh, hand, four);
    // The slices below would run past the end of an empty result.
    ASSERT_EQ(laid.size(), 13u);
    EXPECT_EQ(rowType({laid.begin(), laid.begin() + 3}), RowType::Pair);
    // If one four goes to the back with the 2, the other eight cards split into 3 + 2 here and 1 +
    // 2 in front.
    EXPECT_EQ(rowType({laid.begin() + 3, laid.begin() + 8}), RowType::FullHouse);
}

// A failed ASSERT leaves just this function, so the caller has to ask HasFatalFailure. The cards
// come by value because they are sorted for the last comparison.
void expectSound(const RowGame& game, Codes hand, Codes laid) {
    const Codes front(laid.begin(), laid.begin() + 3), middle(laid.begin() + 3, laid.begin() + 8),
        back(laid.begin() + 8, laid.end());
    ASSERT_LE(rowType(front), rowType(middle));
    ASSERT_LE(rowType(middle), rowType(back));
    if (game.byMark) {
        ASSERT_LE(mark(front), mark(middle));
        ASSERT_LE(mark(middle), mark(back));
    }
    std::ranges::sort(hand);
    std::ranges::sort(laid);
    ASSERT_EQ(laid, hand);
}

TEST(Arrangement, RandomHandsAreNeverLaidOutFoul) {
    std::mt19937 random(9);
    Codes deck(52);
    std::iota(deck.begin(), deck.end(), 1);
    auto order = backRows;
    int arranged = 0;
    for (int i = 0; i < 100'000; ++i) {
        std::ranges::shuffle(deck, random);
        std::ranges::shuffle(order, random);
        const Codes hand(deck.begin(), deck.begin() + 13);
        for (const RowGame* game : {&mauBinh, &capsaSusun}) {
            const Codes laid = arrange(*game, hand, order);
            if (laid.empty()) continue;
            ++arranged;
            expectSound(*game, hand, laid);
            if (HasFatalFailure()) return;
        }
    }
    // Two games with 100,000 hands make 200,000 tries, so fewer than one in a hundred may come
    // back empty.
    EXPECT_GT(arranged, 198'000);
}

}  // namespace
