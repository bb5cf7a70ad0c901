/*
 * Checks the shedding games: what counts as a play, what beats what, and which cards a game
 * proposes as an answer. Tables of cases fix the choice of answer for each game, down to the order
 * of the cards. Table then states the rules a second time without using the games' own code, and
 * the last test holds a hundred thousand random answers against it. Code 1 is a three, 12 an ace
 * and 13 a two, and each suit adds 13.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <numeric>
#include <random>
#include <string>

#include "rules/Shedding.h"

using namespace rules;

namespace {

using Codes = std::vector<int>;

struct Case {
    // A reference, because Table and the tests tell the games apart by address; a copy would not
    // be recognised.
    const ShedGame& game;
    Codes play, hand, answer;
};

void expectAnswers(std::initializer_list<Case> cases) {
    for (const Case& c : cases) {
        // answer may sort the hand it is given. The copy leaves c.hand as dealt for the failure
        // message.
        Codes hand = c.hand;
        EXPECT_EQ(c.game.answer(c.play, hand), c.answer)
            << "to " << testing::PrintToString(c.play) << " from " << testing::PrintToString(c.hand);
    }
}

// Here a play has to be higher by rank. Four of a kind beats a single two, and a higher four beats
// a four. Straights may start at A 2 3, the lowest, and end at Q K A, which nothing follows. Among
// several straights the lowest that wins is proposed.
TEST(Shedding, Sam) {
    expectAnswers({
        {sam, {5}, {11, 20}, {11}},  // the hand's order decides, not the rank
        {sam, {5}, {20, 11}, {20}},
        {sam, {13}, {2, 15, 28, 41, 7, 20, 33, 46}, {2, 15, 28, 41}},
        {sam, {13}, {26, 39}, {}},
        {sam, {5, 18}, {31, 44}, {}},  // suits decide nothing
        {sam, {13, 26}, {39, 52, 1, 14, 27, 40}, {}},
        {sam, {4, 17, 30}, {4, 5, 18, 31}, {5, 18, 31}},
        {sam, {3, 16, 29, 42}, {2, 15, 28, 41, 7, 20, 33, 46}, {7, 20, 33, 46}},
        {sam, {1, 2, 16}, {14, 15, 3}, {}},  // an equal straight
        {sam, {3, 4, 5}, {3, 17, 5, 19}, {17, 5, 19}},
        {sam, {12, 13, 1}, {14, 15, 16}, {14, 15, 16}},
        {sam, {12, 13, 1}, {26, 14, 15, 17, 18, 19}, {26, 14, 15}},
        {sam, {12, 13, 1}, {25, 26, 14}, {}},
        {sam, {13, 1, 2}, {14, 15, 16}, {14, 15, 16}},
        {sam, {13, 1, 2}, {26, 14, 15, 17}, {}},
        {sam, {12, 13, 1, 2}, {26, 14, 15, 16, 18}, {26, 14, 15, 16}},
        {sam, {12, 13, 1, 2}, {26, 14, 15, 16, 18, 19, 20, 21}, {18, 19, 20, 21}},
        {sam, {10, 11, 12}, {23, 24, 25, 26, 14}, {}},
        {sam, {1, 15, 16, 17, 9}, {2, 3, 4, 5, 6, 7, 8}, {}},  // no play
    });
}

// beats judges cards chosen by the player. An empty play means that he leads, so whatever is a
// play will do, but no cards at all will not. It accepts more than answer proposes: four pairs on
// three pairs is legal though no hint offers it.
TEST(Shedding, WhatMayBePlayed) {
    const struct {
        const ShedGame& game;
        Codes cards, play;
        bool beats;
    } cases[]{
        {sam, {5, 18}, {}, true},
        {sam, {5, 19}, {}, false},
        {sam, {}, {}, false},
        {sam, {18}, {5}, false},
        {tienLen, {18}, {5}, true},
        {sam, {6, 19}, {5}, false},
        {sam, {2, 15, 28, 41}, {13}, true},
        {sam, {2, 15, 28, 41}, {12}, false},
        {sam, {2, 3, 4, 5}, {14, 15, 16}, false},  // higher, but longer
        {sam, {13, 1, 2}, {12, 26, 14}, true},
        {tienLen, {2, 15, 3, 16, 4, 17, 5, 18}, {7, 20, 8, 21, 9, 22}, true},  // no hint would propose it
        {cuoiKhun, {9, 10, 11}, {8}, true},
        {cuoiKhun, {22}, {8}, false},
    };
    for (const auto& c : cases)
        EXPECT_EQ(c.game.beats(c.cards, c.play), c.beats)
            << testing::PrintToString(c.cards) << " on " << testing::PrintToString(c.play);
}

// Equal ranks are decided by the suit of the highest card, so 46 beats 33, both nines. A single
// two falls to four of a kind or to three pairs in a row, and the four is proposed first if the
// hand has both. Cards of a run of pairs come higher suit first within each pair.
TEST(Shedding, TienLen) {
    expectAnswers({
        {tienLen, {33}, {2, 46, 8}, {46}},
        {tienLen, {13}, {12, 39, 26}, {39}},
        {tienLen, {52}, {1, 14, 2, 15, 3, 16}, {14, 1, 15, 2, 16, 3}},
        {tienLen, {52}, {1, 14, 2, 15, 3, 16, 29, 42}, {3, 16, 29, 42}},
        {tienLen, {13, 26}, {13, 26}, {}},
        {tienLen, {13, 26}, {39, 52}, {39, 52}},
        {tienLen, {13, 26}, {1, 14, 2, 15, 3, 16}, {}},
        {tienLen, {3, 16, 4, 17, 5, 31}, {30, 43, 18, 44, 6, 19}, {43, 30, 44, 18, 19, 6}},
        {tienLen, {3, 16, 4, 17, 5, 31}, {29, 42, 30, 43, 18, 44}, {}},  // its lower seven decides
        {tienLen,
         {9, 22, 10, 23, 11, 24},
         {37, 50, 38, 51, 39, 52},
         {50, 37, 51, 38, 52, 39}},  // ends in twos
        {tienLen, {1, 14, 2, 15, 3, 16, 4, 17}, {5, 18, 6, 19, 7, 20, 8, 21}, {}},
        {tienLen, {1, 2, 16}, {14, 27, 15, 42, 7}, {27, 15, 42}},
        {tienLen, {9, 10, 11}, {23, 24, 25}, {23, 24, 25}},
        {tienLen, {9, 10, 11}, {24, 25, 26}, {}},
    });
}

// A single must be answered in its own suit and a pair in its own colour, suits 0 and 1 being one
// colour and 2 and 3 the other. Three of a kind beats a single from the ten up: 47 is a ten, 46 a
// nine. A run of four in the suit led also beats a single, but not a two.
TEST(Shedding, CuoiKhun) {
    expectAnswers({
        {cuoiKhun, {31}, {29, 33, 32}, {33}},
        {cuoiKhun, {9}, {1, 2, 3, 4}, {1, 2, 3, 4}},
        {cuoiKhun, {9}, {14, 15, 16, 17}, {}},
        {cuoiKhun, {13}, {1, 2, 3, 4}, {}},
        {cuoiKhun, {47}, {2, 15, 28}, {2, 15, 28}},
        {cuoiKhun, {46}, {2, 15, 28}, {}},
        {cuoiKhun, {6, 19}, {33, 46}, {}},
        {cuoiKhun, {6, 19}, {7, 20}, {7, 20}},
        {cuoiKhun, {6, 32}, {7, 20}, {}},  // of two colours, so no pair
        {cuoiKhun, {1, 14, 27, 40}, {7, 20, 33, 46}, {}},
        {cuoiKhun, {16, 17, 18}, {19, 20, 21, 46}, {19, 20, 21}},
        {cuoiKhun, {16, 17, 18}, {6, 7, 8}, {}},
        {cuoiKhun, {25, 26, 14}, {15, 16, 17}, {15, 16, 17}},
    });
}

// Three of a kind beats a single and four of a kind a pair, whatever their rank. A three is
// answered with a higher three, taken out of a four if need be, and a straight is not answered.
TEST(Shedding, Slave) {
    expectAnswers({
        {slave, {5, 18}, {31, 44}, {31, 44}},
        {slave, {5, 44}, {18, 31}, {}},
        {slave, {5, 44}, {18, 31, 1, 14, 27, 40}, {1, 14, 27, 40}},
        {slave, {39}, {52, 3, 16, 29}, {3, 16, 29}},
        {slave, {39}, {13, 52}, {52}},
        {slave, {6, 19, 32}, {9, 22, 35, 48}, {9, 22, 35}},
        {slave, {13, 26, 39}, {1, 14, 27, 40}, {}},
        {slave, {1, 2, 3}, {4, 5, 6}, {}},
    });
}

// Close to cuoiKhun, except that a run may be of another suit than the cards led. A higher single
// still comes before a run.
TEST(Shedding, TestScreen) {
    expectAnswers({
        {shedTest, {31}, {33, 32, 14, 15, 16}, {33}},
        {shedTest, {31}, {14, 15, 16}, {14, 15, 16}},  // a run of any suit
        {shedTest, {3, 16, 4, 17, 5, 18}, {1, 14, 27, 40}, {1, 14, 27, 40}},
        {shedTest, {16, 17, 18}, {6, 7, 8}, {6, 7, 8}},
        {shedTest, {16, 17, 18}, {19, 20, 21, 46}, {}},  // one card of each rank is looked at
        {shedTest, {34}, {9, 48, 50, 29, 42, 27, 28, 46, 33, 30}, {27, 28, 29, 30}},
    });
}

TEST(Shedding, WhatIsAPlay) {
    // The order of the cards does not matter, as 3, 15, 1 shows. The ace and the two may begin a
    // straight in sam and cuoiKhun but not in tienLen, and K A 2 is none.
    const struct {
        const ShedGame& game;
        Codes cards;
        Play play;
    } cases[] = {
        {sam, {12, 13, 1}, Play::Straight},
        {sam, {13, 1, 15}, Play::Straight},
        {sam, {10, 11, 12}, Play::Straight},
        {sam, {11, 12, 13}, Play::None},
        {sam, {1, 14, 2}, Play::None},
        {sam, {1, 2}, Play::None},
        {sam, {}, Play::None},
        {tienLen, {12, 13, 1}, Play::None},
        {tienLen, {3, 15, 1}, Play::Straight},
        {cuoiKhun, {12, 13, 1}, Play::Straight},
        {cuoiKhun, {12, 13, 14}, Play::None},
        {cuoiKhun, {6, 19}, Play::Pair},
        {cuoiKhun, {19, 32}, Play::None},
        {tienLen, {1, 14, 2, 15, 3, 16}, Play::ThreePairs},
    };
    for (const auto& c : cases) EXPECT_EQ(c.game.playOf(c.cards), c.play) << testing::PrintToString(c.cards);
}

// Fixes a side effect: some searches sort the hand by rank and then suit, others leave it alone.
// Looking for a pair turns 45, 32 into 32, 45 in sam but not in cuoiKhun or slave. Code that shows
// or indexes the hand after a call to answer depends on this.
TEST(Shedding, SomeSearchesLeaveTheHandSorted) {
    const struct {
        const ShedGame& game;
        Codes play, hand, after;
    } cases[] = {
        {sam, {6, 19}, {45, 32, 8, 21, 34}, {32, 45, 8, 21, 34}},
        {sam, {5}, {45, 32, 8}, {45, 32, 8}},
        {tienLen, {13, 26, 39}, {5, 1}, {5, 1}},  // too few cards to look at
        {tienLen, {1, 2, 3}, {5, 1}, {1, 5}},
        {cuoiKhun, {6, 19}, {45, 32, 8, 21, 34}, {45, 32, 8, 21, 34}},
        {slave, {6, 19}, {45, 32, 8, 21, 34}, {45, 32, 8, 21, 34}},
    };
    for (const auto& c : cases) {
        Codes hand = c.hand;
        c.game.answer(c.play, hand);
        EXPECT_EQ(hand, c.after) << testing::PrintToString(c.play);
    }
}

TEST(Shedding, SlaveSelects) {
    // A higher two and the lowest three beat a two; against a nine all that is higher does, and every three.
    EXPECT_EQ(slaveUsable(Codes{39}, Codes{52, 13, 3, 16, 29, 4, 17, 30, 8}), (Codes{52, 3, 16, 29}));
    // 20 is a nine of the second suit: 33 beats it as a nine of a higher suit, 7 does not. The 3,
    // 16, 29 and 42 count because three of them beat a single. The result keeps the order of the
    // hand.
    EXPECT_EQ(slaveUsable(Codes{20}, Codes{8, 7, 33, 3, 16, 29, 42, 1}), (Codes{8, 33, 3, 16, 29, 42}));
    // A higher card is usable against a pair only if it has a partner: the 6 stands alone and is
    // left out.
    EXPECT_EQ(slaveUsable(Codes{5, 18}, Codes{31, 44, 6, 7, 20, 33}), (Codes{31, 44, 7, 20, 33}));
    EXPECT_EQ(slaveUsable(Codes{6, 19, 32}, Codes{48, 9, 22, 35, 10}), (Codes{48, 9, 22, 35}));
    EXPECT_EQ(slaveUsable(Codes{13, 26, 39}, Codes{1, 14, 27, 40}), Codes{});

    // Named, not written into the table, because the cases hold them by reference.
    const Codes queens{10, 23, 36, 5}, four{10, 23, 36, 49};
    const struct {
        const Codes& usable;
        int toBeat;
        Codes selected;
    } cases[] = {
        {queens, 0, {10, 23, 36}}, {queens, 1, {10, 23, 36}}, {queens, 2, {36, 10}},
        {queens, 3, {10, 23, 36}}, {queens, 4, {36}},         {queens, 5, {36}},
        {four, 1, {36}},           {four, 2, four},           {four, 3, {36, 10, 23}},
        {four, 4, four},
    };
    // The touched card is 36. It brings its fellows along as far as the play to beat calls for:
    // against two cards it comes first with one partner, or with the whole four if there is one.
    // If the rank cannot make up the number, 36 is selected alone.
    for (const auto& c : cases) EXPECT_EQ(slaveTouch(36, c.usable, c.toBeat), c.selected) << c.toBeat;
}

// What beats what, said a second time and another way: over cards as letters.

struct Table {
    // One of the global games. The methods compare its address to see which rules apply, so a
    // Table must be built on the game itself.
    const ShedGame& game;

    char letter(int code) const { return "3456789TJQKA2"[(code - 1) % 13]; }
    int rank(int code) const { return (code - 1) % 13; }
    int suit(int code) const { return (code - 1) / 13; }

    // The size is checked first, so cards[0] is not read from an empty hand unless count is 0, and
    // then all_of has nothing to visit.
    bool oneRank(const Codes& cards, std::size_t count) const {
        return cards.size() == count &&
               std::ranges::all_of(cards, [&](int code) { return rank(code) == rank(cards[0]); });
    }
    bool oneSuit(const Codes& cards) const {
        return std::ranges::all_of(cards, [&](int code) { return suit(code) == suit(cards[0]); });
    }
    // Takes a copy because it sorts. Cards i and i + 1 of a pair share the rank first + i / 2, so
    // ranks 2 2 3 3 4 4 pass and 2 2 2 3 4 4 do not.
    bool pairs(Codes cards, std::size_t count) const {
        if (cards.size() != 2 * count) return false;
        std::ranges::sort(cards, {}, [&](int code) { return rank(code); });
        for (std::size_t i = 0; i < cards.size(); ++i)
            if (rank(cards[i]) != rank(cards[0]) + static_cast<int>(i) / 2) return false;
        return true;
    }
    // How high a straight starts, from 0; -1 if the cards are none.
    int straight(const Codes& cards) const {
        // The ace stands at both ends, so A 2 3 starts at 0 and Q K A at 11. For tienLen the two
        // is missing and the ace is only high, so 3 4 5 starts at 0.
        const std::string order = &game == &tienLen ? "3456789TJQKA" : "A23456789TJQKA";
        std::string letters;
        for (int code : cards) letters += letter(code);
        // Both the cards and the run are sorted as characters, which makes the comparison
        // independent of the order of play.
        std::ranges::sort(letters);
        // Adding to low, instead of subtracting from the unsigned size, keeps a hand longer than
        // the order from wrapping round; the loop then does not run.
        for (std::size_t low = 0; cards.size() > 2 && low + cards.size() <= order.size(); ++low) {
            std::string run = order.substr(low, cards.size());
            std::ranges::sort(run);
            if (run == letters) return static_cast<int>(low);
        }
        return -1;
    }
    // Rank comes first and suit breaks ties, as there are four suits to a rank. The cards must not
    // be empty, because the result of max_element is dereferenced.
    int top(const Codes& cards) const {
        return *std::ranges::max_element(cards, {}, [&](int code) { return rank(code) * 4 + suit(code); });
    }

    // The two games where the suit or colour led has to be followed.
    bool follows() const { return &game == &cuoiKhun || &game == &shedTest; }

    // Neither argument may be empty. Cards led of one rank are dealt with first, including the
    // stronger kinds that may fall on them, then runs of pairs, then straights.
    bool beats(const Codes& cards, const Codes& led) const {
        const int high = top(cards), bar = top(led);
        // Used only when the cards led are of one rank, so looking at the first is enough.
        const bool two = letter(led[0]) == '2';
        // sam gives suits no say, so equal ranks do not beat each other there.
        const bool tie = &game != &sam && rank(high) == rank(bar);
        const bool higher = rank(high) > rank(bar) || (tie && suit(high) > suit(bar));
        if (led.size() <= 4 && oneRank(led, led.size())) {
            if (oneRank(cards, led.size()) && higher) {
                // Three or four of a kind hold too many suits to follow, so a higher rank is
                // enough.
                if (!follows() || led.size() > 2) return true;
                // suit / 2 gives the colour. cards[1] exists here, since the cards were found to
                // be as many as those led, which is two.
                return led.size() == 1
                           ? suit(high) == suit(bar)
                           : suit(cards[0]) / 2 == suit(bar) / 2 && suit(cards[1]) / 2 == suit(bar) / 2;
            }
            if (&game == &sam) return led.size() == 1 && two && oneRank(cards, 4);
            if (&game == &tienLen)
                return two && led.size() < 3 && (oneRank(cards, 4) || (led.size() == 1 && pairs(cards, 3)));
            if (&game == &slave) return oneRank(cards, led.size() == 1 ? 3 : 4) && led.size() < 3;
            if (led.size() > 1 || two) return false;
            // Rank 7 is the ten, as ranks count from 0 at the three. Twos have been turned away
            // just before.
            if (oneRank(cards, 3)) return rank(bar) >= 7;
            // straight needs three cards, so runs of three or four remain.
            return cards.size() <= 4 && oneSuit(cards) && straight(cards) >= 0 &&
                   (&game == &shedTest || suit(cards[0]) == suit(bar));
        }
        // Three pairs give way to four pairs or four of a kind of whatever rank, and to three
        // pairs with a higher top card.
        if (pairs(led, 3)) return pairs(cards, 4) || oneRank(cards, 4) || (pairs(cards, 3) && higher);
        if (cards.size() != led.size() || straight(cards) < 0) return false;
        if (follows() && !oneSuit(cards)) return false;
        if (&game == &cuoiKhun && suit(high) != suit(bar)) return false;
        // Straights are compared by where they start, not by their top card, because in A 2 3 the
        // two has the highest rank yet the straight is the lowest. At equal starts the top card's
        // suit decides, except in sam and in the games that follow suit.
        return straight(cards) > straight(led) || (!follows() && straight(cards) == straight(led) && higher);
    }

    // Is there a straight in the hand that beats the led one?
    bool canBeat(const Codes& hand, const Codes& led) const {
        // Includes starts that tienLen does not allow. beats rejects those through straight, so
        // one order serves here.
        const std::string order = "A23456789TJQKA";
        for (std::size_t low = 0; low + led.size() <= order.size(); ++low) {
            Codes found;
            for (char wanted : order.substr(low, led.size())) {
                // Codes start at 1, so 0 means that the rank is missing. The highest code of a
                // rank is its highest suit; if that one cannot win a tie, no other can. In
                // cuoiKhun just the suit led is looked at.
                int best = 0;
                for (int code : hand)
                    if (letter(code) == wanted && (&game != &cuoiKhun || suit(code) == suit(led[0])))
                        best = std::max(best, code);
                if (best) found.push_back(best);
            }
            if (found.size() == led.size() && beats(found, led)) return true;
        }
        return false;
    }
};

// An answer must consist of cards from the hand, without repeats, and beat the play by both sets
// of rules. For straights in three of the games an empty answer is checked as well: the hand must
// hold no straight that wins.
TEST(Shedding, NoIllegalAnswerFromAnyHand) {
    // A fixed seed makes a failure repeatable with the same standard library; how
    // std::ranges::shuffle uses the numbers is left to the library.
    std::mt19937 random(8);
    const auto below = [&](int limit) { return static_cast<int>(random() % limit); };
    int answered = 0;
    for (int round = 0; round < 100'000; ++round) {
        Codes deck(52);
        std::iota(deck.begin(), deck.end(), 1);
        // The array of pointers is gone after this line, but the pointers lead to the global
        // games, so the reference stays valid.
        const Table table{*std::array{&sam, &tienLen, &cuoiKhun, &slave, &shedTest}[round % 5]};

        Codes led;
        const int first = below(13), suit = below(4), length = 3 + below(3);
        switch (below(3)) {
            case 0:  // some of one rank
                // Starts at 0 to 3 and so gives one to four cards. The suits differ because i runs
                // through different remainders of 4.
                for (int i = below(4); i < 4; ++i) led.push_back((suit + i) % 4 * 13 + first + 1);
                break;
            case 1:  // a straight
                // The rank wraps after the two, so some of these are no straight, such as K A 2.
                // The answer must be legal even to those.
                for (int i = 0; i < length; ++i)
                    led.push_back((table.follows() ? suit : below(4)) * 13 + (first + i) % 13 + 1);
                break;
            case 2:  // a run of pairs
                // first % 11 is at most 10, and i / 2 adds up to 2, so the highest code in a suit
                // is its thirteenth and the run does not spill into the next suit.
                for (int i = 0; i < 6; ++i) led.push_back((suit + i % 2) % 4 * 13 + (first % 11) + i / 2 + 1);
        }
        // Cards on the table cannot be in the hand as well. At least 46 remain, enough for the
        // thirteen.
        for (int code : led) std::erase(deck, code);
        std::ranges::shuffle(deck, random);
        Codes hand(deck.begin(), deck.begin() + 13);

        const Codes dealt = hand;
        const Codes answer = table.game.answer(led, hand);
        const auto deal = [&] {
            using testing::PrintToString;
            // Put together only when an assertion fails. It names the game by number and shows the
            // hand as dealt, before the search could sort it.
            return "game " + std::to_string(round % 5) + ": " + PrintToString(led) + " -> " +
                   PrintToString(dealt) + " -> " + PrintToString(answer);
        };
        // A search may reorder the hand but not lose, add or change a card.
        ASSERT_TRUE(std::ranges::is_permutation(hand, dealt)) << deal();
        if (!answer.empty()) {
            ++answered;
            for (int code : answer) {
                ASSERT_EQ(std::ranges::count(hand, code), 1) << deal();
                ASSERT_EQ(std::ranges::count(answer, code), 1) << deal();
            }
            ASSERT_TRUE(table.beats(answer, led)) << deal();
            ASSERT_TRUE(table.game.beats(answer, led)) << deal();
        } else if (table.game.playOf(led) == Play::Straight && &table.game != &slave &&
                   &table.game != &shedTest) {
            ASSERT_FALSE(table.canBeat(hand, led)) << deal();
        }
    }
    // Without this the test would also pass for games that never answer.
    EXPECT_GT(answered, 15'000);
}

}  // namespace
