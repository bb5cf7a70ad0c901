/*
 * Sets captions into boxes as large as they fit. caption splits a text into characters and passes
 * it to signs, to write, or a leading sign to the one and the rest to the other. write lets
 * bestSetting choose line breaks and size from measured ink, then draws the lines as one path for
 * shadow, rim and letters. Measurements are for a font of size 1 and must be multiplied by the
 * chosen size before they are used as pixels.
 */
#include "Lettering.h"

#include <pango/pangocairo.h>

#include <algorithm>
#include <memory>
#include <vector>

#include "Symbols.h"

namespace {

using Layout = std::unique_ptr<PangoLayout, void (*)(gpointer)>;

constexpr double lineStep = 1.14;   // accents of one line stay clear of the tails of the one above
constexpr double capHeight = 0.71;  // of the font size

// Serves measuring and drawing alike, so both see the same font. The absolute size is in pixels
// whatever the dpi, and the layout keeps its own copy of the description, which can therefore be
// freed.
Layout layOut(cairo_t* canvas, const std::string& text, double size, bool serif) {
    Layout layout(pango_cairo_create_layout(canvas), g_object_unref);
    PangoFontDescription* font = pango_font_description_new();
    pango_font_description_set_family(
        font, serif ? "Noto Serif Display, DejaVu Serif" : "Noto Sans Display, DejaVu Sans");
    pango_font_description_set_weight(font, PANGO_WEIGHT_BOLD);
    pango_font_description_set_absolute_size(font, size * PANGO_SCALE);
    pango_layout_set_font_description(layout.get(), font);
    pango_font_description_free(font);
    pango_layout_set_text(layout.get(), text.c_str(), static_cast<int>(text.size()));
    return layout;
}

// Ink of a line, measured from its baseline, for a font of size 1.
struct Extent {
    // left is negative where ink reaches out before the starting point, below where it ends above
    // the baseline.
    double left, width, above, below;
};

Extent measure(cairo_t* canvas, const std::string& text, bool serif) {
    const double size = 100;
    const Layout layout = layOut(canvas, text, size, serif);
    PangoRectangle drawn;
    // Takes the ink rectangle, not the logical one, so accents and tails need room only where the
    // text has them.
    pango_layout_get_extents(layout.get(), &drawn, nullptr);
    const double base = pango_layout_get_baseline(layout.get()), unit = size * PANGO_SCALE;
    return {drawn.x / unit, drawn.width / unit, (base - drawn.y) / unit,
            (drawn.y + drawn.height - base) / unit};
}

std::vector<std::string> words(const std::string& text) {
    std::vector<std::string> words(1);
    for (char c : text) {
        if (c == ' ')
            words.emplace_back();
        else
            words.back() += c;
    }
    std::erase(words, "");
    return words;
}

struct Setting {
    std::vector<std::string> lines;
    std::vector<Extent> extents;
    double size = 0, width = 0;
};

Setting fit(cairo_t* canvas, std::vector<std::string> lines, const Box& box, const Letters& letters) {
    Setting setting{std::move(lines)};
    for (const auto& line : setting.lines) {
        setting.extents.push_back(measure(canvas, line, letters.serif));
        setting.width = std::max(setting.width, setting.extents.back().width);
    }
    // From the top of the first line's ink to the foot of the last; a last line that ends above
    // its baseline counts as reaching it.
    const double height = setting.extents.front().above + (setting.lines.size() - 1) * lineStep +
                          std::max(0.0, setting.extents.back().below);
    // A text 4 wide and 0.9 high in a box of 200 by 50 could have 50 by width and 55.6 by height;
    // with largest at 64 it gets 50.
    setting.size = std::min({letters.largest, box.width / setting.width, box.height / height});
    return setting;
}

// Tries every way to break the words into lines and keeps the one with the largest letters.
Setting bestSetting(cairo_t* canvas, const std::string& text, const Box& box, const Letters& letters) {
    const auto all = words(text);
    Setting best;
    // Bit i - 1 stands for a break before word i: with the words a, b, c, breaks = 2 gives the
    // lines "a b" and "c". There must be at least one word, which write checks, and letters.lines
    // must be at least 1 for a setting to remain. Each further word doubles the tries.
    for (unsigned breaks = 0; breaks < 1u << (all.size() - 1); ++breaks) {
        if (__builtin_popcount(breaks) >= letters.lines) continue;
        std::vector<std::string> lines{all[0]};
        for (size_t i = 1; i < all.size(); ++i) {
            if (breaks >> (i - 1) & 1)
                lines.push_back(all[i]);
            else
                lines.back() += " " + all[i];
        }
        Setting setting = fit(canvas, std::move(lines), box, letters);
        // A break must pay: few would rather read two lines than one. Of equally large settings the evenest
        // wins.
        const bool larger = setting.size > best.size * (setting.lines.size() > best.lines.size() ? 1.05 : 1);
        // Sizes are exactly equal where letters.largest caps both; the widths, being for size 1,
        // can then be compared directly.
        const bool evener = setting.size == best.size && setting.lines.size() == best.lines.size() &&
                            setting.width < best.width;
        if (larger || evener) best = std::move(setting);
    }
    return best;
}

std::vector<std::string> characters(const std::string& text) {
    std::vector<std::string> all;
    for (char c : text) {
        // Bytes of the form 10xxxxxx continue a UTF-8 character, so é, C3 A9, is one entry. A
        // combining mark starts an entry of its own.
        if ((c & 0xC0) == 0x80 && !all.empty())
            all.back() += c;
        else
            all.emplace_back(1, c);
    }
    return all;
}

void signs(cairo_t* canvas, const std::vector<std::string>& row, const Box& box, const Letters& letters) {
    // Across or one below the other, whichever leaves them larger.
    const bool upright = box.height > box.width;
    // The row's length in sides, with gaps of a fifth: three signs take 3.4. In a box of 340 by
    // 120 the side is 100 and the middles lie at -120, 0 and 120.
    const double length = row.size() + 0.2 * (row.size() - 1);
    const double side =
        upright ? std::min(box.width, box.height / length) : std::min(box.height, box.width / length);
    double place = -side * (row.size() - 1) * 0.6;
    for (const auto& sign : row) {
        shaded(canvas, std::max(1.0, side * 0.05), letters.shadow, [&] {
            const double x = upright ? 0 : place, y = upright ? place : 0;
            symbol(canvas, sign, square(box.middleX() + x, box.middleY() + y, side), letters.colour);
        });
        place += side * 1.2;
    }
}

}  // namespace

