#pragma once

#include "util/Screens.h"

class CheckBox;

// How the day's wheel goes, whatever it looks like: one spin, the server's word on it, the gold, and perhaps
// a word to friends. Nothing below it hears a touch or the back key meanwhile.
class BonusWheel : public DailyWheel {
public:
    void showResult(const Result& result) final;  // counts only while it is awaited

protected:
    void init();
    void spin();  // for the spin button, which is to work once
    std::shared_ptr<CheckBox> shareBox(bool ticked);
    void collect();

    virtual Node& face() = 0;                             // what turns
    virtual float angleOf(std::int64_t prize) const = 0;  // clockwise from the top of the face
    virtual void showSum(const Result& result) = 0;       // the gold is his by now

private:
    void giveUp();

    Running awaiting_;
    std::shared_ptr<CheckBox> share_;
};
