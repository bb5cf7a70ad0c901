/*
 * Lays text out anew whenever its words, font or style change, takes its size from the result, and
 * turns the laid out letters into quads when drawn. The quads are kept until the look has another
 * version.
 */
#include "engine/Label.h"

#include "engine/Utf8.h"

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

void Label::setBox(Size box, VerticalAlign align) {
    style_.box = box;
    style_.vertical = align;
    layOut();
}

void Label::layOut() {
    layout_ = TextLayout(utf8::decode(text_), *font_, style_);
    setSize(layout_.size());
}

void Label::draw(Canvas& canvas) {
    if (drawn_ != look().version) {
        runs_.clear();
        for (const DrawnLetter::Ink& ink : layout_.inks()) {
            // Only neighbours share a run, which keeps the drawing order: letters with textures A,
            // A, B, A give three runs.
            if (runs_.empty() || runs_.back().first != ink.texture) runs_.push_back({ink.texture, {}});
            addQuad(runs_.back().second, look().place, ink.box, ink.part, look().color);
        }
        drawn_ = look().version;
    }
    for (const auto& [texture, quads] : runs_) canvas.quads(quads, *texture);
}
