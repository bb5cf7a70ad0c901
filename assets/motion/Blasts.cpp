/*
 * Builds two animated skeletons, an explosion and a tank, out of pictures painted with cairo and
 * keys on named tracks. Both builders first register their pictures, then hang pieces and joints
 * under "all", and last write the tracks, which address pieces and joints by the names given
 * before. fireball serves both, as the blast itself and as the flame at the tank's muzzle. Key
 * times are in seconds, and y counts upwards in the skeleton but downwards inside the pictures.
 */
#include <cmath>

#include "Motions.h"
#include "assets/kit/Symbols.h"

namespace {

// Puffs that hide what is behind them, thinner at the rim.
void smoke(cairo_t* canvas, const Box& box) {
    const double radius = box.width / 2;
    // The puffs are gathered in a group so that the soft rim is laid over the whole cloud once,
    // not over each puff.
    cairo_push_group(canvas);
    for (int puff = 0; puff < 7; ++puff) {
        // Puff 0 sits in the middle, the other six around it in steps of 1.05, about 60 degrees.
        // At 0.45 of the radius, and half a radius large, they reach to 0.95 and stay inside the
        // box.
        const double angle = puff * 1.05, far = puff ? radius * 0.45 : 0;
        const double x = box.middleX() + far * std::cos(angle), y = box.middleY() + far * std::sin(angle);
        cairo_arc(canvas, x, y, radius * 0.5, 0, 2 * M_PI);
        // Runs through three greys, 0.36, 0.41 and 0.46, so that neighbouring puffs stand apart.
        const double shade = 0.36 + 0.05 * (puff % 3);
        glow(canvas, x, y - radius * 0.2, radius * 0.7, {shade + 0.2, shade + 0.19, shade + 0.18},
             {shade, shade, shade});
        cairo_fill(canvas);
    }
    cairo_pop_group_to_source(canvas);
    // Full up to half the radius, then fading to nothing at the rim.
    cairo_pattern_t* soft = cairo_pattern_create_radial(box.middleX(), box.middleY(), radius * 0.5,
                                                        box.middleX(), box.middleY(), radius);
    cairo_pattern_add_color_stop_rgba(soft, 0, 0, 0, 0, 1);
    cairo_pattern_add_color_stop_rgba(soft, 1, 0, 0, 0, 0);
    cairo_mask(canvas, soft);
    cairo_pattern_destroy(soft);
}

void fireball(cairo_t* canvas, const Box& box) {
    const double x = box.middleX(), y = box.middleY(), radius = box.width / 2 - 1;
    // From large and dark to small and bright; each star covers the middle of the one before. In a
    // box 100 wide the radius is 49, and the innermost star reaches 14.7.
    const std::pair<double, Colour> layers[] = {
        {1, {0.85, 0.22, 0.08}}, {0.78, {0.98, 0.5, 0.1}}, {0.54, {1, 0.82, 0.3}}, {0.3, {1, 0.98, 0.85}}};
    for (const auto& [share, colour] : layers) {
        cairo_new_path(canvas);
        star(canvas, x, y, radius * share, radius * share * 0.68, 11);
        ink(canvas, colour);
        cairo_fill(canvas);
    }
}

}  // namespace

