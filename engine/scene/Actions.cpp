/*
 * Builds the steps that nodes run, from moves and fades to steps that hold other steps. The
 * functions at the end wrap their arguments in the classes above, and what depends on the node is
 * read when the step begins. Time goes through advance() by reference: a step takes its share, and
 * a sequence or repeat passes the rest on within the same frame. Once stopped, a sequence starts
 * no further step unless it is instant, and a repeat starts no further round, until start() resets
 * them.
 */
#include "engine/scene/Actions.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Node.h"

namespace {

// Positions are shared: another move, or code, may have moved the node since this one last did. What it finds
// moved stays moved.
class Move : public Interval {
public:
    enum Kind { Absolute, Relative };
    Move(double seconds, Kind kind, Vec2 to, float height = 0, int jumps = 1)
        : Interval(seconds), kind_(kind), to_(to), height_(height), jumps_(static_cast<float>(jumps)) {}

protected:
    void begin() override {
        from_ = last_ = target().position();
        end_ = kind_ == Absolute ? to_ : from_ + to_;
        // Takes the node over from an earlier absolute move. That one still uses up its time, but
        // its update() returns before it writes.
        if (kind_ == Absolute) target().setMover(this);
    }
    void update(float done) override {
        if (kind_ == Absolute && target().mover() != this) return;
        // Whatever others did to the position since last_ shifts the whole path: on the way from 0
        // to 10, a push of 3 makes it 3 to 13. This is how moves side by side add up.
        const Vec2 moved = target().position() - last_;
        if (moved != Vec2{}) {
            from_ += moved;
            end_ += moved;
        }
        // The part of the current jump that is done. With 2 jumps, done 0.25 gives 0.5, and 4 *
        // 0.5 * 0.5 = 1 is the full height; at done 0.5 it is 0 again and the node is back on its
        // line.
        const float jump = std::fmod(done * jumps_, 1.f);
        // last_ has the height of the jump in it; without that, the next call would take the arc
        // for somebody else's move.
        last_ = done == 1 ? end_ : from_ + (end_ - from_) * done + Vec2{0, height_ * 4 * jump * (1 - jump)};
        target().setPosition(last_);
    }

private:
    Kind kind_;
    Vec2 to_;
    float height_, jumps_;
    Vec2 from_, end_, last_;
};

// A value of the node, from what it is to what it shall be.
template <class Value, class Start, class End, class Write>
class Change : public Interval {
public:
    Change(double seconds, Start start, End end, Write write)
        : Interval(seconds), start_(std::move(start)), endOf_(std::move(end)), write_(std::move(write)) {}

protected:
    // The end is worked out from the start just read, so that a relative step goes on from where
    // the node is in each round of a repeat.
    void begin() override {
        from_ = start_(target());
        end_ = endOf_(from_);
    }
    // The last call writes end_ itself, as the sum can miss it in float: from 1e8 to 1 the
    // difference rounds to -1e8, and the sum would be 0.
    void update(float done) override { write_(target(), done == 1 ? end_ : from_ + (end_ - from_) * done); }

private:
    Start start_;
    End endOf_;
    Write write_;
    Value from_{}, end_{};
};

// Callers name only Value; the types of the three functions are deduced, since a lambda's type
// cannot be written out.
template <class Value, class Start, class End, class Write>
IntervalPtr changing(double seconds, Start start, End end, Write write) {
    return std::make_shared<Change<Value, Start, End, Write>>(seconds, start, end, write);
}

template <class End>
IntervalPtr scaling(double seconds, End end) {
    return changing<Vec2>(
        seconds,
        [](Node& node) {
            return Vec2{node.scaleX(), node.scaleY()};
        },
        end, [](Node& node, Vec2 scale) { node.setScale(scale.x, scale.y); });
}

// The start is a function of the caller's, because rotateTo() and spinTo() set out from an equal
// angle some whole turns away from the node's own.
template <class Start, class End>
IntervalPtr rotating(double seconds, Start start, End end) {
    return changing<float>(seconds, start, end, [](Node& node, float to) { node.setRotation(to); });
}

template <class End>
IntervalPtr turning(double seconds, End end) {
    return changing<float>(
        seconds, [](Node& node) { return node.turn(); }, end, [](Node& node, float to) { node.setTurn(to); });
}

struct Tint : Interval {
    Color from, to;
    Tint(double seconds, Color to) : Interval(seconds), to(to) {}
    void begin() override { from = target().color(); }
    void update(float done) override {
        // Subtracts as int, since the way may go down: from 200 to 100 at done 0.5 it is 200 - 50
        // = 150.
        const auto mix = [done](int a, int b) {
            return static_cast<std::uint8_t>(
                std::lround(static_cast<float>(a) + static_cast<float>(b - a) * done));
        };
        target().setColor({mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b)});
    }
};

