/*
 * Builds three animated skeletons: a dealer handing out cards, a dealer shaking a cup, and a logo
 * with rays and sparks. Both dealers are put together by the same helpers from one Bend, the
 * points where shoulder, elbow and hand lie. forearm registers the picture that elbow then hangs
 * on a joint of its own, once for either side. The tracks at the end move those joints and pieces
 * by name, so a name changed in a helper has to change there as well.
 */
#include <cmath>

#include "Motions.h"
#include "assets/kit/Symbols.h"
#include "assets/pictures/Pictures.h"

namespace {

constexpr Colour skin{0.99, 0.86, 0.73};

// A dealer from the waist up, the same one that sits at the tables without effects.
void body(Skeleton& skeleton, double width, double height, Colour dress, double grain) {
    // The figure's size is cut to whole numbers, while the picture keeps the exact one. The item
    // is copied into the painter, as it ends with this function.
    Item figure;
    figure.width = static_cast<int>(width);
    figure.height = static_cast<int>(height);
    figure.colour = dress;
    skeleton.picture(
        "body", width, height, [figure](cairo_t* canvas, const Box&) { paintFigure(canvas, figure); }, grain);
}

constexpr Colour shirt{0.95, 0.95, 0.93};

// Fills and edges the current path and leaves it empty, so the next shape can start at once.
void finish(cairo_t* canvas, Colour colour, double edge) {
    ink(canvas, colour);
    cairo_fill_preserve(canvas);
    ink(canvas, darker(colour, 0.6));
    cairo_set_line_width(canvas, edge);
    cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
    cairo_stroke(canvas);
}

// Where an arm bends, measured for the right one; the left one is its mirror.
struct Bend {
    // x counts outwards from the middle and y upwards, so multiplying x by a side of -1 or 1 gives
    // either arm.
    Pair shoulder, elbow, hand;
};

double distance(Pair from, Pair to) {
    return std::hypot(to.x - from.x, to.y - from.y);
}
// Of something that hangs down until it is turned.
double angle(Pair from, Pair to) {
    // Straight down gives 0. A point one to the right and one down gives -45, one to the left and
    // one down gives 45, so clockwise counts as positive.
    return std::atan2(from.x - to.x, from.y - to.y) * 180 / M_PI;
}

void paintForearm(cairo_t* canvas, const Box& box) {
    // Painted from the fingertips up, with the elbow at the top of the picture: the hand covers
    // the roots of the fingers, the sleeve ends on the hand, and the cuff, from 0.67 to 0.76 of
    // the height, hides that seam.
    const double middle = box.middleX(), wide = box.width, edge = box.height * 0.014;
    for (int finger = 0; finger < 4; ++finger) {
        rounded(
            canvas,
            {middle - wide * 0.3 + finger * wide * 0.155, box.height * 0.85, wide * 0.15, box.height * 0.135},
            wide * 0.07);
        finish(canvas, skin, edge);
    }
    rounded(canvas, {middle - wide * 0.32, box.height * 0.72, wide * 0.64, box.height * 0.19}, wide * 0.2);
    finish(canvas, skin, edge);
    rounded(canvas, {middle - wide * 0.42, edge, wide * 0.84, box.height * 0.72}, wide * 0.4);
    finish(canvas, shirt, edge);
    rounded(canvas, {middle - wide * 0.4, box.height * 0.67, wide * 0.8, box.height * 0.09}, wide * 0.08);
    finish(canvas, white, edge);
}

void upperArms(Skeleton& skeleton, const Bend& bend, double grain) {
    // The arm is 0.27 of the forearm's length wide. Its picture is longer than the bone by that
    // width, so the round ends reach half a width past shoulder and elbow and fill the bends.
    const double length = distance(bend.shoulder, bend.elbow), wide = distance(bend.elbow, bend.hand) * 0.27;
    skeleton.picture(
        "upper arm", wide, length + wide,
        [&](cairo_t* canvas, const Box& box) {
            rounded(canvas, box.inside(wide * 0.04), wide * 0.46);
            finish(canvas, shirt, wide * 0.05);
        },
        grain);
    for (const int side : {-1, 1}) {
        const std::string name = side < 0 ? "left" : "right";
        // Mirroring needs the side twice, for the place and for the angle.
        skeleton.joint(name + " shoulder", "all", side * bend.shoulder.x, bend.shoulder.y,
                       side * angle(bend.shoulder, bend.elbow));
        // A piece is placed by its middle, hence half the length down from the joint.
        skeleton.piece(name + " upper arm", name + " shoulder", "upper arm", 0, -length / 2);
    }
}

void elbow(Skeleton& skeleton, const Bend& bend, int side, const std::string& parent) {
    const std::string name = side < 0 ? "left" : "right";
    // The elbow hangs on the given parent and not on the upper arm, so the forearms can move while
    // the upper arms stay. Its place is measured from the origin of "all", so another parent has
    // to sit at that same origin, as "hands" does.
    skeleton.joint(name + " elbow", parent, side * bend.elbow.x, bend.elbow.y,
                   side * angle(bend.elbow, bend.hand));
    // The picture is 1.1 lengths tall with its middle 0.44 down, so it reaches from 0.11 above the
    // elbow to 0.99 below it, just about to the hand.
    skeleton.piece(name + " arm", name + " elbow", "arm", 0, -distance(bend.elbow, bend.hand) * 0.44);
}

void forearm(Skeleton& skeleton, const Bend& bend, double grain) {
    const double length = distance(bend.elbow, bend.hand);
    skeleton.picture("arm", length * 0.31, length * 1.1, paintForearm, grain);
}

void cardBack(cairo_t* canvas, const Box& box) {
    rounded(canvas, box.inside(1), box.width * 0.12);
    ink(canvas, white);
    cairo_fill_preserve(canvas);
    ink(canvas, darker(white, 0.6));
    cairo_set_line_width(canvas, 1);
    cairo_stroke(canvas);
    rounded(canvas, box.inside(box.width * 0.13), box.width * 0.06);
    fade(canvas, box, {0.75, 0.2, 0.22}, {0.55, 0.1, 0.14});
    cairo_fill(canvas);
}

}  // namespace

