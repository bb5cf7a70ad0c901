/*
 * Checks how each deck turns a code into a suit, a rank and a printed name, and back again. The
 * rank need not be the printed face: in Sam code 12 has rank 14 and prints as 1. A code outside
 * the deck gives a card that tests as false, with suit and rank 0. The second test walks through
 * whole decks to show that the two directions agree.
 */
#include <gtest/gtest.h>

#include <string>

#include "rules/Cards.h"

using namespace rules;

namespace {

std::string name(const Deck& deck, int code) {
    const Card card = deck.card(code);
    if (!card) return "none";
    // Ranks 14 and 15 print as 1 and 2.
    return std::to_string(face(card)) + std::string(deck.suitName(card.suit)) + (card.star ? "*" : "");
}

TEST(Cards, EachGameReadsCodesItsOwnWay) {
    // Where a suit begins depends on the deck. XiTo has eight cards in a suit, so 8 is an ace and
    // 9 the next suit's 7. Chan has four cards of each kind, so 32 is the last of eight kinds and
    // 33 opens the second suit. Dummy reads 105 as 5 with a star, but 100 is no card. Codes below
    // 1 are easily mistaken for the first suit, since (-4 - 1) / 13 is 0 too.
    const struct {
        const char* game;
        const Deck& deck;
        int code, suit, rank;
        const char* name;
    } cases[] = {
        {"Sam", decks::sam, 1, 1, 3, "3bich"},
        {"TienLen", decks::tienLen, 12, 1, 14, "1bich"},
        {"CuoiKhun", decks::cuoiKhun, 52, 4, 15, "2co"},
        {"Slave", decks::slave, 1, 1, 3, "3tep"},
        {"Slave", decks::slave, 50, 4, 13, "13bich"},
        {"MauBinh", decks::mauBinh, 14, 2, 2, "2tep"},
        {"CapsaSusun", decks::capsaSusun, 13, 1, 14, "1bich"},
        {"CapsaSusun", decks::capsaSusun, 40, 4, 2, "2co"},
        {"CapsaSusun", decks::capsaSusun, 50, 4, 12, "12co"},
        {"Poker", decks::poker, 26, 2, 14, "1tep"},
        {"XiTo", decks::xiTo, 8, 1, 14, "1bich"},
        {"XiTo", decks::xiTo, 9, 2, 7, "7tep"},
        {"XiTo", decks::xiTo, 33, 0, 0, "none"},
        {"Lieng", decks::lieng, 1, 1, 2, "2bich"},
        {"Pokerquelm", decks::pokerquelm, 1, 1, 2, "2tep"},
        {"Pokdeng", decks::pokdeng, 52, 4, 14, "1bich"},
        {"PayPock", decks::payPock, 14, 2, 1, "1tep"},
        {"PayPock", decks::payPock, 13, 1, 13, "13bich"},
        {"Dummy", decks::dummy, 5, 1, 6, "6bich"},
        {"Dummy", decks::dummy, 105, 1, 6, "6bich*"},
        {"Dummy", decks::dummy, 11, 1, 12, "12bich*"},
        {"Dummy", decks::dummy, 14, 2, 2, "2tep*"},
        {"Dummy", decks::dummy, 60, 0, 0, "none"},
        {"Dummy", decks::dummy, 100, 0, 0, "none"},
        {"Phom", decks::phom, 1, 1, 14, "1bich"},
        {"Phom", decks::phom, 2, 1, 15, "2bich"},
        {"Phom", decks::phom, 16, 2, 3, "3tep"},
        {"Phom", decks::phom, 52, 4, 13, "13co"},
        {"Chan", decks::chan, 32, 1, 9, "9ven"},
        {"Chan", decks::chan, 33, 2, 2, "2van"},
        {"Chan", decks::chan, 96, 3, 9, "9sach"},
        {"Chan", decks::chan, 97, 0, 10, "10chichi"},
        {"Chan", decks::chan, 100, 0, 10, "10chichi"},
        {"Chan", decks::chan, 101, 0, 0, "none"},
        {"Sam", decks::sam, 0, 0, 0, "none"},
        {"Sam", decks::sam, -4, 0, 0, "none"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(c.game) + " " + std::to_string(c.code));
        EXPECT_EQ(c.deck.card(c.code).suit, c.suit);
        EXPECT_EQ(c.deck.card(c.code).rank, c.rank);
        EXPECT_EQ(name(c.deck, c.code), c.name);
    }
}

TEST(Cards, SuitAndRankLeadBackToTheCode) {
    for (const Deck* deck : {&decks::sam, &decks::slave, &decks::poker, &decks::xiTo, &decks::payPock,
                             &decks::dummy, &decks::phom, &decks::chan}) {
        for (int code = 1; code <= deck->size(); ++code) {
            const Card card = deck->card(code);
            EXPECT_EQ(card.code, code);
            // Cards that are alike lead back to the first of them: in Chan 7 - 6 % 4 = 5. Where
            // alike is 1, the code itself comes back.
            EXPECT_EQ(deck->code(card.suit, card.rank), code - (code - 1) % deck->alike);
        }
        // Of these decks just PayPock counts the ace as rank 1. For a rank the deck lacks, code()
        // gives 0.
        EXPECT_EQ(deck->code(1, 1) != 0, deck == &decks::payPock);
    }
    // The 100 is not kept in the card's code.
    EXPECT_EQ(decks::dummy.card(105).code, 5);
}

}  // namespace
