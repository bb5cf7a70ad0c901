#pragma once

#include <memory>

#include "engine/scene/Node.h"

// The hall's earlier top bar: a plate with four buttons that do nothing. Nothing opens it.
class TopPanel : public Node {
public:
    static std::shared_ptr<TopPanel> create() { return make<TopPanel>(); }
    void init();
};
