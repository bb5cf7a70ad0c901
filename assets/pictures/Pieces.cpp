// What lies on the table or flies over it: chips, coins, notes, dice, bowls, sparks.
#include <algorithm>
#include <cmath>

#include "Pictures.h"

namespace {

// Leaves the circle as the current path, with nothing of an older path in it, so the caller
// decides whether to fill or stroke it.
void disc(cairo_t* canvas, double x, double y, double radius) {
    cairo_new_path(canvas);
    oval(canvas, square(x, y, 2 * radius));
}

// Built from the outside in, each layer covering the middle of the one before, so the order of the
// steps matters. The radius comes from the width alone, so the box has to be a square. The half
// unit taken off keeps the soft edge inside it.
void chip(cairo_t* canvas, const Box& box, Colour colour, const std::string& text, bool lit) {
    const double x = box.middleX(), y = box.middleY(), radius = box.width / 2 - 0.5;
    const Colour spot = lighter(colour, 0.82);
    disc(canvas, x, y, radius);
    ink(canvas, darker(colour, 0.55));
    cairo_fill(canvas);
    disc(canvas, x, y, radius * 0.97);
    fade(canvas, box, lighter(colour, 0.15), darker(colour, 0.18));
    cairo_fill(canvas);
    // Six marks, 60 degrees apart. The stroke is 0.22 of the radius wide and centred at 0.86, so
    // it reaches from 0.75 to 0.97 and ends just where the body ends.
    for (int i = 0; i < 6; ++i) {
        const double angle = i * M_PI / 3;
        cairo_new_path(canvas);
        cairo_arc(canvas, x, y, radius * 0.86, angle - 0.2, angle + 0.2);
        ink(canvas, spot);
        cairo_set_line_width(canvas, radius * 0.22);
        cairo_stroke(canvas);
    }
    disc(canvas, x, y, radius * 0.7);
    fade(canvas, box, darker(colour, 0.5), darker(colour, 0.35));
    cairo_fill(canvas);
    disc(canvas, x, y, radius * 0.66);
    ink(canvas, spot, 0.75);
    cairo_set_line_width(canvas, std::max(1.0, radius * 0.04));
    cairo_stroke(canvas);
    // Centred at 0.95 and a tenth wide, this ring covers 0.9 to 1.0 of the radius: it hides the
    // dark rim but does not grow beyond the chip.
    if (lit) {
        disc(canvas, x, y, radius * 0.95);
        ink(canvas, {1, 0.95, 0.6});
        cairo_set_line_width(canvas, radius * 0.1);
        cairo_stroke(canvas);
    }
    write(canvas, text, square(x, y, radius * 1.12), {.largest = radius * 0.8, .lines = 1});
}

// The dark disc stays visible as a rim of 7 percent around the body. A plain coin stops there,
// without ring and star.
void coin(cairo_t* canvas, double x, double y, double radius, Colour colour, bool plain) {
    const Box box = square(x, y, 2 * radius);
    disc(canvas, x, y, radius);
    ink(canvas, darker(colour, 0.5));
    cairo_fill(canvas);
    disc(canvas, x, y, radius * 0.93);
    fade(canvas, box, lighter(colour, 0.4), darker(colour, 0.15));
    cairo_fill(canvas);
    if (plain) return;
    disc(canvas, x, y, radius * 0.72);
    // The light and dark ends are swapped against the body, which makes this ring look pressed
    // into the metal.
    fade(canvas, box, darker(colour, 0.22), lighter(colour, 0.3));
    cairo_fill(canvas);
    disc(canvas, x, y, radius * 0.64);
    ink(canvas, lighter(colour, 0.06));
    cairo_fill(canvas);
    star(canvas, x, y + radius * 0.03, radius * 0.52, radius * 0.22);
    ink(canvas, darker(colour, 0.38));
    cairo_fill(canvas);
}

}  // namespace

// The item must have a colour, since it is read without a check. A pale chip has it mixed with
// grey before any shade is derived, so rim, marks and middle all turn pale together.
void paintChip(cairo_t* canvas, const Item& item) {
    const Colour colour = item.is(Mark::Pale) ? mix(*item.colour, {0.55, 0.58, 0.62}, 0.55) : *item.colour;
    chip(canvas, largestSquare(room(item)), colour, item.caption, item.is(Mark::Lit));
}

