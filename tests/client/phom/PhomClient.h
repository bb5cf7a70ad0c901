/*
 * Speaks to a Phom table from both sides: the server's messages go in as short calls such as draws
 * and discards, the player's touches through raise. A test seats and deals first, with sitAndDeal
 * waiting out the flight of the cards, and then lets messages and touches follow in the order of
 * play. playToLastRound takes a client that has been dealt nine at a table of four up to the popup
 * of the last round.
 */
#pragma once

#include <gtest/gtest.h>

#include <set>

#include "gui/phom/GameView.h"
#include "gui/phom/PopupHaBai.h"
#include "support/TableClient.h"

using rules::Codes;

// "me" at a Phom table. Of four, R sits to his right, T at the top and L to his left.
class PhomClient : public TableClient {
public:
    explicit PhomClient(const Options& options = {}) : TableClient(GameId::Phom, options) {}

    PhomGameView& phom() const { return table<PhomGameView>(); }
    Codes hand() const { return phom().ownHand().codes(); }
    const TaLaGameBtn& moves() const { return phom().moves(); }

    void deal(const Codes& codes, const char* first = "me") {
        hear({{"evt", "lc"}, {"Arr", codes}, {"NName", first}});
    }
    void sitAndDeal(const Codes& codes, const char* first = "me") {
        snapshot("stable", {"L", "me", "R", "T"});
        deal(codes, first);
        stage.run(2.3);
    }
    // Code 0 is a card that isn't seen, as when another player draws.
    void draws(const char* who, int code = 0) { hear({{"evt", "bc"}, {"C", code}, {"N", who}}); }
    void eats(const char* who, int code) { hear({{"evt", "ac"}, {"C", code}, {"N", who}}); }
    void discards(const char* who, int code, const char* next, int eatable = 0) {
        hear({{"evt", "dc"}, {"C", code}, {"A", eatable}, {"N", who}, {"NN", next}});
    }
    void laysDown(const char* who, const Codes& meld) { hear({{"evt", "hc"}, {"Arr", meld}, {"N", who}}); }
    void laysOff(const char* who, const char* owner, const Codes& codes) {
        hear({{"evt", "gc"}, {"N", who}, {"Arr", std::vector{json::Object{{"N", owner}, {"Arr", codes}}}}});
    }
    // Needs R at the table and a pile that shrinks with his draws, or the loop doesn't end. From
    // 15 down to 4 takes eleven draws.
    void drawDownTo(int pile) {
        while (phom().pile().count() > pile) draws("R");
    }

    Vec2 edgeOf(int code) const { return card(code)->position() - Vec2{50, 0}; }  // the rest may be covered
    // A touch toggles: a code that is already raised goes down again.
    void raise(const Codes& codes) {
        for (const int code : codes) stage.touch(edgeOf(code));
        stage.run(0.3);
    }
    long backsAt(Vec2 point) const {
        return std::ranges::count_if(
            cards(), [point](const CardPtr& one) { return !one->code() && isAt(*one, point); });
    }
};

inline json::Object result(const char* name, int verdict, int amount = 0, const Codes& cards = {}) {
    return {{"N", name}, {"M", amount}, {"V", verdict}, {"AG", 100'000 + amount}, {"ArrCard", cards}};
}

// Codes run by suit in steps of 13, so 2, 15 and 28 share a rank, as do 22, 35 and 48, while 3, 4,
// 5 are a run. The 1 is left over, and nine lacks just that.
inline const Codes ten{22, 2, 15, 28, 3, 4, 5, 35, 48, 1}, nine{22, 2, 15, 28, 3, 4, 5, 35, 48};

// Two melds at each seat and rows of discards; "me" has drawn, and is asked how he lays down.
inline void playToLastRound(PhomClient& client) {
    const char* names[]{"R", "T", "L", "me"};
    const Codes discards{6, 8, 11, 14, 19, 21, 27, 29, 30, 31, 32, 34};
    for (std::size_t i = 0; i < discards.size(); ++i) {
        // What he discards he must hold, so he draws it first: 14, 29 and 34. The last of these is
        // what R eats below.
        if (i % 4 == 3) client.draws("me", discards[i]);
        client.discards(names[i % 4], discards[i], names[(i + 1) % 4]);
    }
    client.eats("R", 34);
    client.drawDownTo(2);
    for (int i = 0; const Codes& meld :
                    {Codes{16, 17, 18}, {7, 20, 33}, {40, 41, 42}, {10, 23, 36}, {24, 25, 26}, {13, 39, 52}})
        client.laysDown(names[i++ / 2], meld);
    client.draws("me", 46);
    client.stage.run(0.8);
}

// No card twice in the hand, and one popup at a time.
inline void holdsAtAnyTime(TableClient& client) {
    const Codes held = client.table<PhomGameView>().ownHand().codes();
    EXPECT_EQ(std::set(held.begin(), held.end()).size(), held.size());
    const auto isPopup = [](const auto& child) { return dynamic_cast<PhomPopupHaBai*>(child.get()); };
    EXPECT_LE(std::ranges::count_if(client.table().children(), isPopup), 1);
}
