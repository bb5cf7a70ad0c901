#include <algorithm>
#include <cmath>

#include "Pictures.h"

namespace {

constexpr Colour prizes[] = {{0.72, 0.2, 0.2},   {0.86, 0.6, 0.2},  {0.2, 0.45, 0.66},
                             {0.25, 0.52, 0.33}, {0.44, 0.28, 0.6}, {0.16, 0.5, 0.52}};

// From the lowest level to the highest.
constexpr Colour levels[] = {{0.33, 0.38, 0.47}, {0.2, 0.45, 0.6},  {0.3, 0.33, 0.65},
                             {0.5, 0.27, 0.6},   {0.72, 0.24, 0.4}, {0.88, 0.58, 0.16}};

// Roulette numbers have colours of their own; on a prize wheel equal prizes look alike; on a ring of levels
// each is a shade further.
Colour segmentColour(const Item& item, size_t i) {
    if (std::find(item.segs.begin(), item.segs.end(), "0") != item.segs.end())
        return item.segs[i] == "0" ? Colour{0.12, 0.52, 0.29}
               : i % 2             ? Colour{0.7, 0.13, 0.16}
                                   : Colour{0.1, 0.1, 0.12};
    if (item.segs.size() <= std::size(levels)) return levels[i];
    std::vector<int> values;
    for (const auto& text : item.segs) values.push_back(std::atoi(text.c_str()));
    std::sort(values.begin(), values.end());
    values.erase(std::unique(values.begin(), values.end()), values.end());
    const auto at =
        std::lower_bound(values.begin(), values.end(), std::atoi(item.segs[i].c_str())) - values.begin();
    const Colour colour = prizes[at % std::size(prizes)];
    // Neighbours that win the same still show their border.
    return i % 2 ? colour : lighter(colour, 0.12);
}

}  // namespace

void paintWheel(cairo_t* canvas, const Item& item) {
    const Box box = largestSquare(room(item));
    const double radius = box.width / 2 - 1, step = 2 * M_PI / item.segs.size();
    const double outer = item.band.y > 0 ? item.band.y : radius * 0.94,
                 inner = item.band.x > 0 ? item.band.x : radius * 0.5;
    cairo_translate(canvas, box.middleX(), box.middleY());
    oval(canvas, square(0, 0, 2 * radius));
    ink(canvas, darker(gold, 0.55));
    cairo_fill(canvas);

    for (size_t i = 0; i < item.segs.size(); ++i) {
        cairo_save(canvas);
        cairo_rotate(canvas, item.turn * M_PI / 180 + i * step);
        cairo_move_to(canvas, 0, 0);
        cairo_arc(canvas, 0, 0, radius - 2, -M_PI / 2 - step / 2, -M_PI / 2 + step / 2);
        cairo_close_path(canvas);
        const Colour colour = segmentColour(item, i);
        glow(canvas, 0, 0, radius, darker(colour, 0.35), lighter(colour, 0.08));
        cairo_fill_preserve(canvas);
        ink(canvas, lighter(gold, 0.3), 0.8);
        cairo_set_line_width(canvas, 1.5);
        cairo_stroke(canvas);

        // Long prizes run along the spoke; short ones, and those of a narrow band, stand across it.
        const double middle = (inner + outer) / 2, depth = outer - inner,
                     breadth = 2 * middle * std::tan(std::min(step, 1.6) / 2);
        cairo_translate(canvas, 0, -middle);
        Box words{-breadth * 0.4, -depth * 0.4, breadth * 0.8, depth * 0.8};
        if (depth > 1.6 * breadth) {
            cairo_rotate(canvas, M_PI / 2);
            words = {-depth * 0.46, -breadth * 0.36, depth * 0.92, breadth * 0.72};
        }
        write(canvas, item.segs[i], words, {.largest = std::min(30.0, depth * 0.62), .lines = 1});
        cairo_restore(canvas);
    }
    if (item.band.x > 0) {
        // What lies within the band is only ground: for a ball to run on, or hidden by another wheel.
        oval(canvas, square(0, 0, 2 * item.band.x));
        glow(canvas, 0, -radius * 0.3, radius, {0.42, 0.25, 0.14}, {0.2, 0.1, 0.06});
        cairo_fill_preserve(canvas);
        ink(canvas, lighter(gold, 0.3));
        cairo_set_line_width(canvas, 2);
        cairo_stroke(canvas);
    }
    const double hub = radius * (item.band.x > 0 ? 0.2 : 0.16);
    oval(canvas, square(0, 0, 2 * hub));
    fade(canvas, square(0, 0, 2 * hub), lighter(gold, 0.45), darker(gold, 0.3));
    cairo_fill_preserve(canvas);
    ink(canvas, darker(gold, 0.6));
    cairo_set_line_width(canvas, 2);
    cairo_stroke(canvas);
}
