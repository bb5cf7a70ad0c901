#pragma once

#include <cstdint>
#include <vector>

#include "gui/pokdeng/SideBet.h"
#include "util/OnTopObjectUtil.h"

// What a hand has brought the player in all, from each side bet, and from his bet against the banker.
class FinishPokdengView : public OnTopObjectUtil {
public:
    static constexpr int shownTag = 456;

    void init(const std::string& name, std::int64_t total, const std::vector<SideBet>& sideBets);
};
