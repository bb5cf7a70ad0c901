/*
 * Lays text out at once after a change and groups its inks into runs with one texture, each drawn
 * by one call. The setters change a field and go through layOut, which sets the node's size; draw
 * turns the inks into quads when the look has a new version.
 */
#include "engine/scene/Label.h"

#include <functional>

#include "engine/base/Utf8.h"

void Label::init(const std::string& text, const std::string& font, float size) {
    text_ = text;
    setFont(font, size);
}

void Label::setText(const std::string& text) {
    if (text == text_) return;
    text_ = text;
    layOut();
}

void Label::setFont(const std::string& font, float size) {
    font_ = Font::get(font, size);
    layOut();
}

void Label::setWrapWidth(float width) {
    style_.wrapWidth = width;
    layOut();
}

void Label::setAlign(Align align) {
    style_.align = align;
    layOut();
}

void Label::setSpacing(float more) {
    style_.spacing = more;
    layOut();
}

void Label::setBox(Size box, VerticalAlign align) {
    style_.box = box;
    style_.vertical = align;
    layOut();
}

void Label::layOut() {
    layout_ = TextLayout(utf8::decode(text_), *font_, style_);
    // setSize also calls changed(), which makes draw fill the quads of the new runs.
    setSize(layout_.size());
    runs_.clear();
    std::size_t at = 0;
    for (const auto& ink : layout_.inks()) {
        if (runs_.empty() || runs_.back().texture != ink.texture) runs_.push_back({ink.texture, 0, {}});
        // The end is one past the run's last ink: textures A, A, B give runs ending at 2 and 3.
        runs_.back().end = ++at;
    }
}

void Label::draw(Canvas& canvas) {
    if (drawn_ != look().version) {
        drawn_ = look().version;
        std::size_t at = 0;
        for (Run& run : runs_) {
            run.quads.clear();
            for (; at < run.end; ++at) {
                const auto& ink = layout_.inks()[at];
                addQuad(run.quads, look().place, ink.box, ink.part, look().color);
            }
        }
    }
    for (const Run& run : runs_) canvas.quads(run.quads, *run.texture);
}

std::size_t wording(const Node& branch) {
    if (!branch.visible()) return 0;
    const auto* label = dynamic_cast<const Label*>(&branch);
    std::size_t all = label ? std::hash<std::string>()(label->text()) : 0;
    // Multiplying by 31 makes the order of the texts count, not just their set.
    for (const auto& child : branch.children()) all = 31 * all + wording(*child);
    return all;
}
