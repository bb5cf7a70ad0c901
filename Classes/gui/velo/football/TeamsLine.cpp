/*
 * Places labels one after another from the left and makes the node as wide as they are together,
 * so that teamsLine can fit the whole line into a width.
 */
#include "gui/velo/football/TeamsLine.h"

#include "util/LabelUtil.h"

void TextLine::init(const std::vector<Part>& parts, float gap) {
    float x = 0;
    for (const auto& [text, marked, font] : parts) {
        const auto label = addLabel(
            *this, text, {x, 0}, {.scale = 1, .color = marked ? markedYellow : Color::white, .font = font});
        label->setAnchor(0, 0.5f);
        x += label->size().width + gap;
    }
    // Takes the last gap off again: widths 100, 10 and 80 with gap 8 end at x = 214, which leaves
    // 206.
    setSize({x - gap, 0});
    setAnchor(0.5f, 0.5f);
}

std::shared_ptr<TextLine> teamsLine(const TextLine::Part& a, const TextLine::Part& b, float scale,
                                    float width) {
    auto line = make<TextLine>(std::vector{a, {"-", false, a.font}, b}, 8.f);
    scaleToFit(*line, scale, width);
    return line;
}
