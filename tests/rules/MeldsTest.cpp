#include <gtest/gtest.h>

#include <algorithm>
#include <numeric>
#include <random>

#include "rules/Melds.h"

using namespace rules;
using Melds = std::vector<Codes>;

namespace {

TEST(DummyMelds, SetsAndRuns) {
    EXPECT_TRUE(isDummySet({5, 18, 31}));
    EXPECT_TRUE(isDummySet({105, 18, 31, 44}));
    EXPECT_FALSE(isDummySet({5, 18}));
    EXPECT_TRUE(isDummyRun({13, 11, 12}));   // Q K A
    EXPECT_FALSE(isDummyRun({13, 1, 2}));    // A 2 3
    EXPECT_FALSE(isDummyRun({13, 14, 15}));  // an ace, and the next suit's 2 and 3
}

TEST(DummyMelds, WhatMayBeLaidDown) {
    const struct {
        const char* turn;
        DummyTurn now;
        Melds melds;
        bool offered;
    } cases[] = {
        {"the pile helps", {{45, 1, 20}, {43, 44, 30}}, {{43, 44, 45}}, true},
        {"no more after the draw", {{45, 1, 20}, {43, 44, 30}, true, true}, {}, false},
        {"the discards alone are nobody's", {{1, 20}, {43, 44, 45}}, {}, false},
        {"no card would be left", {{43, 44}, {45}}, {{43, 44, 45}}, false},
        {"one more comes from the pile", {{43, 44}, {45, 3}}, {{43, 44, 45}}, true},
        {"the first meld needs a discard", {{1, 2, 3, 20}, {}, true, false}, {{1, 2, 3}}, false},
        {"later ones need the draw", {{1, 2, 3, 20}, {}, false, true}, {{1, 2, 3}}, false},
        {"drawn and opened", {{1, 2, 3, 20}, {}, true, true}, {{1, 2, 3}}, true},
        {"the last three cards stay", {{1, 2, 3}, {}, true, true}, {{1, 2, 3}}, false},
        {"the last four may go", {{1, 2, 3, 4}, {}, true, true}, {{1, 2, 3, 4}}, true},
        {"a card in a set and in a run",
         {{1, 14, 27, 40, 2, 3, 9}, {}, true, true},
         {{1, 14, 27, 40}, {1, 2, 3}},
         true},
        {"those with discards come first",
         {{1, 14, 27, 8, 9, 20}, {10, 50}},
         {{8, 9, 10}, {1, 14, 27}},
         true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.turn);
        const MeldHints hints = c.now.meldHints();
        EXPECT_EQ(hints.melds, c.melds);
        EXPECT_EQ(hints.offered, c.offered);
        EXPECT_EQ(hints.takeDiscards, !c.now.drawn && !c.now.pile.empty() && !c.melds.empty());
    }
}

TEST(DummyMelds, PickedCards) {
    DummyTurn turn{.hand = {44, 45, 46, 1}, .pile = {43, 47, 48, 49}};
    EXPECT_TRUE(turn.mayLayDown({45, 43, 44}));
    EXPECT_FALSE(turn.mayLayDown({44, 45, 46}));
    EXPECT_FALSE(turn.mayLayDown({47, 48, 49}));
    EXPECT_FALSE(turn.mayLayDown({43, 44, 1}));
    turn.drawn = turn.opened = true;
    EXPECT_FALSE(turn.mayLayDown({45, 43, 44}));
    EXPECT_TRUE(turn.mayLayDown({44, 45, 46}));
}

TEST(DummyMelds, LayOffs) {
    const struct {
        Codes hand;
        Melds table;
        Codes choices;
    } cases[] = {
        {{45}, {{42, 43, 44}, {46, 47, 48}}, {145, 145}},
        {{45, 1}, {{6, 19, 32}}, {45}},
        {{45}, {{6, 19, 32}, {42, 43, 44}}, {145}},  // a run before a set
        {{1}, {{42, 43, 44}}, {}},
    };
    for (const auto& c : cases) {
        DummyTurn turn{.hand = c.hand, .drawn = true, .opened = true};
        EXPECT_EQ(turn.layOffs(c.table).choices, c.choices);
        EXPECT_EQ(turn.layOffs(c.table).offered, !c.choices.empty());
        turn.drawn = false;
        EXPECT_FALSE(turn.layOffs(c.table).offered);
    }
}

TEST(DummyMelds, Suggestions) {
    Melds melds{{1, 2, 3}, {8, 9, 10}, {9, 22, 35}, {43, 44, 45}};
    EXPECT_EQ(suggestedMeld(melds, {}), 0u);
    EXPECT_EQ(suggestedMeld(melds, {50, 45, 1}), 3u);
    EXPECT_EQ(suggestedMeld(melds, {9, 45}), 1u);
    preferMeld(melds, 9);
    EXPECT_EQ(melds, (Melds{{8, 9, 10}, {1, 2, 3}, {9, 22, 35}, {43, 44, 45}}));
}

TEST(PhomMelds, SelectedCards) {
    const struct {
        Codes selected;
        Melds melds;
        Codes rest;
    } cases[] = {
        {{7, 20, 33}, {{7, 20, 33}}, {}},
        {{44, 5, 31, 18}, {{5, 18, 31, 44}}, {}},
        {{2, 15, 28, 3, 4, 5}, {{2, 15, 28}, {3, 4, 5}}, {}},
        {{2, 15, 28, 3, 4, 5, 9}, {{2, 15, 28}, {3, 4, 5}}, {9}},
        {{3, 4, 5, 22, 35, 48}, {{3, 4, 5}}, {22, 35, 48}},
        {{42, 43, 44, 7, 20, 33}, {}, {7, 20, 33, 42, 43, 44}},
        {{3, 1, 2}, {{1, 2, 3}}, {}},
        {{12, 13, 1}, {}, {1, 12, 13}},
        {{9, 8}, {}, {9, 8}},
    };
    for (Codes selected; const auto& c : cases) {
        selected = c.selected;
        EXPECT_EQ(takePhomMelds(selected), c.melds);
        EXPECT_EQ(selected, c.rest);
    }
}

TEST(PhomMelds, CardsSentToAMeld) {
    EXPECT_TRUE(fitsPhomMeld({46}, {7, 20, 33}));
    EXPECT_TRUE(fitsPhomMeld({43}, {44, 45, 46}));
    EXPECT_TRUE(fitsPhomMeld({43}, {40, 41, 42}));
    EXPECT_TRUE(fitsPhomMeld({43, 47}, {44, 45, 46}));
    EXPECT_FALSE(fitsPhomMeld({40}, {50, 51, 52}));  // the ace is low
    EXPECT_FALSE(fitsPhomMeld({4}, {44, 45, 46}));
    EXPECT_FALSE(fitsPhomMeld({46}, {7, 20, 33, 46}));
    EXPECT_FALSE(fitsPhomMeld({44, 45, 46}, {}));
}

TEST(PhomMelds, EatenCards) {
    const struct {
        int eaten, players, pile;
        std::int64_t price;
    } prices[] = {{1, 4, 15, 100}, {2, 4, 11, 200}, {3, 4, 8, 400},
                  {4, 4, 7, 100},  {1, 4, 6, 100},  {1, 4, 5, 400}};
    for (const auto& c : prices) EXPECT_EQ(eatenCardPrice(100, c.eaten, c.players, c.pile), c.price);

    const std::pair<int, std::int64_t> gains[] = {{0, 930}, {2, 930}, {3, 930}, {7, 970}, {12, 1000}};
    for (const auto& [vip, gain] : gains) EXPECT_EQ(eaterGain(1000, vip), gain) << vip;
    EXPECT_EQ(eaterGain(50, 0), 47);
}

// Neighbours of one suit have neighbouring codes in both games.
bool isRunOfCodes(Codes meld) {
    std::ranges::sort(meld);
    return (meld.front() - 1) / 13 == (meld.back() - 1) / 13 &&
           meld.back() - meld.front() + 1 == static_cast<int>(meld.size());
}
bool isLegal(const Codes& meld) {
    const auto sameFace = [&](int code) { return code % 13 == meld[0] % 13; };
    return meld.size() >= 3 && (std::ranges::all_of(meld, sameFace) || isRunOfCodes(meld));
}

TEST(Melds, RandomHandsGiveLegalMeldsOnly) {
    std::mt19937 random(13);
    Codes deck(52);
    std::iota(deck.begin(), deck.end(), 1);
    for (int i = 0; i < 100'000; ++i) {
        std::ranges::shuffle(deck, random);
        const DummyTurn turn{{deck.begin(), deck.begin() + 9}, {deck.begin() + 9, deck.begin() + 15}};
        const Melds hints = turn.meldHints().melds;
        ASSERT_TRUE(std::ranges::all_of(hints, isLegal));

        // And all there are: each run of three around a card of the hand is part of one.
        Codes pool(deck.begin(), deck.begin() + 15);
        for (int card : turn.hand) {
            const Codes run{card - 1, card, card + 1};
            const auto holdsRun = [&](const Codes& cards) {
                return std::ranges::all_of(run,
                                           [&](int code) { return std::ranges::count(cards, code) > 0; });
            };
            if (holdsRun(pool) && isRunOfCodes(run)) {
                ASSERT_TRUE(std::ranges::any_of(hints, holdsRun));
            }
        }

        Codes selected = turn.hand;
        const Melds melds = takePhomMelds(selected);
        ASSERT_TRUE(std::ranges::all_of(melds, isLegal));
        for (const Codes& meld : melds) selected.insert(selected.end(), meld.begin(), meld.end());
        ASSERT_TRUE(std::ranges::is_permutation(selected, turn.hand));
    }
}

}  // namespace
