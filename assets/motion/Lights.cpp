/*
 * Builds the light effects: each public function fills a Skeleton with pictures, hangs pieces
 * showing them on the joint "all", and writes the keys of one track, "animation". The three steps
 * are tied together by plain names, so a piece must repeat its picture's name and a track the name
 * of its piece or joint. None of the functions adds "all" itself; it has to be there already. The
 * painters run while `picture` is being called, which is why they may capture the item and locals
 * by reference.
 */
#include <cmath>

#include "Motions.h"
#include "assets/kit/Symbols.h"

namespace {

// The canvas is moved and scaled so that one unit reaches from the middle to the edge of the box:
// in a box of 200 by 100 a unit is 100 across and 50 down, and the round glow becomes an oval.
// Without the restore, later drawing would be scaled as well. Neither side of the box may be 0, as
// cairo refuses such a scale.
void halo(cairo_t* canvas, const Box& box, Colour colour) {
    cairo_save(canvas);
    cairo_translate(canvas, box.middleX(), box.middleY());
    cairo_scale(canvas, box.width / 2, box.height / 2);
    glow(canvas, 0, 0, 1, lighter(colour, 0.5), colour, 0.95, 0);
    cairo_paint(canvas);
    cairo_restore(canvas);
}

// The band lies between 0.62 of the radius and the full radius and is brightest at stop 0.45. For
// a box 100 wide that means from 31 to 50, with the peak near 39.6. Within the inner circle cairo
// carries on the first stop, which is transparent, so the middle stays empty. Only the width
// counts, so the box should be at least as high as it is wide.
void ring(cairo_t* canvas, const Box& box, Colour colour) {
    const double radius = box.width / 2;
    cairo_pattern_t* light = cairo_pattern_create_radial(box.middleX(), box.middleY(), radius * 0.62,
                                                         box.middleX(), box.middleY(), radius);
    const Colour bright = lighter(colour, 0.6);
    cairo_pattern_add_color_stop_rgba(light, 0, colour.red, colour.green, colour.blue, 0);
    cairo_pattern_add_color_stop_rgba(light, 0.45, bright.red, bright.green, bright.blue, 1);
    cairo_pattern_add_color_stop_rgba(light, 1, colour.red, colour.green, colour.blue, 0);
    cairo_set_source(canvas, light);
    cairo_arc(canvas, box.middleX(), box.middleY(), radius, 0, 2 * M_PI);
    cairo_fill(canvas);
    // Gives up only our own reference; the canvas holds another for as long as the pattern is its
    // source.
    cairo_pattern_destroy(light);
}

}  // namespace

void moveFlash(Skeleton& skeleton, const Item& item) {
    const double width = item.width, height = item.height;
    skeleton.picture(
        "light", width, height,
        [&](cairo_t* canvas, const Box& box) {
            // Five layers of 0.2 lie on top of each other. Where all five overlap the opacity is 1
            // − 0.8⁵, about 0.67; at the rim only the last and largest layer is left, with 0.2.
            for (int edge = 10; edge > 0; edge -= 2) {  // soft at the borders
                rounded(canvas, box.inside(edge), 14);
                ink(canvas, *item.colour, 0.2);
                cairo_fill(canvas);
            }
        },
        0.5);
    skeleton.picture(
        "beam", height * 0.7, height,
        [&](cairo_t* canvas, const Box& box) {
            cairo_pattern_t* light = cairo_pattern_create_linear(0, 0, box.width, 0);
            for (const auto& [at, alpha] : {std::pair{0.0, 0.0}, {0.5, 1.0}, {1.0, 0.0}})
                cairo_pattern_add_color_stop_rgba(light, at, 1, 1, 0.9, alpha);
            cairo_set_source(canvas, light);
            // Leaves 10 free above and below, so the item has to be higher than 20.
            cairo_rectangle(canvas, 0, 10, box.width, box.height - 20);
            cairo_fill(canvas);
            cairo_pattern_destroy(light);
        },
        0.5);
    // Opacity 0 at rest keeps both pieces hidden until their fades bring them up.
    skeleton.piece("light", "all", "light", 0, 0, 0);
    skeleton.piece("beam", "all", "beam", 0, 0, 0);
    // Half the beam is 0.35 of the height, so at either end of its way its outer side just meets
    // the end of the row. With 400 by 100 the beam is 70 wide, its middle runs from −165 to 165
    // and its side stops at 200.
    const double far = width / 2 - height * 0.35;
    skeleton.track("animation")
        .fade("light", {{0, 0}, {0.12, 0.75}, {0.5, 0}})
        .move("beam", {{0, -far, 0}, {0.45, far, 0}}, Pace::Even)
        .fade("beam", {{0, 0}, {0.08, 1}, {0.35, 1}, {0.48, 0}});
}

