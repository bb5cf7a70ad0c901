/*
 * Checks how rows of three and five cards are typed, marked and compared, when a hand of three
 * rows is foul, what a won row pays and which hands are special. The rows are written as words and
 * turned into codes by row() and hand(). Many cases carry two expected values, because mauBinh and
 * capsaSusun judge the same cards by different rules.
 */
#include <gtest/gtest.h>

#include <sstream>

#include "rules/Rows.h"

using namespace rules;

namespace {

// "5 5 K" in mixed suits, "5 7 K co" in one.
Codes row(const std::string& text) {
    // Suits go round 1, 2, 3, 4 by position, so up to four equal ranks get different codes and
    // five cards are never of one suit by accident. Each row starts again at suit 1, so two rows
    // may hold the same code; these tests depend on ranks, not on a real deal.
    Codes row;
    std::istringstream words(text);
    int suit = 0;
    for (std::string word; words >> word;) {
        if (word == "co") {
            // Keeps the rank and moves the card to the last suit, codes 40 to 52. This ends the
            // row, so "co" has to be the last word.
            for (int& code : row) code = (code - 1) % 13 + 40;
            return row;
        }
        const std::size_t face = std::string("JQKA").find(word);
        // J, Q, K and A become 11 to 14. Other words must be numbers, or std::stoi throws.
        const int rank = face == std::string::npos ? std::stoi(word) : static_cast<int>(face) + 11;
        row.push_back(decks::mauBinh.code(suit++ % 4 + 1, rank));
    }
    return row;
}

// Joins the rows front, middle, back, which is the order that isFoul and special are given them
// in.
Codes hand(const std::string& front, const std::string& middle, const std::string& back) {
    Codes hand = row(front);
    for (const std::string& text : {middle, back})
        for (int code : row(text)) hand.push_back(code);
    return hand;
}

// The marks above zero in this table fit a multiple of 68 for the type plus one rank: a pair of
// fives is 68 + 5 = 73, sevens over twos 6 × 68 + 7 = 415. Three cards make neither a straight nor
// a flush, and a straight does not run past the ace.
TEST(Rows, Marks) {
    const struct {
        const char* row;
        int mark;
        RowType type;
    } cases[] = {
        {"5 5 K", 73, RowType::Pair},
        {"9 9 9", 213, RowType::ThreeOfAKind},
        {"9 10 J co", 0, RowType::HighCard},
        {"2 7 9 J K", 0, RowType::HighCard},
        {"3 9 3 K 9", 145, RowType::TwoPairs},
        {"A 2 3 4 5", 277, RowType::Straight},
        {"6 2 3 4 5", 278, RowType::Straight},
        {"10 J Q K A", 286, RowType::Straight},
        {"J Q K A 2", 0, RowType::HighCard},
        {"J Q K A 2 co", 354, RowType::Flush},
        {"2 2 7 7 7", 415, RowType::FullHouse},
        {"7 7 7 7 K", 489, RowType::FourOfAKind},
        {"A A A A 2", 478, RowType::FourOfAKind},
        {"2 3 4 5 6 co", 550, RowType::StraightFlush},
        {"A 2 3 4 5 co", 558, RowType::StraightFlush},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(mark(row(c.row)), c.mark) << c.row;
        EXPECT_EQ(rowType(row(c.row)), c.type) << c.row;
    }
}

// Results are exactly -1, 0 or 1, and swapping the rows must flip the sign. Rows of different
// length can be compared too, which the foul check needs for front against middle.
TEST(Rows, EachGameComparesInItsOwnWay) {
    const struct {
        const char *a, *b;
        int mauBinh, capsaSusun;
    } cases[] = {
        {"5 5 K", "5 5 Q", 1, 1},
        {"A K 2", "A K 3", -1, -1},
        {"A Q 9 5 3", "A Q 9 5 2", 1, 1},
        {"J J 4 4 9", "J J 4 4 2", 1, 1},
        {"J J 4 4 9", "J J 6 6 2", -1, -1},
        {"8 8 A 5 3", "8 8 A 5 2", 1, 1},
        {"2 5 7 9 K co", "3 4 7 9 K co", 1, 1},
        {"4 4 4 9 9", "5 5 5 2 2", -1, -1},
        // A middle row and the front row before it.
        {"A K Q J 9", "A K Q", 1, 1},
        {"2 3 6 9 K", "7 9 K", -1, -1},
        {"9 9 4 3 2", "9 9 5", -1, -1},
        {"7 7 K 9 3", "7 7 K", 1, 1},
        {"7 7 K 5 3", "7 7 K", -1, 1},
        // What makes the type decides in CapsaSusun, the mark in MauBinh.
        {"7 7 7 7 K", "A A A A 2", 1, -1},
        {"A 2 3 4 5", "2 3 4 5 6", -1, 0},
        {"10 J Q K A", "9 10 J Q K", 1, 1},
        {"A 2 3 4 5 co", "10 J Q K A co", 0, -1},
        {"A 2 3 4 5 co", "9 10 J Q K co", 1, -1},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(c.a) + " : " + c.b);
        EXPECT_EQ(mauBinh.compare(row(c.a), row(c.b)), c.mauBinh);
        EXPECT_EQ(mauBinh.compare(row(c.b), row(c.a)), -c.mauBinh);
        EXPECT_EQ(capsaSusun.compare(row(c.a), row(c.b)), c.capsaSusun);
        EXPECT_EQ(capsaSusun.compare(row(c.b), row(c.a)), -c.capsaSusun);
    }
    // The cards are ranked before they are compared: A K 5 2 against A K 4 3 is decided by the
    // third card.
    EXPECT_EQ(compareHighCards(row("2 K 5 A"), row("A K 4 3")), 1);
}

