// Whatever one presses, slides or ticks, and the small labels beside it.
#include <algorithm>
#include <cmath>

#include "Pictures.h"

// Every painter here reads the item's colour unasked, so it must be set. The face loses 8% and 2
// at each side and 15% and 1 above and below, then moves up a little. Letters reach 45% of the
// height but stop at 44: a button 80 high allows 36.
void paintButton(cairo_t* canvas, const Item& item) {
    const Box box = room(item);
    const Colour colour = item.is(Mark::Tint) ? lighter(*item.colour, 0.3) : *item.colour;
    raised(canvas, box, colour, corner(box), item.is(Mark::Pressed));
    Box face = box.inside(box.width * 0.08 + 2, box.height * 0.15 + 1);
    face.y -= box.height * 0.02;
    // A place given by the catalogue replaces the face altogether, its shift upwards included.
    caption(canvas, item.caption, wordsIn(item, face),
            {.colour = readableOn(colour), .largest = std::min(44.0, box.height * 0.45)});
}

void paintRoundButton(cairo_t* canvas, const Item& item) {
    const Box box = largestSquare(room(item));
    raised(canvas, box, *item.colour, box.width / 2, item.is(Mark::Pressed));
    // Size counts bytes, so a lone sign of several bytes counts as words unless isSymbol knows it.
    // In a disc of 100, words get 72 of the width and anything else 52.
    const bool words = item.caption.size() > 1 && !isSymbol(item.caption);
    caption(canvas, item.caption, box.inside(box.width * (words ? 0.14 : 0.24)),
            {.colour = readableOn(*item.colour)});
}

// A room of 200 by 40 is wider than 64, so the box shrinks to a square of 24 with its middle 20
// from the left edge.
void paintBox(cairo_t* canvas, const Item& item) {
    Box box = room(item);
    // In a long one the words stand beside the box, written by code.
    if (box.width > 1.6 * box.height) box = square(box.x + box.height / 2, box.middleY(), box.height * 0.6);
    sunken(canvas, box.inside(1), *item.colour, corner(box));
    // On darker colours a faint white line marks the edge. It lies one further in than the sunken
    // shape, so its corner radius is one smaller and the curves stay parallel.
    if (brightness(*item.colour) < 0.6) {
        rounded(canvas, box.inside(2), corner(box) - 1);
        ink(canvas, white, 0.45);
        cairo_set_line_width(canvas, 2);
        cairo_stroke(canvas);
    }
    caption(canvas, item.caption, box.inside(box.width * 0.2), {.colour = readableOn(*item.colour)});
}

// Paints three shapes over each other, each smaller than the last: a dark edge, a light rim and
// the shaded face.
void paintBadge(cairo_t* canvas, const Item& item) {
    Box box = room(item).inside(1);
    const double tail = item.is(Mark::Tail) ? box.height * 0.22 : 0;
    const double edge = std::clamp(std::min(box.width, box.height) * 0.05, 1.0, 3.0);
    const Colour colour = *item.colour;
    // The tail is paid for out of the height, so its tip stays in the room: of 100, the bubble
    // keeps 78 and the tail 22. The radius must be taken after this.
    box.height -= tail;
    const double radius = std::min(box.width, box.height) / 2;

    const auto outline = [&](double margin) {
        rounded(canvas, box.inside(margin), radius - margin);
        if (!tail) return;
        cairo_move_to(canvas, box.middleX() - tail + margin, box.bottom() - margin - 1);
        cairo_line_to(canvas, box.middleX(), box.bottom() + tail - margin * 1.5);
        cairo_line_to(canvas, box.middleX() + tail - margin, box.bottom() - margin - 1);
        cairo_close_path(canvas);
    };
    outline(0);
    ink(canvas, darker(colour, 0.5));
    cairo_fill(canvas);
    outline(edge * 0.6);
    ink(canvas, lighter(colour, 0.55));
    cairo_fill(canvas);
    outline(edge * 1.6);
    fade(canvas, box, lighter(colour, 0.14), darker(colour, 0.14));
    cairo_fill(canvas);

    // A nearly round badge of 60 by 60 leaves its caption 36 by 36. One of 200 by 60 keeps clear
    // of the round ends and leaves about 163 by 40.
    const bool narrow = box.width < 1.4 * box.height;
    const Box inner =
        narrow ? box.inside(box.width * 0.2, box.height * 0.2) : box.inside(radius * 0.62, box.height * 0.17);
    caption(canvas, item.caption, wordsIn(item, inner),
            {.colour = readableOn(colour), .largest = narrow ? 60 : box.height * 0.62, .lines = 1});
}

void paintArrow(cairo_t* canvas, const Item& item) {
    const Box box = room(item);
    const Colour colour = *item.colour;
    cairo_save(canvas);
    // Arrows fill their picture, whatever its shape; the sign leaves a little room at its sides.
    cairo_translate(canvas, box.middleX(), box.middleY());
    // Stretches a field of 24 around the middle: a room of 48 by 24 doubles only the widths. A
    // side of zero would put the cairo context into an error state.
    cairo_scale(canvas, box.width / 24, box.height / 24);
    const Box unit = square(0, 0, 24);
    if (item.is(Mark::Plain)) {
        cairo_move_to(canvas, -12, -12);
        cairo_line_to(canvas, 12, -12);
        cairo_line_to(canvas, 0, 12);
        cairo_close_path(canvas);
        ink(canvas, colour);
        cairo_fill(canvas);
    } else {
        solidSymbol(canvas, item.caption, unit.inside(0.5), colour);
    }
    cairo_restore(canvas);
}

void paintBar(cairo_t* canvas, const Item& item) {
    const Box box = room(item);
    // Half the height is the most a corner can take: an inset of 8 stays 8 on a bar 30 high, but
    // becomes 5 on one 10 high.
    const double radius = item.inset > 0 ? std::min(item.inset, box.height / 2) : box.height / 2;
    if (brightness(*item.colour) < 0.3) return sunken(canvas, box, *item.colour, radius);
    rounded(canvas, box.inside(0.5), radius);
    fade(canvas, box, lighter(*item.colour, 0.3), darker(*item.colour, 0.15));
    cairo_fill(canvas);
    // A gleam along the edge, fading out by the middle of the height.
    rounded(canvas, box.inside(1.5), radius - 1.5);
    fade(canvas, box.part(0, 0, 1, 0.5), white, white, 0.55, 0);
    cairo_set_line_width(canvas, 1.5);
    cairo_stroke(canvas);
}

void paintIcon(cairo_t* canvas, const Item& item) {
    Box box = room(item);
    // Step 0 paints at 55% of the room and step 1 fills it, always around the same middle.
    const double size = 0.55 + 0.45 * item.step;
    box = box.inside(box.width * (1 - size) / 2, box.height * (1 - size) / 2);
    // Plain ones lie on something that gives them their light.
    if (isSymbol(item.caption))
        return (item.is(Mark::Plain) ? symbol : solidSymbol)(canvas, item.caption,
                                                             box.inside(box.width * 0.04), *item.colour);
    // The words are set in by slightly more than the rim, which leaves room for it around the
    // letters.
    const double rim = box.height * 0.045;
    write(canvas, item.caption, box.inside(rim * 1.2),
          {.colour = *item.colour, .largest = 400, .lines = 1, .shadow = 0, .rim = rim});
}
