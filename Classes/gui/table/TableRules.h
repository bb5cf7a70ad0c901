#pragma once

#include "gui/table/BaseGameView.h"
#include "gui/table/Seating.h"
#include "gui/table/parts/TableButtons.h"
#include "gui/table/seat/PlayerView.h"

// What the operator is told of, for his statistics.
struct Reports {
    bool creation = true;  // of the table
    bool ready = true;     // a press on ready
    bool start = true;     // of a hand that counts
};

// How the player gets away from a table while he plays. Between hands, and while he watches, he just goes.
struct WayOut {
    bool always = false;  // back asks the server in a hand, too
    const char* later =
        nullptr;  // back shows this text, and he leaves after the hand; none: there is no button
    bool laterInDialog = false;   // else in a popup
    bool laterWaits = false;      // until all is settled, and not only until the way out is free
    bool staysForResult = false;  // also when the server has let him go
    double unasked = 0;           // seconds for which the table stays when the server sends him away
};

// What differs between tables, as far as no card is concerned. The defaults are those of TienLen.
struct TableRules {
    enum class Notice { None, Banner, Popup };
    enum class Host { FirstOther, First, Nobody };
    enum class Invites { Never, BetweenHands, Always };
    enum class Chat { Nobody, WhoSits, Everybody };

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
    bool dealWaits = false;   // an early "lc" waits until the last hand is settled, and so does what follows
    bool countsHands = true;  // for the player's level, and for the operator
    Reports reports = {};

    // --- The others.
    Host host =
        Host::FirstOther;       // of a list of players; whether he is it himself, the server then says apart
    bool joinsAtOnce = false;   // who comes or goes in a hand does so at once; a result keeps only who goes
    bool listsWhoActs = false;  // a watcher's list tells of a running hand by "A" alone
    Invites invites = Invites::BetweenHands;
    Chat chat = Chat::WhoSits;
    Notice watcherNotice = Notice::Banner;  // that he has to wait for the next hand
    const char* leaveSound = nullptr;       // when somebody else goes

    WayOut wayOut = {};

    // --- Looks.
    TableLook table = {};
    SeatLook seat = {};
    TableButtons::Look buttons = {};
};