// The hands lie at the origin, which is where the cards set out from. It deals one card each 0.4 seconds.
void moveDealer(Skeleton& skeleton, const Item& item) {
    const double width = item.width, height = item.height;
    // The elbows stand further out than shoulders and hands, so the forearms slope inwards. On an
    // item of 100 by 100 the right one runs from 36, -22 to 5, -43, which is about 56 degrees from
    // hanging down.
    const Bend bend{{width * 0.2, 0}, {width * 0.36, -height * 0.22}, {width * 0.05, -height * 0.43}};
    body(skeleton, width * 0.9, height * 0.83, *item.colour, 1);
    forearm(skeleton, bend, 1);
    skeleton.picture("card", width * 0.14, width * 0.19, cardBack);

    upperArms(skeleton, bend, 1);
    skeleton.piece("body", "all", "body", 0, height * 0.085);
    elbow(skeleton, bend, -1, "all");
    // Each card lies 1.5 further left and 2 higher than the one before, so the edges of the pack
    // show.
    for (int card = 0; card < 3; ++card)
        skeleton.piece("deck " + std::to_string(card), "all", "card", -1.5 * card, -height * 0.43 + 2 * card);
    skeleton.piece("dealt", "all", "card", 0, -height * 0.42, 0);
    elbow(skeleton, bend, 1, "all");
    // One round takes 0.4 seconds and ends in the pose it began with, so it can repeat without a
    // jump. The dealt card shows only between 0.09 and 0.36, while the right arm sweeps out; its
    // return to the pack stays unseen.
    skeleton.track("animation")
        .turn("right elbow", {{0, 0}, {0.12, 10}, {0.24, -26}, {0.4, 0}})
        .turn("left elbow", {{0, 0}, {0.2, 4}, {0.4, 0}})
        .move("body", {{0, 0, 0}, {0.2, 0, -1.5}, {0.4, 0, 0}})
        .move("dealt", {{0.1, 0, 0}, {0.34, 0, -height * 0.13}}, Pace::Rush)
        .fade("dealt", {{0, 0}, {0.09, 0}, {0.1, 1}, {0.3, 1}, {0.36, 0}});
}

