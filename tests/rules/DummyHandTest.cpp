/*
 * Checks a record of a Dummy hand that is built up from reported moves, some of which may be
 * wrong. The first tests lay down, lay off and discard by hand and look at hands, melds, pile and
 * stock. The last one plays whole rounds correctly, spoils, swaps, drops and doubles the reports,
 * and feeds them to a fresh record. Whatever it is told, no card may then be in two places.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <numeric>
#include <random>

#include "rules/DummyHand.h"

using namespace rules;
using Melds = std::vector<Codes>;

namespace {

// 0 is a card not seen yet. The pile runs from the deepest discard to the newest.
DummyHand meAndB() {
    return {.seats = {{{45, 1, 20}}, {{0, 0, 0}}}, .pile = {43, 44, 30}};
}

TEST(DummyHand, AMeldTakesTheDiscardsFromTheDeepestOne) {
    DummyHand mine = meAndB();
    // 143 is 43 with 100 added. Whoever takes 43 takes what lies above it too, so 30 goes to the
    // hand.
    mine.layDown(0, {45, 143, 44});
    EXPECT_EQ(mine.seats[0].cards, (Codes{1, 20, 30}));
    EXPECT_EQ(mine.melds(), (Melds{{43, 44, 45}}));
    EXPECT_EQ(mine.pile, Codes{});
    EXPECT_TRUE(mine.of(0).drawn && mine.of(0).opened);

    DummyHand his = meAndB();
    his.layDown(1, {43, 44, 45});
    // One of his unseen cards was the 45 and 30 came in from the pile: 3 - 1 + 1.
    EXPECT_EQ(his.seats[1].cards.size(), 3U);
    EXPECT_EQ(his.seats[0].cards, (Codes{0, 1, 20}));  // it wasn't mine after all
    EXPECT_EQ(his.stock(), meAndB().stock());
}

TEST(DummyHand, WhatCannotBeChangesNothingButTheTurn) {
    DummyHand hand = meAndB();
    hand.seats[1].melds = {{2, 3, 4}};
    // Four codes outside the deck, even when 100 is taken off 153, then one that lies in the pile
    // and one in a meld.
    for (const int code : {0, -1, 53, 153, 44, 3}) {
        hand.turnUp(code);
        hand.discard(1, code, 0);
        EXPECT_FALSE(hand.layOff(1, code, 1, {2}));
    }
    EXPECT_FALSE(hand.layOff(0, 1, 0, {2, 3, 4}));
    hand.draw(2, 9);
    // The card is refused, but the turn still passes on.
    hand.discard(DummyHand::nobody, 9, 1);
    EXPECT_EQ(hand.turn, 1);
    EXPECT_EQ(hand.pile, meAndB().pile);
    // Six cards are in the hands, three in the pile and three in the meld.
    EXPECT_EQ(hand.stock(), 52 - 12);

    EXPECT_TRUE(hand.layOff(0, 1, 1, {2, 3, 4}));
    EXPECT_EQ(hand.melds(), (Melds{{1, 2, 3, 4}}));
}

using Move = std::function<void(DummyHand&)>;

// Three players who meld and lay off whatever they can. `spoil` has its way with every code and seat.
std::vector<Move> playHand(std::mt19937& random, const std::function<int(int)>& spoil) {
    Codes deck(52);
    std::iota(deck.begin(), deck.end(), 1);
    std::ranges::shuffle(deck, random);
    DummyHand truth{.seats = std::vector<DummyHand::Seat>(3)};
    std::vector<Move> told;
    const auto tell = [&](auto move, int who, Codes codes) {
        // The truth must move before the codes are spoiled, since the next line overwrites them.
        // The seat is spoiled separately, as the move is stored.
        move(truth, who, codes);
        std::ranges::transform(codes, codes.begin(), spoil);
        told.push_back([=, who = spoil(who)](DummyHand& hand) { move(hand, who, codes); });
    };
    const auto gives = [](DummyHand& hand, int who, const Codes& c) { hand.give(who, c[0]); };
    const auto turnsUp = [](DummyHand& hand, int, const Codes& c) { hand.turnUp(c[0]); };
    const auto draws = [](DummyHand& hand, int who, const Codes& c) { hand.draw(who, c[0]); };
    const auto melds = [](DummyHand& hand, int who, const Codes& c) { hand.layDown(who, c); };
    const auto laysOff = [](DummyHand& hand, int who, const Codes& c) {
        hand.layOff(who, c[0], who, {c[1]});
    };
    const auto discards = [](DummyHand& hand, int who, const Codes& c) { hand.discard(who, c[0], c[1]); };

    auto top = deck.begin();
    // Nine cards for each of three. With one turned up, 24 are left to draw.
    for (int i = 0; i < 27; ++i) tell(gives, i % 3, {*top++});
    tell(turnsUp, 0, {*top++});
    for (int who = 0; top != deck.end(); who = (who + 1) % 3) {
        const Melds hints = truth.of(who).meldHints();
        hints.empty() ? tell(draws, who, {*top++}) : tell(melds, who, hints[0]);
        // Both loops run over copies because laying off changes the lists themselves.
        for (const Codes& meld : Melds(truth.seats[who].melds))
            for (const int code : Codes(truth.seats[who].cards))
                if (fitsDummyMeld(code, meld)) tell(laysOff, who, {code, meld[0]});
        // The discard below takes cards[0], so a hand that has gone out must stop here.
        if (truth.seats[who].cards.empty()) break;
        tell(discards, who, {truth.seats[who].cards[0], (who + 1) % 3});
        EXPECT_EQ(truth.stock(), deck.end() - top);
    }
    return told;
}

TEST(DummyHand, HoweverWrongItIsToldNoCardIsInTwoPlaces) {
    std::mt19937 random(24);
    const auto spoil = [&random](int right) {
        // One value in eight turns into something from -3 to 156. The cast comes before the
        // subtraction, which would wrap around in unsigned numbers.
        return random() % 8 ? right : static_cast<int>(random() % 160) - 3;
    };
    for (int round = 0; round < 2000; ++round) {
        std::vector<Move> moves = playHand(random, spoil);
        const auto any = [&]() -> Move& { return moves[random() % moves.size()]; };
        for (int i = 0; i < 4; ++i) {
            std::swap(any(), any());
            any() = Move(any());  // one is lost, and one comes twice
        }
        DummyHand hand{.seats = std::vector<DummyHand::Seat>(3)};
        // The check follows each single move, since a later one could hide a doubled card.
        for (const Move& move : moves) {
            move(hand);
            int times[53]{};
            for (const int code : hand.pile) ++times[code];
            for (const DummyHand::Seat& seat : hand.seats) {
                // A seat may hold many unseen cards, so they are left out here. In the pile or a
                // meld they do count, and make the check for 0 below fail.
                for (const int code : seat.cards) times[code] += code != DummyHand::unseen;
                for (const Codes& meld : seat.melds)
                    for (const int code : meld) ++times[code];
            }
            ASSERT_EQ(times[DummyHand::unseen], 0) << round;
            ASSERT_LE(std::ranges::max(times), 1) << round;
        }
    }
}

}  // namespace
