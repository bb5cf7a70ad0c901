/*
 * Checks the meld rules of two card games, Dummy and Phom. Tables of cases show what a player may
 * lay down, lay off or send, which meld is proposed for the cards he has raised, and what an eaten
 * card costs. The last test deals random hands and judges the answers with a small check of its
 * own that works on codes alone. In Dummy a 2 has the lowest code of its suit and the ace the
 * highest, while in Phom the ace comes first.
 */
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
    // 105 is the card 5 with 100 added.
    EXPECT_TRUE(isDummySet({105, 18, 31, 44}));
    EXPECT_FALSE(isDummySet({5, 18}));
    EXPECT_TRUE(isDummyRun({13, 11, 12}));   // Q K A
    EXPECT_FALSE(isDummyRun({13, 1, 2}));    // A 2 3
    EXPECT_FALSE(isDummyRun({13, 14, 15}));  // an ace, and the next suit's 2 and 3
}

TEST(DummyMelds, WhatMayBeLaidDown) {
    // Taking a discard brings along what lies above it. With 43 and 44 in hand, a pile of just 45
    // would leave the hand empty, while 45 and 3 leave it the 3.
    const struct {
        const char* turn;
        // The two flags after hand and pile tell whether he has drawn and whether he has opened.
        DummyTurn now;
        Melds melds;
    } cases[] = {
        {"the pile helps", {{45, 1, 20}, {43, 44, 30}}, {{43, 44, 45}}},
        {"no more after the draw", {{45, 1, 20}, {43, 44, 30}, true, true}, {}},
        {"the discards alone are nobody's", {{1, 20}, {43, 44, 45}}, {}},
        {"no card would be left", {{43, 44}, {45}}, {}},
        {"one more comes from the pile", {{43, 44}, {45, 3}}, {{43, 44, 45}}},
        {"the first meld needs a discard", {{1, 2, 3, 20}, {}, true, false}, {}},
        {"later ones need the draw", {{1, 2, 3, 20}, {}, false, true}, {}},
        {"drawn and opened", {{1, 2, 3, 20}, {}, true, true}, {{1, 2, 3}}},
        {"the last three cards stay", {{1, 2, 3}, {}, true, true}, {}},
        {"and spoil no other meld", {{1, 2, 3}, {14, 27, 50}}, {{1, 14, 27}}},
        {"the last four may go", {{1, 2, 3, 4}, {}, true, true}, {{1, 2, 3, 4}}},
        {"a card in a set and in a run",
         {{1, 14, 27, 40, 2, 3, 9}, {}, true, true},
         {{1, 14, 27, 40}, {1, 2, 3}}},
        {"before the draw only those with discards", {{1, 14, 27, 8, 9, 20}, {10, 50}}, {{8, 9, 10}}},
    };
    for (const auto& c : cases) EXPECT_EQ(c.now.meldHints(), c.melds) << c.turn;
}

TEST(DummyMelds, WhatIsRaisedDecidesTheProposal) {
    // 43 lies deepest, then 10, then 35. The 9 makes a run with 8 and 10 or a set with 22 and 35,
    // and 10 is deeper than 35.
    const DummyTurn turn{.hand = {9, 22, 8, 44, 45, 46}, .pile = {43, 10, 35}};
    const std::pair<Codes, Codes> cases[] = {
        {{}, {43, 44, 45, 46}},        // the deepest
        {{43, 44, 45}, {43, 44, 45}},  // his own will do
        {{9}, {8, 9, 10}},             // the deeper of its two
        {{35, 44}, {9, 22, 35}},       // a discard before a card of the hand
    };
    for (const auto& [raised, proposal] : cases) EXPECT_EQ(turn.propose(raised), proposal);
}

TEST(DummyMelds, RiskyDiscards) {
    // Code 1 is a 2, so code 4 is a five.
    constexpr int five = 4;
    // Each pile completes a meld with the five: 17 and 30 are fives too, 5 and 6 follow it, 2 and
    // 3 come before it, and 3 and 5 lie on either side.
    for (const Codes& pile : Melds{{17, 30}, {5, 6, 12}, {2, 3}, {3, 5, 8}})
        EXPECT_TRUE(isRiskyDiscard(five, pile, {})) << pile[0];
    for (const Codes& pile : Melds{{17, 3}, {5, 7}, {2, 3, 8}, {15, 16}})
        EXPECT_FALSE(isRiskyDiscard(five, pile, {{6, 7, 8}})) << pile[0];
    // The pile is empty, but the card could be laid off at the low end of this run.
    EXPECT_TRUE(isRiskyDiscard(five, {}, {{5, 6, 7}}));
}

