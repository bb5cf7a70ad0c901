#pragma once

#include <cstdint>

#include "engine/scene/Label.h"

// An amount of gold. With its counting switched on, a new amount gives it a short pulse and then runs up or
// down from the one that is shown.
class NumberLabelUtil : public Label {
public:
    static std::shared_ptr<NumberLabelUtil> create(std::int64_t number, const std::string& font);

    std::int64_t getNumber() const { return target_; }
    void setNumber(std::int64_t number);
    void setNewNum(double value);                    // what is shown, at once
    void setShortForm(bool on) { shortForm_ = on; }  // 1.5K in place of 1,500
    void onReset();                                  // counts from 0 next time; goes on showing what it does

    bool isEnabledAnimation() const { return counts_; }
    void setEnableAnimation(bool on) { counts_ = on; }
    float getAnimationTime() const { return seconds_; }
    void setAnimationTime(float seconds) { seconds_ = seconds; }
    void setCustomScale(float scale);  // also while it counts

private:
    void runIncrease();
    void increase();

    bool shortForm_ = false;
    bool counts_ = false;
    float seconds_ = 1;
    float rest_ = 1;  // the scale to come back to
    std::int64_t target_ = 0;
    double shown_ = 0;
    double step_ = 0;
    Running pulse_, count_;
};
