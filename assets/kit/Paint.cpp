/*
 * Holds the drawing basics: colour arithmetic, gradients, paths and two finished surfaces. ink,
 * fade and glow only set the canvas' source, and rounded and oval only add to its path, so nothing
 * shows until a fill or stroke. raised and sunken combine these, paint at once and leave source
 * and line width changed.
 */
#include "Paint.h"

#include <algorithm>
#include <cmath>

namespace {

// The canvas holds its own reference to the pattern, so the caller's is dropped here and the
// pattern must not be used afterwards.
void source(cairo_t* canvas, cairo_pattern_t* pattern) {
    cairo_set_source(canvas, pattern);
    cairo_pattern_destroy(pattern);
}

void stop(cairo_pattern_t* pattern, double at, Colour colour, double alpha) {
    cairo_pattern_add_color_stop_rgba(pattern, at, colour.red, colour.green, colour.blue, alpha);
}

}  // namespace

Box square(double middleX, double middleY, double side) {
    return {middleX - side / 2, middleY - side / 2, side, side};
}

Box largestSquare(const Box& box) {
    return square(box.middleX(), box.middleY(), std::min(box.width, box.height));
}

Colour mix(Colour from, Colour to, double share) {
    return {std::lerp(from.red, to.red, share), std::lerp(from.green, to.green, share),
            std::lerp(from.blue, to.blue, share)};
}

double brightness(Colour colour) {
    return 0.3 * colour.red + 0.59 * colour.green + 0.11 * colour.blue;
}

void ink(cairo_t* canvas, Colour colour, double alpha) {
    cairo_set_source_rgba(canvas, colour.red, colour.green, colour.blue, alpha);
}

void fade(cairo_t* canvas, const Box& box, Colour top, Colour bottom, double alphaTop, double alphaBottom) {
    cairo_pattern_t* pattern = cairo_pattern_create_linear(0, box.y, 0, box.bottom());
    stop(pattern, 0, top, alphaTop);
    stop(pattern, 1, bottom, alphaBottom);
    source(canvas, pattern);
}

void glow(cairo_t* canvas, double x, double y, double radius, Colour middle, Colour rim, double alphaMiddle,
          double alphaRim) {
    cairo_pattern_t* pattern = cairo_pattern_create_radial(x, y, 0, x, y, radius);
    stop(pattern, 0, middle, alphaMiddle);
    stop(pattern, 1, rim, alphaRim);
    source(canvas, pattern);
}

double corner(const Box& box) {
    // A fifth of the shorter side, 10 for a box of 200 by 50; the limits take hold below 10 and
    // above 80 pixels.
    return std::clamp(std::min(box.width, box.height) * 0.2, 2.0, 16.0);
}

void rounded(cairo_t* canvas, const Box& box, double radius) {
    // With more than half a side the arcs would overlap; at exactly half, the short sides become
    // half circles.
    const double r = std::min({radius, box.width / 2, box.height / 2});
    // Without this, cairo would draw a line to the first arc from wherever an earlier path ended.
    cairo_new_sub_path(canvas);
    cairo_arc(canvas, box.right() - r, box.y + r, r, -M_PI / 2, 0);
    cairo_arc(canvas, box.right() - r, box.bottom() - r, r, 0, M_PI / 2);
    cairo_arc(canvas, box.x + r, box.bottom() - r, r, M_PI / 2, M_PI);
    cairo_arc(canvas, box.x + r, box.y + r, r, M_PI, 1.5 * M_PI);
    cairo_close_path(canvas);
}

void oval(cairo_t* canvas, const Box& box) {
    // The circle is stretched only while the path is built, so a later stroke has an even width.
    // Neither side may be 0, which cairo refuses as a scale.
    cairo_save(canvas);
    cairo_translate(canvas, box.middleX(), box.middleY());
    cairo_scale(canvas, box.width / 2, box.height / 2);
    cairo_new_sub_path(canvas);
    cairo_arc(canvas, 0, 0, 1, 0, 2 * M_PI);
    cairo_close_path(canvas);
    cairo_restore(canvas);
}

void raised(cairo_t* canvas, const Box& box, Colour colour, double radius, bool pressed) {
    // With a shorter side of 40 the foot is 2.4; pressed, the face moves down by 1.68 and 0.72 of
    // the foot still shows.
    const double foot = std::clamp(std::min(box.width, box.height) * 0.06, 1.5, 5.0);
    const Box body = box.inside(0.5);
    Box face = body;
    face.height -= foot;
    if (pressed) face.y += foot * 0.7;

    rounded(canvas, body, radius);
    ink(canvas, darker(colour, 0.55));
    cairo_fill(canvas);

    rounded(canvas, face, radius);
    if (pressed)
        fade(canvas, face, darker(colour, 0.18), lighter(colour, 0.04));
    else
        fade(canvas, face, lighter(colour, 0.2), darker(colour, 0.1));
    cairo_fill(canvas);

    const Box edge = face.inside(1);
    // The radius shrinks with the inset, so both curves stay parallel.
    rounded(canvas, edge, radius - 1);
    if (pressed)
        fade(canvas, edge, black, black, 0.35, 0.05);
    else
        fade(canvas, edge, white, white, 0.5, 0.04);
    cairo_set_line_width(canvas, 1.5);
    cairo_stroke(canvas);
}

void sunken(cairo_t* canvas, const Box& box, Colour colour, double radius) {
    const Box bed = box.inside(0.5);
    rounded(canvas, bed, radius);
    // Dark above and lighter below, the reverse of an unpressed raised face, makes the bed look
    // hollow.
    fade(canvas, bed, darker(colour, 0.35), lighter(colour, 0.05));
    cairo_fill(canvas);
    // Half the line width of 1.5, so the outer side of the stroke runs along the border of the
    // bed.
    const Box edge = bed.inside(0.75);
    rounded(canvas, edge, radius - 0.75);
    fade(canvas, edge, black, white, 0.5, 0.25);
    cairo_set_line_width(canvas, 1.5);
    cairo_stroke(canvas);
}
