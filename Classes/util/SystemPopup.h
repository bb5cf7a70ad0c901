#pragma once

#include <string>

#include "engine/Node.h"

// A short text in a bubble in the middle of the window, for a few seconds. A new one replaces the old.
class SystemPopup : public Node {
public:
    static constexpr int shownTag = 0;
    static constexpr int shownZ = 50;

    static void showWithContent(const std::string& text);
    static void remove();

    const std::string& text() const { return text_; }

private:
    std::string text_;
};
