/*
 * Answers litehtml's calls while it builds, lays out and draws a page: fonts and widths, pictures,
 * boxes, clips, style sheets and the elements for some tags. Files come from the Library by their
 * resolved address, and asking for a web address it doesn't hold notes it as missing. A style
 * sheet that is missing sets lacksStyle_, which ends the work at the next font and keeps further
 * pictures from being looked for. Fonts go to litehtml as plain numbers; decoded pictures stay in
 * pictures_, within a budget. The drawing methods share the cairo in on_ and its state.
 */
#include "painter/Paper.h"

#include <litehtml/url.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "painter/OldPages.h"

namespace {

// At four bytes each they take up to 96 MB.
constexpr long mostPixels = 24'000'000;  // of a page's pictures

void setColor(cairo_t* on, litehtml::web_color color) {
    // Red and blue change places: on a little-endian machine the bytes of cairo's ARGB32 then lie
    // as red, green, blue, alpha. paintPicture hands over its rgba bytes unchanged, so shapes and
    // pictures have to keep to one order.
    cairo_set_source_rgba(on, color.blue / 255., color.green / 255., color.red / 255., color.alpha / 255.);
}

void addBox(cairo_t* on, const litehtml::position& box) {
    cairo_rectangle(on, box.x, box.y, box.width, box.height);
}

// With round corners, each a quarter of an ellipse.
void addBox(cairo_t* on, const litehtml::position& box, const litehtml::border_radiuses& round) {
    constexpr double curve = 0.4477;  // where the curve's handles lie, from the corner
    // Both ends are given from the corner. With a radius of 10 at 0, 0 the top left one runs from
    // 0, 10 over the handles 0, 4.477 and 4.477, 0 to 10, 0. With a radius of 0 all points fall on
    // the corner.
    const auto corner = [on](double x, double y, double fromX, double fromY, double toX, double toY) {
        cairo_line_to(on, x + fromX, y + fromY);
        cairo_curve_to(on, x + fromX * curve, y + fromY * curve, x + toX * curve, y + toY * curve, x + toX,
                       y + toY);
    };
    // Without a current point the first line only begins the outline; otherwise it would be joined
    // to a box added before, as in draw_borders.
    cairo_new_sub_path(on);
    corner(box.left(), box.top(), 0, round.top_left_y, round.top_left_x, 0);
    corner(box.right(), box.top(), -round.top_right_x, 0, 0, round.top_right_y);
    corner(box.right(), box.bottom(), 0, -round.bottom_right_y, -round.bottom_right_x, 0);
    corner(box.left(), box.bottom(), round.bottom_left_x, 0, 0, -round.bottom_left_y);
    cairo_close_path(on);
}

// litehtml takes a value that is a variable for black, text and ground alike. Without those declarations a
// page can be read.
std::string withoutVariables(std::string css) {
    for (std::size_t at = 0; (at = css.find("var(", at)) != std::string::npos;) {
        // Goes back to the start of the declaration and on to its end, and leaves the separators,
        // so the neighbours stay whole: "a{color:var(--x);margin:0}" becomes "a{;margin:0}". If no
        // separator is found, the text's own start or end serves.
        const std::size_t begin = css.find_last_of(";{}", at) + 1;
        const std::size_t end = std::min(css.find_first_of(";}", at), css.size());
        css.erase(begin, end - begin);
        at = begin;
    }
    return css;
}

// A style sheet within the page.
class InnerSheet : public litehtml::element {
public:
    using element::element;
    const char* get_tagName() const override { return "style"; }
    bool appendChild(const ptr& text) override {
        // The text is gathered here and makes no child element, so the sheet is whole when
        // parse_attributes hands it over.
        text->get_text(css_);
        return true;
    }
    void parse_attributes() override {
        get_document()->add_stylesheet(withoutVariables(css_).c_str(), nullptr, nullptr);
    }

private:
    std::string css_;
};

}  // namespace

Paper::Paper(Library& library, std::string address, int width, int height)
    : library_(library), base_(std::move(address)), width_(width), height_(height) {}

std::string Paper::resolved(const char* address, const char* base) const {
    // Without a base, as for what the page itself names, the page's address serves.
    const litehtml::url from(base && *base ? base : base_);
    std::string trimmed = address ? address : "";
    litehtml::trim(trimmed);
    return litehtml::resolve(from, litehtml::url(trimmed)).string();
}

// --- Texts

