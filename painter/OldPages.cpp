/*
 * Changes styles in litehtml's element tree, in two rounds. While the document is built, OldRoot
 * walks down from the root and turns attributes such as bgcolor or cellpadding into style
 * declarations. Later, before the layout, unstick and endLines go through the finished tree and
 * change single elements through setStyle. Lines remembers whether the current line has something
 * on it and which break has had nothing behind it so far.
 */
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
    // Six hex digits get the sign; "red" and "#003300" stay as they are.
    return bare ? '#' + value : value;
}

// Styles that an element hands to those within it.
struct Inner {
    std::string links, cells;
};

// inner comes by value: what a table or the body adds reaches those within it, not its siblings.
// An element takes its own share before its attributes change inner.
void addLooks(const element::ptr& of, Inner inner) {
    const std::string_view tag = of->get_tagName();
    if (tag == "a" && of->get_attr("href")) of->add_style(inner.links, "");
    if (tag == "td" || tag == "th") of->add_style(inner.cells, "");
    if (tag == "table") {
        const char* const border = of->get_attr("border");
        // Set anew for each table, so that one inside a cell doesn't take over the outer one's
        // lines.
        inner.cells = border && std::string_view(border) != "0" ? "border: 1px solid #808890;" : "";
    }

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
    // style refers to own or to a part of inner, so one loop fills both the element's style and
    // what goes to its children.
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

void setStyle(element& of, const std::string& style) {
    of.add_style(style, "");
    // The element's styles have been worked out by now; they have to be parsed again for the new
    // declaration to count.
    of.parse_styles(true);
}

// Follows the texts of one block.
class Lines {
public:
    void read(const element::ptr& of) {
        const int children = static_cast<int>(of->get_children_count());
        for (int i = 0; i < children; ++i) add(of->get_child(i));
    }
    void end() {
        // The end of the block ends the line anyway, so a break just before it would be one too
        // many.
        if (break_) setStyle(*break_, "display: none");
        break_ = nullptr;
        written_ = false;
    }

private:
    void add(const element::ptr& next) {
        const litehtml::style_display display = next->get_display();
        if (display == litehtml::display_none || next->is_white_space()) return;
        if (std::string_view(next->get_tagName()) == "br") {
            // Read before end() clears it. With A, br, br, B the first break is kept in break_,
            // then hidden by the second, which finds nothing written and becomes a block one line
            // high: A, an empty line, B.
            const bool ends = written_;
            end();
            if (next->get_attr("clear"))
                setStyle(*next, "display: block; clear: both");
            else if (ends)
                break_ = next;
            else
                setStyle(*next, "display: block; height: " + std::to_string(next->line_height()) + "px");
        } else if (next->get_float() != litehtml::float_none || !next->in_normal_flow()) {
            // It stands outside the line, so its contents get their own Lines and leave this one's
            // state alone.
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

void unstick(const element::ptr& page) {
    // The end is compared because there are prefixed forms too, such as -webkit-sticky.
    const char* const position = page->get_style_property("position", false);  // a text has none
    if (position && std::string_view(position).ends_with("sticky"))
        setStyle(*page, "position: static !important");
    const int children = static_cast<int>(page->get_children_count());
    for (int i = 0; i < children; ++i) unstick(page->get_child(i));
}

void endLines(const element::ptr& page) {
    Lines lines;
    lines.read(page);
    lines.end();
}
