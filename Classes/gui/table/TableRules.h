#pragma once

#include "gui/table/BaseGameView.h"
#include "gui/table/Seating.h"
#include "gui/table/parts/TableButtons.h"
#include "gui/table/seat/PlayerView.h"

// What differs between tables, as far as no card is concerned. The defaults are those of TienLen.
struct TableRules {
    enum class Notice { None, Banner, Popup };
    enum class Host { FirstOther, First, Nobody };

    // --- Seats.
    Seating seating = Seating::cross();
    int fewestSeats = 1, mostSeats = 4;  // a table that says less or more has the most
    float seatScale = 0;                 // 0: the widget's own
    double slide = 0.3;                  // seconds to another place; 0: at once
    double slideDelay = 0;               // before a slide
    bool socialPictures = false;         // the social network's picture, whenever a player has one

    // --- The start: so many others must be ready. With a most of 0 the server starts, and nobody is asked.
    int fewestOpponents = 1, mostOpponents = 3;
    bool waitsFromResult = false;   // the table waits again, and asks who is ready, while the result shows
    bool readyByMarks = false;      // nobody is grey for not being ready, and the host has the mark too
    bool readyAnewForHost = false;  // when another one becomes host, nobody is ready any more
    bool countsHands = true;        // for the player's level, and for the operator
    bool reportsReady = true;       // to the operator: a press on ready
    bool reportsCreation = true;    // to the operator
    bool reportsStart = true;       // of a hand that is counted
    bool dealWaits = false;  // an early "lc" waits until the last hand is settled, and so does what follows

    // --- Coming and going.
    bool invites = true, chats = true;  // it has buttons for that
    bool joinsAtOnce = false;           // also in mid-hand, and then only a result keeps who goes
    bool invitesInHand = false;
    Host host =
        Host::FirstOther;       // of a list of players; whether he is it himself, the server then says apart
    bool watcherChats = false;  // also before he is seated
    Notice watcherNotice = Notice::Banner;  // that he has to wait for the next hand
    const char* leaveSound = nullptr;       // when somebody else goes

    // --- The own way out.
    bool leavesInHand = false;        // back asks the server at any time
    bool staysForResult = false;      // a leave that is confirmed after the finish waits until all is settled
    const char* backLater = nullptr;  // back in a hand: this text, and he leaves after it; none: no button
    bool backLaterInDialog = false;   // else in a popup
    bool promiseWaits = false;  // that leave is asked for when all is settled, not when the way out is free
    double unaskedLeave = 0;    // seconds for which the table stays when the server sends him away

    // --- Looks.
    TableLook table = {};
    SeatLook seat = {};
    TableButtons::Look buttons = {};
};
