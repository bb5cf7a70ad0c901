#pragma once

#include <algorithm>
#include <functional>
#include <memory>

#include "engine/base/Clock.h"

// Something that a node does over time. Write a new kind by deriving from Interval and overriding update().
class Action {
public:
    virtual ~Action() = default;

    // Takes its start values from the target, at the moment its turn comes; again for each round of a repeat.
    virtual void start(Node& target) = 0;
    // Takes what it needs of the time and leaves the rest. True when it has finished.
    virtual bool advance(Time& time) = 0;
    // It was stopped, or its node left the tree, before it had finished.
    virtual void stop() {}
    // Steps of no length: they run even when the step before them took their node away.
    virtual bool instant() const { return false; }
};
using ActionPtr = std::shared_ptr<Action>;

// A step of a certain length that takes something from a start to an end.
class Interval : public Action {
public:
    // A length below 0, as "what is left of it" may come out, is none.
    explicit Interval(double seconds) : length_(std::max<Time>(0, toTime(seconds))) {}

    void start(Node& target) final;
    bool advance(Time& time) final;
    void stop() final { stopped(); }
    bool instant() const final { return length_ == 0; }

    // How the way is spread over the time; see Easing.h.
    void setCurve(std::function<float(float)> curve) { curve_ = std::move(curve); }

protected:
    virtual void begin() {}               // take start values here
    virtual void update(float done) = 0;  // from 0 to 1; the last call is with exactly 1
    virtual void stopped() {}             // ended before that last call: put things back here

    Node& target() const { return *target_; }

private:
    Node* target_ = nullptr;
    Time length_;
    Time passed_ = 0;
    std::function<float(float)> curve_;
};
using IntervalPtr = std::shared_ptr<Interval>;
