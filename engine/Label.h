#pragma once

#include <string>

#include "engine/Node.h"

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

// Text in a bitmap font ("fonts/normal_40.fnt", which has its own size) or a TrueType font at a size. The
// content size is right at once after every change.
class Label : public Node {
public:
    static std::shared_ptr<Label> create(const std::string& text, const std::string& font, float size = 0) {
        return make<Label>(text, font, size);
    }
    Label();
    ~Label() override;
    void init(const std::string& text, const std::string& font, float size = 0);

    const std::string& text() const;
    virtual void setText(const std::string& text);
    void setFont(const std::string& font, float size = 0);
    void setWrapWidth(float width);  // in units of the label, before its scale; 0: only at line breaks
    void setAlign(Align align);      // of lines shorter than the longest one, or than the box
    // A fixed box that the text stands in; lines that do not fit are not drawn. {0, 0}: as large as the text.
    void setBox(Size box, VerticalAlign align = VerticalAlign::Top);
    int lines() const;

protected:
    void draw(Canvas& canvas) override;

private:
    struct Text;
    std::unique_ptr<Text> text_;
};
