#pragma once

#include <string>
#include <vector>

#include "engine/type/Font.h"

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

// Where each letter of a text stands. Positions run from the lower left corner of the whole, y up.
class TextLayout {
public:
    struct Style {
        float wrapWidth = 0;  // 0: lines end only where the text says so
        Align align = Align::Left;
        Size box;  // {0, 0}: as large as the text
        VerticalAlign vertical = VerticalAlign::Top;
        float spacing = 0;  // more room between letters
    };
    TextLayout() = default;
    TextLayout(std::u32string text, Font& font, const Style& style);

    Size size() const { return size_; }
    int lines() const { return static_cast<int>(lines_.size()); }
    const std::vector<DrawnLetter::Ink>& inks() const { return inks_; }

    // Between the codes of the text, for a caret: the foot of the line there, and what lies next to a point.
    Vec2 penBefore(std::size_t code) const { return pens_[code]; }
    std::size_t codeAt(Vec2 point) const;

private:
    struct Line {
        std::size_t begin, end;
        float width;
    };
    void breakLines(Font& font, float width, float spacing);
    void place(Font& font, const Style& style);

    std::u32string text_;
    std::vector<Line> lines_;
    std::vector<DrawnLetter::Ink> inks_;
    std::vector<Vec2> pens_;
    Size size_;
    float lineHeight_ = 0;
};
