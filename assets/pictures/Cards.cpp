/*
 * Paints the faces and backs of cards. paintCard sends pictures narrower than half their height to
 * narrowCard and the others to playingCard, which splits the caption into rank and suit and draws
 * in the fixed units of `whole`. The middle is then one large suit for an ace, pips from the table
 * for a number, or a figure from court, which draws noble twice, the second time turned round. For
 * wide cards paintCardBack uses the same units and corner radius, so that a face and its back
 * share an outline.
 */
#include <cmath>
#include <map>

#include "Pictures.h"

namespace {

// Cards are designed at this size and scaled as a whole: a face and its back take each other's place.
constexpr Box whole{0, 0, 149, 200};
constexpr Colour paper{0.99, 0.985, 0.97}, blood{0.78, 0.09, 0.16}, coal{0.11, 0.12, 0.15};

struct Place {
    double x, y;
};

// Where the pips stand: column -1, 0, 1; height from -1 (top) to 1.
const std::map<std::string, std::vector<Place>> pips = {
    {"2", {{0, -1}, {0, 1}}},
    {"3", {{0, -1}, {0, 0}, {0, 1}}},
    {"4", {{-1, -1}, {1, -1}, {-1, 1}, {1, 1}}},
    {"5", {{-1, -1}, {1, -1}, {0, 0}, {-1, 1}, {1, 1}}},
    {"6", {{-1, -1}, {1, -1}, {-1, 0}, {1, 0}, {-1, 1}, {1, 1}}},
    {"7", {{-1, -1}, {1, -1}, {0, -0.5}, {-1, 0}, {1, 0}, {-1, 1}, {1, 1}}},
    {"8", {{-1, -1}, {1, -1}, {0, -0.5}, {-1, 0}, {1, 0}, {0, 0.5}, {-1, 1}, {1, 1}}},
    {"9", {{-1, -1}, {1, -1}, {-1, -0.34}, {1, -0.34}, {0, 0}, {-1, 0.34}, {1, 0.34}, {-1, 1}, {1, 1}}},
    {"10",
     {{-1, -1},
      {1, -1},
      {0, -0.67},
      {-1, -0.34},
      {1, -0.34},
      {-1, 0.34},
      {1, 0.34},
      {0, 0.67},
      {-1, 1},
      {1, 1}}},
};

void sheetOfPaper(cairo_t* canvas, const Box& box, double radius) {
    // Half a unit inside, so that the outline, 1 wide, ends at the edge of the box.
    rounded(canvas, box.inside(0.5), radius);
    fade(canvas, box, paper, darker(paper, 0.05));
    cairo_fill_preserve(canvas);
    ink(canvas, {0.45, 0.47, 0.5});
    cairo_set_line_width(canvas, 1);
    cairo_stroke(canvas);
}

void fillPath(cairo_t* canvas, std::string_view path, Colour colour) {
    trace(canvas, path);
    ink(canvas, colour);
    // The path is kept for the outline; the stroke then clears it for the next trace.
    cairo_fill_preserve(canvas);
    ink(canvas, coal);
    cairo_set_line_width(canvas, 1.1);
    cairo_stroke(canvas);
}

// The upper half of a court card, 78 wide and 82 high; the lower one is the same turned round.
void noble(cairo_t* canvas, const std::string& rank, bool red) {
    const Colour robe = red ? Colour{0.76, 0.15, 0.2} : Colour{0.16, 0.24, 0.42};
    const Colour trim = red ? Colour{0.2, 0.32, 0.52} : Colour{0.72, 0.18, 0.22};
    const Colour skin{0.98, 0.85, 0.72},
        hair = rank == "K" ? Colour{0.62, 0.62, 0.62} : Colour{0.5, 0.28, 0.13};
    const Colour crown{0.95, 0.74, 0.25};

    // Parts are painted from back to front: hair behind the head, clothes, face, beard, eyes and
    // at last the headgear.
    if (rank == "Q") fillPath(canvas, "M24 34 C18 46 20 60 26 66 L52 66 C58 60 60 46 54 34 Z", hair);
    if (rank == "J") fillPath(canvas, "M26 34 C22 42 22 50 27 56 L51 56 C56 50 56 42 52 34 Z", hair);
    // The robe ends at 84, below the 83 units that court leaves visible, so its lower outline is
    // cut off.
    fillPath(canvas, "M2 84 C4 68 14 60 28 57 L50 57 C64 60 74 68 76 84 Z", robe);
    fillPath(canvas, "M28 57 L39 72 L50 57 L56 59 L43 84 L35 84 L22 59 Z", crown);
    fillPath(canvas, "M12 84 L17 66 L23 63.6 L20 84 Z M66 84 L61 66 L55 63.6 L58 84 Z", trim);
    fillPath(canvas, "M28 36 C28 26 50 26 50 36 L50 46 C50 55 44 60 39 60 C34 60 28 55 28 46 Z", skin);
    if (rank == "K")
        fillPath(canvas,
                 "M27 42 C30 48 35 47 39 47 C43 47 48 48 51 42 C52 56 46 66 39 68 C32 66 26 56 27 42 Z",
                 hair);
    if (rank == "Q")
        fillPath(canvas,
                 "M27 42 C25 32 33 27 39 29 C45 27 53 32 51 42 C49 36 45 33 39 33 C33 33 29 36 27 42 Z",
                 hair);

    ink(canvas, coal);
    trace(canvas, "O 34.4 40.6 1.5 O 43.6 40.6 1.5");
    cairo_fill(canvas);
    trace(canvas, rank == "K" ? "M36 52 L42 52" : "M36 51.4 C37.4 53.2 40.6 53.2 42 51.4");
    ink(canvas, {0.75, 0.2, 0.2});
    cairo_set_line_width(canvas, 1.8);
    cairo_stroke(canvas);

    if (rank == "J") {
        fillPath(canvas, "M23 33 C22 22 30 18 40 18 C50 18 57 22 56 33 C46 28 33 28 23 33 Z", trim);
        fillPath(canvas, "M52 24 C58 20 62 12 61 5 C54 8 49 14 48 21 Z", crown);
    } else if (rank == "Q") {
        fillPath(canvas, "M26 31 L22 15 L31 21 L39 11 L47 21 L56 15 L52 31 C44 27 34 27 26 31 Z", crown);
        fillPath(canvas, "O 22 13.6 2.4 O 39 9.4 2.8 O 56 13.6 2.4", robe);
    } else {
        // A rank that is neither J nor Q ends up with this crown.
        fillPath(canvas, "M25 33 L20 10 L30 17 L34 7 L39 15 L44 7 L48 17 L58 10 L53 33 C44 28 34 28 25 33 Z",
                 crown);
        fillPath(canvas, "O 39 23 3", robe);
    }
}

void court(cairo_t* canvas, const std::string& rank, std::string_view sign, bool red) {
    // The middle of the frame is 74.5, 100, which is the middle of the card, so half a turn of the
    // card puts the frame onto itself.
    const Box frame{37, 17, 75, 166};
    rounded(canvas, frame, 3);
    ink(canvas, red ? Colour{1, 0.96, 0.9} : Colour{0.93, 0.95, 0.98});
    cairo_fill(canvas);
    for (int half = 0; half < 2; ++half) {
        cairo_save(canvas);
        if (half) {
            // Shift and half turn together send x, y to 149 - x, 200 - y.
            cairo_translate(canvas, whole.width, whole.height);
            cairo_rotate(canvas, M_PI);
        }
        // The clip ends at the middle line, so the two figures cannot overlap; the restore below
        // drops it again.
        cairo_rectangle(canvas, frame.x, frame.y, frame.width, frame.height / 2);
        cairo_clip(canvas);
        // The figure is 78 wide and the frame 75, so 1.5 is cut off on either side.
        cairo_translate(canvas, frame.x - 1.5, frame.y);
        noble(canvas, rank, red);
        suit(canvas, sign, {5, 5, 15, 15});
        ink(canvas, red ? blood : coal);
        cairo_fill(canvas);
        cairo_restore(canvas);
    }
    // The frame is drawn last, over the cut edges of both halves.
    rounded(canvas, frame, 3);
    ink(canvas, red ? blood : coal, 0.8);
    cairo_set_line_width(canvas, 1.4);
    cairo_stroke(canvas);
    cairo_move_to(canvas, frame.x, frame.middleY());
    cairo_line_to(canvas, frame.right(), frame.middleY());
    cairo_stroke(canvas);
}

// Long narrow cards: rows of them hide all but the upper part, so the name stands there.
void narrowCard(cairo_t* canvas, const Item& item) {
    const Box box = room(item);
    const Colour colour = *item.colour;
    sheetOfPaper(canvas, box, 5);
    // The caption is a value and a name with a space between them, as in "7 vạn"; the first space
    // splits it.
    const size_t blank = item.caption.find(' ');
    const std::string value = item.caption.substr(0, blank), name = item.caption.substr(blank + 1);
    // atoi gives 0 for a value that does not begin with a number. Such a card has no pips: its
    // value is written smaller, its name stands higher, and one star fills the field.
    const int count = std::atoi(value.c_str());
    write(canvas, value, {4, 4, box.width - 8, 24},
          {.colour = colour, .largest = count ? 34.0 : 17.0, .shadow = 0});
    write(canvas, name, {3, count ? 31.0 : 27.0, box.width - 6, 15},
          {.colour = colour, .largest = 17, .shadow = 0});
    ink(canvas, colour, 0.7);
    cairo_rectangle(canvas, 5, 49, box.width - 10, 1.2);
    cairo_fill(canvas);

    // One kind counts in bundles, one in coins, one in lozenges.
    const Box field{6, 54, box.width - 12, box.height - 60};
    if (!count) {
        star(canvas, field.middleX(), field.middleY(), 15, 8, 8);
        ink(canvas, colour);
        cairo_fill(canvas);
        oval(canvas, square(field.middleX(), field.middleY(), 10));
        ink(canvas, paper);
        cairo_fill(canvas);
        return;
    }
    // Rounded up: 7 pips take 4 rows, the first six in pairs and the last alone in the middle.
    const int rows = (count + 1) / 2;
    for (int i = 0; i < count; ++i) {
        const bool alone = count % 2 && i == count - 1;
        const double x = field.x + field.width * (alone ? 0.5 : i % 2 ? 0.78 : 0.22);
        const double y = field.y + field.height * (i / 2 + 0.5) / rows;
        cairo_new_path(canvas);
        if (name == "sách") {
            // Bars 2.2 high at a distance of 3.3 leave gaps of 1.1.
            for (int bar = -1; bar <= 1; ++bar) rounded(canvas, {x - 5, y + bar * 3.3 - 1.1, 10, 2.2}, 1);
        } else if (name == "vạn") {
            star(canvas, x, y, 5.6, 3.2, 4);
        } else {
            oval(canvas, square(x, y, 10));
            cairo_new_sub_path(canvas);
            // The negative width runs the square against the direction of the circle, so cairo's
            // default winding rule leaves it open as a hole.
            cairo_rectangle(canvas, x + 1.9, y - 1.9, -3.8, 3.8);
        }
        ink(canvas, colour);
        cairo_fill(canvas);
    }
}

void lattice(cairo_t* canvas, const Box& box, double step, Colour colour, double alpha) {
    cairo_save(canvas);
    rounded(canvas, box, 3);
    cairo_clip(canvas);
    // The lines run at 45 degrees and move sideways by the height of the box, so they have to
    // start that far to its left, or a corner would stay empty. The clip removes what sticks out.
    for (double x = box.x - box.height; x < box.right(); x += step) {
        cairo_move_to(canvas, x, box.y);
        cairo_line_to(canvas, x + box.height, box.bottom());
        cairo_move_to(canvas, x, box.bottom());
        cairo_line_to(canvas, x + box.height, box.y);
    }
    ink(canvas, colour, alpha);
    cairo_set_line_width(canvas, step * 0.16);
    cairo_stroke(canvas);
    cairo_restore(canvas);
}

}  // namespace

