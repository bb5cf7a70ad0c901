/*
 * Computes where everything on a Dummy table lies, from the window and the sizes of the pictures.
 * The constructor measures these once; the methods are pure arithmetic on them. Most spots derive
 * from seat() or from the middle of the table, with towards() giving the direction, so moving a
 * seat takes its heap, alert and points along. Rows of cards close up, and melds shrink, until
 * they fit.
 */
#include "gui/dummy/Layout.h"

#include <algorithm>

#include "gui/table/Seating.h"

namespace {

// From the middle of the table towards a place.
Vec2 towards(int place) {
    // Places run anticlockwise from the lower left: 0 lower left, 1 lower right, 2 upper right, 3
    // upper left.
    return {place == 1 || place == 2 ? 1.f : -1.f, place >= 2 ? 1.f : -1.f};
}

Size sizeOf(const char* picture) {
    return Pictures::get(picture)->size;
}

}  // namespace

DummyLayout::DummyLayout()
    : face(style.faceSize()),
      middle(inWindow(.5f, .57f)),
      half(sizeOf("img/dummy/table.png")),
      field_(sizeOf("img/dummy/blend_34.png")),
      seatWidth_(sizeOf("img/xocdia/avtthuong.png").width),
      stockWidth_(sizeOf(style.back).width * backScale) {
    const Vec2 window = inWindow(1, 1);
    const float wider = window.x / window.y - 1.45f;
    // A window of 1920 by 1080 has the ratio 1.778 and gives 1 + 0.328 - 0.1 = 1.228; one of 4 to
    // 3 gives about 0.883.
    stretch = 1 + (wider > 0 ? wider - 0.1f : wider);
    field_.width *= stretch;
}

Vec2 DummyLayout::seat(int place) const {
    const Vec2 way = towards(place);
    return inWindow(way.x > 0 ? 1 : 0, way.y > 0 ? .77f : .38f) - Vec2{way.x * 0.52f * seatWidth_, 0};
}

Vec2 DummyLayout::heap(int place) const {
    return seat(place) - Vec2{0, 0.56f * face.height};
}

Vec2 DummyLayout::alert(int place) const {
    return heap(place) - Vec2{towards(place).x * 0.3f * face.height, 0};
}

Vec2 DummyLayout::points(int place) const {
    return seat(place) - Vec2{towards(place).x * 0.5f * seatWidth_, 55};
}

Vec2 DummyLayout::effect(int place) const {
    return middle + Vec2{towards(place).x * half.width / 2, towards(place).y * 0.3f * half.height};
}

Vec2 DummyLayout::stock() const {
    return middle + Vec2{0.6f * stockWidth_ - field_.width, 0};
}

// A row that is too long closes up by tenths of a discard.
float DummyLayout::closedUp(float step, int n, float room) const {
    while (step * static_cast<float>(n) >= room) step -= 0.1f * discardScale * face.width;
    // With a step of 50, tenths of 5, 12 cards and room for 560, 600 is too long and 540 fits, so
    // 45 is returned.
    return step;
}

Vec2 DummyLayout::discard(int i, int n) const {
    const float end = middle.x + field_.width - 0.7f * meldScale * face.height;
    const float step = closedUp(0.56f * face.width, n, end - stock().x);
    return stock() + Vec2{stockWidth_ + step * static_cast<float>(i), 0};
}

Vec2 DummyLayout::inHand(int i, int n) const {
    const float first = face.width, end = inWindow(.94f, 0).x - face.width / 2;
    const float step = closedUp(0.605f * face.width, n, end - first);
    // A short hand is centred; a long one starts at first and runs to the right, never further
    // left.
    const float centred = middle.x - step * static_cast<float>(n) / 2;
    return {std::max(first, centred) + step * static_cast<float>(i), 0.4f * face.height};
}

DummyLayout::Melds DummyLayout::melds(int place, const std::vector<rules::Codes>& melds) const {
    const Size full = face * meldScale;
    const float margin = 0.7f * full.width;
    const float left = middle.x + margin - (towards(place).x > 0 ? 0 : field_.width);
    const float right = left + field_.width - 2 * margin;
    const float top = middle.y + (towards(place).y > 0 ? 0.48f : -0.11f) * field_.height - full.height / 2;

    // Tries full size, then nine tenths and so on, until the melds fit in two rows. At one tenth
    // it takes what it has, which ends the loop.
    for (int tenths = 10;; --tenths) {
        const float part = static_cast<float>(tenths) / 10;
        const float step = part * full.width / 2, gap = part * full.width * 1.25f;
        Melds laid{part * meldScale, {}};
        Vec2 next{left, top};
        int rows = 1;
        bool inside = true;
        for (const rules::Codes& meld : melds) {
            // The first meld of a row never wraps, since a new row would give it no more room. If
            // it sticks out, "inside" turns false and a smaller size is tried.
            if (next.x > left && next.x + step * static_cast<float>(meld.size()) > right) {
                next = {left, next.y - 1.15f * part * full.height};
                ++rows;
            }
            for (std::size_t i = 0; i < meld.size(); ++i, next.x += step) laid.cards.push_back(next);
            inside = inside && next.x - step <= right;
            // next.x is already one step past the last card. With a step of 20 and a gap of 50,
            // cards at 0, 20 and 40 leave it at 60, and the next meld starts at 90, a gap from the
            // last card.
            next.x += gap - step;
        }
        if ((rows <= 2 && inside) || tenths == 1) return laid;
    }
}
