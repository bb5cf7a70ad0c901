#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Label.h"

// Choices on a strip that slides between two arrows; the chosen one stands in the middle, which is the node's
// origin, and the others fade with their distance.
class GuessSelector : public Node {
public:
    void init(const std::vector<std::string>& choices, std::function<void(int index)> onChoose);
    void choose(int index, double seconds = 0);  // nothing beyond the ends

private:
    void addArrow(int step, float windowWidth);

    std::function<void(int)> onChoose_;
    std::shared_ptr<Node> strip_;
    std::vector<std::shared_ptr<Label>> labels_;
    int chosen_ = 0;
};