TEST(DummyMelds, PickedCards) {
    DummyTurn turn{.hand = {44, 45, 46, 1}, .pile = {43, 47, 48, 49}};
    // The order of the picked cards doesn't matter.
    EXPECT_TRUE(turn.mayLayDown({45, 43, 44}));
    // A run from the hand alone won't do before he has drawn and opened.
    EXPECT_FALSE(turn.mayLayDown({44, 45, 46}));
    // Discards alone won't do either; a card of the hand has to be among them.
    EXPECT_FALSE(turn.mayLayDown({47, 48, 49}));
    EXPECT_FALSE(turn.mayLayDown({43, 44, 1}));
    EXPECT_FALSE(turn.mayLayDown({42, 43, 44}));  // he has no 42
    turn.drawn = turn.opened = true;
    // One card named three times is not a set, though the rank is the same.
    EXPECT_FALSE(turn.mayLayDown({44, 44, 44}));
    // After the draw the pile is closed to him, so the meld that was fine above is refused.
    EXPECT_FALSE(turn.mayLayDown({45, 43, 44}));
    EXPECT_TRUE(turn.mayLayDown({44, 45, 46}));
}

TEST(DummyMelds, LayOffs) {
    const struct {
        Codes hand;
        Melds table;
        // A card is listed once for each run it fits, as 45 does twice in the first case. For a
        // run 100 is added, while for a set the code stays plain.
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
        // Before the draw nothing is offered, even if a card fits.
        turn.drawn = false;
        EXPECT_FALSE(turn.layOffs(c.table).offered);
    }
}

TEST(DummyMelds, Suggestions) {
    Melds melds{{1, 2, 3}, {8, 9, 10}, {9, 22, 35}, {43, 44, 45}};
    EXPECT_EQ(suggestedMeld(melds, {}), 0u);
    // 50 is in no meld, so 45 decides.
    EXPECT_EQ(suggestedMeld(melds, {50, 45, 1}), 3u);
    // 9 is in melds 1 and 2 and 45 in meld 3. The first of these is suggested.
    EXPECT_EQ(suggestedMeld(melds, {9, 45}), 1u);
    // The first meld with a 9 comes to the front, and the others stay in order.
    preferMeld(melds, 9);
    EXPECT_EQ(melds, (Melds{{8, 9, 10}, {1, 2, 3}, {9, 22, 35}, {43, 44, 45}}));
}

TEST(PhomMelds, SelectedCards) {
    // A card that fits both a set and a run goes where nothing is left over: with 3 4 5 6 19 32
    // the 6 joins the set, as a run of four would strand 19 and 32. Cards left over come back
    // sorted, but a selection of two keeps its own order.
    const struct {
        Codes selected;
        Melds melds;
        Codes rest;
    } cases[] = {
        {{7, 20, 33}, {{7, 20, 33}}, {}},
        {{44, 5, 31, 18}, {{5, 18, 31, 44}}, {}},
        {{2, 15, 28, 3, 4, 5}, {{2, 15, 28}, {3, 4, 5}}, {}},
        {{2, 15, 28, 3, 4, 5, 9}, {{2, 15, 28}, {3, 4, 5}}, {9}},
        {{3, 4, 5, 22, 35, 48}, {{3, 4, 5}, {22, 35, 48}}, {}},
        {{42, 43, 44, 7, 20, 33}, {{42, 43, 44}, {7, 20, 33}}, {}},
        {{20, 33, 46, 7, 8, 9}, {{7, 8, 9}, {20, 33, 46}}, {}},
        {{3, 4, 5, 6, 19, 32}, {{3, 4, 5}, {6, 19, 32}}, {}},
        {{3, 4, 5, 22, 35, 48, 11}, {{3, 4, 5}}, {11, 22, 35, 48}},
        {{3, 1, 2}, {{1, 2, 3}}, {}},
        {{12, 13, 1}, {}, {1, 12, 13}},
        {{9, 8}, {}, {9, 8}},
    };
    // takePhomMelds cuts the melds out of its argument, so it needs a copy that can change.
    for (Codes selected; const auto& c : cases) {
        selected = c.selected;
        EXPECT_EQ(takePhomMelds(selected), c.melds);
        EXPECT_EQ(selected, c.rest);
    }
}

