#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "rules/Betting.h"

struct TagLook {
    float fontSize = 27;
    int chipRightFrom = 5;  // counted round the table from the own seat
};

// A seat's bet: the amount on a plate, whose chip tells what he did last.
class BetTag : public Node {
public:
    void init(const TagLook& look, int slot);

    void setAmount(std::int64_t amount);  // in short
    void setText(const std::string& text);
    void setMark(rules::Mark mark);

    const Label& label() const { return *label_; }
    const Sprite& plate() const { return *plate_; }

private:
    std::shared_ptr<Sprite> plate_;
    std::shared_ptr<Label> label_;
    bool chipRight_ = false;
};
