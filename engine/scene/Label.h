#pragma once

#include <string>
#include <vector>

#include "engine/drawing/Canvas.h"
#include "engine/scene/Node.h"
#include "engine/type/TextLayout.h"

// Text in a bitmap font ("fonts/normal_40.fnt", which has its own size) or a TrueType font at a size. The
// content size is right at once after every change.
class Label : public Node {
public:
    static std::shared_ptr<Label> create(const std::string& text, const std::string& font, float size = 0) {
        return make<Label>(text, font, size);
    }
    Label() { setAnchor(0.5f, 0.5f); }
    void init(const std::string& text, const std::string& font, float size = 0);

    const std::string& text() const { return text_; }
    virtual void setText(const std::string& text);
    void setFont(const std::string& font, float size = 0);
    void setWrapWidth(float width);  // in units of the label, before its scale; 0: only at line breaks
    void setAlign(Align align);      // of lines shorter than the longest one, or than the box
    void setSpacing(float more);     // between its letters
    // A fixed box that the text stands in; lines that do not fit are not drawn. {0, 0}: as large as the text.
    void setBox(Size box, VerticalAlign align = VerticalAlign::Top);
    int lines() const { return layout_.lines(); }
    const TextLayout& layout() const { return layout_; }
    float lineHeight() const { return font_->lineHeight(); }

protected:
    void draw(Canvas& canvas) override;

private:
    void layOut();

    std::string text_;
    std::shared_ptr<Font> font_;
    TextLayout::Style style_;
    TextLayout layout_;
    struct Run {  // of inks with one texture
        std::shared_ptr<const Texture> texture;
        std::size_t end;
        Quads quads;  // as last drawn
    };
    std::vector<Run> runs_;
    unsigned drawn_ = 0;
};

// Stands for all that can be read in a branch: another number when that changes.
std::size_t wording(const Node& branch);
