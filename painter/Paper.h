/*
 * litehtml calls these methods back while it lays out and paints a page: it measures with the
 * fonts it got from create_font, asks for pictures and style sheets by address, and then draws
 * through the Cairo context held in on_. That context has to be set with paintOn before anything
 * is drawn or clipped. Addresses depend on base_, so the base must be known before relative ones
 * are resolved. Files are looked for in the Library, which the caller shares and reads again
 * afterwards for what was missing.
 */
#pragma once

#include <litehtml/litehtml.h>

#include <map>
#include <optional>
#include <string>

#include "engine/drawing/Texture.h"
#include "painter/Fonts.h"
#include "painter/Library.h"

// What litehtml measures and paints with: Cairo, Pango, and the files that came with the page. Cairo's pixels
// are blue, green, red; ours begin with red. So colours are handed to it with the two exchanged, and neither
// pictures nor the result need to be turned.
class Paper : public litehtml::document_container {
public:
    Paper(Library& library, std::string address, int width, int height);

    // The context is only borrowed: the caller keeps it alive while painting, and may set another
    // one for the next piece.
    void paintOn(cairo_t* on) { on_ = on; }
    std::string resolved(const char* address, const char* base = nullptr) const;
    // A page without its style sheets is not worth laying out.
    struct LacksStyle {};

    // --- Texts
    litehtml::uint_ptr create_font(const char* family, int size, int weight, litehtml::font_style style,
                                   unsigned lines, litehtml::font_metrics* metrics) override;
    void delete_font(litehtml::uint_ptr font) override { delete reinterpret_cast<Font*>(font); }
    int text_width(const char* text, litehtml::uint_ptr font) override;
    void draw_text(litehtml::uint_ptr, const char* text, litehtml::uint_ptr font, litehtml::web_color color,
                   const litehtml::position& place) override;
    void transform_text(std::string& text, litehtml::text_transform how) override;
    void split_text(const char* text, const std::function<void(const char*)>& onWord,
                    const std::function<void(const char*)>& onSpace) override;
    // Whole pixels at 96 to the inch, rounded down: 12 points give 16, and 10 points give 40 / 3 =
    // 13.
    int pt_to_px(int points) const override { return points * 4 / 3; }
    int get_default_font_size() const override { return 16; }
    const char* get_default_font_name() const override { return "sans-serif"; }

    // --- Pictures and shapes
    void load_image(const char* address, const char* base, bool) override;
    void get_image_size(const char* address, const char* base, litehtml::size& size) override;
    void draw_background(litehtml::uint_ptr, const litehtml::background_paint& ground) override;
    void draw_borders(litehtml::uint_ptr, const litehtml::borders& borders, const litehtml::position& box,
                      bool) override;
    void draw_list_marker(litehtml::uint_ptr, const litehtml::list_marker& marker) override;
    void set_clip(const litehtml::position& box, const litehtml::border_radiuses& corners, bool acrossToo,
                  bool downToo) override;
    // cairo_restore needs a cairo_save before it, so set_clip has to save exactly once per call,
    // even for a box that clips nothing.
    void del_clip() override { cairo_restore(on_); }

    // --- The page's surroundings
    void set_base_url(const char* address) override { base_ = resolved(address); }
    void import_css(std::string& text, const std::string& address, std::string& base) override;
    void get_client_rect(litehtml::position& client) const override { client = {0, 0, width_, height_}; }
    void get_media_features(litehtml::media_features& media) const override;
    void get_language(std::string&, std::string&) const override {}
    std::shared_ptr<litehtml::element> create_element(
        const char* tag, const litehtml::string_map&,
        const std::shared_ptr<litehtml::document>& page) override;
    void set_caption(const char*) override {}
    void link(const std::shared_ptr<litehtml::document>&, const litehtml::element::ptr&) override {}
    void on_anchor_click(const char*, const litehtml::element::ptr&) override {}
    void set_cursor(const char*) override {}

private:
    const Pixels* picture(const char* address, const char* base);
    void paintPicture(const Pixels& picture, const litehtml::background_paint& ground);

    // Held by reference, so the library must outlive the paper.
    Library& library_;
    std::string base_;
    int width_, height_;
    cairo_t* on_ = nullptr;
    std::unique_ptr<PangoContext, Unref> texts_;
    // By address. An entry may hold no pixels, which differs from having no entry at all. Entries
    // of a map stay where they are when others are added, so a pointer to one picture survives the
    // loading of the next.
    std::map<std::string, std::optional<Pixels>> pictures_;
    long pixels_ = 0;  // of all pictures
    bool lacksStyle_ = false;
};
