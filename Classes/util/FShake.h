#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Action.h"

// Shakes a node about where it is, also while something else moves it. When it ends, for whatever reason,
// only the shaking is gone.
class FShake : public Interval {
public:
    static IntervalPtr actionWithDuration(double seconds, float strength) {
        return actionWithDuration(seconds, strength, strength);
    }
    static IntervalPtr actionWithDuration(double seconds, float x, float y) {
        return std::make_shared<FShake>(seconds, x, y);
    }
    FShake(double seconds, float x, float y) : Interval(seconds), strength_{x, y} {}

protected:
    void update(float done) override;
    void stopped() override { moveBy({}); }

private:
    void moveBy(Vec2 offset);

    const Vec2 strength_;
    Vec2 offset_;  // that the node has from us just now
};