litehtml::uint_ptr Paper::create_font(const char* family, int size, int weight, litehtml::font_style style,
                                      unsigned lines, litehtml::font_metrics* metrics) {
    // Finding the machine's fonts takes longer than anything else here.
    if (lacksStyle_) throw LacksStyle();
    if (!texts_) {
        texts_.reset(pango_font_map_create_context(pango_cairo_font_map_get_default()));
        // Letters keep their places whatever the page is scaled by.
        pango_context_set_round_glyph_positions(texts_.get(), FALSE);
        // Text is measured in page units but drawn at the page's scale. Hinting would fit letters
        // and widths to one pixel size, and the two would no longer agree.
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        pango_cairo_context_set_font_options(texts_.get(), options);
        cairo_font_options_destroy(options);
    }
    const bool italic = style == litehtml::fontStyleItalic;
    auto font = std::make_unique<Font>(*texts_, Font::Look{family, size, weight, italic, lines});
    metrics->ascent = font->ascent();
    metrics->height = font->height();
    metrics->descent = metrics->height - metrics->ascent;
    metrics->x_height = font->ascent() / 2;
    // Blanks are drawn only where there are lines, so that an underline runs on between the words.
    metrics->draw_spaces = lines != litehtml::font_decoration_none;
    // The unique_ptr gives the font up here; text_width and draw_text turn the number back into a
    // Font.
    return reinterpret_cast<litehtml::uint_ptr>(font.release());
}

int Paper::text_width(const char* text, litehtml::uint_ptr font) {
    return reinterpret_cast<Font*>(font)->width(text);
}

void Paper::draw_text(litehtml::uint_ptr, const char* text, litehtml::uint_ptr font,
                      litehtml::web_color color, const litehtml::position& place) {
    setColor(on_, color);
    reinterpret_cast<Font*>(font)->draw(on_, text, place.x, place.y, place.width);
}

void Paper::transform_text(std::string& text, litehtml::text_transform how) {
    if (how == litehtml::text_transform_none) return;
    const bool lower = how == litehtml::text_transform_lowercase;
    // What stays as it is: all behind the first letter for capitalize, otherwise nothing. The step
    // is by letter, not byte, so "élan" passes the two bytes of é and becomes "Élan".
    const char* const rest = how == litehtml::text_transform_capitalize && !text.empty()
                                 ? g_utf8_next_char(text.c_str())
                                 : text.c_str() + text.size();
    const gssize size = rest - text.c_str();
    char* const changed = lower ? g_utf8_strdown(text.c_str(), size) : g_utf8_strup(text.c_str(), size);
    // rest points into text, so it is copied into a string before text is overwritten.
    text = changed + std::string(rest);
    g_free(changed);
}

void Paper::split_text(const char* text, const std::function<void(const char*)>& onWord,
                       const std::function<void(const char*)>& onSpace) {
    // litehtml parts words from blanks; splitWord then cuts each long word further, so every piece
    // is measured and placed as a word of its own.
    document_container::split_text(
        text, [&](const char* word) { splitWord(word, onWord); }, onSpace);
}

// --- Pictures and shapes

void Paper::load_image(const char* address, const char* base, bool) {
    // The result isn't needed here: the picture is now decoded and kept, or its address noted as
    // missing, before the layout asks for its size.
    picture(address, base);
}

const Pixels* Paper::picture(const char* address, const char* base) {
    const std::string place = resolved(address, base);
    const auto known = pictures_.find(place);
    // An empty entry stands for a picture that was refused or couldn't be decoded; it is not tried
    // again.
    if (known != pictures_.end()) return known->second ? &*known->second : nullptr;

    if (lacksStyle_) return nullptr;  // first things first
    std::string bytes;
    if (const std::size_t data = place.find(";base64,"); place.starts_with("data:") && data != place.npos) {
        gsize size = 0;
        // Eight is the length of ";base64,"; the data begins right behind it.
        guchar* const decoded = g_base64_decode(place.c_str() + data + 8, &size);
        bytes.assign(reinterpret_cast<char*>(decoded), size);
        g_free(decoded);
    } else if (const Library::File* file = library_.find(place)) {
        bytes = file->body;
    } else {
        // Nothing is entered in pictures_, as the picture has not been had yet.
        return nullptr;
    }
    // The entry is made before the checks, so each return below leaves it empty for the next call
    // to find.
    std::optional<Pixels>& picture = pictures_[place];
    // If the size can't be told, 1 by 1 stands in and the decoder decides.
    const auto [width, height] = Pixels::sizeOf(bytes).value_or(std::pair(1, 1));
    // Checked before decoding, so that a huge picture never takes its memory. With 20 million
    // pixels in use, one of 2500 by 2000 is refused, while one of 1000 by 1000 still fits.
    if (static_cast<long>(width) * height > mostPixels - pixels_) return nullptr;
    picture = Pixels::decode(bytes);
    if (!picture) return nullptr;
    pixels_ += static_cast<long>(picture->width) * picture->height;
    return &*picture;
}

