// Whole backgrounds, table tops and what is printed on the felt.
#include <algorithm>
#include <cmath>
#include <random>

#include "Pictures.h"

namespace {

constexpr Colour wood{0.36, 0.2, 0.11};

// Long dark gradients show steps in eight bits; a grain of one or two steps hides them and looks like cloth.
void grain(cairo_t* canvas, int strength) {
    // While a group is open this is the group's own surface, so the grain goes to what is being
    // drawn at the moment.
    cairo_surface_t* surface = cairo_get_group_target(canvas);
    if (cairo_surface_get_type(surface) != CAIRO_SURFACE_TYPE_IMAGE) return;
    // Cairo wants a flush before its pixels are touched directly and a mark afterwards, or it may
    // work with stale contents.
    cairo_surface_flush(surface);
    unsigned char* rows = cairo_image_surface_get_data(surface);
    const int width = cairo_image_surface_get_width(surface),
              height = cairo_image_surface_get_height(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    // The fixed seed gives the same grain on every run, so unchanged pictures stay the same byte
    // for byte.
    std::minstd_rand random(7);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            unsigned char* pixel = rows + y * stride + x * 4;
            // With a strength of 2 this is a remainder of 5 less 2, so -2 to 2. The number is
            // drawn before the test for transparency, so skipped pixels do not shift the grain of
            // the others.
            const int step = static_cast<int>(random() >> 8) % (2 * strength + 1) - strength;
            // Premultiplied, so only where nothing shines through.
            if (cairo_image_surface_get_format(surface) == CAIRO_FORMAT_ARGB32 && pixel[3] != 255) continue;
            // One step for all three colours changes the brightness and not the tint. Clamping
            // stops 255 + 1 from wrapping round to black, and the fourth byte is left alone.
            for (int i = 0; i < 3; ++i)
                pixel[i] = static_cast<unsigned char>(std::clamp(pixel[i] + step, 0, 255));
        }
    }
    cairo_surface_mark_dirty(surface);
}

void suitsPattern(cairo_t* canvas, const Box& box, double step, Colour colour, double alpha) {
    constexpr std::string_view signs[] = {"♠", "♥", "♣", "♦"};
    int row = 0;
    // Rows are half a step apart and odd ones are shifted by half a step, which sets the signs on
    // diagonals. Both loops run half a step past the edge, so signs there are cut instead of
    // missing.
    for (double y = box.y; y < box.bottom() + step / 2; y += step / 2, ++row) {
        int column = row;
        for (double x = box.x + (row % 2) * step / 2; x < box.right() + step / 2; x += step, ++column) {
            // The column starts at the row number and half the row is added, so the order moves on
            // from row to row: the first four rows begin with spade, heart, diamond and spade.
            suit(canvas, signs[(column + row / 2) % 4], square(x, y, step * 0.2));
            ink(canvas, colour, alpha);
            cairo_fill(canvas);
        }
    }
}

// An oval or long table top: wooden rim, then cloth with light on its middle.
void tableTop(cairo_t* canvas, const Box& box, Colour cloth, double rim) {
    const double radius = box.height / 2;
    // The shadow starts 0.35 of the rim lower, and the top is shortened by as much, so both fit
    // into the box and the shadow shows only below. A rim of 34 gives about 12.
    rounded(canvas, {box.x, box.y + rim * 0.35, box.width, box.height - rim * 0.35}, radius);
    ink(canvas, black, 0.45);
    cairo_fill(canvas);
    Box top = box;
    top.height -= rim * 0.35;
    rounded(canvas, top, radius);
    fade(canvas, top, lighter(wood, 0.22), darker(wood, 0.3));
    cairo_fill(canvas);
    rounded(canvas, top.inside(rim * 0.14), radius);
    fade(canvas, top, white, white, 0.35, 0);
    cairo_set_line_width(canvas, std::max(1.0, rim * 0.08));
    cairo_stroke(canvas);
    const Box felt = top.inside(rim);
    // The negative inset makes this shape larger than the felt, so a dark seam of 0.12 of the rim
    // is left around the cloth.
    rounded(canvas, felt.inside(-rim * 0.12), radius);
    ink(canvas, darker(wood, 0.6));
    cairo_fill(canvas);
    rounded(canvas, felt, radius);
    cairo_save(canvas);
    // Inside the clip the felt is scaled to run from -1 to 1 both ways, so a round glow becomes an
    // ellipse that fits the table. The restore has to come before the line below, or its stroke
    // would be stretched and clipped.
    cairo_clip(canvas);
    cairo_translate(canvas, felt.middleX(), felt.middleY());
    cairo_scale(canvas, felt.width / 2, felt.height / 2);
    glow(canvas, 0, -0.1, 1.15, lighter(cloth, 0.2), darker(cloth, 0.28));
    cairo_paint(canvas);
    cairo_restore(canvas);
    rounded(canvas, felt.inside(rim * 0.7), radius);
    ink(canvas, lighter(cloth, 0.5), 0.35);
    cairo_set_line_width(canvas, std::max(1.0, rim * 0.08));
    cairo_stroke(canvas);
}

}  // namespace