void write(cairo_t* canvas, const std::string& text, const Box& box, const Letters& letters) {
    if (words(text).empty() || box.width <= 0 || box.height <= 0) return;
    const Setting setting = bestSetting(canvas, text, box, letters);
    const double size = setting.size, between = (setting.lines.size() - 1) * lineStep * size;

    // top and bottom are the highest and lowest baseline of the first line that keep the ink's
    // upper and lower end in the box.
    const double top = box.y + setting.extents.front().above * size;
    const double bottom = box.bottom() - std::max(0.0, setting.extents.back().below) * size - between;
    // Centres the capitals: one line of size 50 in a box 60 high stands 30 + 35.5 / 2 = 47.75
    // below the upper edge.
    double baseline = box.middleY() + (capHeight * size - between) / 2;
    // Where the height decided the size, rounding can put bottom slightly above top; the inner max
    // then lets top win.
    baseline = std::min(std::max(baseline, top), std::max(top, bottom));

    cairo_new_path(canvas);
    for (size_t i = 0; i < setting.lines.size(); ++i) {
        const Layout layout = layOut(canvas, setting.lines[i], size, letters.serif);
        const Extent& extent = setting.extents[i];
        // Pango hangs a layout from its upper edge, so the distance to its baseline is taken off.
        cairo_move_to(
            canvas, box.middleX() - (extent.left + extent.width / 2) * size,
            baseline + i * lineStep * size - pango_layout_get_baseline(layout.get()) / double(PANGO_SCALE));
        pango_cairo_layout_path(canvas, layout.get());
    }
    // A fill uses up the path, but shadow and letters both need it.
    cairo_path_t* path = cairo_copy_path(canvas);
    cairo_new_path(canvas);
    if (letters.shadow > 0) {
        cairo_save(canvas);
        cairo_translate(canvas, 0, std::clamp(size * 0.05, 0.7, 3.0));
        cairo_append_path(canvas, path);
        cairo_restore(canvas);
        const bool dark = brightness(letters.colour) < 0.4;
        ink(canvas, dark ? white : black, letters.shadow);
        cairo_fill(canvas);
    }
    cairo_append_path(canvas, path);
    cairo_path_destroy(path);
    if (letters.rim > 0) {
        cairo_set_line_join(canvas, CAIRO_LINE_JOIN_ROUND);
        // Half of each stroke falls inside the letters, where the last fill covers it. With rim 2
        // the strokes are 4 and 2.2 wide: outside, 1.1 pixels of white show and then 0.9 of dark.
        for (const auto& [colour, width] : {std::pair{darker(letters.colour, 0.7), 2.0}, {white, 1.1}}) {
            ink(canvas, colour);
            cairo_set_line_width(canvas, 2 * letters.rim * width / 2);
            cairo_stroke_preserve(canvas);
        }
    }
    ink(canvas, letters.colour);
    cairo_fill(canvas);
}

Colour readableOn(Colour ground) {
    // gold, at about 0.66, counts as light and gets the dark letters.
    return brightness(ground) > 0.62 ? Colour{0.12, 0.16, 0.22} : white;
}

void caption(cairo_t* canvas, const std::string& text, const Box& box, const Letters& letters) {
    auto all = characters(text);
    std::erase(all, " ");
    if (all.empty()) return;
    if (std::all_of(all.begin(), all.end(), isSymbol)) return signs(canvas, all, box, letters);
    // Only a sign followed by a space is split off; other texts go to write whole.
    if (text.size() == all[0].size() || text[all[0].size()] != ' ' || !isSymbol(all[0]))
        return write(canvas, text, box, letters);

    const std::string rest = text.substr(all[0].size() + 1);
    Letters smaller = letters;
    // In a box of 200 by 50 the sign takes a square of 50 and the words get 142.5 from 57.5 on.
    if (box.width > 1.8 * box.height) {
        signs(canvas, {all[0]}, {box.x, box.y, box.height, box.height}, letters);
        write(canvas, rest, {box.x + box.height * 1.15, box.y, box.width - box.height * 1.15, box.height},
              smaller);
    } else {
        smaller.lines = 1;
        signs(canvas, {all[0]}, box.part(0, 0, 1, 0.6), letters);
        write(canvas, rest, box.part(0, 0.66, 1, 0.34), smaller);
    }
}
