#pragma once

#include "engine/scene/ProgressTimer.h"

// Covers the login with the logo and a bar. Between the milestones it is told of, the bar creeps on by
// itself; it never goes back.
class LoadingBarUtil : public Sprite {
public:
    static void progressTo(float percent, double seconds);  // puts it up; when it is up already, nothing
    static void setPercentageProgress(float percent);       // a milestone; with 100 it fades away
    static void close();
    static bool isShown();

    void init();
    float percentage() const { return fill_->percentage(); }

private:
    void reach(float percent);

    std::shared_ptr<ProgressTimer> fill_;
    double creep_ = 0;  // seconds for the way from a milestone to nearly done
};
