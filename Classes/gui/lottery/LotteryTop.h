#pragma once

#include <memory>

#include "engine/scene/Node.h"
#include "util/Json.h"

class RowList;

// Who has won of late, how much and when.
class LotteryTop : public Node {
public:
    void init();
    void reload(const json::Value& winners);

private:
    std::shared_ptr<RowList> list_;
};
