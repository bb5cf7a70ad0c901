#pragma once

#include <cmath>
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

class Action;
class Node;

// Whole microseconds, so that a hundred steps of 0.1 s are exactly 10 s.
using Time = std::int64_t;
inline Time toTime(double seconds) {
    return std::llround(seconds * 1e6);
}
inline double toSeconds(Time time) {
    return static_cast<double>(time) / 1e6;
}

// Something that the clock drives: a timer, an action, a per-frame update.
struct Job {
    virtual ~Job() = default;
    virtual void advance(Time time) = 0;
    virtual void stopped() {}
    void stop();

    Node* node = nullptr;  // it stands still while this node is not on the stage; none: it never does
    std::uint64_t born = 0;
    bool isAction = false;
    bool over = false;
};

// A look at a running action or timer; it may be dropped, the action goes on.
class Running {
public:
    Running() = default;
    explicit Running(std::weak_ptr<Job> job) : job_(std::move(job)) {}
    void stop() const;
    bool running() const;

private:
    std::weak_ptr<Job> job_;
};

// A timer of something that is no node: it ends when this handle goes.
class [[nodiscard]] Timer {
public:
    Timer() = default;
    explicit Timer(Running running) : running_(std::move(running)) {}
    Timer(Timer&& other) noexcept { *this = std::move(other); }
    Timer& operator=(Timer&& other) noexcept;
    ~Timer() { running_.stop(); }
    void stop() { running_.stop(); }
    bool running() const { return running_.running(); }

private:
    Running running_;
};

// One clock drives everything that takes time. What is started counts from the next frame on.
class Clock {
public:
    static constexpr int forEver = -1;

    Time now() const { return now_; }

    // Fires at most once a frame and keeps its remainder; intervals missed are dropped. An interval of 0
    // fires every frame.
    std::shared_ptr<Job> timer(Node* node, double interval, int times, std::function<void()> call);
    std::shared_ptr<Job> update(Node* node, std::function<void(float seconds)> call);
    std::shared_ptr<Job> action(Node* node, std::shared_ptr<Action> action);

    // One frame: timers, then per-frame updates, then actions, each in the order they were started.
    void begin() { ++frame_; }
    void advance(Time time);
    // Lets go of what is over; at the end of a frame, so that a callback may end itself and still finish.
    void sweep();

private:
    using Jobs = std::vector<std::shared_ptr<Job>>;
    std::shared_ptr<Job> start(Jobs& jobs, Node* node, std::shared_ptr<Job> job);
    void run(Jobs& jobs, Time time);

    Jobs timers_, updates_, actions_;
    std::uint64_t frame_ = 0;
    Time now_ = 0;
};
