#pragma once

#include <memory>
#include <string>

#include "engine/scene/Label.h"

// A board with a red title that jumps into the lower right corner. No screen opens it.
class PhomPopup : public Node {
public:
    void init();  // in the middle of the window

    void appear();
    void disappear();
    void setTitlePopup(const std::string& text);

private:
    std::shared_ptr<Node> inner_, board_;
    std::shared_ptr<Label> title_;
};
