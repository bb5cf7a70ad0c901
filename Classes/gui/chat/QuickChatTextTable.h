#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Node.h"

class TableView;

// Ready-made phrases for the game that is being played, two above each other.
class QuickChatTextTable : public Node {
public:
    void init(std::function<void(const std::string& phrase)> picked);
    void reload();  // it may be another game by now

private:
    std::shared_ptr<TableView> grid_;
};
