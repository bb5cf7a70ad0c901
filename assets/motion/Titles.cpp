/*
 * Paints and animates captions: a prize ribbon with turning rays and sparks, a ribbon that drops
 * and bounces, one that beats, and a plate in front of flames. The paint functions draw still
 * pictures; the move functions register these with the skeleton, add pieces from back to front and
 * put keys on the track "animation". Ribbons get their size from ribbonSize, and leave adds the
 * exit for items that last a limited time. All four movements need the item's colour to be set.
 */
#include <cmath>

#include "Motions.h"
#include "assets/kit/Lettering.h"
#include "assets/kit/Symbols.h"

void paintRays(cairo_t* canvas, const Box& box, Colour colour, int rays) {
    const double x = box.middleX(), y = box.middleY(), radius = box.width / 2;
    // The rays go into a group first, so that the mask below can fade them as one picture.
    cairo_push_group(canvas);
    for (int ray = 0; ray < rays; ++ray) {
        const double angle = ray * 2 * M_PI / rays;
        cairo_move_to(canvas, x, y);
        // A ray fills half of its share of the circle: with 12 rays a share is 30 degrees and a
        // ray 15, which leaves gaps of the same width.
        cairo_arc(canvas, x, y, radius, angle - M_PI / rays / 2, angle + M_PI / rays / 2);
        cairo_close_path(canvas);
    }
    ink(canvas, lighter(colour, 0.55));
    cairo_fill(canvas);
    cairo_pop_group_to_source(canvas);
    // Only the alpha of this pattern counts. Up to 0.3 of the radius it stays at 0.9, then it
    // falls to 0 at the rim.
    cairo_pattern_t* soft = cairo_pattern_create_radial(x, y, radius * 0.3, x, y, radius);
    cairo_pattern_add_color_stop_rgba(soft, 0, 0, 0, 0, 0.9);
    cairo_pattern_add_color_stop_rgba(soft, 1, 0, 0, 0, 0);
    cairo_mask(canvas, soft);
    cairo_pattern_destroy(soft);
}

void paintFlare(cairo_t* canvas, const Box& box, Colour colour) {
    const double x = box.middleX(), y = box.middleY(), radius = box.width / 2;
    glow(canvas, x, y, radius * 0.7, lighter(colour, 0.6), colour, 0.8, 0);
    cairo_paint(canvas);
    cairo_new_path(canvas);
    star(canvas, x, y, radius, radius * 0.12, 4);
    ink(canvas, lighter(colour, 0.8));
    cairo_fill(canvas);
}

// A band with folded ends, as on a prize.
void paintRibbon(cairo_t* canvas, const Box& box, Colour colour, const std::string& words) {
    const double fold = box.height * 0.38, drop = box.height * 0.16;
    // At a height of 100 the fold is 38 and the drop 16: the band reaches from 2 to 82 and its
    // ends, lowered by the drop, from 18 to 98.
    const Box band{box.x + fold, box.y + 2, box.width - 2 * fold, box.height - drop - 4};
    const Colour edge = darker(colour, 0.55);
    cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_width(canvas, std::max(1.5, box.height * 0.02));
    // The ends are painted before the band, which then covers their inner edges.
    for (const int side : {-1, 1}) {
        const double inner = side < 0 ? band.x + fold * 0.9 : band.right() - fold * 0.9;
        const double outer = side < 0 ? box.x + 2 : box.right() - 2;
        const double top = band.y + drop, bottom = band.bottom() + drop;
        cairo_move_to(canvas, inner, top);
        cairo_line_to(canvas, outer, top);
        // `side` is -1 on the left, so the notch points towards the middle at both ends.
        cairo_line_to(canvas, outer - side * fold * 0.45, (top + bottom) / 2);
        cairo_line_to(canvas, outer, bottom);
        cairo_line_to(canvas, inner, bottom);
        cairo_close_path(canvas);
        ink(canvas, darker(colour, 0.25));
        cairo_fill_preserve(canvas);
        ink(canvas, edge);
        cairo_stroke(canvas);
    }
    rounded(canvas, band, box.height * 0.06);
    fade(canvas, band, lighter(colour, 0.25), darker(colour, 0.12));
    cairo_fill_preserve(canvas);
    ink(canvas, edge);
    cairo_stroke(canvas);
    rounded(canvas, band.inside(box.height * 0.05), box.height * 0.04);
    ink(canvas, white, 0.35);
    cairo_set_line_width(canvas, std::max(1.0, box.height * 0.012));
    cairo_stroke(canvas);
    write(canvas, words, band.inside(box.height * 0.13, box.height * 0.12),
          {.largest = 200, .lines = 2, .shadow = 0.6});
}