// Begins each blink hidden and shows the node in its second half. Both ways out, finishing and
// being stopped, give back the visibility found in begin(), so a node that was hidden stays
// hidden.
struct Blink : Interval {
    int times;
    bool before = true;
    Blink(double seconds, int times) : Interval(seconds), times(times) {}
    void begin() override { before = target().visible(); }
    void update(float done) override {
        // With 2 times, done 0.25 gives 0.5, so the node shows; done 0.5 gives 0, and the second
        // blink hides it again.
        const float part = std::fmod(done * static_cast<float>(times), 1.f);
        target().setVisible(done == 1 ? before : part >= 0.5f);
    }
    void stopped() override { target().setVisible(before); }
};

// Has both ends from the outset, so it needs no begin() and reads nothing from the node.
struct Set : Interval {
    float from, to;
    std::function<void(float)> set;
    Set(double seconds, float from, float to, std::function<void(float)> set)
        : Interval(seconds), from(from), to(to), set(std::move(set)) {}
    void update(float done) override { set(done == 1 ? to : from + (to - from) * done); }
};

// Interval::advance() does the waiting by taking the time; there is nothing to update.
struct Delay : Interval {
    using Interval::Interval;
    void update(float) override {}
};

struct Call : Action {
    std::function<void(Node&)> what;
    Node* target = nullptr;
    explicit Call(std::function<void(Node&)> what) : what(std::move(what)) {}
    void start(Node& node) override { target = &node; }
    // Leaves the time as it is, so the step after it gets all of it in the same frame.
    bool advance(Time&) override {
        what(*target);
        return true;
    }
    bool instant() const override { return true; }
};

class Sequence : public Action {
public:
    explicit Sequence(std::vector<ActionPtr> steps) : steps_(std::move(steps)) {}

    // Starts none of the steps yet: advance() starts each when its turn comes, so that it sees
    // what the earlier ones did to the node.
    void start(Node& target) override {
        target_ = &target;
        next_ = 0;
        running_ = halted_ = false;
    }
    bool advance(Time& time) override {
        // One call may go through several steps. With 0.5 s of time and 0.2 s left in this step,
        // the next one starts at once and gets 0.3 s.
        for (; next_ < steps_.size(); ++next_) {
            Action& step = *steps_[next_];
            if (!running_) {
                // stop() may come from within a step's own advance(), as when a call removes the
                // node. The loop then goes on through instant steps and halts before the first
                // that takes time.
                if (halted_ && !step.instant()) return false;
                running_ = true;
                step.start(*target_);
            }
            if (!step.advance(time)) return false;
            running_ = false;
        }
        return true;
    }
    // Only the step under way hears of it; finished ones have nothing to put back and later ones
    // never began.
    void stop() override {
        halted_ = true;
        if (running_) steps_[next_]->stop();
    }
    bool instant() const override {
        return std::all_of(steps_.begin(), steps_.end(),
                           [](const ActionPtr& step) { return step->instant(); });
    }

private:
    std::vector<ActionPtr> steps_;
    Node* target_ = nullptr;
    std::size_t next_ = 0;
    bool running_ = false;
    bool halted_ = false;
};