void moveGlow(Skeleton& skeleton, const Item& item) {
    skeleton.picture(
        "light", item.width, item.height,
        [&](cairo_t* canvas, const Box& box) { halo(canvas, box, *item.colour); }, 0.5);
    // One picture serves all six sparks; only the pieces and their keys differ.
    skeleton.picture("spark", item.height * 0.2, item.height * 0.2,
                     [&](cairo_t* canvas, const Box& box) { paintFlare(canvas, box, *item.colour); });
    skeleton.piece("light", "all", "light");
    Track& track = skeleton.track("animation");
    track.fade("light", {{0, 0}, {0.3, 1}, {0.7, 0.5}, {1.1, 1}, {1.5, 0.5}, {1.9, 1}, {2.3, 0.6}, {2.8, 0}})
        .grow("light", {{0, 0.7}, {0.3, 1}, {0.7, 0.9}, {1.1, 1}, {1.5, 0.9}, {1.9, 1}, {2.8, 0.9}});
    for (int i = 0; i < 6; ++i) {
        const std::string name = "spark " + std::to_string(i);
        // Each spark lies 2.4 radians, about 137 degrees, on from the one before, which scatters
        // them around the oval. They start 0.35 seconds apart; the last starts at 1.95 and is gone
        // at 2.45, before the light goes out at 2.8.
        const double angle = i * 2.4, at = 0.2 + 0.35 * i;
        skeleton.piece(name, "all", "spark", std::cos(angle) * item.width * 0.32,
                       std::sin(angle) * item.height * 0.3, 0);
        track.grow(name, {{at, 0.2}, {at + 0.2, 1}, {at + 0.5, 0.2}})
            .fade(name, {{0, 0}, {at, 0}, {at + 0.2, 1}, {at + 0.5, 0}});
    }
}

// Rays, light and ring start together but end apart: the ring is gone at 0.8 seconds, the light at
// 1.6 and the rays at 2. The rays turn 80 degrees in that time, an even 40 a second.
void moveBurst(Skeleton& skeleton, const Item& item) {
    const Colour colour = *item.colour;
    const double size = item.width;
    skeleton.picture("rays", size, size,
                     [=](cairo_t* canvas, const Box& box) { paintRays(canvas, box, colour, 14); });
    skeleton.picture(
        "light", size, size, [=](cairo_t* canvas, const Box& box) { halo(canvas, box, colour); }, 0.5);
    skeleton.picture("ring", size, size, [=](cairo_t* canvas, const Box& box) { ring(canvas, box, colour); });
    skeleton.piece("rays", "all", "rays", 0, 0, 0);
    skeleton.piece("light", "all", "light", 0, 0, 0);
    skeleton.piece("ring", "all", "ring", 0, 0, 0);
    skeleton.track("animation")
        .fade("light", {{0, 0}, {0.12, 1}, {0.6, 0.3}, {1.6, 0}})
        .grow("light", {{0, 0.3}, {0.2, 1}})
        .fade("rays", {{0, 0}, {0.25, 1}, {1.4, 1}, {2, 0}})
        .turn("rays", {{0, 0}, {2, 80}}, Pace::Even)
        .fade("ring", {{0, 0}, {0.1, 1}, {0.8, 0}})
        .grow("ring", {{0, 0.3}, {0.8, 1}}, Pace::Settle);
}

// The last keys repeat the first ones, so the second can be played over and over without a jump.
void moveRing(Skeleton& skeleton, const Item& item) {
    skeleton.picture("ring", item.width, item.height,
                     [&](cairo_t* canvas, const Box& box) { ring(canvas, box, *item.colour); });
    skeleton.piece("ring", "all", "ring");
    skeleton.track("animation")
        .fade("ring", {{0, 0.35}, {0.5, 1}, {1, 0.35}}, Pace::Smooth)
        .grow("ring", {{0, 0.9}, {0.5, 1}, {1, 0.9}});
}

