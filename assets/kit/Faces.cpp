/*
 * Paints animated round faces from a table that gives each emoji its eyes, mouth, extra and
 * colour. face looks up the row, moves the whole canvas for the sway or shake, paints the disc and
 * then lays eyes, mouth and extra on it, in this order. The shapes are laid out around a middle at
 * 12, 12, and their motion comes from phase alone; nothing is kept between calls.
 */
#include "Faces.h"

#include <cmath>

#include "Symbols.h"

namespace {

enum class Eyes { Dots, Laughing, Closed, Hearts, Stars, Crosses, Wide, Angry, Glasses };
enum class Mouth { Smile, Grin, Sad, Howl, Round, Line };
enum class Extra { None, Blush, Tears, Streams, Notes, Snores, Steam, Shake };

// One row of the table. Rows may leave off the last fields: the face then has no extra and is
// yellow.
struct Mood {
    std::string_view character;
    Eyes eyes;
    Mouth mouth;
    Extra extra = Extra::None;
    Colour colour{0.99, 0.8, 0.25};
};

constexpr Colour angry{0.9, 0.32, 0.22}, pale{0.55, 0.78, 0.92}, dark{0.24, 0.15, 0.08},
    tear{0.3, 0.65, 0.95};

constexpr Mood moods[] = {
    {"☺", Eyes::Dots, Mouth::Smile},
    {"☹", Eyes::Dots, Mouth::Sad, Extra::Tears, pale},
    {"😀", Eyes::Dots, Mouth::Grin},
    {"😂", Eyes::Laughing, Mouth::Grin, Extra::Tears},
    {"😍", Eyes::Hearts, Mouth::Grin},
    {"🎵", Eyes::Laughing, Mouth::Round, Extra::Notes},
    {"🤩", Eyes::Stars, Mouth::Grin},
    {"😭", Eyes::Closed, Mouth::Howl, Extra::Streams},
    {"😊", Eyes::Laughing, Mouth::Smile, Extra::Blush},
    {"😵", Eyes::Crosses, Mouth::Round, Extra::Shake, {0.76, 0.84, 0.45}},
    {"😴", Eyes::Closed, Mouth::Round, Extra::Snores},
    {"😱", Eyes::Wide, Mouth::Howl, Extra::Shake, pale},
    {"😡", Eyes::Angry, Mouth::Sad, Extra::Steam, angry},
    {"😎", Eyes::Glasses, Mouth::Smile},
};

// Compares whole texts, so an emoji with anything added to it is not found and gives null.
const Mood* findMood(std::string_view character) {
    for (const Mood& mood : moods)
        if (mood.character == character) return &mood;
    return nullptr;
}

void line(cairo_t* canvas, std::string_view path, double width) {
    trace(canvas, path);
    cairo_set_line_width(canvas, width);
    cairo_set_line_cap(canvas, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
    cairo_stroke(canvas);
}

void fill(cairo_t* canvas, std::string_view path) {
    trace(canvas, path);
    cairo_fill(canvas);
}

void paintEyes(cairo_t* canvas, Eyes eyes, double phase) {
    // Dot eyes are shut for the last tenth of each round; the other kinds do not use this.
    const bool blink = phase > 0.9;
    ink(canvas, dark);
    switch (eyes) {
        case Eyes::Dots:
            if (blink)
                line(canvas, "M6.8 9.4 L9.6 9.4 M14.4 9.4 L17.2 9.4", 1.2);
            else
                fill(canvas, "O 8.2 9.2 1.6 O 15.8 9.2 1.6");
            break;
        case Eyes::Laughing:
            line(canvas, "M6 10.2 C7 7.4 9.4 7.4 10.4 10.2 M13.6 10.2 C14.6 7.4 17 7.4 18 10.2", 1.4);
            break;
        case Eyes::Closed:
            line(canvas, "M6 9.2 C7 11 9.4 11 10.4 9.2 M13.6 9.2 C14.6 11 17 11 18 9.2", 1.4);
            break;
        case Eyes::Hearts:
        case Eyes::Stars: {
            // Two beats a round between 4.8 and 7.2, the larger first at phase 0.125; the size is
            // 6 at both ends, so the loop has no jump.
            const double size = 6 + 1.2 * std::sin(phase * 4 * M_PI);
            for (const double x : {7.6, 16.4}) {
                if (eyes == Eyes::Hearts) {
                    ink(canvas, {0.87, 0.16, 0.26});
                    suit(canvas, "♥", square(x, 9, size));
                } else {
                    ink(canvas, {0.93, 0.45, 0.1});
                    cairo_new_path(canvas);
                    star(canvas, x, 9.2, size * 0.58, size * 0.26);
                }
                cairo_fill(canvas);
            }
            break;
        }
        case Eyes::Crosses:
            line(canvas, "M6.4 7.4 L9.8 10.8 M9.8 7.4 L6.4 10.8 M14.2 7.4 L17.6 10.8 M17.6 7.4 L14.2 10.8",
                 1.4);
            break;
        case Eyes::Wide:
            ink(canvas, white);
            fill(canvas, "O 7.8 8.8 2.9 O 16.2 8.8 2.9");
            ink(canvas, dark);
            fill(canvas, "O 7.8 8.8 1.1 O 16.2 8.8 1.1");
            break;
        case Eyes::Angry:
            fill(canvas, "O 8.4 10.2 1.5 O 15.6 10.2 1.5");
            line(canvas, "M5.6 6.4 L10.4 8.6 M18.4 6.4 L13.6 8.6", 1.6);
            break;
        case Eyes::Glasses:
            fill(canvas, "R 4 7 7.2 5.2 2.2 R 12.8 7 7.2 5.2 2.2");
            line(canvas, "M2.6 7.8 L21.4 7.8", 1.1);
            ink(canvas, white, 0.6);
            line(canvas, "M6 10.2 L8 8.4 M14.8 10.2 L16.8 8.4", 0.9);
            break;
    }
}

void paintMouth(cairo_t* canvas, Mouth mouth, double phase) {
    // Swings twice a round between 0.86 and 1.14 and is 1 where phase wraps. Howl and Round use
    // it.
    const double open = 1 + 0.14 * std::sin(phase * 4 * M_PI);
    ink(canvas, dark);
    switch (mouth) {
        case Mouth::Smile:
            line(canvas, "M7 14.4 C9 18.2 15 18.2 17 14.4", 1.5);
            break;
        case Mouth::Sad:
            line(canvas, "M7.6 18 C9.4 14.6 14.6 14.6 16.4 18", 1.5);
            break;
        case Mouth::Line:
            line(canvas, "M8 16 L16 16", 1.5);
            break;
        case Mouth::Grin:
            fill(canvas, "M6 13.4 L18 13.4 C18 17.6 15.4 20 12 20 C8.6 20 6 17.6 6 13.4 Z");
            ink(canvas, white);
            fill(canvas, "M6.9 13.9 L17.1 13.9 L16.8 15.5 L7.2 15.5 Z");
            ink(canvas, {0.9, 0.36, 0.34});
            fill(canvas, "M8.6 18.4 C9.8 16.8 14.2 16.8 15.4 18.4 C13.8 19.8 10.2 19.8 8.6 18.4 Z");
            break;
        case Mouth::Howl:
            // The top rises by half of what the height gains, so the mouth opens about a fixed
            // middle at y 17: for 1.14 it starts at 13.58 and is 6.84 high.
            oval(canvas, {8.8, 17 - 3 * open, 6.4, 6 * open});
            cairo_fill(canvas);
            break;
        case Mouth::Round:
            oval(canvas, square(12, 16.2, 3.8 * open));
            cairo_fill(canvas);
            break;
    }
}

// Several cases shift the canvas and leave it so, which is why face calls this last, just before
// it restores. Shake paints nothing here, since face moves the canvas for it.
void paintExtra(cairo_t* canvas, Extra extra, double phase) {
    switch (extra) {
        case Extra::None:
        case Extra::Shake:
            break;
        case Extra::Blush:
            ink(canvas, {0.95, 0.45, 0.35}, 0.55);
            fill(canvas, "O 5.4 13 2 O 18.6 13 2");
            break;
        case Extra::Tears:
            ink(canvas, tear);
            cairo_translate(canvas, 0, 5 * phase);
            fill(canvas,
                 "M5 10.6 C6.4 12.8 6.8 13.4 6.8 14.4 C6.8 15.6 6 16.2 5 16.2 C4 16.2 3.2 15.6 3.2 14.4 C3.2 "
                 "13.4 3.6 12.8 5 10.6 Z "
                 "M19 10.6 C20.4 12.8 20.8 13.4 20.8 14.4 C20.8 15.6 20 16.2 19 16.2 C18 16.2 17.2 15.6 17.2 "
                 "14.4 C17.2 13.4 17.6 12.8 19 10.6 Z");
            break;
        case Extra::Streams:
            ink(canvas, tear, 0.85);
            fill(canvas, "R 5.6 10.6 3 10 1 R 15.4 10.6 3 10 1");
            ink(canvas, white, 0.7);
            // The glints run down three times a round: at phase 0.5, fmod(1.5, 1) is 0.5 and they
            // sit 2.5 units lower.
            cairo_translate(canvas, 0, 5 * std::fmod(phase * 3, 1));
            line(canvas, "M7.1 11.4 L7.1 13.6 M16.9 11.4 L16.9 13.6", 0.8);
            break;
        case Extra::Notes:
            // Half a sine: the notes rise by 2.4 units until phase 0.5 and are back at 1, without
            // a jump.
            cairo_translate(canvas, -1.6, 1 - 2.4 * std::sin(phase * M_PI));
            // The white shapes are larger and must go first; the blue ones on top leave a rim of
            // about 0.7 units.
            for (const bool rim : {true, false}) {
                ink(canvas, rim ? white : Colour{0.2, 0.36, 0.68});
                fill(canvas, rim ? "O 17.4 8.6 2.6 O 22.4 7.4 2.6" : "O 17.4 8.6 1.9 O 22.4 7.4 1.9");
                line(canvas, "M18.8 8.4 L18.8 2.6 L23.8 1.6 L23.8 7.2", rim ? 2.4 : 1.1);
            }
            break;
        case Extra::Snores:
            ink(canvas, {0.25, 0.42, 0.72});
            for (int i = 0; i < 2; ++i) {
                cairo_save(canvas);
                // The two signs are half a round apart. At phase 0.25 the first has gone a quarter
                // of its way, at scale 0.65, and the second three quarters, at 0.95.
                const double way = std::fmod(phase + i * 0.5, 1);
                cairo_translate(canvas, 15.4 + 3.4 * way, 8 - 7 * way);
                cairo_scale(canvas, 0.5 + 0.6 * way, 0.5 + 0.6 * way);
                line(canvas, "M0 0 L4 0 L0 4.4 L4 4.4", 1.3);
                cairo_restore(canvas);
            }
            break;
        case Extra::Steam:
            ink(canvas, white, 0.9 - 0.5 * phase);
            cairo_translate(canvas, 0, -1.6 * phase);
            fill(canvas, "O 2.8 5 1.8 O 4.6 3.2 2 O 2.4 2.6 1.3 O 21.2 5 1.8 O 19.4 3.2 2 O 21.6 2.6 1.3");
            break;
    }
}

}  // namespace

bool isFace(std::string_view character) {
    return findMood(character) != nullptr;
}

void face(cairo_t* canvas, std::string_view character, const Box& box, double phase) {
    // The character must be one that isFace accepts, as the row is used without a test for null.
    const Mood& mood = *findMood(character);
    cairo_save(canvas);
    fitTo(canvas, box);
    const double swing = std::sin(phase * 2 * M_PI);
    // The origin moves to the middle so that turning and squashing happen about it, and back
    // afterwards.
    cairo_translate(canvas, 12, 12);
    if (mood.extra == Extra::Shake)
        cairo_translate(canvas, std::sin(phase * 12 * M_PI) * 0.8, 0);
    else
        cairo_rotate(canvas, swing * 0.09);
    // Width and height change in opposite directions, to 0.96 and 0.92 at phase 0.25. The disc
    // keeps its room: radius 11.2 and half the line make 11.6, times 0.96 about 11.1, and a shake
    // of 0.8 still ends within 12.
    cairo_scale(canvas, 0.94 + 0.02 * swing, 0.94 - 0.02 * swing);
    cairo_translate(canvas, -12, -12);

    trace(canvas, "O 12 12 11.2");
    // The light sits up and to the left. The farthest point of the disc is about 16.8 away, so
    // with radius 17 the darker colour is reached just there.
    glow(canvas, 9.5, 7, 17, lighter(mood.colour, 0.35), darker(mood.colour, 0.12));
    // Keeps the path, since the outline is stroked along it.
    cairo_fill_preserve(canvas);
    ink(canvas, darker(mood.colour, 0.5));
    cairo_set_line_width(canvas, 0.8);
    cairo_stroke(canvas);

    paintEyes(canvas, mood.eyes, phase);
    paintMouth(canvas, mood.mouth, phase);
    paintExtra(canvas, mood.extra, phase);
    cairo_restore(canvas);
}
