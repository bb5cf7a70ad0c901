/*
 * Keeps timers, per-frame updates and actions in three lists and moves them on by the time of a
 * frame. A frame calls begin(), advance() and sweep() in this order: the first makes jobs from
 * earlier frames eligible, the last removes those that are over. Until then a stopped job is only
 * marked and skipped, so handles and callbacks can stop jobs while a list is being run.
 */
#include "engine/base/Clock.h"

#include <utility>

#include "engine/scene/Action.h"
#include "engine/scene/Node.h"

namespace {

struct TimerJob : Job {
    Time interval = 0;
    Time waited = 0;
    int times = Clock::forEver;
    std::function<void()> call;

    void advance(Time time) override {
        waited += time;
        if (waited < interval) return;
        // With an interval of 100 ms, 90 ms waited and a frame of 250 ms, it fires once and keeps
        // 40 ms. The test avoids a division by zero.
        waited = interval > 0 ? waited % interval : 0;
        // Marked before the call, so the last callback already sees its timer as not running. Zero
        // or negative counts never run out.
        if (times > 0 && --times == 0) over = true;
        call();
    }
};

struct UpdateJob : Job {
    std::function<void(float)> call;
    void advance(Time time) override { call(static_cast<float>(toSeconds(time))); }
};

struct ActionJob : Job {
    std::shared_ptr<Action> action;
    bool started = false;

    void advance(Time time) override {
        if (!started) {
            started = true;
            action->start(*node);
        }
        // An action that ends by itself is marked directly and gets no stop(); that is for one cut
        // short after its start.
        if (action->advance(time)) over = true;
    }
    void stopped() override {
        if (started) action->stop();
    }
};

}  // namespace

void Job::stop() {
    if (std::exchange(over, true)) return;
    stopped();
}

void Running::stop() const {
    if (const auto job = job_.lock()) job->stop();
}

bool Running::running() const {
    const auto job = job_.lock();
    return job && !job->over;
}

Timer& Timer::operator=(Timer&& other) noexcept {
    if (this != &other) {
        running_.stop();
        // The other handle is left empty, or its destructor would stop the timer just taken over.
        running_ = std::exchange(other.running_, {});
    }
    return *this;
}

std::shared_ptr<Job> Clock::start(Jobs& jobs, Node* node, std::shared_ptr<Job> job) {
    job->node = node;
    job->born = frame_;
    jobs.push_back(job);
    return job;
}

std::shared_ptr<Job> Clock::timer(Node* node, double interval, int times, std::function<void()> call) {
    auto job = std::make_shared<TimerJob>();
    job->interval = toTime(interval);
    job->times = times;
    job->call = std::move(call);
    return start(timers_, node, std::move(job));
}

std::shared_ptr<Job> Clock::update(Node* node, std::function<void(float)> call) {
    auto job = std::make_shared<UpdateJob>();
    job->call = std::move(call);
    return start(updates_, node, std::move(job));
}

std::shared_ptr<Job> Clock::action(Node* node, std::shared_ptr<Action> action) {
    auto job = std::make_shared<ActionJob>();
    job->isAction = true;
    job->action = std::move(action);
    return start(actions_, node, std::move(job));
}

void Clock::advance(Time time) {
    now_ += time;
    run(timers_, time);
    run(updates_, time);
    run(actions_, time);
}

void Clock::run(Jobs& jobs, Time time) {
    // Callbacks may add jobs; those stand behind this count or were born in this frame.
    for (std::size_t i = 0, count = jobs.size(); i < count; ++i) {
        Job& job = *jobs[i];
        // An action started by a timer callback is already in its list when actions run; only its
        // birth frame holds it back.
        if (job.over || job.born == frame_) continue;
        if (job.node && !job.node->onStage()) continue;
        job.advance(time);
    }
}

void Clock::sweep() {
    for (Jobs* jobs : {&timers_, &updates_, &actions_}) {
        // Destroying a closure may start or stop other jobs, so the dead leave the list first.
        Jobs dead;
        std::size_t kept = 0;
        for (auto& job : *jobs) {
            // The living close up in their old order. One that needs no shift is moved onto
            // itself, which a shared_ptr survives.
            if (job->over)
                dead.push_back(std::move(job));
            else
                (*jobs)[kept++] = std::move(job);
        }
        jobs->resize(kept);
    }
}
