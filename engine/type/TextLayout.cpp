/*
 * Breaks a text into lines and places its letters, with y running up from the lower edge. Breaking
 * comes first and gives each line its range of codes and its width, from which placing works out
 * the size, the inks and a pen position for every code and for the end. Finding the code at a
 * point uses these pens alone.
 */
#include "engine/type/TextLayout.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/Utf8.h"

namespace {

// Thai and Lao vowels that are written before their consonant and stay with it.
bool leadsOn(char32_t code) {
    return (code >= 0xe40 && code <= 0xe44) || (code >= 0xec0 && code <= 0xec4);
}

// The part of the spare room that goes before the text.
float share(Align align) {
    return align == Align::Left ? 0 : align == Align::Center ? 0.5f : 1;
}

float share(VerticalAlign align) {
    return align == VerticalAlign::Top ? 0 : align == VerticalAlign::Middle ? 0.5f : 1;
}

}  // namespace

TextLayout::TextLayout(std::u32string text, Font& font, const Style& style)
    : text_(std::move(text)), lineHeight_(font.lineHeight()) {
    // A box with a width decides over wrapWidth; if neither is above 0, only line feeds break. An
    // empty text gets no lines at all.
    if (!text_.empty())
        breakLines(font, style.box.width > 0 ? style.box.width : style.wrapWidth, style.spacing);
    place(font, style);
}

void TextLayout::breakLines(Font& font, float width, float spacing) {
    Line line{0, 0, 0};
    // Equal to line.begin as long as the line has no blank to break at.
    std::size_t gap = 0;  // after the last blank of the line
    float beforeGap = 0;  // the line's width without that blank
    float afterGap = 0;
    std::size_t length = 0;
    for (std::size_t at = 0; at < text_.size(); at += length) {
        length = utf8::letterLength(text_, at);
        if (text_[at] == '\n') {
            line.end = at;
            lines_.push_back(line);
            // The line feed belongs to neither line. After a final one an empty line remains,
            // which the end of the loop adds.
            line = {at + 1, at + 1, 0};
            gap = line.begin;
            continue;
        }
        const bool blank = text_[at] == ' ';
        float advance = font.letter({&text_[at], length}).advance;
        if (at > line.begin) advance += spacing + font.kerning(text_[at - 1], text_[at]);
        // Blanks never wrap but hang over the edge. The first letter of a line stays even when it
        // is too wide, so no line is left without a letter.
        if (width > 0 && !blank && at > line.begin && line.width + advance > width) {
            if (gap > line.begin) {
                // At width 100 with letters and blanks of 20, aaa bbb breaks at the second b: the
                // first line ends after the blank with width 60, and the new one begins with the
                // 20 of the first b.
                lines_.push_back({line.begin, gap, beforeGap});
                line = {gap, gap, line.width - afterGap};
            } else {  // a word longer than a line
                std::size_t cut = at;
                float rest = 0;
                // The vowel moves to the new line with its consonant, unless it is all that the
                // line has.
                if (leadsOn(text_[at - 1]) && at - 1 > line.begin) {
                    --cut;
                    rest = font.letter({&text_[cut], 1}).advance;
                }
                lines_.push_back({line.begin, cut, line.width - rest});
                line = {cut, cut, rest};
            }
            gap = line.begin;
        }
        // Only the first blank of a run sets this, so none of the run counts in the width of a
        // line broken there.
        if (blank && (at == line.begin || text_[at - 1] != ' ')) beforeGap = line.width;
        line.width += advance;
        if (blank) {
            gap = at + 1;
            afterGap = line.width;
        }
    }
    line.end = text_.size();
    lines_.push_back(line);
}

void TextLayout::place(Font& font, const Style& style) {
    for (const Line& line : lines_) size_.width = std::max(size_.width, line.width);
    size_.height = lineHeight_ * static_cast<float>(lines_.size());
    const float height = size_.height;
    if (style.box != Size{}) size_ = style.box;

    pens_.resize(text_.size() + 1);
    // In a box 100 high, two lines of 30 in the middle leave 40: the first has its top at 80, the
    // second at 50.
    const float highest = size_.height - std::floor((size_.height - height) * share(style.vertical));
    float top = highest;
    for (const Line& line : lines_) {
        // Whole units keep the letters sharp.
        Vec2 pen{std::floor((size_.width - line.width) * share(style.align)), top - lineHeight_};
        // A line that leaves the box by a unit or more is not drawn, but its pens are still set,
        // so codeAt() knows it.
        const bool fits = style.box == Size{} || (pen.y > -1 && top < size_.height + 1);
        std::size_t length = 0;
        for (std::size_t at = line.begin; at < line.end; at += length) {
            length = utf8::letterLength(text_, at);
            if (at > line.begin) pen.x += style.spacing + font.kerning(text_[at - 1], text_[at]);
            const DrawnLetter& letter = font.letter({&text_[at], length});
            // A copy, since the font keeps the letter for later use.
            for (DrawnLetter::Ink ink : letter.inks) {
                ink.box.x += pen.x;
                // The ink is measured down from the top of the line, the layout upwards: with top
                // 80, y 10 and height 28 its lower edge is at 42.
                ink.box.y = top - ink.box.y - ink.box.height;
                if (fits) inks_.push_back(std::move(ink));
            }
            pens_[at] = pen;
            pen.x += letter.advance;
            for (std::size_t mark = at + 1; mark < at + length; ++mark) pens_[mark] = pen;
        }
        // After a wrap this is also the next line's first code, whose pen then replaces it. At a
        // line feed or the end of the text it stays.
        pens_[line.end] = pen;
        top -= lineHeight_;
    }
    if (lines_.empty()) pens_[0] = {std::floor(size_.width * share(style.align)), highest - lineHeight_};
}

std::size_t TextLayout::codeAt(Vec2 point) const {
    std::size_t best = 0;
    const auto distance = [&](std::size_t code) {
        const Vec2 pen = pens_[code];
        // 0 within the line, 1 or more above or below it. The large factor makes the nearest line
        // win before the distance along it counts.
        const float lines = std::abs(std::floor((point.y - pen.y) / lineHeight_));
        return lines * 1e5f + std::abs(point.x - pen.x);
    };
    for (std::size_t code = 1; code < pens_.size(); ++code)
        if (distance(code) < distance(best) && !(code < text_.size() && utf8::isMark(text_[code])))
            best = code;
    return best;
}
