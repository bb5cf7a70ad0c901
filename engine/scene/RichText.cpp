/*
 * Keeps the pieces as they were given and makes labels from them, which are the node's children.
 * Every change to the pieces goes through layOut, which throws all children away and builds them
 * anew, so neither a label nor any other child outlasts the next change.
 */
#include "engine/scene/RichText.h"

#include <algorithm>

void RichText::init() {
    setAnchor(0.5f, 0.5f);
    setPassesColor(true);
    setPassesOpacity(true);
}

void RichText::setFont(const std::string& font, float size) {
    font_ = font;
    fontSize_ = size;
}

void RichText::addText(const std::string& text, Color color) {
    pieces_.push_back({text, color, font_, fontSize_});
    layOut();
}

void RichText::newLine() {
    // layOut looks for a piece that is exactly this text; its colour and font go unused, but it
    // counts in pieces().
    addText("\n", Color::white);
}

void RichText::append(const RichText& other) {
    const auto pieces = other.pieces_;  // it may be this one
    pieces_.insert(pieces_.end(), pieces.begin(), pieces.end());
    layOut();
}

void RichText::clear() {
    pieces_.clear();
    layOut();
}

void RichText::layOut() {
    removeAll();
    struct Line {
        std::vector<std::shared_ptr<Label>> labels;
        Size size;
    };
    std::vector<Line> lines(1);
    Size whole;
    for (const Piece& piece : pieces_) {
        if (piece.text == "\n") {
            lines.emplace_back();
            continue;
        }
        const auto label = Label::create(piece.text, piece.font, piece.size);
        label->setColor(piece.color);
        Line& line = lines.back();
        line.labels.push_back(label);
        // A line is as high as its tallest label, so one without labels has no height and leaves
        // no gap.
        line.size = {line.size.width + label->size().width, std::max(line.size.height, label->size().height)};
    }
    for (const Line& line : lines) {
        whole.width = std::max(whole.width, line.size.width);
        whole.height += line.size.height;
    }
    setSize(whole);
    Vec2 at{0, whole.height};
    for (const Line& line : lines) {
        at = {0, at.y - line.size.height};
        for (const auto& label : line.labels) {
            label->setAnchor(0, 0);
            label->setPosition(at);
            at.x += label->size().width;
            add(label);
        }
    }
}
