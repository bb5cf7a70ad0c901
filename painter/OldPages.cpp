#include "painter/OldPages.h"

#include <algorithm>
#include <cctype>
#include <string>
#include <string_view>

using litehtml::element;

namespace {

// Browsers take "003300" for "#003300".
std::string color(std::string value) {
    litehtml::trim(value);
    const bool bare = value.size() == 6 &&
                      std::ranges::all_of(value, [](unsigned char c) { return std::isxdigit(c) != 0; });
    return bare ? '#' + value : value;
}

// Styles that an element hands to those within it.
struct Inner {
    std::string links, cells;
};

void addLooks(const element::ptr& of, Inner inner) {
    const std::string_view tag = of->get_tagName();
    if (tag == "a" && of->get_attr("href")) of->add_style(inner.links, "");
    if (tag == "td" || tag == "th") of->add_style(inner.cells, "");
    if (tag == "table") inner.cells.clear();

    std::string own;
    const struct {
        const char *attribute, *property;
        std::string& style;
    } colors[]{{"bgcolor", "background-color", own},
               {"text", "color", own},
               {"color", "color", own},
               {"color", "border-color", own},  // of a line
               {"link", "color", inner.links},
               {"bordercolor", "border-color", inner.cells}};
    for (const auto& [attribute, property, style] : colors)
        if (const char* const value = of->get_attr(attribute))
            style += std::string(property) + ": " + color(value) + ';';
    if (const char* const picture = of->get_attr("background"))
        own += "background-image: url('" + std::string(picture) + "');";
    if (const char* const width = of->get_attr("cellpadding"))
        inner.cells += "padding: " + std::string(width) + "px;";
    if (!own.empty()) of->add_style(own, "");

    const int children = static_cast<int>(of->get_children_count());
    for (int i = 0; i < children; ++i) addLooks(of->get_child(i), inner);
}

// Follows the texts of one block.
class Lines {
public:
    void read(const element::ptr& of) {
        const int children = static_cast<int>(of->get_children_count());
        for (int i = 0; i < children; ++i) add(of->get_child(i));
    }
    void end() {
        if (break_) set(*break_, "display: none");
        break_ = nullptr;
        written_ = false;
    }

private:
    static void set(element& lineBreak, const std::string& style) {
        lineBreak.add_style(style, "");
        lineBreak.parse_styles(true);
    }

    void add(const element::ptr& next) {
        const litehtml::style_display display = next->get_display();
        if (display == litehtml::display_none || next->is_white_space()) return;
        if (std::string_view(next->get_tagName()) == "br") {
            const bool ends = written_;
            end();
            if (next->get_attr("clear"))
                set(*next, "display: block; clear: both");
            else if (ends)
                break_ = next;
            else
                set(*next, "display: block; height: " + std::to_string(next->line_height()) + "px");
        } else if (next->get_float() != litehtml::float_none || !next->in_normal_flow()) {
            Lines().readWhole(next);
        } else if (display == litehtml::display_inline) {
            read(next);
        } else if (display == litehtml::display_inline_text || display == litehtml::display_inline_block ||
                   display == litehtml::display_inline_table) {
            Lines().readWhole(next);
            break_ = nullptr;  // it stays
            written_ = true;
        } else {
            end();
            readWhole(next);
        }
    }
    void readWhole(const element::ptr& block) {
        read(block);
        end();
    }

    element::ptr break_;    // the last one, while nothing has come behind it
    bool written_ = false;  // the line has something on it
};

}  // namespace

void OldRoot::parse_attributes() {
    html_tag::parse_attributes();
    addLooks(shared_from_this(), {});
}

void endLines(const element::ptr& page) {
    Lines lines;
    lines.read(page);
    lines.end();
}
