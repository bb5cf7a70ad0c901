// Grounds that other things lie on, and the outlines around them.
#include <algorithm>
#include <cmath>

#include "Pictures.h"

namespace {

// A 9-slice picture keeps its corners, so they must lie within its inset.
double radiusOf(const Item& item, const Box& box) {
    // The order decides: a given corner wins, even 0, and a negative one counts as not given.
    // Without marks, a 9-slice with an inset of 12 gets 10 and one with 40 gets 16.
    if (item.corner >= 0) return item.corner;
    if (item.is(Mark::Square)) return 0;
    if (item.is(Mark::Round)) return std::min(box.width, box.height) / 2;
    return item.inset > 0 ? std::min(item.inset - 2, 16.0) : corner(box);
}

// A surface lit from above. What a 9-slice stretches has one colour, or the light would break at its corners.
void surface(cairo_t* canvas, const Item& item, const Box& box, Colour colour) {
    const Colour top = lighter(colour, 0.08), bottom = darker(colour, 0.12);
    if (item.inset <= 0) return fade(canvas, box, top, bottom);
    cairo_pattern_t* pattern = cairo_pattern_create_linear(0, box.y, 0, box.bottom());
    // With an inset of 20 in a box 100 high the stops lie at 0, 0.2, 0.8 and 1, so the light
    // changes only in the strips that keep their height. The inset must stay below half the
    // height, or the stops would cross.
    const double corner = item.inset / box.height;
    const std::pair<double, Colour> stops[] = {{0, top}, {corner, colour}, {1 - corner, colour}, {1, bottom}};
    for (const auto& [at, c] : stops) cairo_pattern_add_color_stop_rgb(pattern, at, c.red, c.green, c.blue);
    cairo_set_source(canvas, pattern);
    // The canvas holds its own reference, so the pattern remains its source until the caller
    // fills.
    cairo_pattern_destroy(pattern);
}

}  // namespace

void paintPanel(cairo_t* canvas, const Item& item) {
    Box box = room(item);
    // Only the left half of the doubled box fits on the picture, so the panel is cut straight
    // through its middle and can meet its mirror image there.
    if (item.is(Mark::Mirror)) box.width *= 2;
    const Colour colour = item.is(Mark::Tint) ? lighter(*item.colour, 0.3) : *item.colour;
    const double radius = radiusOf(item, box), line = item.is(Mark::Square) ? 1 : 2;

    if (item.from == "middle") {
        // A win shines out into the margins.
        cairo_save(canvas);
        // A star of radius 1 is scaled to the whole item. The panel painted next covers its
        // middle, and the restore keeps the scale away from the panel.
        cairo_translate(canvas, box.middleX(), box.middleY());
        cairo_scale(canvas, item.width / 2.0, item.height / 2.0);
        star(canvas, 0, 0, 1, 0.8, 24);
        glow(canvas, 0, 0, 1, lighter(gold, 0.4), gold, 1, 0);
        cairo_fill(canvas);
        cairo_restore(canvas);
    }
    rounded(canvas, box, radius);
    ink(canvas, darker(colour, 0.45));
    cairo_fill(canvas);
    // Each layer gives up as much radius as it gains margin, which keeps the corners parallel. Of
    // the dark first layer an edge 1.5 wide stays visible.
    rounded(canvas, box.inside(1.5), radius - 1.5);
    surface(canvas, item, box, colour);
    cairo_fill(canvas);
    rounded(canvas, box.inside(1.5 + line / 2), radius - 1.5 - line / 2);
    // A 9-slice gets a line of one strength, because a fading one would be stretched along with
    // the middle.
    if (item.inset > 0)
        ink(canvas, white, 0.2);
    else
        fade(canvas, box, white, white, 0.32, 0.1);
    cairo_set_line_width(canvas, line);
    cairo_stroke(canvas);
    cutHole(canvas, item, 8);
    caption(canvas, item.caption, wordsIn(item, box.inside(box.width * 0.1, box.height * 0.1)),
            {.colour = readableOn(colour), .largest = 36});
}

