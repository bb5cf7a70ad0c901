#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/widgets/ListView.h"

// The emoticons in a strip across the window.
class ChatItemEmoTable : public ListView {
public:
    void init(std::function<void(const std::string& code)> picked);
    void runEmoActions();  // where the device has strength for it; they stop when the strip leaves the stage

private:
    std::vector<std::shared_ptr<Node>> icons_;
};