namespace {

// Measured from the middle of the title, y upwards: x in item widths, y in 1.1 ribbon heights.
struct Place {
    double x, y;
};
constexpr Place sparkles[] = {{-0.44, 0.3}, {0.4, 0.36}, {0.46, -0.2}, {-0.36, -0.34}, {0.08, 0.44}};

Box ribbonSize(const Item& item) {
    // An item of 400 by 200 gets the smaller of 160 and 108, so its ribbon is 108 high.
    const double height = std::min(item.height * 0.8, item.width * 0.27);
    return {0, 0, double(item.width), height};
}

// What has said its word goes again, if the catalogue gives it a length.
void leave(Track& track, const Item& item, std::initializer_list<const char*> pieces) {
    if (item.seconds <= 0) return;
    // Track holds one opacity line for a piece, so these keys carry the entry as well as the exit.
    // With 3 seconds the exit runs from 2.75 to 3. The length must exceed 0.37, or the keys would
    // be out of order.
    for (const char* piece : pieces)
        track.fade(piece, {{0, 0}, {0.12, 1}, {item.seconds - 0.25, 1}, {item.seconds, 0}});
}

}  // namespace

void moveTitle(Skeleton& skeleton, const Item& item) {
    const Colour colour = *item.colour;
    const Box ribbon = ribbonSize(item);
    const double rays = ribbon.width * 0.66, spark = ribbon.height * 0.4;
    skeleton.picture("rays", rays, rays,
                     [=](cairo_t* canvas, const Box& box) { paintRays(canvas, box, colour, 12); });
    skeleton.picture("ribbon", ribbon.width, ribbon.height,
                     [=, words = item.caption](cairo_t* canvas, const Box& box) {
                         paintRibbon(canvas, box, colour, words);
                     });
    skeleton.picture("spark", spark, spark,
                     [](cairo_t* canvas, const Box& box) { paintFlare(canvas, box, gold); });

    skeleton.piece("rays", "all", "rays");
    skeleton.piece("ribbon", "all", "ribbon");
    Track& track = skeleton.track("animation");
    // The rays wait at a fifth of their size until 0.25, while the ribbon in front springs past
    // its full size; it comes to rest at 0.5.
    track.grow("rays", {{0, 0.2}, {0.25, 0.2}, {0.6, 1}}, Pace::Settle)
        .turn("rays", {{0, 0}, {4, 90}}, Pace::Even)
        .fade("rays", {{0, 0}, {0.25, 0}, {0.5, 1}});
    track.grow("ribbon", {{0, 0.1}, {0.2, 1.14}, {0.32, 0.95}, {0.42, 1.02}, {0.5, 1}})
        .fade("ribbon", {{0, 0}, {0.12, 1}});
    leave(track, item, {"rays", "ribbon"});
    int count = 0;
    for (const Place& place : sparkles) {
        // The count goes up before it is used, so the sparks are numbered 1 to 5 and start at 0.52
        // to 1.2 seconds. They fade by their own keys, the last at 1.7, and take no part in leave.
        const std::string name = "spark " + std::to_string(++count);
        skeleton.piece(name, "all", "spark", place.x * item.width, place.y * ribbon.height * 1.1, 0);
        const double at = 0.35 + 0.17 * count;
        track.grow(name, {{at, 0.2}, {at + 0.2, 1}, {at + 0.5, 0.2}})
            .turn(name, {{at, 0}, {at + 0.5, 90}}, Pace::Even)
            .fade(name, {{0, 0}, {at, 0}, {at + 0.15, 1}, {at + 0.35, 1}, {at + 0.5, 0}});
    }
}

void moveVerdict(Skeleton& skeleton, const Item& item) {
    const Box ribbon = ribbonSize(item);
    skeleton.picture("ribbon", ribbon.width, ribbon.height, [&](cairo_t* canvas, const Box& box) {
        paintRibbon(canvas, box, *item.colour, item.caption);
    });
    skeleton.piece("ribbon", "all", "ribbon");
    // It drops, hits the ground and stays a little crooked.
    const double height = item.height * 0.9;
    Track& track = skeleton.track("animation");
    // The tilt holds at -8 until the ribbon lands at 0.28. In an item 200 high it falls 180 units,
    // bounces by 21.6 and lies still from 0.52, while the turn swings to 3 degrees and settles at
    // 1.5.
    track.move("ribbon", {{0, 0, height}, {0.28, 0, 0}, {0.4, 0, height * 0.12}, {0.52, 0, 0}}, Pace::Rush)
        .turn("ribbon", {{0, -8}, {0.28, -8}, {0.45, 3}, {0.62, 1.5}})
        .fade("ribbon", {{0, 0}, {0.12, 1}});
    leave(track, item, {"ribbon"});
}

