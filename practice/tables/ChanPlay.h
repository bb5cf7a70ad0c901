#pragma once

#include <string>

#include "practice/Speech.h"
#include "rules/Chan.h"

// What a real server knows of Chan and a client doesn't: who has won, what it is worth, and how to play.
namespace practice::chan {

using rules::Codes;
using rules::chan::Declared;

struct Cards {
    Codes hand;
    Codes pairs;  // eaten; they stay as they were laid

    // The twenty cards pair by pair, the one with the drawn card last; none unless each has a partner of its
    // value and six of the pairs are identical. At the deal nothing is drawn.
    Codes winning(int drawn = 0) const;

    // Either must leave him a card to discard.
    bool mayEat(int own, int lying) const;
    bool mayChiu(int lying) const;

    // --- The house's way.
    int eatsWith(int lying) const;  // 0: it doesn't
    Codes spare() const;            // what it would discard first
};

struct Win {
    Codes cards;
    bool ownDraw = false, hasChiu = false;

    Declared truth() const;                     // of the declarations that count here
    bool bears(const Declared& counted) const;  // who has a thing twice may also say that he has it
};

constexpr int plainPoints = 2;
Declared counted(const Declared& declared);  // those that count here, each once
int points(const Declared& counted);
std::string inWords(const Declared& counted, Speech say);

}  // namespace practice::chan
