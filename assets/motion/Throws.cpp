/*
 * Builds the looping animation of a thrown object, chosen by the character in the item's caption.
 * moveThrow finds the entry and runs its function, which paints pictures, hangs pieces below "all"
 * and sets keys on the track "animation". Egg, tomato and water share burst, which drops the
 * object and swaps it for a splash on impact; the egg then adds a yolk to that splash. The bomb is
 * handed on to moveExplosion. The pieces added here start and end at opacity 0, so the jump from
 * the end of the loop to its start is not seen.
 */
#include <cmath>
#include <stdexcept>

#include "Motions.h"
#include "assets/kit/Symbols.h"

// What players throw at each other, at the moment when it reaches a seat. Each takes 2.1 seconds, shown in a
// loop.

namespace {

constexpr double end = 2.1;

// A splash: a round puddle with arms of different length and drops beyond them.
void splash(cairo_t* canvas, const Box& box, Colour colour) {
    const double radius = box.width / 2 - 2;
    constexpr double arms[] = {0.95, 0.7, 0.86, 0.66, 1, 0.74, 0.9, 0.62, 0.82};
    cairo_save(canvas);
    cairo_translate(canvas, box.middleX(), box.middleY());
    const auto shape = [&] {
        cairo_new_path(canvas);
        for (size_t i = 0; i < std::size(arms); ++i) {
            // Nine arms make a step of 40 degrees. The longest tip reaches 0.84 of the radius, the
            // shortest 0.62 * 0.84, about 0.52, just past the neck at 0.5.
            const double step = 2 * M_PI / std::size(arms), angle = i * step, tip = arms[i] * radius * 0.84,
                         neck = radius * 0.5;
            // `turn` counts in steps, so -0.5 and 0.5 are the borders to the neighbouring arms.
            const auto at = [&](double far, double turn) {
                return Pair{far * std::cos(angle + turn * step), far * std::sin(angle + turn * step)};
            };
            const Pair from = at(neck, -0.5), a = at(neck * 0.96, -0.16), b = at(tip, -0.26),
                       c = at(tip, 0.26), d = at(neck * 0.96, 0.16), to = at(neck, 0.5);
            // Only the first arm moves the pen: a later one starts at the neck with -0.5, the very
            // point where the arm before it ended with 0.5.
            if (!i) cairo_move_to(canvas, from.x, from.y);
            const Pair top = at(tip, 0);
            cairo_curve_to(canvas, a.x, a.y, b.x, b.y, top.x, top.y);
            cairo_curve_to(canvas, c.x, c.y, d.x, d.y, to.x, to.y);
        }
        cairo_close_path(canvas);
        // Drops go beyond the odd arms, which are the four shortest, and grow with i from 0.062 to
        // 0.134 of the radius.
        for (size_t i = 1; i < std::size(arms); i += 2) {
            const double angle = (i + 0.1) * 2 * M_PI / std::size(arms), far = radius * 0.9;
            cairo_new_sub_path(canvas);
            cairo_arc(canvas, far * std::cos(angle), far * std::sin(angle), radius * (0.05 + 0.012 * i), 0,
                      2 * M_PI);
        }
    };
    shape();
    glow(canvas, -radius * 0.2, -radius * 0.25, radius, lighter(colour, 0.35), darker(colour, 0.12));
    cairo_fill_preserve(canvas);
    ink(canvas, darker(colour, 0.5));
    cairo_set_line_width(canvas, 1.6);
    cairo_stroke(canvas);
    cairo_new_path(canvas);
    // These angles lie at the upper left, as y runs downwards on the canvas; the glow is shifted
    // to the same side.
    cairo_arc(canvas, 0, 0, radius * 0.38, M_PI * 1.08, M_PI * 1.45);
    ink(canvas, white, 0.7);
    cairo_set_line_cap(canvas, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_width(canvas, radius * 0.07);
    cairo_stroke(canvas);
    cairo_restore(canvas);
}

void heart(cairo_t* canvas, const Box& box, Colour colour) {
    suit(canvas, "♥", box.inside(2));
    fade(canvas, box, lighter(colour, 0.3), darker(colour, 0.1));
    cairo_fill(canvas);
}

void showThing(Skeleton& skeleton, const Item& item) {
    const double size = item.width * 0.5;
    skeleton.picture("thing", size, size,
                     [&](cairo_t* canvas, const Box& box) { symbol(canvas, item.caption, box.inside(1)); });
}

// It lands, squashes and bursts; the puddle runs down a little and fades.
void burst(Skeleton& skeleton, const Item& item, Colour colour, double hits) {
    showThing(skeleton, item);
    const double size = item.width;
    skeleton.picture("splash", size, size,
                     [=](cairo_t* canvas, const Box& box) { splash(canvas, box, colour); });
    skeleton.piece("splash", "all", "splash", 0, 0, 0);
    skeleton.piece("thing", "all", "thing", 0, 0, 0);
    Track& track = skeleton.track("animation");
    // With hits at 0.4 the object has fallen half the width by 0.32, is flattest at 0.4 and gone
    // at 0.43, while the splash behind it appears from 0.37 to 0.4.
    track.move("thing", {{0, 0, size * 0.5}, {hits - 0.08, 0, 0}}, Pace::Rush)
        .stretch("thing", {{0, 0.9, 1}, {hits - 0.08, 0.94, 1.08}, {hits, 1.35, 0.6}})
        .fade("thing", {{0, 0}, {0.08, 1}, {hits - 0.02, 1}, {hits + 0.03, 0}, {end, 0}});
    track
        .stretch(
            "splash",
            {{hits - 0.02, 0.2, 0.2}, {hits + 0.1, 1.08, 1.02}, {hits + 0.2, 1, 0.97}, {end, 0.98, 1.12}},
            Pace::Settle)
        .move("splash", {{hits + 0.2, 0, 0}, {end, 0, -size * 0.08}})
        .fade("splash", {{0, 0}, {hits - 0.03, 0}, {hits, 1}, {end - 0.5, 1}, {end - 0.05, 0}});
}

void egg(Skeleton& skeleton, const Item& item) {
    burst(skeleton, item, {0.97, 0.97, 0.93}, 0.4);
    const double size = item.width * 0.36;
    skeleton.picture("yolk", size, size, [](cairo_t* canvas, const Box& box) {
        oval(canvas, box.inside(1.5));
        glow(canvas, box.width * 0.4, box.height * 0.36, box.width * 0.6, {1, 0.9, 0.4}, {0.96, 0.62, 0.1});
        cairo_fill_preserve(canvas);
        ink(canvas, {0.6, 0.35, 0.05});
        cairo_set_line_width(canvas, 1.4);
        cairo_stroke(canvas);
    });
    // As a child of the splash the yolk moves and stretches with it, so burst must have added the
    // splash first. The yolk's own slide comes on top. Its last two fade keys equal those of the
    // splash, so both vanish together.
    skeleton.piece("yolk", "splash", "yolk", 0, 0, 0);
    skeleton.track("animation")
        .move("yolk", {{0.6, 0, 0}, {end, 0, -size * 0.35}})
        .fade("yolk", {{0, 0}, {0.38, 0}, {0.42, 1}, {end - 0.5, 1}, {end - 0.05, 0}});
}

void tomato(Skeleton& skeleton, const Item& item) {
    burst(skeleton, item, {0.86, 0.2, 0.16}, 0.4);
}
void water(Skeleton& skeleton, const Item& item) {
    burst(skeleton, item, {0.3, 0.66, 0.93}, 0.5);
}

void bomb(Skeleton& skeleton, const Item& item) {
    moveExplosion(skeleton, item);
}

// Blossom opens and hearts rise from it.
void flower(Skeleton& skeleton, const Item& item) {
    showThing(skeleton, item);
    const double size = item.width;
    skeleton.picture("heart", size * 0.26, size * 0.26, [](cairo_t* canvas, const Box& box) {
        heart(canvas, box, {0.93, 0.25, 0.42});
    });
    skeleton.piece("thing", "all", "thing", 0, -size * 0.12, 0);
    Track& track = skeleton.track("animation");
    track.grow("thing", {{0, 0.2}, {0.15, 1.25}, {0.3, 1.05}, {0.9, 1.15}, {1.5, 1.05}, {end, 1.1}})
        .turn("thing", {{0, -60}, {0.3, 0}, {0.9, 8}, {1.5, -8}, {end, 0}})
        .fade("thing", {{0, 0}, {0.06, 1}, {end - 0.3, 1}, {end - 0.05, 0}});
    for (int i = 0; i < 5; ++i) {
        const std::string name = "heart " + std::to_string(i);
        // The hearts start 0.22 seconds apart, from 0.15 to 1.03, so the last is gone at 1.93,
        // before the loop ends. Even ones drift left, odd ones right; the fifth has a tenth of the
        // way and rises almost straight.
        const double at = 0.15 + 0.22 * i, x = size * (i % 2 ? 0.2 : -0.22) * (i == 4 ? 0.1 : 1);
        skeleton.piece(name, "all", "heart", 0, 0, 0);
        track.move(name, {{at, x * 0.3, -size * 0.05}, {at + 0.9, x * 1.5, size * 0.36}}, Pace::Settle)
            .turn(name, {{at, x > 0 ? 25.0 : -25.0},
                         {at + 0.45, x > 0 ? -12.0 : 12.0},
                         {at + 0.9, x > 0 ? 15.0 : -15.0}})
            .grow(name, {{at, 0.3}, {at + 0.3, 1}, {at + 0.9, 0.85}})
            .fade(name, {{0, 0}, {at, 0}, {at + 0.1, 1}, {at + 0.6, 1}, {at + 0.9, 0}});
    }
}

// Two slaps, one from each side, with stars.
void hand(Skeleton& skeleton, const Item& item) {
    showThing(skeleton, item);
    const double size = item.width;
    skeleton.picture("flare", size * 0.6, size * 0.6, [](cairo_t* canvas, const Box& box) {
        cairo_new_path(canvas);
        star(canvas, box.middleX(), box.middleY(), box.width / 2 - 2, box.width * 0.26, 9);
        glow(canvas, box.middleX(), box.middleY(), box.width / 2, {1, 0.95, 0.6}, {0.98, 0.6, 0.15});
        cairo_fill_preserve(canvas);
        ink(canvas, {0.65, 0.25, 0.05});
        cairo_set_line_width(canvas, 1.5);
        cairo_stroke(canvas);
    });
    skeleton.piece("flare", "all", "flare", 0, 0, 0);
    // The wrist lies as far below the centre as the object lies above the wrist, so turning this
    // joint swings the object through the centre.
    skeleton.joint("wrist", "all", 0, -size * 0.3);
    skeleton.piece("thing", "wrist", "thing", 0, size * 0.3, 0);
    // The hand crosses the middle shortly before 0.25 and 1.2, the times at which the flare is
    // fully lit. From 0.65 to 1.15 the flare is invisible and shrinks unseen for the second slap.
    skeleton.track("animation")
        .turn("wrist", {{0, -75}, {0.25, 12}, {0.5, 80}, {0.95, 80}, {1.2, -12}, {1.5, -75}, {end, -75}},
              Pace::Rush)
        .fade("thing", {{0, 0}, {0.08, 1}, {1.45, 1}, {1.6, 0}})
        .grow("flare", {{0.2, 0.3}, {0.3, 1.1}, {0.6, 0.9}, {1.15, 0.3}, {1.25, 1.1}, {1.6, 0.9}})
        .turn("flare", {{0.2, 0}, {1.6, 60}})
        .fade("flare",
              {{0, 0}, {0.2, 0}, {0.25, 1}, {0.5, 1}, {0.65, 0}, {1.15, 0}, {1.2, 1}, {1.5, 1}, {1.75, 0}});
}

constexpr struct {
    std::string_view character;
    void (*move)(Skeleton&, const Item&);
} throws[] = {{"🥚", egg}, {"🍅", tomato}, {"💧", water}, {"💣", bomb}, {"🌸", flower}, {"✋", hand}};

}  // namespace

void moveThrow(Skeleton& skeleton, const Item& item) {
    // The whole caption has to match, so one with anything beside the character ends in the error
    // below.
    for (const auto& entry : throws)
        if (entry.character == item.caption) return entry.move(skeleton, item);
    throw std::runtime_error("nobody throws \"" + item.caption + "\"");
}
