/*
 * Lays out a web page through litehtml and paints it strip by strip. The constructor does all the
 * reading: it turns the bytes into UTF-8, builds the document, adjusts its tree, lays it out,
 * fixes the scale and then gathers the links, the names and whether there is anything to see.
 * These are kept in pixels of the finished picture, while litehtml and Paper count in page units;
 * scale_ leads from one to the other.
 */
#include "painter/Page.h"

#include <algorithm>
#include <cmath>

#include "painter/DefaultStyle.h"
#include "painter/OldPages.h"

namespace {

constexpr double zoom = 1.5;  // pages are made for screens that are held closer
constexpr int widest = 4;     // times the view: beyond that nothing could be read any more

// Old pages come in the alphabet of their country.
std::string toUtf8(const std::string& bytes) {
    if (g_utf8_validate(bytes.data(), static_cast<gssize>(bytes.size()), nullptr)) return bytes;
    constexpr std::string_view key = "charset=";
    std::string alphabet = "windows-1252";
    // Blanks and quotes before the name are skipped and the next one ends it:
    // charset="windows-874" gives windows-874.
    if (std::size_t at = bytes.find(key); at != bytes.npos)
        if (at = bytes.find_first_not_of("\"' ", at + key.size()); at != bytes.npos)
            alphabet = bytes.substr(at, bytes.find_first_of("\"' ;/>", at) - at);
    char* text = g_convert_with_fallback(bytes.data(), static_cast<gssize>(bytes.size()), "UTF-8",
                                         alphabet.c_str(), "?", nullptr, nullptr, nullptr);
    // An alphabet that isn't known gives null; then the invalid bytes are replaced, so that
    // litehtml gets valid text all the same.
    if (!text) text = g_utf8_make_valid(bytes.data(), static_cast<gssize>(bytes.size()));
    std::string converted = text;
    g_free(text);
    return converted;
}

}  // namespace

Page::Page(Library& library, const Library::File& file, int width, int height)
    : address_(file.address.substr(0, file.address.find('#'))),
      width_(width),
      viewHeight_(height),
      paper_(library, address_, static_cast<int>(width / zoom), static_cast<int>(height / zoom)) {
    style_.load_master_stylesheet(defaultStyle);
    // It keeps pointers to paper_ and style_, which are declared before it and so are destroyed
    // after it.
    document_ = litehtml::document::createFromUTF8(toUtf8(file.body).c_str(), &paper_, &style_);
    unstick(document_->root());
    endLines(document_->root());
    int room = static_cast<int>(width / zoom);
    document_->render(room);
    // A view of 1200 pixels has room for 800 units, at a scale of 1.5. A page that needs 1000 is
    // laid out again with 1000 and scaled by 1.2; none gets more than 3200.
    if (document_->width() > room) {
        // Wide tables set the measure, and the texts around them use it.
        room = std::min(document_->width(), widest * room);
        document_->render(room);
    }
    scale_ = static_cast<double>(width) / room;
    // Needs the layout and scale_, and fills names_, which placeOf needs below.
    read(document_->root(), 0, 0, "");
    std::ranges::stable_sort(links_, {}, [](const Link& link) { return 1L * link.width * link.height; });
    // A link to this page without a # keeps -1, like one to another page; one with an unknown name
    // leads to the top.
    for (Link& link : links_)
        if (const std::size_t name = link.address.find('#'); link.address.substr(0, name) == address_)
            link.place = name == std::string::npos ? -1 : placeOf(link.address.substr(name + 1));
}

int Page::height() const {
    return static_cast<int>(std::clamp(std::ceil(document_->height() * scale_), viewHeight_ * 1., 1e9));
}

int Page::placeOf(const std::string& name) const {
    const auto place = names_.find(name);
    return place == names_.end() ? 0 : place->second;
}

// Positions are relative to the parent, so x and y add up on the way down. link is the address
// from the nearest a with an href above. Where several elements bear one name, the first keeps it.
// An invisible element is still walked through, as its children may be visible.
void Page::read(const litehtml::element::ptr& element, int x, int y, const std::string& link) {
    const litehtml::position& box = element->get_position();
    x += box.x;
    y += box.y;
    for (const char* const key : {"id", "name"})
        if (const char* const name = element->get_attr(key)) names_.try_emplace(name, pixels(y));
    const char* const address =
        std::string_view(element->get_tagName()) == "a" ? element->get_attr("href") : nullptr;
    const std::string target = address ? paper_.resolved(address) : link;
    if (element->is_visible()) {
        const bool word = element->get_display() == litehtml::display_inline_text;
        const bool seen =
            word ? !element->is_white_space() : element->is_replaced() || element->get_background(true);
        blank_ = blank_ && (!seen || box.empty());
        if (!word && !target.empty()) addLink(*element, x, y, target);
    }
    const int children = static_cast<int>(element->get_children_count());
    for (int i = 0; i < children; ++i) read(element->get_child(i), x, y, target);
}

// All of it can be pressed, as far as its ground reaches: a link may be drawn as a button.
void Page::addLink(litehtml::element& element, int x, int y, const std::string& target) {
    litehtml::position::vector parts;
    // An inline link has a box for each line it runs over; any other has one, its content grown by
    // padding and border.
    if (element.get_display() == litehtml::display_inline) {
        element.get_inline_boxes(parts);
    } else {
        litehtml::position ground(0, 0, element.get_position().width, element.get_position().height);
        ground += element.get_paddings();
        ground += element.get_borders();
        parts.push_back(ground);
    }
    for (const litehtml::position& part : parts) {
        const Link next{
            pixels(x + part.x), pixels(y + part.y), pixels(part.width), pixels(part.height), -1, target};
        const auto within = [&next](const Link& other) {
            return other.address == next.address && other.x <= next.x && other.y <= next.y &&
                   other.x + other.width >= next.x + next.width &&
                   other.y + other.height >= next.y + next.height;
        };
        // Only the last link is compared: a picture inside a button just added is covered by it
        // and adds nothing, while one that sticks out gets its own.
        if (!part.empty() && (links_.empty() || !within(links_.back()))) links_.push_back(next);
    }
}

int Page::pixels(int units) const {
    return static_cast<int>(std::lround(units * scale_));
}

// strip must be above 0. The next strip overwrites the pixels, so take has to be done with them
// when it returns.
void Page::paint(int strip, const std::function<void(const std::uint32_t* pixels, std::size_t count)>& take) {
    const int whole = height();
    cairo_surface_t* const surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width_, strip);
    for (int top = 0; top < whole; top += strip) {
        cairo_t* const on = cairo_create(surface);
        cairo_set_source_rgb(on, 1, 1, 1);
        cairo_paint(on);
        cairo_translate(on, 0, -top);
        cairo_scale(on, scale_, scale_);
        paper_.paintOn(on);
        // In page units, and a little larger than the strip so that rounding cuts nothing off: at
        // scale 1.5 the strip from 1000 to 2000 needs 666.7 to 1333.3 and asks for 665 to 1334.
        const litehtml::position part(0, static_cast<int>(top / scale_) - 1,
                                      static_cast<int>(width_ / scale_) + 1,
                                      static_cast<int>(strip / scale_) + 3);
        document_->draw(0, 0, 0, &part);
        cairo_destroy(on);
        cairo_surface_flush(surface);
        // The last strip may be shorter: 2500 rows in strips of 1000 give 1000, 1000 and 500.
        take(reinterpret_cast<const std::uint32_t*>(cairo_image_surface_get_data(surface)),
             static_cast<std::size_t>(width_) * static_cast<std::size_t>(std::min(strip, whole - top)));
    }
    cairo_surface_destroy(surface);
}
