/*
 * Turns a head count and a table size into places round the table. One row of the layouts is
 * chosen for both numbers, and room, placesOf and invitations read from it. They deal in place
 * numbers; the coordinates behind those are worked out from the window's size when cross() or
 * oval() runs, and stay as they are if it changes later.
 */
#include "gui/table/Seating.h"

#include <algorithm>

#include "engine/scene/Stage.h"

const Seating::Layout& Seating::layoutFor(int players, int seats) const {
    // The list must not be empty. Its first row also answers when nothing fits, and later rows
    // override earlier ones.
    const Layout* fitting = &layouts.front();
    for (const Layout& layout : layouts)
        if (players >= layout.players && seats >= layout.seats) fitting = &layout;
    return *fitting;
}

int Seating::room(int players, int seats) const {
    return static_cast<int>(layoutFor(players, seats).places.size());
}

std::vector<int> Seating::placesOf(int players, int own, int seats) const {
    const std::vector<int>& inUse = layoutFor(players, seats).places;
    const int placed = std::min(players, static_cast<int>(inUse.size()));
    const int round = closeRanks ? placed : static_cast<int>(inUse.size());
    const int bottom = own < placed ? own : 0;
    std::vector<int> found(players, noPlace);
    // Adding round keeps the index from going negative. In cross() with three players and own 2,
    // round is 4, so they get places 2, 3 and 0.
    for (int i = 0; i < placed; ++i) found[i] = inUse[(i - bottom + round) % round];
    return found;
}

std::vector<int> Seating::invitations(const std::vector<int>& taken, int seats) const {
    const int players = static_cast<int>(taken.size());
    if (players >= seats) return {};
    std::vector<int> offered = layoutFor(players, seats).invites;
    // At a table for two the only invitation stands opposite, at place 2 in cross().
    if (seats == 2) offered = {layoutFor(2, seats).places.at(1)};
    offered.resize(std::min<std::size_t>(offered.size(), seats - 1));
    std::erase_if(offered, [&](int place) { return std::ranges::count(taken, place) > 0; });
    return offered;
}

Seating& Seating::makeRoom(float from) {
    // At a width of 960 narrow is 1.33, which moves the upper seats inwards by 40. The shift is
    // added to places itself, so a second call moves them again.
    if (const float narrow = 1280 / Stage::current().size().width; narrow > from) {
        places[4].x += 30 * narrow;
        places[5].x -= 30 * narrow;
        for (const int side : {3, 6}) places[side].y -= 20 * narrow;
    }
    return *this;
}

Seating Seating::cross() {
    return {.places = {inWindow(.5f, .15f), inWindow(.9f, .5f), inWindow(.5f, .85f), inWindow(.1f, .5f)},
            .layouts = {{.places = {0, 2}, .invites = {1, 2, 3}},
                        {.players = 3, .places = {0, 1, 2, 3}, .invites = {1, 2, 3}}}};
}

Seating Seating::oval() {
    const std::vector others{1, 2, 3, 4, 5, 6, 7, 8};
    return {.places = {inWindow(.5f, .15f), inWindow(.7f, .2f), inWindow(.92f, .26f), inWindow(.92f, .71f),
                       inWindow(.7f, .85f), inWindow(.3f, .85f), inWindow(.08f, .71f), inWindow(.08f, .26f),
                       inWindow(.3f, .2f)},
            .layouts = {{.places = {0, 2, 4, 5, 7}, .invites = others},
                        {.players = 6, .places = {0, 1, 2, 3, 4, 5, 6, 7, 8}, .invites = others}},
            .closeRanks = true};
}

Vec2 inWindow(float x, float y) {
    const Size window = Stage::current().size();
    return {x * window.width, y * window.height};
}

float shrinking() {
    return std::min(1.f, Stage::current().size().width / 1280);
}

Vec2 nearestCorner(Vec2 point) {
    const Vec2 way = point - inWindow(.5f, .5f);
    // Straight above the middle gives the top right corner, straight to its right the bottom right
    // one.
    const bool right = way.x != 0 ? way.x > 0 : way.y > 0;
    const bool top = way.y != 0 ? way.y > 0 : way.x < 0;
    return inWindow(right ? 1 : 0, top ? 1 : 0);
}
