#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

// The pot in ten digits, leading zeros and all. From the first digit that changes, all but the zeros pulse.
class PotCounter : public Sprite {
public:
    void init();
    void show(std::int64_t pot);

    const auto& digits() const { return digits_; }

private:
    std::array<std::shared_ptr<Label>, 10> digits_;
};
