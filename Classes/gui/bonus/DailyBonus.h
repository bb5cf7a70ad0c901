#pragma once

#include "gui/bonus/BonusWheel.h"

// The day's wheel between its two ladders, friends and days, and the board that sums it all up.
class DailyBonus : public BonusWheel {
public:
    static std::shared_ptr<DailyBonus> create(const DailyBonusInfo& bonus) { return make<DailyBonus>(bonus); }
    void init(const DailyBonusInfo& bonus);

private:
    Node& face() override { return *face_; }
    float angleOf(std::int64_t prize) const override;
    void showSum(const Result& result) override;

    float addWheel(float scale);  // how wide it is with its ring
    void addHeadings(float wheelWidth);
    void addLadders(const DailyBonusInfo& bonus, float wheelWidth, float scale);
    void addChoices(Node& board);

    std::shared_ptr<Node> face_;
};