// Runs its steps side by side. Each gets the same time, and the whole is finished when the last of
// them is.
class Together : public Action {
public:
    explicit Together(std::vector<ActionPtr> steps) : steps_(std::move(steps)), done_(steps_.size()) {}

    void start(Node& target) override {
        halted_ = false;
        std::fill(done_.begin(), done_.end(), false);
        for (const ActionPtr& step : steps_) step->start(target);
    }
    bool advance(Time& time) override {
        Time least = time;
        bool all = true;
        for (std::size_t i = 0; i < steps_.size(); ++i) {
            if (done_[i]) continue;
            if (!halted_ || steps_[i]->instant()) {
                // Each step draws on its own copy. If two steps need 0.2 and 0.4 of 0.5 s, they
                // leave 0.3 and 0.1, and the smaller rest, 0.1, goes on to whatever follows.
                Time left = time;
                done_[i] = steps_[i]->advance(left);
                least = std::min(least, left);
            }
            // A timed step that was halted stays undone, so a stopped group with one in it does
            // not report its end.
            all = all && done_[i];
        }
        time = least;
        return all;
    }
    void stop() override {
        halted_ = true;
        // Finished steps are left out, or a blink long over would set the visibility once more.
        for (std::size_t i = 0; i < steps_.size(); ++i)
            if (!done_[i]) steps_[i]->stop();
    }
    bool instant() const override {
        return std::all_of(steps_.begin(), steps_.end(),
                           [](const ActionPtr& step) { return step->instant(); });
    }

private:
    std::vector<ActionPtr> steps_;
    std::vector<bool> done_;
    bool halted_ = false;
};

// Plays one and the same round again and again, so the round must reset itself fully in start(). A
// count below 0 never reaches 0 and thus means for ever.
class Repeat : public Action {
public:
    Repeat(int times, ActionPtr round) : times_(times), round_(std::move(round)) {}

    void start(Node& target) override {
        target_ = &target;
        left_ = times_;
        running_ = halted_ = false;
    }
    bool advance(Time& time) override {
        while (left_ != 0) {
            if (!running_) {
                if (halted_) return false;
                running_ = true;
                round_->start(*target_);
            }
            // Kept to tell whether the round took any time. An endless round that took none would
            // hold this loop for good; returning false ends the frame, and the next one starts a
            // new round. A counted repeat needs no such guard and may do all its rounds in one
            // frame.
            const Time before = time;
            if (!round_->advance(time)) return false;
            running_ = false;
            if (left_ > 0)
                --left_;
            else if (time == before)
                return false;  // for ever and in no time: once a frame
        }
        return true;
    }
    void stop() override {
        halted_ = true;
        if (running_) round_->stop();
    }
    // An endless repeat is not instant even if its round is, as it never finishes.
    bool instant() const override { return times_ >= 0 && round_->instant(); }

private:
    int times_;
    ActionPtr round_;
    Node* target_ = nullptr;
    int left_ = 0;
    bool running_ = false;
    bool halted_ = false;
};

}  // namespace

IntervalPtr moveTo(double seconds, Vec2 position) {
    return std::make_shared<Move>(seconds, Move::Absolute, position);
}
IntervalPtr moveBy(double seconds, Vec2 way) {
    return std::make_shared<Move>(seconds, Move::Relative, way);
}
IntervalPtr jumpTo(double seconds, Vec2 position, float height, int jumps) {
    return std::make_shared<Move>(seconds, Move::Absolute, position, height, jumps);
}
IntervalPtr jumpBy(double seconds, Vec2 way, float height, int jumps) {
    return std::make_shared<Move>(seconds, Move::Relative, way, height, jumps);
}

