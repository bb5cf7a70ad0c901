/*
 * Gives the places of the cards for each seat of a table of up to four, as points that follow the
 * window's size. of() picks the layout of a place, and the views then ask it for single cards.
 * Discards and melds pass through onFelt(), which pulls them towards the middle in narrow windows;
 * the other rows use their points as they are.
 */
#include "gui/phom/Layout.h"

#include <algorithm>

namespace {

constexpr Vec2 middle{.5f, .5f}, bottom{.5f, .15f}, top{.5f, .85f}, topOfTwo{.5f, .8f};
constexpr Vec2 right{1, .5f}, left{0, .5f};
constexpr WindowPoint besideRight{{1, .55f}, {-190, 0}}, besideTop{top, {110, 0}};

// The index is the place: 0 at the bottom, then right, top and left. A flight point that isn't
// given here falls back to that layout's faceDown.
constexpr PhomLayout byPlace[]{
    // Of the bottom place's rows the player has discards and melds; the others are for whom he watches there.
    {.faceDown = {bottom, {110, 0}},
     .firstDiscard = {middle, {250, -110}},
     .firstMeld = {middle, {-25, -110}},
     .eaten = {{bottom, {150, 0}}, {25, 0}},
     .revealed = {{bottom, {135, 0}}, {25, 0}}},
    {.faceDown = besideRight,
     .firstDiscard = {middle, {250, 110}},
     .firstMeld = {middle, {210, 50}},
     .eaten = {{right, {-190, -10}}, {0, -25}},
     .revealed = {{right, {-190, 0}}, {0, -40}},
     .drawnTo = {{1, .55f}, {-250, 0}}},
    {.faceDown = besideTop,
     .firstDiscard = {middle, {-250, 110}},
     .firstMeld = {middle, {-25, 128}},
     .eaten = {{top, {150, 0}}, {25, 0}},
     .revealed = {{top, {135, 0}}, {25, 0}}},
    {.faceDown = {{0, .55f}, {190, 0}},
     .firstDiscard = {middle, {-250, -110}},
     .firstMeld = {middle, {-350, 50}},
     .eaten = {{left, {190, -10}}, {0, -25}},
     .revealed = {{left, {190, 0}}, {0, -40}}},
};

constexpr PhomLayout opposite{.faceDown = {topOfTwo, {110, 0}},
                              .firstDiscard = {middle, {-250, 110}},
                              .firstMeld = {middle, {110, 100}},
                              .eaten = {{topOfTwo, {155, 0}}, {25, 0}},
                              .revealed = {{topOfTwo, {110, 0}}, {25, 0}},
                              .drawnTo = besideTop,
                              .discardsFrom = besideRight,
                              .meldsFrom = besideTop};

// What lies on the felt draws together in a narrow window, away from the seats at the sides.
Vec2 onFelt(Vec2 point) {
    // Only x changes. Where shrinking() is 0.8, a card 250 right of the middle comes to lie 200
    // right of it.
    const float axis = inWindow(.5f, 0).x;
    return {axis + (point.x - axis) * shrinking(), point.y};
}

}  // namespace

Vec2 PhomLayout::Row::operator()(int card) const {
    return first() + step * static_cast<float>(card);
}

const PhomLayout& PhomLayout::of(int place, int seats) {
    // Of two players the other one sits opposite, whatever his place is. Otherwise the place must
    // be from 0 to 3.
    return seats == 2 && place != 0 ? opposite : byPlace[place];
}

// The row lies between the own seat and the buttons.
Vec2 PhomLayout::inHand(int i, int n) {
    constexpr Vec2 leftmost{227.6f, 80};
    const float room = std::min(652.f, inWindow(1, 0).x - 500), gaps = static_cast<float>(n - 1);
    // Cards lie 80 apart while there is plenty of room, and else share it. In a room of 652, five
    // are 80 apart around its middle, while ten get 652 / 9, about 72.4, and fill it from end to
    // end. A single card has no gaps and takes the first branch, which avoids a division by zero.
    const float step = room > 100 * gaps ? 80 : room / gaps;
    return leftmost + Vec2{room / 2 + step * (static_cast<float>(i) - gaps / 2), 0};
}

Vec2 PhomLayout::discard(int card) const {
    return onFelt(Row{firstDiscard, {42, 0}}(card));
}

Vec2 PhomLayout::inMeld(int meld, int card) const {
    // Each further meld lies 50 lower than the one before.
    return onFelt(Row{firstMeld, {30, 0}}(card)) - Vec2{0, 50 * static_cast<float>(meld)};
}