void playingCard(cairo_t* canvas, const Box& box, const std::string& caption) {
    // "10♥" has five bytes and is split after two. With fewer than three bytes the subtraction
    // would wrap round and the second substr would throw.
    const size_t signAt = caption.size() - 3;  // every suit is three bytes long
    const std::string rank = caption.substr(0, signAt), sign = caption.substr(signAt);
    const bool red = sign == "♥" || sign == "♦";
    const Colour colour = red ? blood : coal;

    cairo_save(canvas);
    cairo_translate(canvas, box.x, box.y);
    // Width and height have their own factors, so the card fills the box; proportions other than
    // 149 to 200 distort it.
    cairo_scale(canvas, box.width / whole.width, box.height / whole.height);
    sheetOfPaper(canvas, whole, 11);
    // The second pass is turned by half about the middle of the card and puts rank and suit into
    // the opposite corner.
    for (int end = 0; end < 2; ++end) {
        cairo_save(canvas);
        if (end) {
            cairo_translate(canvas, whole.width, whole.height);
            cairo_rotate(canvas, M_PI);
        }
        write(canvas, rank, {5, 8, 29, 30}, {.colour = colour, .largest = 41, .shadow = 0});
        suit(canvas, sign, {8.5, 42, 22, 22});
        ink(canvas, colour);
        cairo_fill(canvas);
        cairo_restore(canvas);
    }
    // The ace has no entry in pips, so without this test it would be drawn as a court card.
    if (rank == "A") {
        suit(canvas, sign, square(whole.middleX(), whole.middleY(), 74));
        fade(canvas, square(whole.middleX(), whole.middleY(), 74), lighter(colour, 0.12), colour);
        cairo_fill(canvas);
    } else if (const auto places = pips.find(rank); places != pips.end()) {
        for (const auto& [x, y] : places->second) {
            cairo_save(canvas);
            // Columns lie at 52, 74.5 and 97, rows between 32 and 168. Pips below the middle stand
            // on their heads; one at height 0 stays upright.
            cairo_translate(canvas, whole.middleX() + x * 22.5, whole.middleY() + y * 68);
            if (y > 0) cairo_rotate(canvas, M_PI);
            suit(canvas, sign, square(0, 0, 24));
            ink(canvas, colour);
            cairo_fill(canvas);
            cairo_restore(canvas);
        }
    } else {
        court(canvas, rank, sign, red);
    }
    cairo_restore(canvas);
}