// The dealer shakes dice in a cup, large, while the table is out of sight; then she puts it down.
void moveShaker(Skeleton& skeleton, const Item& item) {
    const double width = item.width, height = item.height;
    constexpr double grain = 0.5;
    // Here the elbows lie lower than the hands, so the forearms point up to the cup, whose middle
    // is at the same height as the hands.
    const Bend bend{
        {width * 0.22, -height * 0.09}, {width * 0.36, -height * 0.36}, {width * 0.1, -height * 0.2}};
    body(skeleton, width * 0.9, height, *item.colour, grain);
    forearm(skeleton, bend, grain);
    skeleton.picture(
        "cup", width * 0.26, height * 0.27,
        [](cairo_t* canvas, const Box& box) {
            const double lip = box.height * 0.16;
            // The cup stands upside down, narrower at the top. The lower control points lie
            // outside the box at 1.02, but the curve itself gets only to about 0.985 of the
            // height.
            cairo_move_to(canvas, box.width * 0.1, lip);
            cairo_line_to(canvas, box.width * 0.02, box.height * 0.88);
            cairo_curve_to(canvas, box.width * 0.2, box.height * 1.02, box.width * 0.8, box.height * 1.02,
                           box.width * 0.98, box.height * 0.88);
            cairo_line_to(canvas, box.width * 0.9, lip);
            cairo_curve_to(canvas, box.width * 0.8, 0, box.width * 0.2, 0, box.width * 0.1, lip);
            cairo_pattern_t* leather = cairo_pattern_create_linear(0, 0, box.width, 0);
            // One brown, scaled at four places across the width: brightest at 0.3 and darkest at
            // the right edge, which makes the cup look round.
            for (const auto& [at, shade] : {std::pair{0.0, 0.6}, {0.3, 1.25}, {0.65, 0.95}, {1.0, 0.45}})
                cairo_pattern_add_color_stop_rgb(leather, at, 0.6 * shade, 0.3 * shade, 0.15 * shade);
            cairo_set_source(canvas, leather);
            cairo_fill_preserve(canvas);
            cairo_pattern_destroy(leather);
            ink(canvas, {0.2, 0.08, 0.04});
            cairo_set_line_width(canvas, 5);
            cairo_stroke(canvas);
            for (const double y : {0.27, 0.78}) {
                // The ends move outwards as y grows, so the gold bands follow the slanting sides.
                cairo_move_to(canvas, box.width * (0.095 - 0.09 * (y - 0.2)), box.height * y);
                cairo_curve_to(canvas, box.width * 0.3, box.height * (y + 0.08), box.width * 0.7,
                               box.height * (y + 0.08), box.width * (0.905 + 0.09 * (y - 0.2)),
                               box.height * y);
                ink(canvas, gold);
                cairo_set_line_width(canvas, 9);
                cairo_stroke(canvas);
            }
        },
        grain);
    upperArms(skeleton, bend, grain);
    skeleton.piece("body", "all", "body");
    // Cup and forearms hang on this joint, so a single move shakes them together. Body and upper
    // arms do not follow it.
    skeleton.joint("hands", "all", 0, 0);
    skeleton.piece("cup", "hands", "cup", 0, -height * 0.2);
    for (const int side : {-1, 1}) elbow(skeleton, bend, side, "hands");

    // Comes in, shakes for seven seconds with a breath in between, and sets the cup down.
    std::vector<Key> hands{{0, 0, 0}}, cup{{0, 0}}, sway{{0, 0, 0}};
    // A key every 0.13 seconds, with the side swapped each time, so one shake to and fro takes
    // 0.26. The side comes from the number of keys so far; the list starts with one, so the first
    // swing is positive. Between 4.2 and 4.8 the swing drops to 0.15 of its strength.
    for (double at = 1; at < 8; at += 0.13) {
        const double strength = at > 4.2 && at < 4.8 ? 0.15 : 1,
                     side = hands.size() % 2 ? strength : -strength;
        hands.push_back({at, side * width * 0.012, side * height * 0.03});
        cup.push_back({at, side * 7});
        sway.push_back({at, 0, side * height * 0.003});
    }
    // All three come to rest at 8.3, safely after the last shake before 8. Then the hands alone
    // sink, taking the cup with them.
    for (auto* keys : {&hands, &cup, &sway}) keys->push_back({8.3, 0, 0});
    hands.push_back({8.8, 0, -height * 0.05});
    skeleton.track("animation").move("hands", hands).turn("cup", cup).move("body", sway);
}

