/*
 * Draws signs named by a character with cairo, from short path strings laid out in a square of 24.
 * A character is sought first in the table of signs, then among dice, suits, the star, faces and
 * things, and isSymbol and symbol go through these groups in the same order. symbol fits the
 * square into the box, trace turns a string into cairo's current path, and the caller fills or
 * strokes it. solidSymbol takes what symbol draws as a stencil and paints a dark rim and a shaded
 * face through it.
 */
#include "Symbols.h"

#include <charconv>
#include <cmath>
#include <stdexcept>
#include <string>

#include "Faces.h"
#include "Things.h"

namespace {

// Fields that a row leaves out are empty; trace makes an empty path of them, so painting them adds
// nothing. Stroke and fill share one colour, and the cut is erased from both.
struct Sign {
    std::string_view character;
    double pen;               // width of the strokes
    std::string_view stroke;  // lines with round ends
    std::string_view fill;
    std::string_view cut;  // lines taken out again, 1.8 wide
};

// Where stroke and fill hold the same path, as in the triangles, the pen rounds the corners and
// widens the shape by half its width: 2.4 adds 1.2 on each side. A pen of 0 goes with an empty
// stroke. Lines only 0.1 long, as in the cut of 💬, come out as dots because of the round ends.
constexpr Sign signs[] = {
    {"←", 3.6, "M20 12 L5 12 M11 5.5 L4.5 12 L11 18.5"},
    {"↔", 3, "M4 12 L20 12 M8.5 7 L3.5 12 L8.5 17 M15.5 7 L20.5 12 L15.5 17"},
    {"⇅", 2.8, "M7.5 20 L7.5 5 M3.4 9 L7.5 4.6 L11.6 9 M16.5 4 L16.5 19 M12.4 15 L16.5 19.4 L20.6 15"},
    {"↻", 3, "A 12 12.5 7.5 20 310", "M20.8 3 L20.8 11 L12.8 11 Z"},
    {"↺", 3, "A 12 12.5 7.5 -130 160", "M3.2 3 L3.2 11 L11.2 11 Z"},
    {"+", 4, "M12 4.5 L12 19.5 M4.5 12 L19.5 12"},
    {"−", 4, "M4.5 12 L19.5 12"},
    {"✕", 3.8, "M6 6 L18 18 M18 6 L6 18"},
    {"✓", 3.8, "M4.5 12.8 L9.8 18 L19.8 6.4"},
    {"☰", 2.6, "M9 6 L20 6 M9 12 L20 12 M9 18 L20 18", "O 4.4 6 1.7 O 4.4 12 1.7 O 4.4 18 1.7"},
    {"▲", 2.4, "M12 5.5 L20 18 L4 18 Z", "M12 5.5 L20 18 L4 18 Z"},
    {"▼", 2.4, "M12 18.5 L4 6 L20 6 Z", "M12 18.5 L4 6 L20 6 Z"},
    {"▶", 2.4, "M18.5 12 L6 20 L6 4 Z", "M18.5 12 L6 20 L6 4 Z"},
    {"◀", 2.4, "M5.5 12 L18 4 L18 20 Z", "M5.5 12 L18 4 L18 20 Z"},
    {"➤", 1.6, "M3 4.5 L21 12 L3 19.5 L7.2 12 Z", "M3 4.5 L21 12 L3 19.5 L7.2 12 Z"},
    {"⚙", 4.2,
     "M12 3.2 L12 5 M12 19 L12 20.8 M3.2 12 L5 12 M19 12 L20.8 12 M5.8 5.8 L7 7 M17 17 L18.2 18.2 M18.2 5.8 "
     "L17 7 "
     "M5.8 18.2 L7 17 A 12 12 5.2 0 360"},
    {"✉", 0, "", "R 2 4.5 20 15 2.5", "M2.5 6 L12 13.6 L21.5 6"},
    {"✎", 1.2, "M4 20 L5.4 14.6 L15.6 4.4 L19.6 8.4 L9.4 18.6 Z",
     "M4 20 L5.4 14.6 L15.6 4.4 L19.6 8.4 L9.4 18.6 Z", "M12.4 7.6 L16.4 11.6"},
    {"♛", 1.4, "M2.8 8.5 L7.9 12.4 L12 5 L16.1 12.4 L21.2 8.5 L19.2 16.6 L4.8 16.6 Z",
     "M2.8 8.5 L7.9 12.4 L12 5 L16.1 12.4 L21.2 8.5 L19.2 16.6 L4.8 16.6 Z R 4.2 18.6 15.6 2.6 1.2 O 2.6 7 "
     "1.7 "
     "O 12 3.6 1.8 O 21.4 7 1.7"},
    {"♚", 2, "M12 1.6 L12 8 M9.4 4 L14.6 4",
     "M12 9.6 C9 5.4 2.4 6 2.6 10 C2.8 13 5.4 14 5.4 17 L18.6 17 C18.6 14 21.2 13 21.4 10 C21.6 6 15 5.4 12 "
     "9.6 Z "
     "R 4.6 18.6 14.8 2.8 1.2"},
    {"♟", 0, "", "O 12 7 4.6 M3.6 21.5 C3.6 15 7.6 13 12 13 C16.4 13 20.4 15 20.4 21.5 Z"},
    {"👥", 0, "",
     "O 8.6 8.4 4 M1.4 20.5 C1.4 15.4 4.6 13.6 8.6 13.6 C12.6 13.6 15.8 15.4 15.8 20.5 Z O 16.4 6.8 3.4 "
     "M14.6 12 C18.6 10.8 22.6 12.6 22.6 17.6 L17.4 17.6 C17 15 16.2 13.4 14.6 12 Z"},
    {"⚒", 2.6, "M5 20 L14.5 10.5 M19 20 L10 11 M12.8 4.4 C17 4.6 19.6 7.4 19.8 11.6",
     "M3.4 8.4 L8.6 3.2 L12.4 7 L7.2 12.2 Z"},
    {"💬", 0, "", "R 2 3.5 20 13.5 4.5 M6.5 15.5 L5.6 21.5 L13 16 Z",
     "M7.4 10.2 L7.5 10.2 M12 10.2 L12.1 10.2 M16.6 10.2 L16.7 10.2"},
    {"🔒", 2.8, "M7.6 11 L7.6 8 A 12 8 4.4 180 360 L16.4 11", "R 4 10.4 16 11 2.6", "M12 14.6 L12 17.2"},
    {"📰", 0, "", "R 2.6 3.6 18.8 16.8 2.4",
     "M6.4 8 L17.6 8 M6.4 12 L11 12 M6.4 16 L11 16 M14.4 12 L17.6 12 M14.4 16 L17.6 16"},
    {"🎫", 0, "", "R 1.8 5.8 20.4 12.4 2.4",
     "M8 6 L8 8 M8 11 L8 13 M8 16 L8 18 M12 10 L18.6 10 M12 14 L16.6 14"},
    {"📖", 0, "",
     "M12 5.8 C9 3.6 5.4 3.6 2.4 4.8 L2.4 18.8 C5.4 17.8 9 17.8 12 20 C15 17.8 18.6 17.8 21.6 18.8 L21.6 4.8 "
     "C18.6 3.6 15 3.6 12 5.8 Z",
     "M12 7 L12 18.8"},
    {"👍", 0, "",
     "R 2.4 10.4 4.6 10.6 1.2 M8.4 10.8 L11.6 3.4 C14.6 2.8 15.4 5 14.8 7.2 L14.2 9.4 L19.4 9.4 C21.6 9.4 22 "
     "11.4 "
     "21.4 13 L19.2 19 C18.8 20.4 17.8 21 16.6 21 L8.4 21 Z"},
    {"🏆", 1.9, "M7 5 L3.4 5 C3.4 9 5 10.6 7.6 10.6 M17 5 L20.6 5 C20.6 9 19 10.6 16.4 10.6",
     "M6.6 2.6 L17.4 2.6 L17.4 8.6 C17.4 13 14.8 15 12 15 C9.2 15 6.6 13 6.6 8.6 Z R 10.9 14 2.2 4.6 0.2 R "
     "7.2 18 9.6 3.4 1"},
    {"💡", 0, "", "O 12 9.2 7.2 R 8.6 14 6.8 5 0.6 R 9.6 20 4.8 2 1", "M9 17.2 L15 17.2"},
    {"🎁", 2, "M12 6.6 C9.6 1 4.4 2.6 6.6 6.4 M12 6.6 C14.4 1 19.6 2.6 17.4 6.4",
     "R 2.8 7 18.4 4.6 1 R 4.2 12.4 15.6 8.8 1.4", "M12 7 L12 21.4"},
};

// Returns a pointer into the constant table, or null when no row matches. The bytes must be equal,
// so a character followed by a variation selector is not found.
const Sign* findSign(std::string_view character) {
    for (const Sign& sign : signs)
        if (sign.character == character) return &sign;
    return nullptr;
}

// Order matters: fill, then stroke, then cut, since the cut can only take away what is already
// there. Pushing the group also saves the canvas state and popping it restores that state, so pen,
// caps and operator do not leak out to the caller.
void paintSign(cairo_t* canvas, const Sign& sign, Colour colour) {
    cairo_push_group(canvas);
    cairo_set_line_cap(canvas, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
    ink(canvas, colour);
    trace(canvas, sign.fill);
    cairo_fill(canvas);
    trace(canvas, sign.stroke);
    cairo_set_line_width(canvas, sign.pen);
    cairo_stroke(canvas);
    // This operator erases under the stroke. Without the group around it, it would also punch
    // holes into the picture behind the sign.
    cairo_set_operator(canvas, CAIRO_OPERATOR_DEST_OUT);
    trace(canvas, sign.cut);
    cairo_set_line_width(canvas, 1.9);
    cairo_stroke(canvas);
    cairo_pop_group_to_source(canvas);
    cairo_paint(canvas);
}

// Where the dots of a die lie, by thirds.
constexpr std::string_view dots[] = {
    "O 12 12 3.4",
    "O 6 6 2.3 O 18 18 2.3",
    "O 5.6 5.6 2.3 O 12 12 2.3 O 18.4 18.4 2.3",
    "O 6 6 2.4 O 18 6 2.4 O 6 18 2.4 O 18 18 2.4",
    "O 5.8 5.8 2.3 O 18.2 5.8 2.3 O 12 12 2.3 O 5.8 18.2 2.3 O 18.2 18.2 2.3",
    "O 6.4 5 2.3 O 17.6 5 2.3 O 6.4 12 2.3 O 17.6 12 2.3 O 6.4 19 2.3 O 17.6 19 2.3",
};
// The position in this row is the index into dots, so both must keep the same order.
constexpr std::string_view dice[] = {"⚀", "⚁", "⚂", "⚃", "⚄", "⚅"};

// The position here is the index into suitPaths, so the two lists must change together.
constexpr std::string_view suits[] = {"♠", "♥", "♣", "♦"};
constexpr std::string_view suitPaths[] = {
    "M12 1 C13.2 5.4 22 9 22 15 C22 18.2 19.6 20 17.2 20 C15.4 20 13.8 19.2 12.9 17.6 C13.1 20 14 22 15.8 23 "
    "L8.2 23 "
    "C10 22 10.9 20 11.1 17.6 C10.2 19.2 8.6 20 6.8 20 C4.4 20 2 18.2 2 15 C2 9 10.8 5.4 12 1 Z",
    "M12 22.6 C10.6 17.6 1.6 13.4 1.6 7.4 C1.6 3.6 4.4 1.4 7.2 1.4 C9.6 1.4 11.4 3 12 5.4 C12.6 3 14.4 1.4 "
    "16.8 1.4 "
    "C19.6 1.4 22.4 3.6 22.4 7.4 C22.4 13.4 13.4 17.6 12 22.6 Z",
    "O 12 11.6 3.4 O 12 6.4 5 O 6.4 14.4 5 O 17.6 14.4 5 M12 8 L15 15 L12.9 16 C13.1 19.4 14 21.8 15.8 23 "
    "L8.2 23 C10 21.8 "
    "10.9 19.4 "
    "11.1 16 L9 15 Z",
    "M12 0.8 C13.8 4.6 17 9 20.4 12 C17 15 13.8 19.4 12 23.2 C10.2 19.4 7 15 3.6 12 C7 9 10.2 4.6 12 0.8 Z",
};

// Gives the index of the character in the row, or -1 when it is not there. The length comes from
// the array itself, so a longer row needs no change here.
template <size_t count>
int place(const std::string_view (&row)[count], std::string_view character) {
    for (size_t i = 0; i < count; ++i)
        if (row[i] == character) return static_cast<int>(i);
    return -1;
}

}  // namespace

// Replaces the current path, then reads letters with their numbers from left to right. An unknown
// letter or a missing number throws std::logic_error with the whole path in its text; an empty
// string just leaves an empty path. Nothing is painted, so the caller has to fill, stroke or clip.
void trace(cairo_t* canvas, std::string_view path) {
    const char *at = path.data(), *end = at + path.size();
    // from_chars does not skip blanks itself, hence the loop before it. It ignores the locale, so
    // the decimal point is always a dot. In "L5 12" it reads 5, stops at the blank, and the next
    // call goes on to 12.
    const auto number = [&] {
        while (at < end && *at == ' ') ++at;
        double value = 0;
        const auto read = std::from_chars(at, end, value);
        if (read.ec != std::errc{}) throw std::logic_error("not a path: " + std::string(path));
        at = read.ptr;
        return value;
    };
    cairo_new_path(canvas);
    while (at < end) {
        const char command = *at++;
        // Six is the most that a command reads, for the three points of C.
        double v[6];
        const auto read = [&](int count) {
            for (int i = 0; i < count; ++i) v[i] = number();
        };
        switch (command) {
            case ' ':
                break;
            case 'M':
                read(2);
                cairo_move_to(canvas, v[0], v[1]);
                break;
            case 'L':
                read(2);
                cairo_line_to(canvas, v[0], v[1]);
                break;
            case 'C':
                read(6);
                cairo_curve_to(canvas, v[0], v[1], v[2], v[3], v[4], v[5]);
                break;
            case 'Z':
                cairo_close_path(canvas);
                break;
            case 'O':
                read(3);
                // Without a new sub-path cairo would join the circle to the previous point by a
                // straight line.
                cairo_new_sub_path(canvas);
                cairo_arc(canvas, v[0], v[1], v[2], 0, 2 * M_PI);
                cairo_close_path(canvas);
                break;
            case 'A':
                read(5);
                // cairo_arc draws a line from the current point to the start of the arc. The lock
                // wants that: its arc sweeps 180 degrees and goes on from the side of the shackle.
                // The ring of ⚙ sweeps 360, which is over 200, so it starts on its own and is not
                // tied to the last tooth.
                if (!cairo_has_current_point(canvas) || v[4] - v[3] > 200) cairo_new_sub_path(canvas);
                cairo_arc(canvas, v[0], v[1], v[2], v[3] * M_PI / 180, v[4] * M_PI / 180);
                break;
            case 'R':
                read(5);
                rounded(canvas, {v[0], v[1], v[2], v[3]}, v[4]);
                break;
            default:
                throw std::logic_error("not a path: " + std::string(path));
        }
    }
}

// Changes the canvas for good, so callers save before and restore after. Pens grow with the
// square: in a square 48 wide the scale is 2 and a pen of 3 comes out 6 wide.
void fitTo(cairo_t* canvas, const Box& box) {
    const Box room = largestSquare(box);
    cairo_translate(canvas, room.x, room.y);
    cairo_scale(canvas, room.width / 24, room.height / 24);
}

// Must know the same groups as symbol; a group added to one belongs in the other too.
bool isSymbol(std::string_view character) {
    return findSign(character) || place(dice, character) >= 0 || place(suits, character) >= 0 ||
           character == "★" || isFace(character) || isThing(character);
}

void symbol(cairo_t* canvas, std::string_view character, const Box& box, Colour colour) {
    cairo_save(canvas);
    fitTo(canvas, box);
    // Leaves one unit around the square for strokes that reach over its border. It comes after
    // fitTo because it is measured in the units of the square. Clipping also clears the path, so
    // star and suit begin with an empty one.
    cairo_rectangle(canvas, -1, -1, 26, 26);
    cairo_clip(canvas);
    ink(canvas, colour);
    if (const Sign* sign = findSign(character)) {
        paintSign(canvas, *sign, colour);
    } else if (const int die = place(dice, character); die >= 0) {
        trace(canvas, dots[die]);
        cairo_fill(canvas);
    } else if (place(suits, character) >= 0) {
        // The canvas is already fitted, so the box is the square itself. The path outlives the
        // restore inside suit, because cairo does not keep paths in the saved state.
        suit(canvas, character, {0, 0, 24, 24});
        cairo_fill(canvas);
    } else if (character == "★") {
        // The centre is below 12 because five points reach further up than down: the top lies at
        // 1, the lower points at about 22.3.
        star(canvas, 12, 12.8, 11.8, 5.2);
        cairo_fill(canvas);
    } else if (isFace(character)) {
        face(canvas, character, {0, 0, 24, 24}, 0);
    } else {
        // Takes whatever is left. An unknown character paints nothing, as thing finds no row for
        // it.
        thing(canvas, character);
    }
    cairo_restore(canvas);
}

void solidSymbol(cairo_t* canvas, std::string_view character, const Box& box, Colour colour) {
    // These have colours of their own, so the colour given is not used for them.
    if (isFace(character) || isThing(character)) return symbol(canvas, character, box);
    // The rim is 4 percent of the shorter side, 2 for a box of 100 by 50. The sign is drawn that
    // much smaller so that the shifted copies still fit.
    const double edge = std::min(box.width, box.height) * 0.04;
    cairo_push_group(canvas);
    symbol(canvas, character, box.inside(edge));
    // Only the opacity of this picture counts from here on, so it does not matter that it was
    // drawn in white. The pattern belongs to this function, which has to destroy it at the end.
    cairo_pattern_t* shape = cairo_pop_group(canvas);
    ink(canvas, darker(colour, 0.6));
    // Eight dark copies, 45 degrees apart, together make the rim. The shaded copy goes on last and
    // unshifted, and leaves just their outer edge showing.
    for (int i = 0; i < 8; ++i) {
        cairo_save(canvas);
        cairo_translate(canvas, edge * std::cos(i * M_PI / 4), edge * std::sin(i * M_PI / 4));
        cairo_mask(canvas, shape);
        cairo_restore(canvas);
    }
    fade(canvas, box, lighter(colour, 0.4), darker(colour, 0.12));
    cairo_mask(canvas, shape);
    cairo_pattern_destroy(shape);
}

// Only lays down the path; the caller fills it. The character must be one of the four suits, as
// its place is used directly as the index.
void suit(cairo_t* canvas, std::string_view character, const Box& box) {
    cairo_save(canvas);
    fitTo(canvas, box);
    trace(canvas, suitPaths[place(suits, character)]);
    cairo_restore(canvas);
}

// Adds to the current path and does not clear it. The corners alternate between outer and inner
// radius, starting at the top: with 5 points there are 10 corners, 36 degrees apart, the first at
// y - outer.
void star(cairo_t* canvas, double x, double y, double outer, double inner, int points) {
    cairo_new_sub_path(canvas);
    for (int i = 0; i < 2 * points; ++i) {
        const double angle = M_PI * i / points, radius = i % 2 ? inner : outer;
        cairo_line_to(canvas, x + radius * std::sin(angle), y - radius * std::cos(angle));
    }
    cairo_close_path(canvas);
}