// As long as the catalogue says, or as long as something thrown takes.
void moveExplosion(Skeleton& skeleton, const Item& item) {
    // Blasts longer than a second have their early keys stretched by 1.4: at 2.1 seconds the fire
    // is gone at 0.77, at 0.8 seconds already at 0.55. The smoke's fade keys stay in rising order
    // as long as last is above 0.5, where last * 0.6 passes 0.3.
    const double size = item.width, last = item.seconds > 0 ? item.seconds : 2.1, slow = last > 1 ? 1.4 : 1;
    skeleton.picture("fire", size * 0.86, size * 0.86,
                     [](cairo_t* canvas, const Box& box) { fireball(canvas, box); });
    skeleton.picture(
        "smoke", size * 0.5, size * 0.5, [](cairo_t* canvas, const Box& box) { smoke(canvas, box); }, 0.6);
    skeleton.picture(
        "light", size, size,
        [](cairo_t* canvas, const Box& box) {
            glow(canvas, box.middleX(), box.middleY(), box.width / 2, white, {1, 0.8, 0.3}, 1, 0);
            cairo_paint(canvas);
        },
        0.5);
    Track& track = skeleton.track("animation");
    for (int i = 0; i < 7; ++i) {
        const std::string name = "smoke " + std::to_string(i);
        // Six puffs stand in a ring, 60 degrees apart, and the seventh stays in the middle. By the
        // end the ring has drifted a tenth further out, and all of them have risen by 0.12 of the
        // size.
        const double angle = i * M_PI / 3 + 0.4, far = i < 6 ? size * 0.26 : 0;
        skeleton.piece(name, "all", "smoke", 0, 0, 0);
        track
            .move(name,
                  {{0.05, 0, 0},
                   {0.35 * slow, far * std::cos(angle), far * std::sin(angle)},
                   {last, far * 1.1 * std::cos(angle), far * std::sin(angle) + size * 0.12}},
                  Pace::Settle)
            .grow(name, {{0.05, 0.3}, {0.4 * slow, 1}, {last, 1.25}}, Pace::Settle)
            .fade(name, {{0, 0}, {0.12, 0}, {0.3 * slow, 0.95}, {last * 0.6, 0.7}, {last - 0.04, 0}});
    }
    skeleton.piece("fire", "all", "fire", 0, 0, 0);
    skeleton.piece("light", "all", "light", 0, 0, 0);
    // The light is gone after 0.25 seconds, and the smoke stays hidden until 0.12, so the flash
    // comes before the cloud. The fire overshoots to 1.1 before it shrinks.
    track.grow("fire", {{0, 0.15}, {0.12, 1.1}, {0.25, 0.95}, {0.55 * slow, 0.5}}, Pace::Settle)
        .turn("fire", {{0, 0}, {0.6 * slow, 40}})
        .fade("fire", {{0, 1}, {0.3 * slow, 1}, {0.55 * slow, 0}})
        .grow("light", {{0, 0.4}, {0.1, 1}})
        .fade("light", {{0, 1}, {0.1, 1}, {0.25, 0}});
}

