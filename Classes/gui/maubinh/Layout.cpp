#include "gui/maubinh/Layout.h"

#include <algorithm>
#include <cmath>

#include "rules/Rows.h"

namespace MauBinhLayout {

namespace {

enum Place { Bottom, Right, Top, Left };

// By place. Another player has the bottom one when a full table is watched.
constexpr struct Spots {
    float rowBelow, nameAbove;      // the seat, in heights of a card
    float nameAside;                // from its first card, in widths of one
    Vec2 wholeHand, wholeHandFrom;  // its first card: a part of the window, and so far from there
} spots[]{
    {.1f, .73f, 2, {.36f, 0}, {0, 200}},
    {.1f, .66f, -2, {.94f, .5f}, {-354, 52}},
    {.62f, .24f, 1.2f, {.5f, .8f}, {110, 65}},  // below the chat button, and left of it
    {.1f, .66f, 2, {.06f, .5f}, {179, 52}},
};

// So many columns to the right and rows down.
Vec2 inGrid(int place, float column, float row) {
    return {column * static_cast<float>(rules::columnOf(place)),
            -row * static_cast<float>(rules::rowOf(place) - 1)};
}

// As large as they can be between the seats and the buttons.
float ownScale() {
    return 0.9f * shrinking();
}

Size ownSize() {
    return cardStyle.faceSize() * ownScale();
}

Vec2 beside(const Seat& seat) {
    const float aside = seat.view->size().width * seat.scale - 10;
    return seat.at + Vec2{seat.place == Right ? -aside : aside, 0};
}

// The right one lies above the own middle row, which reaches that far.
Vec2 heap(const Seat& seat) {
    const Vec2 at = beside(seat);
    const float middleRowTop = ownCard(rules::firstPlace(2), false).at.y + ownSize().height / 2;
    return seat.place == Right ? Vec2{at.x, std::max(at.y, middleRowTop + 85)} : at;
}

}  // namespace

Seating seating() {
    Seating seating = Seating::cross();
    seating.places[Right] = inWindow(.94f, .5f);
    seating.places[Left] = inWindow(.06f, .5f);
    return seating;
}

Vec2 clock() {
    return inWindow(.2f, .75f);
}

float ownColumn() {
    return std::trunc(0.95f * ownSize().width);
}

CardPlace ownCard(int place, bool handedIn) {
    const float height = ownSize().height;
    Vec2 first = inWindow(.36f, 0) + Vec2{0, 2.4f * height - 10};
    if (handedIn && rules::rowOf(place) == 1) first.x += ownColumn();
    return {first + inGrid(place, ownColumn(), std::trunc(0.92f * height)), ownScale()};
}

CardPlace closedCard(const Seat& other, int place, bool handedIn) {
    if (!handedIn) return {heap(other)};
    return {heap(other) - Vec2{other.place == Right ? 40.f : 0, 0} + inGrid(place, 10, 10)};
}

Shown inRow(const Seat& seat, bool own, int place) {
    const auto column = static_cast<float>(rules::columnOf(place));
    const auto last = static_cast<float>(rules::rowLength(rules::rowOf(place)) - 1);
    if (own) {
        const Vec2 first = inWindow(.4f, .15f);
        const float step = std::trunc(0.99f * ownSize().width);
        return {{first + Vec2{column * step, 0}, ownScale()},
                first + Vec2{last / 2 * step, ownSize().height / 2 + 25}};
    }
    const float scale = 0.65f * shrinking();
    const auto [width, height] = cardStyle.faceSize() * scale;
    const Spots& spot = spots[seat.place];
    const Vec2 first = beside(seat) - Vec2{seat.place == Right ? last * width : 0, 0};
    return {{first + Vec2{column * width, -spot.rowBelow * height}, scale},
            beside(seat) + Vec2{spot.nameAside * width, spot.nameAbove * height}};
}

CardPlace inWholeHand(const Seat& seat, int place) {
    const Spots& spot = spots[seat.place];
    return {inWindow(spot.wholeHand.x, spot.wholeHand.y) + spot.wholeHandFrom + inGrid(place, 50, 65), 0.5f};
}

}  // namespace MauBinhLayout