void Paper::get_image_size(const char* address, const char* base, litehtml::size& size) {
    const Pixels* const pixels = picture(address, base);
    size.width = pixels ? pixels->width : 0;
    size.height = pixels ? pixels->height : 0;
}

void Paper::draw_background(litehtml::uint_ptr, const litehtml::background_paint& ground) {
    // The clip set here, and the clip, shift and scale from paintPicture, would otherwise hold for
    // all that is drawn later.
    cairo_save(on_);
    if (!ground.is_root) {  // the root's covers all there is
        addBox(on_, ground.clip_box, ground.border_radius);
        cairo_clip(on_);
    }
    if (ground.color.alpha > 0) {
        setColor(on_, ground.color);
        cairo_paint(on_);
    }
    if (!ground.image.empty())
        if (const Pixels* const pixels = picture(ground.image.c_str(), ground.baseurl.c_str()))
            paintPicture(*pixels, ground);
    cairo_restore(on_);
}

void Paper::paintPicture(const Pixels& picture, const litehtml::background_paint& ground) {
    const auto [width, height] = ground.image_size;
    if (width <= 0 || height <= 0) return;
    const bool across = ground.repeat == litehtml::background_repeat_repeat ||
                        ground.repeat == litehtml::background_repeat_repeat_x;
    const bool down = ground.repeat == litehtml::background_repeat_repeat ||
                      ground.repeat == litehtml::background_repeat_repeat_y;
    double left = 0, top = 0, right = 0, bottom = 0;
    cairo_clip_extents(on_, &left, &top, &right, &bottom);
    // Where the picture repeats, the area reaches over the whole clip, otherwise over one picture.
    // Cairo repeats in both directions at once, so this is what keeps a picture 10 high that
    // repeats across at 50 to the rows from 50 to 60.
    cairo_rectangle(on_, across ? left : ground.position_x, down ? top : ground.position_y,
                    across ? right - left : width, down ? bottom - top : height);
    cairo_clip(on_);
    // Shift first, then scale: the position is in page units, and after that one unit is one pixel
    // of the picture. A picture 200 wide that is to be 100 wide is scaled by 0.5.
    cairo_translate(on_, ground.position_x, ground.position_y);
    cairo_scale(on_, static_cast<double>(width) / picture.width,
                static_cast<double>(height) / picture.height);
    // The surface borrows the picture's bytes and is only read from, which is why the const may be
    // cast away; they have to stay until it is destroyed.
    cairo_surface_t* const surface = cairo_image_surface_create_for_data(
        const_cast<unsigned char*>(picture.rgba.data()), CAIRO_FORMAT_ARGB32, picture.width, picture.height,
        4 * picture.width);
    cairo_set_source_surface(on_, surface, 0, 0);
    // Beyond its edge a picture goes on, so that a scaled one has no pale rim.
    cairo_pattern_set_extend(cairo_get_source(on_), across || down ? CAIRO_EXTEND_REPEAT : CAIRO_EXTEND_PAD);
    cairo_paint(on_);
    cairo_surface_destroy(surface);
}

