#pragma once

#include <string>

#include "engine/Node.h"

// The notice bar: a line that runs across the top of hall and lobby, once or again and again.
class SystemMessage : public Node {
public:
    static void setData(const std::string& text, bool repeat);
    static void hide();

    const std::string& text() const { return text_; }
    bool repeats() const { return repeats_; }

private:
    std::string text_;
    bool repeats_ = false;
};
