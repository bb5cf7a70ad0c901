/*
 * Paints small pictures in fixed colours, in a square of 24 that the caller has already fitted to
 * the canvas. The table at the end ties a character to its painter, and isThing and thing both
 * search that table. Painters work from back to front, so the order of their calls decides what
 * covers what. They share three helpers: line strokes a path string, fill fills one, and body
 * shades and edges the path that is already on the canvas, so a trace has to come before it.
 */
#include "Things.h"

#include <cmath>

#include "Symbols.h"

namespace {

constexpr Colour red{0.84, 0.2, 0.18}, green{0.25, 0.55, 0.27}, pink{0.93, 0.38, 0.6}, skin{0.96, 0.76, 0.58},
    water{0.25, 0.6, 0.88}, cream{0.98, 0.92, 0.76};

// Fills the path as a round body lit from the upper left, with a thin dark edge.
void body(cairo_t* canvas, Colour colour, double x = 9.5, double y = 8) {
    // The gradient runs from the bright point x, y out to a circle of 13 around the middle, so its
    // dark end lies just beyond the square. A painter whose shape sits elsewhere can move the
    // bright point, as flower does for its centre.
    cairo_pattern_t* light = cairo_pattern_create_radial(x, y, 0, 12, 12, 13);
    const Colour near = lighter(colour, 0.45), far = darker(colour, 0.25);
    cairo_pattern_add_color_stop_rgb(light, 0, near.red, near.green, near.blue);
    cairo_pattern_add_color_stop_rgb(light, 0.45, colour.red, colour.green, colour.blue);
    cairo_pattern_add_color_stop_rgb(light, 1, far.red, far.green, far.blue);
    cairo_set_source(canvas, light);
    // Keeps the path, which the edge still needs; the stroke then clears it. The canvas holds its
    // own reference to the gradient, so it can be destroyed here.
    cairo_fill_preserve(canvas);
    cairo_pattern_destroy(light);
    ink(canvas, darker(colour, 0.55));
    cairo_set_line_width(canvas, 0.7);
    cairo_stroke(canvas);
}

// The round caps and joins stay set on the canvas afterwards, until the caller restores it.
void line(cairo_t* canvas, std::string_view path, Colour colour, double width, double alpha = 1) {
    trace(canvas, path);
    ink(canvas, colour, alpha);
    cairo_set_line_width(canvas, width);
    cairo_set_line_cap(canvas, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
    cairo_stroke(canvas);
}

void fill(cairo_t* canvas, std::string_view path, Colour colour, double alpha = 1) {
    trace(canvas, path);
    ink(canvas, colour, alpha);
    cairo_fill(canvas);
}

// Fuse and neck come first so that the ball covers their lower ends. The spark sits where the fuse
// ends, near 20.8, 4.4.
void bomb(cairo_t* canvas) {
    line(canvas, "M16 7.6 C17 4.4 19 3.4 20.6 4.6", darker(gold, 0.3), 1.3);
    fill(canvas, "R 12.6 5.2 5.4 4.4 0.8", {0.3, 0.34, 0.38});
    trace(canvas, "O 10.6 14 8.6");
    body(canvas, {0.2, 0.23, 0.27});
    line(canvas, "M5.4 12.4 C5.8 10.4 7 9.2 8.6 8.6", white, 1.3, 0.6);
    cairo_new_path(canvas);
    star(canvas, 20.8, 4.4, 3.1, 1.3, 7);
    ink(canvas, {1, 0.62, 0.15});
    cairo_fill(canvas);
    fill(canvas, "O 20.8 4.4 1.1", {1, 0.95, 0.6});
}

void egg(cairo_t* canvas) {
    trace(canvas,
          "M12 1.6 C16.6 1.6 20 9 20 14 C20 19 16.4 22.4 12 22.4 C7.6 22.4 4 19 4 14 C4 9 7.4 1.6 12 1.6 Z");
    body(canvas, cream);
    line(canvas, "M7.4 11 C7.8 8.4 8.8 6.6 10 5.4", white, 1.5, 0.9);
}

void flower(cairo_t* canvas) {
    fill(canvas,
         "M12 14 C7 23.6 2.6 21.8 1.6 21 C2.6 17.6 7 14.4 12 14 Z M12 14 C17 23.6 21.4 21.8 22.4 21 C21.4 "
         "17.6 17 14.4 12 14 Z",
         green);
    // One petal, drawn above the origin and turned by 72 degrees each time around 12, 11.4. Save
    // and restore keep the turns from adding up. The petals end 1 unit short of the middle, where
    // the yellow disc of 3.3 then covers their inner ends.
    for (int i = 0; i < 5; ++i) {
        cairo_save(canvas);
        cairo_translate(canvas, 12, 11.4);
        cairo_rotate(canvas, i * 2 * M_PI / 5);
        oval(canvas, {-4.1, -10.4, 8.2, 9.4});
        ink(canvas, lighter(pink, 0.25));
        cairo_fill_preserve(canvas);
        ink(canvas, darker(pink, 0.35));
        cairo_set_line_width(canvas, 0.6);
        cairo_stroke(canvas);
        cairo_restore(canvas);
    }
    trace(canvas, "O 12 11.4 3.3");
    body(canvas, {0.98, 0.8, 0.25}, 11, 10);
}

void hand(cairo_t* canvas) {
    constexpr std::string_view fingers =
        "M8 12 L6.6 5.4 M11 11 L10.6 3 M14 11 L14.8 3.4 M17 12.4 L19 6.2 M8.6 17.6 L3.4 12.6";
    constexpr std::string_view palm = "M7 11.4 L17.6 11.4 C18.4 16 17.4 22 12.6 22 C8.6 22 7.2 18 7 11.4 Z";
    // Fingers are thick strokes: 4.2 wide in the dark tone, then 3 wide in the light one, which
    // leaves a rim of 0.6 on either side. The light strokes and the palm follow after both
    // outlines, so no dark line parts the fingers from the palm.
    line(canvas, fingers, darker(skin, 0.55), 4.2);
    line(canvas, palm, darker(skin, 0.55), 1.4);
    line(canvas, fingers, lighter(skin, 0.12), 3);
    fill(canvas, palm, skin);
    line(canvas, "M9.4 15.6 C11.4 14.4 14.2 14.4 16 15.4 M10 18.6 C11.2 17.4 12 16.8 14 17",
         darker(skin, 0.3), 0.7);
}

void tomato(cairo_t* canvas) {
    trace(canvas,
          "M12 5.6 C14.6 3.6 22.4 4.6 22.4 12.6 C22.4 18.8 17.6 22.6 12 22.6 C6.4 22.6 1.6 18.8 1.6 12.6 "
          "C1.6 4.6 9.4 3.6 12 5.6 Z");
    body(canvas, red);
    line(canvas, "M4.6 12.4 C4.8 10 6 8.4 7.8 7.8", white, 1.4, 0.6);
    line(canvas, "M12 6 C12 4 12.6 2.4 14 1.6", darker(green, 0.25), 1.7);
    cairo_new_path(canvas);
    // The leaves go on after the stalk and cover its foot.
    star(canvas, 12, 6.6, 5.4, 1.9, 6);
    ink(canvas, green);
    cairo_fill(canvas);
}

void drops(cairo_t* canvas) {
    for (const char* drop : {"M10 1.4 C12.4 6.6 17.4 10.8 17.4 15.6 C17.4 19.8 14 22.6 10 22.6 C6 22.6 2.6 "
                             "19.8 2.6 15.6 C2.6 10.8 7.6 6.6 10 1.4 Z",
                             "M19 2 C20 4.2 22 5.8 22 7.8 C22 9.6 20.6 10.8 19 10.8 C17.4 10.8 16 9.6 16 7.8 "
                             "C16 5.8 18 4.2 19 2 Z"}) {
        // Each drop is finished before the next is traced, because trace throws away the path
        // before it.
        trace(canvas, drop);
        body(canvas, water);
    }
    line(canvas, "M5.6 16 C5.8 18 7 19.4 8.6 19.8", white, 1.5, 0.8);
}

void ball(cairo_t* canvas) {
    trace(canvas, "O 12 12 11");
    body(canvas, {0.93, 0.94, 0.95});
    cairo_save(canvas);
    // Slightly smaller than the ball, so that the patches are cut off inside its dark edge.
    trace(canvas, "O 12 12 10.6");
    cairo_clip(canvas);
    const Colour patch{0.16, 0.18, 0.22};
    // Patch 0 lies in the middle; 1 to 5 stand around it at a distance of 10, 72 degrees apart,
    // the first straight up at 12, 2.
    for (int i = 0; i < 6; ++i) {
        const double angle = (i - 1) * 2 * M_PI / 5, far = i ? 10 : 0;
        const double x = 12 + far * std::sin(angle), y = 12 - far * std::cos(angle);
        cairo_new_path(canvas);
        for (int k = 0; k < 5; ++k) {
            // An outer patch is turned by a further half circle so that one of its corners points
            // to the middle. The seam drawn below then joins corner to corner and shows between
            // 3.9 and 5.8 from the centre.
            const double turn = k * 2 * M_PI / 5 + (i ? angle + M_PI : 0), radius = i ? 4.2 : 3.9;
            cairo_line_to(canvas, x + radius * std::sin(turn), y - radius * std::cos(turn));
        }
        cairo_close_path(canvas);
        ink(canvas, patch);
        cairo_fill(canvas);
        if (!i) continue;
        cairo_move_to(canvas, 12, 12);
        cairo_line_to(canvas, x, y);
        cairo_set_line_width(canvas, 0.7);
        cairo_stroke(canvas);
    }
    cairo_restore(canvas);
}

void warning(cairo_t* canvas) {
    // The same triangle three times: 4 wide in dark, 2.8 wide in yellow, which leaves a rim of
    // 0.6, and then filled to close the inside.
    line(canvas, "M12 3.4 L21.6 20.4 L2.4 20.4 Z", darker(gold, 0.5), 4);
    line(canvas, "M12 3.4 L21.6 20.4 L2.4 20.4 Z", {0.98, 0.79, 0.2}, 2.8);
    fill(canvas, "M12 3.4 L21.6 20.4 L2.4 20.4 Z", {0.98, 0.79, 0.2});
    // The second line has no length; its round caps alone make the dot, 2.6 across.
    line(canvas, "M12 8.8 L12 14.4 M12 18.2 L12 18.2", {0.15, 0.13, 0.1}, 2.6);
}

// The edge grows with the coin: 0.09 of a radius of 11.4 is about 1.03. The inner ring, at 0.72 of
// the radius, is stroked with the same pen.
void coin(cairo_t* canvas, double x, double y, double radius, Colour colour) {
    oval(canvas, square(x, y, 2 * radius));
    fade(canvas, square(x, y, 2 * radius), lighter(colour, 0.3), darker(colour, 0.2));
    cairo_fill_preserve(canvas);
    ink(canvas, darker(colour, 0.5));
    cairo_set_line_width(canvas, radius * 0.09);
    cairo_stroke(canvas);
    oval(canvas, square(x, y, 1.44 * radius));
    ink(canvas, darker(colour, 0.3), 0.7);
    cairo_stroke(canvas);
}

void money(cairo_t* canvas) {
    // The upper coin is last and so lies over the two lower ones. coin ends with a stroke, which
    // leaves an empty path for the star.
    for (const auto& [x, y] : {Pair{7, 15.6}, {17, 15.6}, {12, 8.4}}) {
        coin(canvas, x, y, 6.6, gold);
        star(canvas, x, y + 0.2, 3, 1.3);
        ink(canvas, darker(gold, 0.3));
        cairo_fill(canvas);
    }
}

void bolt(cairo_t* canvas) {
    trace(canvas, "M14 1.4 L4.4 13.6 L10.8 13.6 L9 22.6 L19.6 9.6 L13 9.6 Z");
    body(canvas, {0.99, 0.78, 0.18});
}

// A new row is enough to make a thing known to isThing and thing alike. Lambdas fit in here as
// long as they capture nothing.
constexpr struct {
    std::string_view character;
    void (*paint)(cairo_t*);
} things[] = {
    {"💣", bomb},
    {"🥚", egg},
    {"🌸", flower},
    {"✋", hand},
    {"🍅", tomato},
    {"💧", drops},
    {"⚽", ball},
    {"⚠", warning},
    {"💰", money},
    {"⚡", bolt},
    {"●",
     [](cairo_t* canvas) {
         coin(canvas, 12, 12, 11.4, {0.8, 0.22, 0.2});
     }},
    {"○",
     [](cairo_t* canvas) {
         coin(canvas, 12, 12, 11.4, {0.95, 0.95, 0.92});
     }},
};

}  // namespace

bool isThing(std::string_view character) {
    for (const auto& entry : things)
        if (entry.character == character) return true;
    return false;
}

// Does nothing for an unknown character. It neither saves nor restores the canvas; symbol does
// that around the call.
void thing(cairo_t* canvas, std::string_view character) {
    for (const auto& entry : things)
        if (entry.character == character) return entry.paint(canvas);
}
