#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Node.h"

class CheckBox;
class EditBox;

// The form that sends one of six amounts to another player. Whether the gold is there, and what the fee takes
// of it, is for the server to say.
class NodeTransferMoney : public Node {
public:
    void init();

private:
    struct Choice {
        std::shared_ptr<CheckBox> box;
        int amount;
    };

    void addChoice(int amount, Vec2 at);
    void onClickOk();

    std::shared_ptr<EditBox> recipient_;
    std::vector<Choice> choices_;
};
