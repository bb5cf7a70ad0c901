#pragma once

#include <functional>

#include "support/portal/PortalClient.h"

// Two hundred hands at a table of the practice portal. People of the house come, watch, go and lose their
// connection at any moment; in the first half the player does too. Every other hand he double-clicks, and in
// every twentieth he is quick, and each press is heard. After each hand the client has the seats,
// the gold and the marks that the portal has, and after the last as many nodes as after the first.
//     TEST(Evening, Sam) { playEvening({.game = GameId::Sam, .move = playsSam}); }
// FENDRIX_HANDS=12 makes it shorter; FENDRIX_LOG=debug shows all that is said.
struct Evening {
    using Step = std::function<void(PortalClient&, practice::PracticeTable&)>;

    int game = 0;
    PortalClient::Move
        move;  // asked between frames while the portal plays a hand; ready and start are pressed
    TableClient::Options options = {};
    Step beforeHand = {};      // may stack the deck
    Step afterHand = {};       // checks of the game's own, once the client has settled the hand
    int mostCards = 52;        // that a hand leaves on the table
    bool doubleClicks = true;  // in every other hand; false where he bets by quick taps, which all count
    bool checksSeats = true;   // false where seats show no host, or not everybody's gold: see afterHand
};

void playEvening(const Evening& row);

// Presses ready or start, whichever shows; a dialog that is in the way he closes first.
bool getsReady(PortalClient& client);

// For `afterHand`: the client knows the gold that the portal counts.
void accountFollows(PortalClient& client, practice::PracticeTable&);