// Seen from above, its barrel up. It shoots where the track says; sound and hits follow its shots.
void moveTank(Skeleton& skeleton, const Item& item) {
    // The item must carry a colour: hull and turret are mixed from it, and so is the dark edge
    // around all plates.
    const Colour colour = *item.colour, dark = darker(colour, 0.55);
    const double width = item.width, height = item.height;
    // The colour passed in hides the tank's own here, while the edge keeps the tank's dark tone,
    // even on the grey chains.
    const auto plate = [=](cairo_t* canvas, const Box& box, double radius, Colour colour) {
        rounded(canvas, box, radius);
        fade(canvas, box, lighter(colour, 0.22), darker(colour, 0.2));
        cairo_fill_preserve(canvas);
        ink(canvas, dark);
        cairo_set_line_width(canvas, 2);
        cairo_stroke(canvas);
    };
    skeleton.picture("hull", width * 0.74, height * 0.7, [=](cairo_t* canvas, const Box& box) {
        // For a box 100 wide the chains cover 1 to 22 and 78 to 99. The hull, painted after them
        // from 17 to 83, overlaps their inner sides.
        for (const double x : {1.0, box.width * 0.78}) {
            const Box chain{x, 1, box.width * 0.22 - 1, box.height - 2};
            plate(canvas, chain, 5, {0.25, 0.27, 0.28});
            // Cross lines every 7 units for the links; they are stroked with the pen of 2 that
            // plate left set.
            for (double y = chain.y + 6; y < chain.bottom() - 3; y += 7) {
                cairo_move_to(canvas, chain.x + 3, y);
                cairo_line_to(canvas, chain.right() - 3, y);
            }
            ink(canvas, {0.1, 0.11, 0.12});
            cairo_stroke(canvas);
        }
        plate(canvas, {box.width * 0.17, box.height * 0.05, box.width * 0.66, box.height * 0.9}, 9, colour);
    });
    skeleton.picture("turret", width * 0.4, height * 1.02, [=](cairo_t* canvas, const Box& box) {
        // The middle of the picture is the turret's; the barrel reaches up from it.
        const double radius = box.width / 2 - 2;
        // The barrel runs a little past the middle, so the round turret painted over it hides its
        // foot.
        plate(canvas, {box.middleX() - 5.5, 2, 11, box.height / 2}, 3, darker(colour, 0.15));
        plate(canvas, {box.middleX() - 8, 2, 16, 11}, 3, darker(colour, 0.25));
        plate(canvas, square(box.middleX(), box.middleY(), 2 * radius), radius, lighter(colour, 0.08));
        cairo_new_path(canvas);
        star(canvas, box.middleX(), box.middleY(), radius * 0.5, radius * 0.2);
        ink(canvas, gold);
        cairo_fill(canvas);
    });
    skeleton.picture("muzzle", width * 0.4, width * 0.4,
                     [](cairo_t* canvas, const Box& box) { fireball(canvas, box); });
    skeleton.joint("body", "all", 0, -height * 0.12);
    skeleton.piece("hull", "body", "hull");
    // The neck turns and the recoil slides inside it, so the kick always goes back along the
    // barrel, whichever way that points. The flame hangs on the recoil too and follows both.
    skeleton.joint("neck", "body", 0, 0);
    skeleton.joint("recoil", "neck", 0, 0);
    skeleton.piece("muzzle", "recoil", "muzzle", 0, height * 0.6, 0);
    skeleton.piece("turret", "recoil", "turret");

    // The code plays its shots at these times and lets them hit 0.3 seconds later.
    struct Shot {
        double time, angle;
    };
    const std::pair<const char*, std::vector<Shot>> shots[] = {{"thang", {{0.5, 0}}},
                                                               {"traiphai", {{0.9, -62}, {2.2, 62}}},
                                                               {"traithang", {{0.5, 0}, {1.4, -62}}},
                                                               {"phaithang", {{0.5, 0}, {1.4, 62}}}};
    for (const auto& [name, salvo] : shots) {
        std::vector<Key> turn{{0, 0}}, recoil{{0, 0, 0}}, flame{{0, 0}}, size{{0, 0.3}};
        for (const Shot& shot : salvo) {
            // Holds the last angle until 0.35 before the shot and has the new one 0.08 before it.
            // For the shot at 2.2 the turret waits at -62 until 1.85 and stands at 62 by 2.12. The
            // first shot must therefore not come before 0.35, and shots need more than 0.3 between
            // them for the recoil keys to stay in order.
            turn.push_back({shot.time - 0.35, turn.back().x});
            turn.push_back({shot.time - 0.08, shot.angle});
            // Time after the shot, way back and strength of the flame: 12 units back within 0.04
            // seconds, home again at 0.3, when the flame is out too.
            for (const auto& [after, back, fire] :
                 {std::tuple{0.0, 0.0, 0.0}, {0.04, -12.0, 1.0}, {0.14, -8.0, 1.0}, {0.3, 0.0, 0.0}}) {
                recoil.push_back({shot.time + after, 0, back});
                flame.push_back({shot.time + after, fire});
            }
            size.push_back({shot.time, 0.3});
            size.push_back({shot.time + 0.1, 1.1});
            size.push_back({shot.time + 0.3, 0.6});
        }
        // The tank leaves by its last shot, so longer salvos keep it longer: a last shot at 0.5
        // has it gone at 1.65, one at 2.2 at 3.35.
        const double last = salvo.back().time;
        skeleton.track(name)
            .turn("neck", turn)
            .move("recoil", recoil)
            .fade("muzzle", flame)
            .grow("muzzle", size)
            .grow("body", {{0, 0.2}, {0.22, 1.08}, {0.32, 1}, {last + 0.9, 1}, {last + 1.15, 0.2}})
            .fade("hull", {{0, 0}, {0.12, 1}, {last + 0.95, 1}, {last + 1.15, 0}})
            .fade("turret", {{0, 0}, {0.12, 1}, {last + 0.95, 1}, {last + 1.15, 0}});
    }
}