IntervalPtr scaleTo(double seconds, float scale) {
    return scaleTo(seconds, scale, scale);
}
IntervalPtr scaleTo(double seconds, float x, float y) {
    return scaling(seconds, [x, y](Vec2) { return Vec2{x, y}; });
}
// Each axis keeps its proportion: a scale of 2 by 1 with factor 3 ends at 6 by 3.
IntervalPtr scaleBy(double seconds, float factor) {
    return scaling(seconds, [factor](Vec2 start) { return start * factor; });
}

IntervalPtr rotateBy(double seconds, float degrees) {
    return rotating(
        seconds, [](Node& node) { return node.rotation(); },
        [degrees](float start) { return start + degrees; });
}
IntervalPtr rotateTo(double seconds, float degrees) {
    // Shifts the start by whole turns, not the end, so the node ends on exactly the angle asked
    // for. From 350 to 10, the remainder of -340 is 20, so it goes from -10 to 10 instead of back
    // through 340 degrees.
    return rotating(
        seconds, [degrees](Node& node) { return degrees - std::remainder(degrees - node.rotation(), 360.f); },
        [degrees](float) { return degrees; });
}
IntervalPtr spinTo(double seconds, float degrees) {
    // A node at 725 starts from 5, so going to 2520 takes 2515 degrees. The sign stays: -370
    // becomes -10.
    return rotating(
        seconds, [](Node& node) { return std::fmod(node.rotation(), 360.f); },
        [degrees](float) { return degrees; });
}
IntervalPtr turnBy(double seconds, float degrees) {
    return turning(seconds, [degrees](float start) { return start + degrees; });
}
IntervalPtr turnTo(double seconds, float degrees) {
    return turning(seconds, [degrees](float) { return degrees; });
}

IntervalPtr fadeTo(double seconds, int opacity) {
    return changing<float>(
        seconds, [](Node& node) { return static_cast<float>(node.opacity()); },
        [opacity](float) { return static_cast<float>(opacity); },
        [](Node& node, float to) { node.setOpacity(static_cast<int>(std::lround(to))); });
}
IntervalPtr fadeIn(double seconds) {
    return fadeTo(seconds, 255);
}
IntervalPtr fadeOut(double seconds) {
    return fadeTo(seconds, 0);
}
IntervalPtr tintTo(double seconds, Color color) {
    return std::make_shared<Tint>(seconds, color);
}
IntervalPtr blink(double seconds, int times) {
    return std::make_shared<Blink>(seconds, times);
}

IntervalPtr change(double seconds, float from, float to, std::function<void(float)> set) {
    return std::make_shared<Set>(seconds, from, to, std::move(set));
}

IntervalPtr delay(double seconds) {
    return std::make_shared<Delay>(seconds);
}
ActionPtr call(std::function<void()> what) {
    // Drops the node that Call passes, as the caller's function takes none.
    return std::make_shared<Call>([what = std::move(what)](Node&) { what(); });
}
ActionPtr place(Vec2 position) {
    return std::make_shared<Call>([position](Node& node) { node.setPosition(position); });
}
ActionPtr showSelf() {
    return std::make_shared<Call>([](Node& node) { node.setVisible(true); });
}
ActionPtr hideSelf() {
    return std::make_shared<Call>([](Node& node) { node.setVisible(false); });
}
ActionPtr removeSelf() {
    return std::make_shared<Call>([](Node& node) { node.remove(); });
}

ActionPtr sequence(std::vector<ActionPtr> steps) {
    return std::make_shared<Sequence>(std::move(steps));
}
ActionPtr together(std::vector<ActionPtr> steps) {
    return std::make_shared<Together>(std::move(steps));
}
ActionPtr repeat(int times, ActionPtr round) {
    // Raises a count below 0 to 0, since Repeat would take it as for ever; 0 rounds finish at
    // once.
    return std::make_shared<Repeat>(std::max(0, times), std::move(round));
}
ActionPtr forever(ActionPtr round) {
    return std::make_shared<Repeat>(-1, std::move(round));
}