TEST(Rows, AHandIsFoulWhenARowIsWeakerThanTheOneBefore) {
    // Both rows are a pair of sevens with a king. The longer one counts as weaker in mauBinh,
    // which makes the hand foul, and as stronger in capsaSusun.
    const Codes sevens = hand("7 7 K", "7 7 K 5 3", "9 9 9 2 4");
    EXPECT_TRUE(mauBinh.isFoul(sevens));
    EXPECT_FALSE(capsaSusun.isFoul(sevens));
    EXPECT_TRUE(mauBinh.isFoul(hand("2 3 4", "9 9 A 2 5", "8 8 A 6 4")));
    // Equal rows are allowed; a row must be strictly weaker than the one before to make a foul.
    EXPECT_FALSE(mauBinh.isFoul(hand("2 3 4", "5 6 7 8 9", "5 6 7 8 9")));
}

// Rows are counted from 1 at the front. The type of the winning row and its place set the price,
// and the loser pays that price: four of a kind wins 7 in the middle but 4 at the back.
TEST(Rows, StrongRowsArePaidMore) {
    const struct {
        const char *own, *other;
        int row, points;
    } cases[] = {
        {"9 9 9", "K K A", 1, 3},
        {"K K A", "9 9 9", 1, -3},
        {"4 4 4 9 9", "2 3 4 5 6", 2, 2},
        {"4 4 4 9 9", "2 3 4 5 6", 3, 1},
        {"2 3 4 5 6", "4 4 4 4 9", 2, -7},
        {"4 4 4 4 9", "2 3 4 5 6", 3, 4},
        {"2 3 4 5 6 co", "4 4 4 4 9", 2, 9},
        {"2 3 4 5 6 co", "4 4 4 4 9", 3, 5},
        {"9 9 9 2 4", "K K A 4 5", 2, 1},
        {"K K A", "K K A", 1, 0},
    };
    for (const auto& c : cases)
        EXPECT_EQ(capsaSusun.points(row(c.own), row(c.other), c.row), c.points) << c.own << " : " << c.other;
}

TEST(Rows, SpecialHands) {
    const struct {
        const char *front, *middle, *back;
        int mauBinh, capsaSusun;
    } cases[] = {
        {"2 3 4 co", "5 6 7 8 9 co", "10 J Q K A co", 15, 10},
        {"2 5 9 co", "3 4 6 7 8 co", "10 J Q K A co", 15, 11},
        {"A 2 3", "2 3 4 5 6", "9 10 J Q K", 10, 10},
        {"K A Q", "2 3 4 5 6", "9 10 J Q K", 10, 10},
        {"K A 2", "2 3 4 5 6", "9 10 J Q K", 0, 0},
        {"2 2 3", "3 4 4 5 5", "6 6 7 7 9", 12, 12},  // six pairs and a single card
        {"2 2 3", "3 4 4 5 5", "6 6 7 7 7", 12, 12},  // five pairs and a three
        {"2 2 2", "2 3 3 4 4", "5 5 6 6 7", 0, 0},    // a four is no two pairs
        {"2 2 2", "3 3 3 4 4", "5 5 6 6 7", 0, 0},
        {"A 5 9", "2 8 3 4 J", "Q K 6 7 10", 14, 13},  // thirteen ranks
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(c.front) + " / " + c.middle + " / " + c.back);
        // special takes a hand it may reorder, so the cards are a copy. The second call gets them
        // as the first one left them.
        Codes cards = hand(c.front, c.middle, c.back);
        EXPECT_EQ(mauBinh.special(cards), c.mauBinh);
        EXPECT_EQ(capsaSusun.special(cards), c.capsaSusun);
    }

    // Codes 1 to 26 are the two black suits. The games number this hand differently, and a hand of
    // twelve cards is no longer special.
    Codes black{1, 2, 3, 5, 6, 14, 15, 17, 18, 8, 9, 10, 26};
    EXPECT_EQ(mauBinh.special(black), 13);
    EXPECT_EQ(capsaSusun.special(black), 14);
    black.pop_back();
    EXPECT_EQ(mauBinh.special(black), 0);

    Codes betweenStraights = hand("K 4 9", "2 3 4 5 6", "9 10 J Q K");
    // Taken before the call, because special sorts the front row by rank in place: K 4 9 becomes 4
    // 9 K. That happens even though the answer is 0.
    const Codes sorted{betweenStraights[1], betweenStraights[2], betweenStraights[0]};
    EXPECT_EQ(mauBinh.special(betweenStraights), 0);
    EXPECT_EQ(Codes(betweenStraights.begin(), betweenStraights.begin() + 3), sorted);
}

}  // namespace