TEST(PhomMelds, CardsSentToAMeld) {
    // 7 + 39 is 46, the fourth card of the rank.
    EXPECT_TRUE(fitsPhomMeld({46}, {7, 20, 33}));
    EXPECT_TRUE(fitsPhomMeld({43}, {44, 45, 46}));
    EXPECT_TRUE(fitsPhomMeld({43}, {40, 41, 42}));
    // One card goes on at each end, so they must be tried together with the meld and not with each
    // other.
    EXPECT_TRUE(fitsPhomMeld({43, 47}, {44, 45, 46}));
    EXPECT_FALSE(fitsPhomMeld({40}, {50, 51, 52}));  // the ace is low
    EXPECT_FALSE(fitsPhomMeld({4}, {44, 45, 46}));
    EXPECT_FALSE(fitsPhomMeld({46}, {7, 20, 33, 46}));
    // Even a good run doesn't fit where there is no meld to join.
    EXPECT_FALSE(fitsPhomMeld({44, 45, 46}, {}));
}

TEST(PhomMelds, EatenCards) {
    const struct {
        int eaten, players, pile;
        std::int64_t price;
    } prices[] = {{1, 4, 15, 100}, {2, 4, 11, 200}, {3, 4, 8, 400},
                  {4, 4, 7, 100},  {1, 4, 6, 100},  {1, 4, 5, 400}};
    // The first three cards cost 1, 2 and 4 times the stake and a fourth costs 1 again. With four
    // players a pile of 5 makes even the first cost 4 times, while at 6 it still costs 1.
    for (const auto& c : prices) EXPECT_EQ(eatenCardPrice(100, c.eaten, c.players, c.pile), c.price);

    // At the lowest levels 7 in 100 are kept back, at 7 it is 3, and at 12 nothing.
    const std::pair<int, std::int64_t> gains[] = {{0, 930}, {2, 930}, {3, 930}, {7, 970}, {12, 1000}};
    for (const auto& [vip, gain] : gains) EXPECT_EQ(eaterGain(1000, vip), gain) << vip;
    // 93 in 100 of 50 is 46.5, and the half goes to the eater.
    EXPECT_EQ(eaterGain(50, 0), 47);
}

// Neighbours of one suit have neighbouring codes in both games.
bool isRunOfCodes(Codes meld) {
    // Sorting puts the lowest and highest code at the ends. Codes must be distinct, as 5 - 3 + 1
    // is 3 for 3 3 5 just as for 3 4 5. Dividing code - 1 by 13 keeps 13 and 14 in different
    // suits.
    std::ranges::sort(meld);
    return (meld.front() - 1) / 13 == (meld.back() - 1) / 13 &&
           meld.back() - meld.front() + 1 == static_cast<int>(meld.size());
}
bool isLegal(const Codes& meld) {
    // 13, 26, 39 and 52 all leave 0, so the last rank of the suits matches as well.
    const auto sameFace = [&](int code) { return code % 13 == meld[0] % 13; };
    return meld.size() >= 3 && (std::ranges::all_of(meld, sameFace) || isRunOfCodes(meld));
}

TEST(Melds, RandomHandsGiveLegalMeldsOnly) {
    std::mt19937 random(13);
    Codes deck(52);
    std::iota(deck.begin(), deck.end(), 1);
    for (int i = 0; i < 100'000; ++i) {
        std::ranges::shuffle(deck, random);
        // Nine cards in hand and six in the pile, with the draw still to come, so each hint needs
        // a discard.
        const DummyTurn turn{{deck.begin(), deck.begin() + 9}, {deck.begin() + 9, deck.begin() + 15}};
        const Melds hints = turn.meldHints();
        ASSERT_TRUE(std::ranges::all_of(hints, isLegal));

        // And all there are: each run of three with a discard, around a card of the hand, is part of one.
        Codes pool(deck.begin(), deck.begin() + 15);
        for (int card : turn.hand) {
            const Codes run{card - 1, card, card + 1};
            const auto holdsRun = [&](const Codes& cards) {
                return std::ranges::all_of(run,
                                           [&](int code) { return std::ranges::count(cards, code) > 0; });
            };
            // For card 1 the run would begin with 0, which isRunOfCodes accepts but no pool
            // contains. Runs held entirely in the hand are skipped, since they are no hint before
            // the draw.
            if (holdsRun(pool) && !holdsRun(turn.hand) && isRunOfCodes(run)) {
                ASSERT_TRUE(std::ranges::any_of(hints, holdsRun));
            }
        }

        Codes selected = turn.hand;
        const Melds melds = takePhomMelds(selected);
        ASSERT_TRUE(std::ranges::all_of(melds, isLegal));
        for (const Codes& meld : melds) selected.insert(selected.end(), meld.begin(), meld.end());
        // Melds and leftovers together must be the hand again, with no card lost or doubled.
        ASSERT_TRUE(std::ranges::is_permutation(selected, turn.hand));
    }
}

}  // namespace
