#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

// A thread for what would hold up a frame. Does its jobs in order; when it goes, the one under way is
// finished and the rest is dropped.
class Worker {
public:
    Worker() : thread_([this](std::stop_token end) { work(end); }) {}
    void run(std::function<void()> job);

private:
    void work(const std::stop_token& end);

    std::mutex guard_;
    std::condition_variable_any wake_;
    std::deque<std::function<void()>> jobs_;
    std::jthread thread_;  // last: it ends before what it uses
};