void paintCard(cairo_t* canvas, const Item& item) {
    // A picture of 40 by 120 is narrow, one of 149 by 200 is not.
    if (item.width * 2 < item.height) return narrowCard(canvas, item);
    playingCard(canvas, room(item), item.caption);
}

void paintCardBack(cairo_t* canvas, const Item& item) {
    const Colour colour = *item.colour;
    Box box = room(item);
    const bool narrow = box.width * 2 < box.height;
    // A narrow back has a fixed scale, so its pattern does not shrink with the width. Otherwise
    // the width becomes 149 units: a box 298 wide gives a scale of 2.
    const double scale = narrow ? 0.55 : box.width / whole.width;
    cairo_scale(canvas, scale, scale);
    // The box is measured anew in scaled units and covers as many pixels as before.
    box = {0, 0, box.width / scale, box.height / scale};
    sheetOfPaper(canvas, box, narrow ? 9 : 11);
    const Box field = box.inside(7);
    rounded(canvas, field, 6);
    fade(canvas, field, lighter(colour, 0.12), darker(colour, 0.15));
    cairo_fill(canvas);
    lattice(canvas, field.inside(4), 12, lighter(colour, 0.5), 0.55);
    // This line covers the edge at which the lattice was clipped.
    rounded(canvas, field.inside(4), 3);
    ink(canvas, lighter(colour, 0.6), 0.9);
    cairo_set_line_width(canvas, 1.5);
    cairo_stroke(canvas);

    // The middle stays plain: tables write there how many cards a heap has.
    const double size = narrow ? 36 : 72;
    // On a narrow back the disc is 36 * 0.55, about 20 pixels wide.
    oval(canvas, square(box.middleX(), box.middleY(), size));
    ink(canvas, colour);
    cairo_fill_preserve(canvas);
    ink(canvas, lighter(colour, 0.6));
    cairo_set_line_width(canvas, 2);
    cairo_stroke(canvas);
}