void paintCoin(cairo_t* canvas, const Item& item) {
    const Box box = room(item).inside(0.5);
    // Mark::Plain counts for a single coin only; the coins of a heap are drawn in full.
    if (item.count == 1)
        return coin(canvas, box.middleX(), box.middleY(), std::min(box.width, box.height) / 2, *item.colour,
                    item.is(Mark::Plain));

    // A heap: rows of a pyramid from below, those in front last.
    const int base = item.count > 3 ? 3 : 2;
    // Neighbours overlap: three coins at 1.66 radii apart take about 5.3 radii of width, which is
    // the first divisor for a base of 3. Two rows need 2 + 1.2 = 3.2 radii of height, within the
    // 3.5 allowed.
    const double radius = std::min(box.width / (2.0 * base - (base - 1) * 0.35), box.height / 3.5);
    int left = item.count;
    // Each row is one coin narrower but never empty, so the loop ends for any count: 5 coins give
    // rows of 3 and 2, 3 coins give 2 and 1. A count of zero draws nothing.
    for (int row = 0, wide = base; left > 0; ++row, wide = std::max(1, wide - 1)) {
        const int here = std::min(left, wide);
        // Counting from the middle of the row centres short rows too: two coins sit at -0.5 and
        // +0.5 steps.
        for (int i = 0; i < here; ++i)
            coin(canvas, box.middleX() + (i - (here - 1) / 2.0) * radius * 1.66,
                 box.bottom() - radius - row * radius * 1.2, radius, *item.colour, false);
        left -= here;
    }
}

// The white face is set in by 7 percent, so the raised body shows as a coloured edge. Empty dots
// leave the face blank. The tiles use this too.
void die(cairo_t* canvas, const Box& box, Colour colour, std::string_view dots) {
    const double radius = box.width * 0.18;
    raised(canvas, box, colour, radius);
    const Box face = box.inside(box.width * 0.07);
    rounded(canvas, face, radius * 0.8);
    fade(canvas, face, white, darker(colour, 0.06));
    cairo_fill(canvas);
    if (dots.empty()) return;
    // One and four are red, as on East Asian dice.
    const bool red = dots == "⚀" || dots == "⚃";
    symbol(canvas, dots, face.inside(face.width * 0.08),
           red ? Colour{0.75, 0.16, 0.16} : Colour{0.12, 0.13, 0.16});
}

void paintDice(cairo_t* canvas, const Item& item) {
    // The index is the number of dots, with a blank face at 0. Text that is no number reads as 0,
    // and larger numbers are held at 6, so the index stays within the table.
    constexpr const char* faces[] = {"", "⚀", "⚁", "⚂", "⚃", "⚄", "⚅"};
    die(canvas, largestSquare(room(item)), *item.colour,
        faces[std::clamp(std::atoi(item.caption.c_str()), 0, 6)]);
}

