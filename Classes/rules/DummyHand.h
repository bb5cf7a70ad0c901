#pragma once

#include <vector>

#include "rules/Melds.h"

namespace rules {

// What lies where in a hand of Dummy, as far as it is known: to a server all of it, to a player what he has
// seen. It notes moves and doesn't judge them; whatever it is told, no card is ever in two places. Codes are
// kept plain (105 is 5), and `who` counts the seats: any other number changes nothing but the turn.
struct DummyHand {
    static constexpr int nobody = -1;
    static constexpr int unseen = 0;  // the code of a card that somebody holds face down

    struct Seat {
        Codes cards;
        std::vector<Codes> melds;  // runs by rising rank
        int points = 0;
    };
    std::vector<Seat> seats;
    Codes pile;  // the discards, the newest last
    int turn = nobody;
    bool drawn = false;  // he has drawn, or laid down a meld

    static int cardsDealt(int players) { return players <= 2 ? 11 : players == 3 ? 9 : 7; }

    bool plays(int who) const { return who >= 0 && who < static_cast<int>(seats.size()); }
    int stock() const;
    std::vector<Codes> melds() const;  // of all seats
    DummyTurn of(int who) const;

    // --- Moves. A card that lies on the table already is not played again. Who plays one that he is not
    // known to hold has an unseen one less; where else it was thought to be, it becomes an unseen one.
    void give(int who, int code);  // in the deal
    void turnUp(int code);
    void draw(int who, int code);
    void layDown(int who, const Codes& cards);  // he takes the discards from the deepest one used
    bool layOff(int who, int code, int owner, const Codes& meld);  // one card of the meld finds it
    void discard(int who, int code, int next);

private:
    bool isMelded(int code) const;
    bool mayBePlayed(int code) const;
    void forget(int code);
    void takeFrom(int who, int code);
    void giveTurn(int who, bool hasDrawn);
};

}  // namespace rules