void Paper::draw_borders(litehtml::uint_ptr, const litehtml::borders& borders, const litehtml::position& box,
                         bool) {
    litehtml::position inner = box;
    litehtml::margins widths;
    widths.left = borders.left.width;
    widths.top = borders.top.width;
    widths.right = borders.right.width;
    widths.bottom = borders.bottom.width;
    inner -= widths;
    litehtml::border_radiuses innerRound = borders.radius;
    innerRound -= widths;

    cairo_save(on_);
    // With this rule the inner box cuts a hole into the outer one, and the clip is just the ring
    // between them.
    cairo_set_fill_rule(on_, CAIRO_FILL_RULE_EVEN_ODD);
    addBox(on_, box, borders.radius);
    addBox(on_, inner, innerRound);
    cairo_clip(on_);
    // Clockwise from the top left, in step with sides: side 0, the top, runs from corner 0 to
    // corner 1, and side 3, the left, from corner 3 back to corner 0.
    const auto corners = [](const litehtml::position& of) {
        return std::array<std::pair<int, int>, 4>{{{of.left(), of.top()},
                                                   {of.right(), of.top()},
                                                   {of.right(), of.bottom()},
                                                   {of.left(), of.bottom()}}};
    };
    const auto from = corners(box), to = corners(inner);
    const litehtml::border* const sides[]{&borders.top, &borders.right, &borders.bottom, &borders.left};
    for (std::size_t side = 0, drawn = 0; side < 4; ++side) {
        // Relies on litehtml's order of styles, where none and hidden come first. All others are
        // drawn as a solid band.
        if (sides[side]->width <= 0 || sides[side]->style <= litehtml::border_style_hidden) continue;
        const std::size_t next = (side + 1) % 4;
        setColor(on_, sides[side]->color);
        if (drawn++ == 0) cairo_paint(on_);  // round corners reach further in than the sides
        // Outer edge, then back along the inner one: a band with slanted ends, so that two sides
        // of different colours meet on the corner's diagonal.
        for (const auto& [x, y] : {from[side], from[next], to[next], to[side]}) cairo_line_to(on_, x, y);
        cairo_fill(on_);
    }
    cairo_restore(on_);
}

void Paper::draw_list_marker(litehtml::uint_ptr, const litehtml::list_marker& marker) {
    setColor(on_, marker.color);
    if (marker.marker_type == litehtml::list_style_type_square) {
        addBox(on_, marker.pos);
    } else {
        const double radius = marker.pos.width / 2.;
        // Otherwise a line would lead from the current point, if there is one, to the start of the
        // arc.
        cairo_new_sub_path(on_);
        cairo_arc(on_, marker.pos.x + radius, marker.pos.y + marker.pos.height / 2., radius, 0, 2 * M_PI);
    }
    // Only the circle is an outline; every other marker is filled.
    if (marker.marker_type != litehtml::list_style_type_circle) return cairo_fill(on_);
    cairo_set_line_width(on_, 1);
    cairo_stroke(on_);
}

void Paper::set_clip(const litehtml::position& box, const litehtml::border_radiuses& corners, bool acrossToo,
                     bool downToo) {
    // Stays saved after the return, so that one restore takes this clip away again.
    cairo_save(on_);
    double left = 0, top = 0, right = 0, bottom = 0;
    cairo_clip_extents(on_, &left, &top, &right, &bottom);
    // If only one direction is clipped, the other keeps its present extent and the round corners
    // are left out.
    if (acrossToo && downToo)
        addBox(on_, box, corners);
    else
        cairo_rectangle(on_, acrossToo ? box.x : left, downToo ? box.y : top,
                        acrossToo ? box.width : right - left, downToo ? box.height : bottom - top);
    cairo_clip(on_);
}

// --- The page's surroundings

void Paper::import_css(std::string& text, const std::string& address, std::string& base) {
    const Library::File* const sheet = library_.find(resolved(address.c_str(), base.c_str()));
    if (!sheet) {
        // The list of the missing never shrinks, so once this is true it stays true. If nothing is
        // missing, the address was none from the web, and the page goes on without that sheet.
        lacksStyle_ = !library_.missing().empty();
        return;
    }
    text = withoutVariables(sheet->body);
    // What the sheet names is looked for beside where it really came from, which may differ from
    // the address that was asked for.
    base = sheet->address;
}

std::shared_ptr<litehtml::element> Paper::create_element(const char* tag, const litehtml::string_map&,
                                                         const std::shared_ptr<litehtml::document>& page) {
    if (std::string_view(tag) == "style") return std::make_shared<InnerSheet>(page);
    // The root has its own class because its parse_attributes starts the walk that turns old
    // attributes into styles.
    if (std::string_view(tag) == "html") return std::make_shared<OldRoot>(page);
    return nullptr;  // litehtml's own
}

void Paper::get_media_features(litehtml::media_features& media) const {
    media.type = litehtml::media_type_screen;
    // In page units, not pixels: for a view of 1200 pixels the page's media queries see 800.
    media.width = media.device_width = width_;
    media.height = media.device_height = height_;
    media.color = 8;
    media.monochrome = 0;
    media.color_index = 0;
    media.resolution = 96;
}