void movePulse(Skeleton& skeleton, const Item& item) {
    const Colour colour = *item.colour;
    const Box ribbon = ribbonSize(item);
    const double rays = item.width * 0.8;
    skeleton.picture("rays", rays, rays,
                     [=](cairo_t* canvas, const Box& box) { paintRays(canvas, box, colour, 10); });
    skeleton.picture("ribbon", ribbon.width, ribbon.height, [&](cairo_t* canvas, const Box& box) {
        paintRibbon(canvas, box, colour, item.caption);
    });
    skeleton.piece("rays", "all", "rays");
    skeleton.piece("ribbon", "all", "ribbon");
    // The angle hangs on the number of rays painted above: 360 / 10 is 36. The ribbon beats twice
    // in the same 1.2 seconds and ends at the size it began with.
    skeleton.track("animation")
        .turn("rays", {{0, 0}, {1.2, 36}}, Pace::Even)  // one ray on, so that the loop has no seam
        .grow("ribbon", {{0, 1}, {0.3, 1.08}, {0.6, 1}, {0.9, 1.08}, {1.2, 1}});
}

void paintFire(cairo_t* canvas, const Box& box) {
    // Three nested tongues stand on one foot, the largest painted first. Their gradients span the
    // whole box, so the smaller ones show mainly the lower colour.
    const auto tongue = [&](double share, Colour top, Colour bottom) {
        const double x = box.middleX(), width = box.width / 2 * share, foot = box.bottom() - 1,
                     height = (box.height - 2) * share;
        cairo_move_to(canvas, x, foot - height);
        cairo_curve_to(canvas, x + width * 0.2, foot - height * 0.7, x + width, foot - height * 0.55,
                       x + width, foot - height * 0.25);
        cairo_curve_to(canvas, x + width, foot, x - width, foot, x - width, foot - height * 0.25);
        cairo_curve_to(canvas, x - width, foot - height * 0.5, x - width * 0.3, foot - height * 0.6, x,
                       foot - height);
        fade(canvas, box, top, bottom);
        cairo_fill(canvas);
    };
    tongue(1, {0.95, 0.3, 0.1}, {0.98, 0.55, 0.1});
    tongue(0.62, {1, 0.6, 0.12}, {1, 0.8, 0.25});
    tongue(0.3, {1, 0.86, 0.4}, {1, 0.97, 0.75});
}

void moveFlames(Skeleton& skeleton, const Item& item) {
    constexpr int count = 9;
    const double flame = item.width * 0.24, plate = item.height * 0.62;
    skeleton.picture("flame", flame, item.height * 1.2,
                     [](cairo_t* canvas, const Box& box) { paintFire(canvas, box); });
    skeleton.picture("words", item.width, plate, [&](cairo_t* canvas, const Box& box) {
        raised(canvas, box.inside(1), *item.colour, box.height / 2);
        write(canvas, item.caption, box.inside(box.height * 0.4, box.height * 0.18),
              {.largest = 200, .lines = 1});
    });
    Track& track = skeleton.track("animation");
    for (int i = 0; i < count; ++i) {
        const std::string name = "flame " + std::to_string(i);
        // Each flickers on its own beat and is back where it began after a second. It grows from its foot.
        skeleton.joint(name + " foot", "all", (i - (count - 1) / 2.0) * item.width * 0.1,
                       -item.height * 0.32);
        // The picture is 1.2 item heights tall and sits 0.55 above its joint, so the joint lies
        // just inside the lower end and stretching it leaves the foot in place.
        skeleton.piece(name, name + " foot", "flame", 0, item.height * 0.55);
        // The remainders scatter the values in a fixed way: flame 1 gets low 0.8, high 1.21 and at
        // 0.27. As 7 and 9 share no factor, the nine start times differ. The latest is 0.3, so its
        // last peak falls at 0.72, well before the closing key at 1.
        const double low = 0.72 + 0.08 * (i * 5 % 4), high = 1.06 + 0.05 * (i * 3 % 5),
                     at = 0.06 + 0.03 * (i * 7 % 9);
        track.stretch(
            name + " foot",
            {{0, 1, low}, {at, 0.9, high}, {at + 0.2, 1.05, low}, {at + 0.42, 0.92, high}, {1, 1, low}});
    }
    skeleton.piece("words", "all", "words", 0, -item.height * 0.12);
    track.grow("words", {{0, 1}, {0.5, 1.05}, {1, 1}});
}
