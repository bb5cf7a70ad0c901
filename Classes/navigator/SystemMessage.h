#pragma once

#include <string>

#include "engine/scene/ClipNode.h"

// The notice bar: comes down from the upper edge in hall and lobby, and a line runs through it. Over a table
// it keeps out of sight.
class SystemMessage : public Node {
public:
    // One at a time: a new notice takes the place of the old. Repeated ones stay until they are hidden.
    static void setData(const std::string& text, bool repeat);
    static void hide();
    static void hide(const std::string& text);  // unless another has taken its place

    void init();
    const std::string& text() const { return text_; }

private:
    void show(const std::string& text, bool repeat);
    void scroll();
    void slideOut();

    std::shared_ptr<ClipNode> window_;
    std::shared_ptr<Node> line_;
    std::string text_;
};
