#pragma once

#include <cairo.h>

#include "assets/Catalogue.h"

// The hand that all pictures share: light falls from above, corners are equally round, edges equally thin.
// Boxes are in pixels of the canvas, from its upper left corner, y downwards.

struct Box {
    double x = 0, y = 0, width = 0, height = 0;

    double middleX() const { return x + width / 2; }
    double middleY() const { return y + height / 2; }
    double right() const { return x + width; }
    double bottom() const { return y + height; }
    Box inside(double margin) const { return inside(margin, margin); }
    Box inside(double across, double upright) const {
        return {x + across, y + upright, width - 2 * across, height - 2 * upright};
    }
    // A part of the box, by fractions of it.
    Box part(double fromX, double fromY, double sizeX, double sizeY) const {
        return {x + fromX * width, y + fromY * height, sizeX * width, sizeY * height};
    }
};
Box square(double middleX, double middleY, double side);
Box largestSquare(const Box& box);

constexpr Colour white{1, 1, 1}, black{0, 0, 0}, gold{0.878, 0.647, 0.18}, night{0.06, 0.1, 0.15};

Colour mix(Colour from, Colour to, double share);
inline Colour lighter(Colour colour, double share) {
    return mix(colour, white, share);
}
inline Colour darker(Colour colour, double share) {
    return mix(colour, black, share);
}
double brightness(Colour colour);

// What the next fill or stroke is done with.
void ink(cairo_t* canvas, Colour colour, double alpha = 1);
void fade(cairo_t* canvas, const Box& box, Colour top, Colour bottom, double alphaTop = 1,
          double alphaBottom = 1);
void glow(cairo_t* canvas, double x, double y, double radius, Colour middle, Colour rim,
          double alphaMiddle = 1, double alphaRim = 1);

// Paths.
double corner(const Box& box);
void rounded(cairo_t* canvas, const Box& box, double radius);
void oval(cairo_t* canvas, const Box& box);

// A body that stands out: lit face, dark foot, thin edge. Pressed, it has sunk onto its foot.
void raised(cairo_t* canvas, const Box& box, Colour colour, double radius, bool pressed = false);
// A bed let into the surface, shaded by its upper edge.
void sunken(cairo_t* canvas, const Box& box, Colour colour, double radius);

// Paints what `body` draws with a soft shadow below it.
template <class Body>
void shaded(cairo_t* canvas, double drop, double alpha, Body body) {
    cairo_push_group(canvas);
    body();
    cairo_pattern_t* drawn = cairo_pop_group(canvas);
    cairo_save(canvas);
    cairo_translate(canvas, 0, drop);
    cairo_set_source_rgba(canvas, 0, 0, 0, alpha);
    cairo_mask(canvas, drawn);
    cairo_restore(canvas);
    cairo_set_source(canvas, drawn);
    cairo_paint(canvas);
    cairo_pattern_destroy(drawn);
}
