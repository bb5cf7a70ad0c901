/*
 * Draws the frames of an animation into one PNG and writes a plist beside it that says where each
 * frame lies. drawSheet lays out the grid, writes the list, then moves the origin to one cell
 * after another and lets frame pick the painter by caption and from. The painters therefore draw
 * as if their cell were alone at the origin, and may leave clips and dashes set, because drawSheet
 * restores the canvas after each. List and picture compute cell positions by the same formula, so
 * a change to one must be made in both.
 */
#include <cmath>
#include <fstream>
#include <stdexcept>

#include "Pictures.h"
#include "assets/Looks.h"
#include "assets/kit/Faces.h"
#include "assets/kit/Page.h"

namespace {

// A light that runs once round a rounded frame, with a tail.
void runningLight(cairo_t* canvas, const Item& item, double phase) {
    // The widest stroke is 12, so 6 of it lie outside the line; an inset of 9 keeps it within the
    // cell.
    const Box box = room(item).inside(9);
    // The length of a rounded frame: the straight rectangle less 8 radii at the corners, plus one
    // full circle. A box of 200 by 100 gives 600 - 41.2 = 558.8.
    const double radius = 24, length = 2 * (box.width + box.height) - (8 - 2 * M_PI) * radius;
    constexpr int pieces = 48;
    // From the end of the tail to the head, so the brighter and wider pieces lie on top. The last
    // of the tail has an alpha of 0, the head 1.
    for (int i = pieces; i >= 0; --i) {
        const double fading = 1 - double(i) / pieces;
        rounded(canvas, box, radius);
        // Dash and gap add up to one lap, so a single dash shows. Pieces are 0.0075 of a lap apart
        // and 0.0085 long, so they overlap, and the tail covers 48 * 0.0075 = 0.36 of the frame.
        const double dash[] = {length * 0.0085, length * 0.9915};
        cairo_set_dash(canvas, dash, 2, -length * (phase - i * 0.0075));
        cairo_set_line_width(canvas, 2 + 10 * fading);
        ink(canvas, mix(lighter(*item.colour, 0.2), white, fading * fading), fading);
        cairo_stroke(canvas);
    }
}

// The frame number is the number of bars, from 0 to 3; it also indexes the colours, so a fourth
// bar would need another entry there.
void reception(cairo_t* canvas, const Item& item, size_t bars) {
    const Box box = room(item);
    rounded(canvas, box.inside(4), 12);
    ink(canvas, night, 0.75);
    cairo_fill(canvas);
    constexpr Colour lit[] = {{0.85, 0.3, 0.28}, {0.85, 0.3, 0.28}, {0.95, 0.72, 0.25}, {0.4, 0.78, 0.42}};
    for (size_t i = 0; i < 3; ++i) {
        // Heights are 14, 25 and 36, and the feet stand together at 54. These are fixed units that
        // do not follow the size of the item.
        const double height = 14 + 11.0 * i;
        rounded(canvas, {17 + 14.0 * i, 54 - height, 10, height}, 3);
        if (i < bars)
            ink(canvas, lit[bars]);
        else
            ink(canvas, white, 0.25);
        cairo_fill(canvas);
    }
    if (bars == 0) symbol(canvas, "✕", {12, 12, 20, 20}, lit[0]);
}

void sweep(cairo_t* canvas, const Item& item, double phase) {
    const Box box = room(item);
    rounded(canvas, box, 14);
    cairo_clip(canvas);
    // The middle of the light starts 40 left of the box and reaches 36 to either side, so at phase
    // 0 nothing of it shows yet.
    const double x = box.x - 40 + (box.width + 80) * phase;
    cairo_pattern_t* light = cairo_pattern_create_linear(x - 36, 0, x + 36, 14);
    const Colour c = *item.colour;
    cairo_pattern_add_color_stop_rgba(light, 0, c.red, c.green, c.blue, 0);
    cairo_pattern_add_color_stop_rgba(light, 0.5, 1, 1, 1, item.alpha);
    cairo_pattern_add_color_stop_rgba(light, 1, c.red, c.green, c.blue, 0);
    cairo_set_source(canvas, light);
    cairo_paint(canvas);
    cairo_pattern_destroy(light);
}

void frame(cairo_t* canvas, const Item& item, size_t i) {
    // The phase stops short of 1: four frames give 0, 0.25, 0.5 and 0.75, so the first frame
    // follows the last without a double.
    const double phase = double(i) / item.frames.size();
    if (isFace(item.caption))
        face(canvas, item.caption, room(item).inside(3), phase);
    else if (item.from == "around")
        runningLight(canvas, item, phase);
    else if (item.from == "left")
        sweep(canvas, item, phase);
    else if (item.from == "bars")
        reception(canvas, item, i);
    else
        throw std::runtime_error("a sheet needs a face, or from=around, left or bars");
}

}  // namespace

void drawSheet(const Item& item, const std::filesystem::path& root) {
    const std::filesystem::path list = root / item.path;
    std::filesystem::path picture = list;
    picture.replace_extension(".png");

    // Frames stand in rows, with a gap so that none bleeds into its neighbour when it is scaled.
    const int count = static_cast<int>(item.frames.size()), gap = 2;
    // As near to a square as possible, with rows rounded up: 10 frames give 4 columns and 3 rows.
    // At least one frame is needed, or this divides by zero.
    const int columns = static_cast<int>(std::ceil(std::sqrt(count))), rows = (count + columns - 1) / columns;
    const int width = columns * (item.width + gap), height = rows * (item.height + gap);

    std::ofstream out(list);
    const auto size = [](int width, int height) {
        return "{" + std::to_string(width) + "," + std::to_string(height) + "}";
    };
    const std::string whole = size(item.width, item.height);
    out << "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist "
           "version=\"1.0\">\n<dict>\n<key>frames</key>\n<dict>\n";
    for (int i = 0; i < count; ++i) {
        const int x = i % columns * (item.width + gap), y = i / columns * (item.height + gap);
        out << "<key>" << item.frames[i] << "</key>\n<dict><key>frame</key><string>{" << size(x, y) << ","
            << whole << "}</string><key>offset</key><string>{0,0}</string><key>rotated</key><false/>"
            << "<key>sourceColorRect</key><string>{{0,0}," << whole
            << "}</string><key>sourceSize</key><string>" << whole << "</string></dict>\n";
    }
    out << "</dict>\n<key>metadata</key>\n<dict><key>format</key><integer>2</integer><key>size</key><string>"
        << size(width, height) << "</string><key>textureFileName</key><string>" << picture.filename().string()
        << "</string></dict>\n</dict>\n</plist>\n";
    // Stream errors stick, so this one check covers a file that did not open as well as any failed
    // write above.
    if (!out.flush()) throw std::runtime_error("cannot write " + list.string());

    const Page page(width, height);
    cairo_t* canvas = page.canvas();
    for (int i = 0; i < count; ++i) {
        cairo_save(canvas);
        cairo_translate(canvas, i % columns * (item.width + gap), i / columns * (item.height + gap));
        cairo_rectangle(canvas, 0, 0, item.width, item.height);
        cairo_clip(canvas);
        frame(canvas, item, i);
        cairo_restore(canvas);
    }
    page.save(picture);
}
