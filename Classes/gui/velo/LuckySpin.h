#pragma once

#include "gui/bonus/BonusWheel.h"

// The Velo edition's wheel of the day, between two arcs of lamps: friends and days.
class LuckySpin : public BonusWheel {
public:
    static std::shared_ptr<LuckySpin> create(const DailyBonusInfo& bonus) { return make<LuckySpin>(bonus); }
    void init(const DailyBonusInfo& bonus);

private:
    Node& face() override { return *face_; }
    float angleOf(std::int64_t prize) const override;
    void showSum(const Result& result) override;

    void addWheel(Node& sheet);
    void addSpinButton(Node& wheel);

    std::shared_ptr<Node> face_;
};
