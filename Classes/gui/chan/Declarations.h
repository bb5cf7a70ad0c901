#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"
#include "rules/Chan.h"

// The board along the left edge on which a winner chooses what he declares. Hidden until it is opened.
class Declarations : public Node {
public:
    void init(std::function<void(const std::string& text)> changed);  // is told the choice, in words

    void open();                   // with nothing chosen
    rules::chan::Declared take();  // and nothing is chosen any more

private:
    void addButton(int declaration, int index, Size board);
    std::string text() const;

    std::function<void(const std::string&)> changed_;
    rules::chan::Declared chosen_;
};
