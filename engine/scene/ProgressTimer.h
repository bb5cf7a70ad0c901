#pragma once

#include "engine/scene/Action.h"
#include "engine/scene/Sprite.h"

// Shows as much of a picture as its percentage says: sweeping clockwise from the top, or growing as a bar.
//   ring->run(progressFromTo(20, 100, 0));
class ProgressTimer : public Sprite {
public:
    static std::shared_ptr<ProgressTimer> create(const std::string& path) {
        return make<ProgressTimer>(path);
    }

    float percentage() const { return percentage_; }
    void setPercentage(float percentage);
    void setReversed(bool reversed);  // sweeps the other way round
    // A bar that grows from the midpoint, as a part of the size, and along the ways whose rate is 1.
    void setBar(Vec2 midpoint, Vec2 rate);
    void setMidpoint(Vec2 midpoint);  // what a sweeping one turns about

protected:
    void build(Quads& quads, const Affine& place) const override;

private:
    void sweep(Quads& quads, const Quads& whole) const;

    float percentage_ = 0;
    bool reversed_ = false;
    bool bar_ = false;
    Vec2 midpoint_{0.5f, 0.5f};
    Vec2 rate_{1, 1};
};

// Steps for such a node.
IntervalPtr progressTo(double seconds, float percentage);
IntervalPtr progressFromTo(double seconds, float from, float to);
