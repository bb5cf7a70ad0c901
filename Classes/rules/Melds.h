#pragma once

#include <cstdint>
#include <vector>

#include "rules/Cards.h"

// Melds: sets of three or more cards of one rank, and runs of three or more neighbours of one suit. An ace
// ends a run in Dummy; in Phom ace and two begin one.
namespace rules {

bool isDummySet(const Codes& cards);
bool isDummyRun(const Codes& cards);  // in any order
bool fitsDummyMeld(int code, Codes meld);

struct LayOffs {
    Codes choices;         // the code of a hand card, plus 100 where it extends a run
    bool offered = false;  // one may be laid off now
};

// What decides which moves the own player of a Dummy table is offered.
struct DummyTurn {
    Codes hand;
    Codes pile;           // the discards, the newest last
    bool drawn = false;   // he has drawn, or laid down a meld, this turn
    bool opened = false;  // a meld of his lies on the table

    std::vector<Codes> meldHints() const;  // the longest melds that may be laid down now
    LayOffs layOffs(const std::vector<Codes>& tableMelds) const;
    // Whether these cards, picked from hand and pile, may be laid down now.
    bool mayLayDown(const Codes& cards) const;
    // What to raise for a player who wants to meld and has raised these, discards first: themselves if they
    // will do, else a hint that holds one of them, else any. Empty without a hint.
    Codes propose(const Codes& raised) const;
};

// Whether the next player could lay this discard off, or take it with two that lie there. Of its suit only
// the cards next to it count, unless it is the lowest or the highest.
bool isRiskyDiscard(int code, const Codes& pile, const std::vector<Codes>& tableMelds);

// The meld to suggest: the one that reaches deepest into the pile and so takes the most cards.
std::size_t suggestedMeld(const std::vector<Codes>& melds, const Codes& pile);
// Puts the first meld with this card in front.
void preferMeld(std::vector<Codes>& melds, int code);

// Splits the cards a Phom player has selected into melds, in the order in which they are laid down: all of
// them, if that can be done. Else there are at most two, and the rest stays, sorted: a set is found while it
// is the lowest rank left, and a run ends the search.
std::vector<Codes> takePhomMelds(Codes& selected);
// Whether cards sent to a meld on the table fit it.
bool fitsPhomMeld(const Codes& sent, const Codes& meld);

// What the giver of an eaten card pays: more for the eater's second and third card (`eaten` counts this
// one), and most in the last round, when the pile no longer serves every player.
std::int64_t eatenCardPrice(std::int64_t bet, int eaten, int players, int pileCount);
// What the eater gets of it. The fee falls with his VIP level.
std::int64_t eaterGain(std::int64_t price, int vip);

}  // namespace rules