void paintPlate(cairo_t* canvas, const Item& item) {
    Box box = room(item);
    // For "lower right" and a picture of 30 by 30 the box becomes 60 by 60 from -30, -30, so just
    // its lower right quarter is seen. Without "right" or "lower" the box starts at 0 in that
    // direction.
    if (!item.from.empty()) {
        // A corner piece is round only where the whole panel is.
        box = {item.from.ends_with("right") ? -box.width : 0,
               item.from.starts_with("lower") ? -box.height : 0, 2 * box.width, 2 * box.height};
    }
    rounded(canvas, box, radiusOf(item, box));
    // These get one flat colour. A corner piece shows half the height of its doubled box, so a
    // gradient would break off halfway.
    if (item.is(Mark::Square) || item.alpha < 1 || !item.from.empty())
        ink(canvas, *item.colour);
    else
        surface(canvas, item, box, *item.colour);
    cairo_fill(canvas);
    cutHole(canvas, item, 12);
    caption(canvas, item.caption, wordsIn(item, box.inside(box.width * 0.1, box.height * 0.18)),
            {.colour = readableOn(*item.colour), .largest = 40});
}

void paintFrame(cairo_t* canvas, const Item& item) {
    const Box box = room(item);
    const Colour colour = *item.colour;
    const double radius = radiusOf(item, box);
    if (item.hole) {
        // A board with a window: the name stands above it, gold below.
        raised(canvas, box, colour, radius);
        rounded(canvas, box.inside(3), radius - 3);
        fade(canvas, box, darker(colour, 0.45), darker(colour, 0.62));
        cairo_fill(canvas);
        const Box window = onCanvas(item, *item.hole);
        // The line runs 1 outside the window and is 3 wide, so it reaches 0.5 into the window.
        rounded(canvas, window.inside(-1), 7);
        ink(canvas, lighter(colour, 0.25));
        cairo_set_line_width(canvas, 3);
        cairo_stroke(canvas);
        cutHole(canvas, item, 6);
        // Gold is written across the lower end of the window, whatever the face behind it looks like.
        if (window.height < 0.8 * box.height) {
            // This comes after cutHole because the upper 23 pixels of the strip lie across the
            // window. With the window ending at 100 and the box at 130, the strip runs from 77 to
            // 125.
            const double from = window.bottom() - 23;
            const Box strip{window.x - 2, from, window.width + 4, box.bottom() - 5 - from};
            rounded(canvas, strip, 6);
            fade(canvas, strip, darker(colour, 0.75), darker(colour, 0.7), 0.6, 0.95);
            cairo_fill(canvas);
        }
        return;
    }
    const double rim = item.rim;
    const auto outline = [&](double margin, double width, auto&& colours) {
        // The path lies half a width further in, so the stroke fills the space from margin to
        // margin + width. With a rim of 10 the bright band covers 1.6 to 8.4 and leaves a dark
        // edge on either side.
        rounded(canvas, box.inside(margin + width / 2), radius - margin - width / 2);
        colours();
        cairo_set_line_width(canvas, width);
        cairo_stroke(canvas);
    };
    if (item.is(Mark::Tint)) return outline(0, rim, [&] { ink(canvas, colour); });
    outline(0, rim, [&] { ink(canvas, darker(colour, 0.5)); });
    outline(rim * 0.16, rim * 0.68, [&] { fade(canvas, box, lighter(colour, 0.35), darker(colour, 0.1)); });
}

