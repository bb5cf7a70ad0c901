/*
 * Sets and draws the words of one font with Pango, and cuts long words where a line may end. Each
 * distinct word gets its layout once, in set, and both measuring and drawing take it from there,
 * so a word is drawn just as it was measured. Everything is in the page's units; scaling is left
 * to the cairo that draw is given.
 */
#include "painter/Fonts.h"

#include <litehtml/litehtml.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <vector>

Font::Font(PangoContext& context, const Look& look)
    : context_(context),
      description_(pango_font_description_new(), &pango_font_description_free),
      lines_(look.lines) {
    // The last two are for letters that the page's own fonts don't have.
    std::string family = look.family + ",Noto Sans Thai,Noto Sans Lao";
    // Pango takes a plain list with commas, so quotes from a style sheet would become part of a
    // family's name.
    std::erase_if(family, [](char letter) { return letter == '"' || letter == '\''; });
    pango_font_description_set_family(description_.get(), family.c_str());
    pango_font_description_set_absolute_size(description_.get(), std::clamp(look.size, 1, 500) * PANGO_SCALE);
    pango_font_description_set_weight(description_.get(),
                                      static_cast<PangoWeight>(std::clamp(look.weight, 100, 1000)));
    if (look.italic) pango_font_description_set_style(description_.get(), PANGO_STYLE_ITALIC);

    PangoFontMetrics* metrics = pango_context_get_metrics(&context_, description_.get(), nullptr);
    // Pango counts in 1/1024 of a unit: 13824 is 13.5 and becomes 14.
    const auto whole = [](int units) { return static_cast<int>(std::lround(pango_units_to_double(units))); };
    ascent_ = whole(pango_font_metrics_get_ascent(metrics));
    descent_ = whole(pango_font_metrics_get_descent(metrics));
    pango_font_metrics_unref(metrics);
}

const Font::Word& Font::set(const std::string& text) {
    // One lookup finds a known word or makes room for a new one; the reference stays good while
    // the map grows.
    const auto [known, fresh] = words_.try_emplace(text);
    Word& word = known->second;
    if (fresh) {
        word.layout.reset(pango_layout_new(&context_));
        pango_layout_set_font_description(word.layout.get(), description_.get());
        pango_layout_set_single_paragraph_mode(word.layout.get(), TRUE);
        pango_layout_set_text(word.layout.get(), text.data(), static_cast<int>(text.size()));
        PangoRectangle box;
        pango_layout_get_extents(word.layout.get(), nullptr, &box);
        word.width = static_cast<int>(std::lround(pango_units_to_double(box.width)));
    }
    return word;
}

void Font::draw(cairo_t* on, const std::string& word, double x, double y, double width) {
    cairo_move_to(on, x, y + ascent_);
    pango_cairo_show_layout_line(on, pango_layout_get_line_readonly(set(word).layout.get(), 0));
    const double thickness = std::max(1., height() / 18.);
    const auto line = [&](unsigned kind, double top) {
        if (!(lines_ & kind)) return;
        cairo_rectangle(on, x, y + top, width, thickness);
        cairo_fill(on);
    };
    line(litehtml::font_decoration_underline, ascent_ + 0.8 * descent_);  // clear of the dots under ạ and ệ
    line(litehtml::font_decoration_linethrough, ascent_ * 0.7);
    line(litehtml::font_decoration_overline, 0);
}

void splitWord(const char* word, const std::function<void(const char*)>& onPiece) {
    constexpr std::size_t neverSplit = 12;  // bytes
    constexpr int longest = 40;             // letters
    const std::size_t size = std::strlen(word);
    // Pango needs valid UTF-8 below; anything else is passed on uncut.
    if (size <= neverSplit || !g_utf8_validate(word, static_cast<gssize>(size), nullptr))
        return onPiece(word);

    // One place for each letter and one for the end. They are counted in letters, not bytes, hence
    // index beside at.
    std::vector<PangoLogAttr> places(static_cast<std::size_t>(g_utf8_strlen(word, -1)) + 1);
    pango_get_log_attrs(word, static_cast<int>(size), -1, pango_language_get_default(), places.data(),
                        static_cast<int>(places.size()));
    // Pango knows the words of Thai but not of Lao; there at least the vowels that are written first begin a
    // syllable.
    const auto leads = [](gunichar letter) { return letter >= 0xec0 && letter <= 0xec4; };
    std::string piece;
    int letters = 0;
    std::size_t index = 0;
    for (const char* at = word; *at; at = g_utf8_next_char(at), ++index, ++letters) {
        const PangoLogAttr& place = places[index];
        // No piece is empty, since letters has to be above 0. A run of 100 letters without a break
        // gives 40, 40 and 20; past 40 it still waits for a cursor position, so that no mark is
        // parted from its letter.
        if (letters > 0 && (place.is_line_break || leads(g_utf8_get_char(at)) ||
                            (letters >= longest && place.is_cursor_position))) {
            onPiece(piece.c_str());
            piece.clear();
            letters = 0;
        }
        piece.append(at, static_cast<const char*>(g_utf8_next_char(at)));
    }
    onPiece(piece.c_str());
}
