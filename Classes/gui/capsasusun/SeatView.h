#pragma once

#include <cstdint>
#include <vector>

#include "gui/table/seat/SeatView.h"

// A round picture over name and gold, of one size in every window. It is faint while he is not ready. What a
// hand has brought or cost flies between him and the middle of the table, as a heap of chips.
class CapsaSusunPlayerView : public SeatView {
public:
    void init();

    void setMoney(std::int64_t amount) override;  // a win that is on its way shows when it arrives
    void setStar(int vipLevel) override;
    void setDimmed(bool dimmed) override;

    void createMoneyEffect(std::int64_t change, std::int64_t stake);
    // The chips of a heap, the largest first. Less than ten is no chip.
    static std::vector<std::int64_t> heapOf(std::int64_t amount, std::int64_t stake);
    static std::string chipPicture(std::int64_t value);

private:
    void placeBubble(Node& layer, TipUtil& bubble, float textWidth) const override;
    void updateMoney(std::int64_t change);

    std::shared_ptr<Sprite> vipFrame_, vipBadge_, coin_;
    bool awaitsHeap_ = false;
};