// There are three views: "above" is finished early, "below" is a lid, and any other value gives a
// standing bowl. Lid and bowl share one outline.
void paintBowl(cairo_t* canvas, const Item& item) {
    const Box box = room(item).inside(2);
    const Colour colour = *item.colour;
    // Sets the source only; the caller still has to fill.
    const auto glaze = [&](const Box& part) {
        fade(canvas, part, lighter(colour, 0.32), darker(colour, 0.32));
    };
    // Strokes the path that is there and uses it up, so the fill before it must be one that
    // preserves the path.
    const auto edge = [&](double width) {
        ink(canvas, darker(colour, 0.6));
        cairo_set_line_width(canvas, width);
        cairo_stroke(canvas);
    };
    if (item.from == "above") {
        // A dish seen from above: rim, then the hollow.
        oval(canvas, box);
        glaze(box);
        cairo_fill_preserve(canvas);
        edge(1.5);
        const Box hollow = box.inside(box.width * 0.09, box.height * 0.09);
        oval(canvas, hollow);
        fade(canvas, hollow, darker(colour, 0.28), lighter(colour, 0.25));
        cairo_fill(canvas);
        oval(canvas, hollow.inside(box.width * 0.05, box.height * 0.05));
        ink(canvas, {0.22, 0.36, 0.56}, 0.45);
        cairo_set_line_width(canvas, 2);
        cairo_stroke(canvas);
        return;
    }
    // Turned over (a lid) it is round above; standing it is round below.
    const bool lid = item.from == "below";
    const double rim = box.height * 0.16;
    cairo_save(canvas);
    // Mirrors y about the middle of the box: with a box from 2 to 102, the point at 102 lands on
    // 2. The outline below is written for the lid, and this turns it into a bowl.
    if (!lid) {
        cairo_translate(canvas, 0, 2 * box.middleY());
        cairo_scale(canvas, 1, -1);
    }
    cairo_move_to(canvas, box.x + box.width * 0.04, box.bottom() - rim);
    cairo_curve_to(canvas, box.x + box.width * 0.04, box.y + box.height * 0.3, box.x + box.width * 0.22,
                   box.y + rim * 0.5, box.middleX(), box.y + rim * 0.5);
    cairo_curve_to(canvas, box.right() - box.width * 0.22, box.y + rim * 0.5, box.right() - box.width * 0.04,
                   box.y + box.height * 0.3, box.right() - box.width * 0.04, box.bottom() - rim);
    cairo_close_path(canvas);
    // Cairo keeps path points as they were transformed when added, so the outline stays mirrored.
    // Gradient and line width are set after this in plain coordinates, which keeps the light at
    // the same side for both shapes.
    cairo_restore(canvas);
    glaze(box);
    cairo_fill_preserve(canvas);
    edge(2);

    // The ring lies where the outline has its flat edge, one rim from the end of the box. Being
    // one and a half rims high, it covers that edge.
    const double from = lid ? box.bottom() - rim * 1.5 : box.y;
    const Box ring{box.x, from, box.width, rim * 1.5};
    rounded(canvas, ring, rim * 0.7);
    fade(canvas, ring, lighter(gold, 0.4), darker(gold, 0.25));
    cairo_fill_preserve(canvas);
    edge(1.5);
    if (lid) {
        // The dome begins half a rim below the top, so the lower half of the knob overlaps it and
        // no gap shows.
        const Box knob{box.middleX() - box.width * 0.08, box.y, box.width * 0.16, rim};
        rounded(canvas, knob, rim * 0.5);
        fade(canvas, knob, lighter(gold, 0.4), darker(gold, 0.25));
        cairo_fill_preserve(canvas);
        edge(1.5);
    }
    // A painted band and a light from above, as on glazed ware.
    const double y = lid ? box.y + box.height * 0.56 : box.y + box.height * 0.46;
    // In C++ -1 % 2 is -1, which still counts as true, so diamonds stand at -1 and 1 and clubs at
    // -2, 0 and 2.
    for (int i = -2; i <= 2; ++i) {
        suit(canvas, i % 2 ? "♦" : "♣", square(box.middleX() + i * box.width * 0.16, y, box.height * 0.16));
        ink(canvas, lighter(colour, 0.75), 0.5);
        cairo_fill(canvas);
    }
}

void paintStar(cairo_t* canvas, const Item& item) {
    const Box box = largestSquare(room(item));
    const Colour colour = *item.colour;
    const double x = box.middleX(), radius = box.width / 2, y = box.middleY() + radius * 0.06;
    // A dark star with a smaller bright one over it, which leaves an outline. It takes the colour
    // as an argument because the half star needs two passes.
    const auto paint = [&](Colour fill) {
        cairo_new_path(canvas);
        star(canvas, x, y, radius * 0.98, radius * 0.46);
        ink(canvas, darker(fill, 0.5));
        cairo_fill(canvas);
        star(canvas, x, y, radius * 0.82, radius * 0.38);
        fade(canvas, box, lighter(fill, 0.4), darker(fill, 0.1));
        cairo_fill(canvas);
    };
    // A half star: first all of it in grey, then the same star in colour with the clip ending at
    // its middle, so the left half is covered exactly. The sign itself is not written.
    if (item.caption == "◐") {
        paint({0.29, 0.33, 0.38});
        cairo_save(canvas);
        cairo_rectangle(canvas, 0, 0, x, box.bottom());
        cairo_clip(canvas);
        paint(colour);
        cairo_restore(canvas);
        return;
    }
    paint(colour);
    write(canvas, item.caption, square(x, y + radius * 0.06, radius * 0.8),
          {.colour = darker(colour, 0.75), .shadow = 0});
}

void paintSpark(cairo_t* canvas, const Item& item) {
    const Box box = largestSquare(room(item));
    // The step scales the spark from 0.4 of its full size at 0 to the full size at 1; at 0.5 it is
    // 0.7.
    const double x = box.middleX(), y = box.middleY(), radius = box.width / 2 * (0.4 + 0.6 * item.step);
    if (item.hole) {
        // Rays around something that stands in the middle.
        star(canvas, x, y, radius, radius * 0.78, 16);
        ink(canvas, *item.colour);
        cairo_fill(canvas);
        return cutHole(canvas, item, item.width);
    }
    // The glow runs out to an alpha of 0, so painting the whole canvas leaves what lies beyond it
    // as it was.
    glow(canvas, x, y, radius * 0.85, lighter(*item.colour, 0.6), *item.colour, 0.75, 0);
    cairo_paint(canvas);
    // Two stars of four rays: a long one upright, then a shorter and deeper coloured one turned by
    // 45 degrees. Moving the origin to the centre first makes the turn happen in place.
    for (int ray = 0; ray < 2; ++ray) {
        cairo_save(canvas);
        cairo_translate(canvas, x, y);
        cairo_rotate(canvas, ray * M_PI / 4);
        cairo_new_path(canvas);
        star(canvas, 0, 0, radius * (ray ? 0.62 : 1), radius * 0.1, 4);
        ink(canvas, lighter(*item.colour, ray ? 0.4 : 0.75));
        cairo_fill(canvas);
        cairo_restore(canvas);
    }
}

