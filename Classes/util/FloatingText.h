#pragma once

#include <string>

#include "engine/scene/Node.h"

// A line that runs from right to left through a strip, which whoever shows it clips.
class FloatingText : public Node {
public:
    static std::shared_ptr<FloatingText> create(const std::string& text, float width);  // once
    // For ever: two faint copies that follow each other.
    static std::shared_ptr<FloatingText> createTextGopY(const std::string& text, float width);

    static double calculateTime(const std::string& text);  // seconds to cross the notice bar
    static double calculateTime(float labelWidth);
};
