#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

constexpr Color markedYellow{255, 242, 0};  // what matters on the football's pages

// Texts side by side as one node, whose middle is its anchor: it can be centred and shrunk as a whole.
class TextLine : public Node {
public:
    struct Part {
        std::string text;
        bool marked = false;
        const char* font = "fonts/normal_40.fnt";
    };
    void init(const std::vector<Part>& parts, float gap);
};

// "A - B", of teams or of their goals; smaller than the scale when it would be too wide.
std::shared_ptr<TextLine> teamsLine(const TextLine::Part& a, const TextLine::Part& b, float scale,
                                    float width);