// At rest it is the whole logo; on its track it floats and light runs over it.
void moveLogo(Skeleton& skeleton, const Item& item) {
    const double width = item.width, height = item.height;
    skeleton.picture(
        "rays", height, height, [](cairo_t* canvas, const Box& box) { paintRays(canvas, box, gold, 16); },
        0.7);
    // A separate item with the logo's own, lower height. Cut to a whole number, that height is
    // also used for the picture, so the two agree.
    Item plate;
    plate.width = item.width;
    plate.height = static_cast<int>(height * 0.42);
    plate.colour = item.colour;
    skeleton.picture("logo", width, plate.height,
                     [plate](cairo_t* canvas, const Box&) { paintLogo(canvas, plate); });
    skeleton.picture("ribbon", width * 0.86, height * 0.24, [&](cairo_t* canvas, const Box& box) {
        paintRibbon(canvas, box, {0.75, 0.2, 0.2}, "FENDRIX");
    });
    skeleton.picture("spark", height * 0.2, height * 0.2,
                     [](cairo_t* canvas, const Box& box) { paintFlare(canvas, box, gold); });
    skeleton.piece("rays", "all", "rays");
    skeleton.piece("logo", "all", "logo", 0, height * 0.08);
    skeleton.piece("ribbon", "all", "ribbon", 0, -height * 0.2);
    Track& track = skeleton.track("standing");
    // Logo and ribbon are back at their first values after 4 seconds, while the rays have made a
    // quarter turn.
    track.turn("rays", {{0, 0}, {4, 90}}, Pace::Even)
        .move("logo", {{0, 0, 0}, {1, 0, 5}, {2, 0, 0}, {3, 0, 5}, {4, 0, 0}})
        .grow("ribbon", {{0, 1}, {1, 1.03}, {2, 1}, {3, 1.03}, {4, 1}});
    // Shares of width and height from the middle: on a logo of 400 by 200 the first spark stands
    // at -168, 48.
    const Pair places[] = {{-0.42, 0.24}, {0.3, 0.26}, {0.44, -0.1}, {-0.3, -0.12}};
    int count = 0;
    for (const Pair& place : places) {
        const std::string name = "spark " + std::to_string(++count);
        // The sparks start at 0.25, 1.1, 1.95 and 2.8 and last 0.7 each, so one is out before the
        // next begins, and the last is over at 3.5, within the 4 seconds of the track.
        const double at = count * 0.85 - 0.6;
        skeleton.piece(name, "all", "spark", place.x * width, place.y * height, 0);
        track.grow(name, {{at, 0.2}, {at + 0.3, 1}, {at + 0.7, 0.2}})
            .turn(name, {{at, 0}, {at + 0.7, 90}}, Pace::Even)
            .fade(name, {{0, 0}, {at, 0}, {at + 0.2, 1}, {at + 0.5, 1}, {at + 0.7, 0}});
    }
}
