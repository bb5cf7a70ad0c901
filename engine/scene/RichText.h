#pragma once

#include <string>
#include <vector>

#include "engine/scene/Label.h"

// Pieces of text, each in its own colour and font, that run on in one line until a new one is asked for.
// They are seen as one thing: its tint and opacity reach them all.
class RichText : public Node {
public:
    static std::shared_ptr<RichText> create() { return make<RichText>(); }
    void init();

    void setFont(const std::string& font, float size = 0);  // of the pieces added from now on
    void addText(const std::string& text, Color color);
    void newLine();
    void append(const RichText& other);
    void clear();
    int pieces() const { return static_cast<int>(pieces_.size()); }

private:
    struct Piece {
        std::string text;
        Color color;
        std::string font;
        float size;
    };
    void layOut();

    std::vector<Piece> pieces_;
    std::string font_;
    float fontSize_ = 0;
};