void paintNote(cairo_t* canvas, const Item& item) {
    const Box box = room(item);
    const Colour colour = *item.colour, dark = darker(colour, 0.62);
    // Half a unit in, a line of width 1 fills the outermost unit and is not cut at the edge.
    rounded(canvas, box.inside(0.5), 5);
    ink(canvas, lighter(colour, 0.8));
    cairo_fill_preserve(canvas);
    ink(canvas, dark);
    cairo_set_line_width(canvas, 1);
    cairo_stroke(canvas);
    const Box print = box.inside(6);
    rounded(canvas, print, 3);
    fade(canvas, print, lighter(colour, 0.35), colour);
    cairo_fill(canvas);
    // Fine waves, as notes have them against copying.
    cairo_save(canvas);
    // The clip keeps the swing of the waves inside the print. It has to be undone before the medal
    // is drawn.
    rounded(canvas, print, 3);
    cairo_clip(canvas);
    for (int wave = 0; wave < 9; ++wave) {
        // Clip and stroke both clear the path, so the first point of a wave starts a new line and
        // waves are not joined. The waves are centred in nine equal strips, and the shift of 0.7
        // keeps neighbours out of step.
        for (double x = print.x; x <= print.right(); x += 4)
            cairo_line_to(canvas, x,
                          print.y + print.height * (wave + 0.5) / 9 + 6 * std::sin(x * 0.06 + wave * 0.7));
        ink(canvas, dark, 0.28);
        cairo_set_line_width(canvas, 0.8);
        cairo_stroke(canvas);
    }
    cairo_restore(canvas);
    const double radius = print.height * 0.4;
    disc(canvas, print.x + radius + 8, print.middleY(), radius);
    ink(canvas, lighter(colour, 0.75));
    cairo_fill_preserve(canvas);
    ink(canvas, dark);
    cairo_set_line_width(canvas, 1.5);
    cairo_stroke(canvas);
    star(canvas, print.x + radius + 8, print.middleY() + 1, radius * 0.66, radius * 0.28);
    ink(canvas, dark);
    cairo_fill(canvas);
    // The medal covers 8 to 8 + 2 * radius from the left of the print, and 6 more are left free.
    // With a print 100 high the radius is 40 and the words start at 94.
    const double from = print.x + 2 * radius + 14;
    write(canvas, item.caption, {from, print.y + 12, print.right() - from - 8, print.height - 24},
          {.colour = dark, .largest = 46, .lines = 1, .shadow = 0});
}

void paintTag(cairo_t* canvas, const Item& item) {
    const Box box = room(item);
    const Colour colour = *item.colour;
    const double side = box.height;
    // The plate starts 0.3 of the height in from the end, while the sign is as wide as the tag is
    // high, so the sign overlaps it. At a height of 40 the plate begins at 12 and the sign reaches
    // to 40.
    Box plate = box.inside(side * 0.3, side * 0.1);
    rounded(canvas, plate, plate.height / 2);
    ink(canvas, darker(colour, 0.5));
    cairo_fill(canvas);
    rounded(canvas, plate.inside(1), plate.height / 2);
    fade(canvas, plate, lighter(colour, 0.3), darker(colour, 0.06));
    cairo_fill(canvas);
    const double x = item.is(Mark::Left) ? box.x + side / 2 : box.right() - side / 2;
    // The money bag stands for a real coin, gold whatever colour the tag has. Other captions are
    // put on a blank chip, in a box smaller than the chip's own text would get.
    if (item.caption == "💰") return coin(canvas, x, box.middleY(), side / 2 - 0.5, gold, false);
    chip(canvas, square(x, box.middleY(), side), darker(colour, 0.3), "", false);
    if (!item.caption.empty()) caption(canvas, item.caption, square(x, box.middleY(), side * 0.46));
}