// The seconds are written on its face by code, so that stays still and empty; hammer and bells do the moving.
void moveClock(Skeleton& skeleton, const Item& item) {
    const Colour colour = *item.colour;
    const double size = item.width;
    skeleton.picture("face", size * 0.9, size * 0.9, [=](cairo_t* canvas, const Box& box) {
        // The outline is 2 wide and reaches 1 beyond its path; the inset of 1.5 keeps it from
        // being cut off at the edge of the picture.
        const Box rim = box.inside(1.5);
        oval(canvas, rim);
        fade(canvas, rim, lighter(colour, 0.35), darker(colour, 0.3));
        // The path is kept because the outline below is drawn along it.
        cairo_fill_preserve(canvas);
        ink(canvas, darker(colour, 0.6));
        cairo_set_line_width(canvas, 2);
        cairo_stroke(canvas);
        const Box glass = rim.inside(rim.width * 0.1);
        oval(canvas, glass);
        fade(canvas, glass, {0.12, 0.2, 0.3}, {0.2, 0.32, 0.45});
        cairo_fill(canvas);
        for (int hour = 0; hour < 12; ++hour) {
            // Sine across and minus cosine down start at the top and go clockwise: hour 3 lies to
            // the right of the middle. Hours 0, 3, 6 and 9 get the longer marks, as theirs begin
            // at 0.84 of the way instead of 0.92.
            const double angle = hour * M_PI / 6, far = glass.width / 2 * 0.9,
                         near = far * (hour % 3 ? 0.92 : 0.84);
            cairo_move_to(canvas, box.middleX() + near * std::sin(angle),
                          box.middleY() - near * std::cos(angle));
            cairo_line_to(canvas, box.middleX() + far * std::sin(angle),
                          box.middleY() - far * std::cos(angle));
        }
        ink(canvas, white, 0.75);
        cairo_stroke(canvas);
    });
    skeleton.picture("bell", size * 0.36, size * 0.25, [=](cairo_t* canvas, const Box& box) {
        // Cairo raises the end angle until it is past the start, so this runs from π to 2π, the
        // upper half since y grows downwards. Closing the path adds the flat base.
        cairo_arc(canvas, box.middleX(), box.bottom() - 1.5, box.width / 2 - 2, M_PI, 0);
        cairo_close_path(canvas);
        fade(canvas, box, lighter(colour, 0.5), colour);
        cairo_fill_preserve(canvas);
        ink(canvas, darker(colour, 0.6));
        cairo_set_line_width(canvas, 2);
        cairo_stroke(canvas);
    });
    skeleton.picture("hammer", size * 0.12, size * 0.24, [=](cairo_t* canvas, const Box& box) {
        ink(canvas, darker(colour, 0.6));
        cairo_set_line_width(canvas, 3);
        cairo_move_to(canvas, box.middleX(), box.bottom());
        cairo_line_to(canvas, box.middleX(), box.y + 6);
        cairo_stroke(canvas);
        oval(canvas, {box.x + 1, box.y + 1, box.width - 2, box.width - 2});
        cairo_fill(canvas);
    });
    const double bells = size * 0.43;
    // Positive angles turn clockwise, so the two bells lean outwards, away from each other.
    skeleton.joint("left bell", "all", -size * 0.24, bells - size * 0.03, -28);
    skeleton.joint("right bell", "all", size * 0.24, bells - size * 0.03, 28);
    skeleton.joint("hammer foot", "all", 0, bells - size * 0.05);
    // A picture is centred on its piece. Raised by half its height of 0.24, the hammer stands with
    // its foot on the joint and swings about that point.
    skeleton.piece("hammer", "hammer foot", "hammer", 0, size * 0.12);
    skeleton.piece("left", "left bell", "bell", 0, 0);
    skeleton.piece("right", "right bell", "bell", 0, 0);
    // Pieces are drawn in the order they are added. The face comes last and covers the foot of the
    // hammer, which lies at 0.38 of the size, within the face's radius of 0.45.
    skeleton.piece("face", "all", "face");
    Track& track = skeleton.track("animation");
    std::vector<Key> hammer, left, right;
    for (int beat = 0; beat <= 8; ++beat) {  // rings, then rests until the second is over
        // The hammer is upright at the first and last beat and in between goes right on odd beats,
        // left on even ones. Beat 3, at 0.18 seconds, has side 1: the hammer leans 24 degrees to
        // the right and the right bell is knocked 8 further out.
        const double at = 0.06 * beat, side = beat == 0 || beat == 8 ? 0 : beat % 2 ? 1 : -1;
        hammer.push_back({at, 24 * side});
        left.push_back({at, side < 0 ? -8.0 : 0});
        right.push_back({at, side > 0 ? 8.0 : 0});
    }
    // Going back to the first value at 1 second makes the round exactly a second long and lets it
    // repeat without a jerk.
    for (auto* keys : {&hammer, &left, &right}) keys->push_back({1, keys->front().x});
    track.turn("hammer foot", hammer, Pace::Even)
        .turn("left bell", left, Pace::Even)
        .turn("right bell", right, Pace::Even);
}
