#include "engine/base/Worker.h"

#include <SDL2/SDL_thread.h>

void Worker::run(std::function<void()> job) {
    {
        std::lock_guard lock(guard_);
        jobs_.push_back(std::move(job));
    }
    wake_.notify_one();
}

void Worker::work(const std::stop_token& end) {
    std::unique_lock lock(guard_);
    while (wake_.wait(lock, end, [this] { return !jobs_.empty(); }) && !end.stop_requested()) {
        auto job = std::move(jobs_.front());
        jobs_.pop_front();
        lock.unlock();
        job();
        job = nullptr;
        lock.lock();
    }
    // SDL keeps an error text for each thread, and can't see that one of ours ends.
    SDL_TLSCleanup();
}
