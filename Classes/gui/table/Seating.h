#pragma once

#include <vector>

#include "engine/base/Geometry.h"

// Who sits where. A place is a number: 0 is the own one, at the bottom.
struct Seating {
    static constexpr int noPlace = -1;

    // The places in use from so many players on, at tables of at least so many seats.
    struct Layout {
        int players = 0;
        int seats = 0;
        std::vector<int> places;   // in the order in which they are filled
        std::vector<int> invites;  // where an invitation may stand
    };

    std::vector<Vec2> places;     // in the window
    std::vector<Layout> layouts;  // the last that fits counts
    bool closeRanks = false;      // counted round the players; else round the places, which leaves gaps

    int room(int players, int seats) const;  // for so many players there are so many places
    // A place for each of so many players, in the server's order; `own` is an index into that order. Who is
    // one too many has none.
    std::vector<int> placesOf(int players, int own, int seats) const;
    // The places that offer to invite somebody, while these are taken.
    std::vector<int> invitations(const std::vector<int>& taken, int seats) const;

    // Of an oval, in a window more than so many times narrower than 1280: the upper seats make room for the
    // dealer and for each other.
    Seating& makeRoom(float from);

    // --- What most tables have.
    static Seating cross();  // bottom, right, top, left; two players face each other
    static Seating oval();   // nine places, of which up to five players use every other

private:
    const Layout& layoutFor(int players, int seats) const;
};

Vec2 inWindow(float x, float y);  // in parts of its width and height
float shrinking();                // of what has to fit into a window narrower than 1280; 1 in all others
Vec2 nearestCorner(Vec2 point);   // of the window; between two, the clockwise one

// For tables of values: a part of the window, and so many units from there.
struct WindowPoint {
    Vec2 part, offset = {};
    Vec2 operator()() const { return inWindow(part.x, part.y) + offset; }
};