void paintBackdrop(cairo_t* canvas, const Item& item) {
    Box box = room(item);
    const Colour colour = *item.colour;
    // The canvas holds the left half only. With the width doubled, the middle of the light falls
    // on its right edge, where the mirrored half joins on.
    if (item.is(Mark::Mirror)) box.width *= 2;
    glow(canvas, box.middleX(), box.height * 0.42, std::max(box.width, box.height) * 0.62,
         lighter(colour, 0.16), darker(colour, 0.5));
    cairo_paint(canvas);
    suitsPattern(canvas, box, 96, white, 0.022);
    // The tables that come with their own background.
    for (const Cell& cell : item.cells)
        tableTop(canvas, onCanvas(item, cell), cell.colour.value_or(lighter(colour, 0.1)), 34);
    // Last, since anything painted later would cover the grain with smooth colour again.
    grain(canvas, 1);
}

void paintFeltHalf(cairo_t* canvas, const Item& item) {
    Box box = room(item);
    // As with a mirrored backdrop, the whole table is laid out and its right half falls outside
    // the canvas.
    box.width *= 2;
    // The alpha serves as a switch here: its value is not used for painting, and the field is
    // filled at 0.5 whatever it is.
    if (item.alpha < 1) {
        // A field printed on the cloth, not a table.
        rounded(canvas, box.inside(3), box.height / 2);
        ink(canvas, *item.colour, 0.5);
        cairo_fill_preserve(canvas);
        ink(canvas, lighter(*item.colour, 0.5));
        cairo_set_line_width(canvas, 4);
        cairo_stroke(canvas);
        return;
    }
    tableTop(canvas, box, *item.colour, box.height * 0.075);
    grain(canvas, 2);
}

void paintPattern(cairo_t* canvas, const Item& item) {
    const Box box = room(item);
    const Colour colour = *item.colour;
    ink(canvas, colour);
    cairo_paint(canvas);
    // A tile this narrow stays a plain colour.
    if (box.width < 64) return;
    // Whole signs inside the tile, so that no edge shows when it repeats.
    constexpr std::string_view signs[] = {"♠", "♥", "♦", "♣"};
    // Bit by bit, i % 2 picks the column and i / 2 the row, at one and three quarters: 32 and 96
    // in a tile of 128. Signs about 18 wide stay well clear of the edges.
    for (int i = 0; i < 4; ++i) {
        suit(canvas, signs[i],
             square(box.width * (i % 2 * 2 + 1) / 4, box.height * (i / 2 * 2 + 1) / 4, box.width * 0.14));
        ink(canvas, white, 0.045);
        cairo_fill(canvas);
    }
}

void paintTable(cairo_t* canvas, const Item& item) {
    const Box box = room(item).inside(1);
    tableTop(canvas, box, *item.colour, box.height * 0.1);
}

void paintField(cairo_t* canvas, const Item& item) {
    const Box box = room(item).inside(2);
    const Colour colour = *item.colour;
    rounded(canvas, box, 14);
    fade(canvas, box, lighter(colour, 0.06), darker(colour, 0.22));
    cairo_fill(canvas);
    rounded(canvas, box.inside(3), 12);
    ink(canvas, lighter(gold, 0.25), 0.85);
    cairo_set_line_width(canvas, 3);
    cairo_stroke(canvas);
    caption(canvas, item.caption, wordsIn(item, box.inside(box.width * 0.15, box.height * 0.25)),
            {.largest = 70});
}

void paintGrid(cairo_t* canvas, const Item& item) {
    const Box box = room(item);
    const Colour colour = *item.colour;
    rounded(canvas, box, 14);
    fade(canvas, box, darker(colour, 0.25), darker(colour, 0.4));
    cairo_fill(canvas);
    // The radius shrinks with the inset, 14 - 1.5 = 12.5, so the line runs parallel to the edge in
    // the corners.
    rounded(canvas, box.inside(1.5), 12.5);
    ink(canvas, gold, 0.7);
    cairo_set_line_width(canvas, 2);
    cairo_stroke(canvas);
    for (const Cell& cell : item.cells) {
        // One unit off every side leaves a gap of two between cells that touch, and the ground
        // shows there as a dividing line.
        const Box field = onCanvas(item, cell).inside(1);
        const Colour ground = cell.colour.value_or(lighter(colour, 0.05));
        rounded(canvas, field, 5);
        fade(canvas, field, lighter(ground, 0.08), darker(ground, 0.12));
        cairo_fill_preserve(canvas);
        ink(canvas, lighter(gold, 0.3), 0.55);
        cairo_set_line_width(canvas, 1.2);
        cairo_stroke(canvas);
        // Words on the left leave the right half to what is laid there.
        const Box words = item.from == "left" ? field.part(0.04, 0.25, 0.46, 0.5)
                                              : field.inside(field.width * 0.1 + 1, field.height * 0.14);
        // The letters grow with the field up to a limit: 46 in a field 100 high, but 90 and not 92
        // in one of 200.
        caption(canvas, cell.text, words, {.largest = std::min(90.0, field.height * 0.46)});
    }
}
