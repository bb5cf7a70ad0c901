#pragma once

#include <cstdint>

#include "gui/pokdeng/LineList.h"

// A list of side bets on a plate. It stands on its middle.
class BienGioiDetail : public Node {
public:
    static std::shared_ptr<BienGioiDetail> create() { return make<BienGioiDetail>(); }
    void init();
    void addData(std::int64_t amount, const std::string& name);

    std::shared_ptr<LineList> lines;
};