void paintRing(cairo_t* canvas, const Item& item) {
    const Box all = room(item), box = largestSquare(all);
    const Colour colour = *item.colour;
    // Half the rim comes off, so that the outer edge of the stroke just touches the square.
    const double rim = item.rim, x = box.middleX(), y = box.middleY(), radius = box.width / 2 - rim / 2;
    const auto circle = [&](double width) {
        cairo_set_line_width(canvas, width);
        if (!item.is(Mark::Gap)) {
            oval(canvas, square(x, y, 2 * radius));
            cairo_stroke(canvas);
            return;
        }
        cairo_set_line_cap(canvas, CAIRO_LINE_CAP_ROUND);
        for (int i = 0; i < 2; ++i) {
            cairo_new_sub_path(canvas);
            // Each arc starts 0.3 late and stops 0.45 early, which leaves gaps of 0.75 radians at
            // the right and the left; the round caps take a little of them.
            cairo_arc(canvas, x, y, radius - 1, i * M_PI + 0.3, (i + 1) * M_PI - 0.45);
        }
        cairo_stroke(canvas);
    };
    if (item.is(Mark::Tint)) {
        ink(canvas, colour);
        return circle(rim);
    }
    ink(canvas, darker(colour, 0.5));
    circle(rim);
    fade(canvas, box, lighter(colour, 0.35), darker(colour, 0.2));
    circle(rim * 0.72);
    if (rim >= 20) {
        // Lamps run round a broad rim.
        for (int i = 0; i < 24; ++i) {
            // Sine for x and minus cosine for y start at the top and run clockwise, 15 degrees a
            // lamp.
            const double angle = i * M_PI / 12;
            oval(canvas, square(x + radius * std::sin(angle), y - radius * std::cos(angle), rim * 0.34));
            ink(canvas, i % 2 ? white : Colour{1, 0.93, 0.6}, 0.95);
            cairo_fill(canvas);
        }
    }
    if (!item.caption.empty()) {
        // The pointer hangs from the top of the whole room, not of the square. Its dark copy is
        // larger and shows as an outline around the red one.
        const Box pointer{x - rim * 0.8, all.y, rim * 1.6, rim * 1.6};
        symbol(canvas, item.caption, pointer, darker(colour, 0.6));
        symbol(canvas, item.caption, pointer.inside(rim * 0.18), {0.85, 0.22, 0.2});
    }
}

void paintGradient(cairo_t* canvas, const Item& item) {
    const Box box = room(item);
    const Colour colour = *item.colour;
    // `from` picks the shape; a value that is not listed here paints nothing.
    if (item.from == "top") {
        fade(canvas, box, colour, colour, 1, 0);
        cairo_paint(canvas);
    } else if (item.from == "edges") {
        // Only the outer part may be dark: the middle is stretched over the whole window.
        glow(canvas, box.middleX(), box.middleY(), box.width * 0.7, colour, colour, 0, 1);
        cairo_paint(canvas);
    } else if (item.from == "below") {
        // A beam, narrow below and wide above.
        cairo_move_to(canvas, box.part(0.46, 0, 0, 0).x, box.bottom());
        cairo_line_to(canvas, box.x, box.y);
        cairo_line_to(canvas, box.right(), box.y);
        cairo_line_to(canvas, box.part(0.54, 0, 0, 0).x, box.bottom());
        cairo_close_path(canvas);
        // The beam is opaque at its foot, where it is 0.08 of the box wide, and has faded out at
        // the top.
        fade(canvas, box, colour, colour, 0, 1);
        cairo_fill(canvas);
    } else if (item.from == "corner") {
        // It has faded before the picture's edges, which would show on the table.
        const Box lit = box.part(0.08, 0, 0.92, 0.6);
        cairo_translate(canvas, lit.middleX(), lit.middleY());
        cairo_scale(canvas, lit.width / 2, lit.height / 2);
        glow(canvas, 0, 0, 1, colour, colour, 1, 0);
        cairo_paint(canvas);
    } else if (item.from == "middle") {
        cairo_translate(canvas, box.middleX(), box.middleY());
        // The scale turns a round glow of radius 1 into an ellipse that reaches opacity 0 at the
        // edges of the box.
        cairo_scale(canvas, box.width / 2, box.height / 2);
        glow(canvas, 0, 0, 1, colour, colour, 1, 0);
        cairo_paint(canvas);
    }
}
