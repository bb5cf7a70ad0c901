/*
 * Drops lines below an atomic level and hands the rest to the installed sink, or to standard error
 * when there is none. One mutex covers the sink, the set of lines already said and the output, so
 * lines from several threads don't mix. once() records its text first and passes only new ones on
 * to write().
 */
#include "engine/base/Log.h"

#include <atomic>
#include <cstdlib>
#include <iostream>
#include <mutex>
#include <unordered_set>

namespace logs {
namespace {

LogLevel levelFromEnvironment() {
    const char* name = std::getenv("FENDRIX_LOG");
    const std::string wanted = name ? name : "";
    if (wanted == "debug") return LogLevel::Debug;
    if (wanted == "warning") return LogLevel::Warning;
    if (wanted == "error") return LogLevel::Error;
    return LogLevel::Info;
}

std::atomic<LogLevel> lowest{levelFromEnvironment()};

// Everything below is guarded by this; a sink must not log.
std::mutex guard;

Sink& sink() {
    static Sink current;
    return current;
}

std::unordered_set<std::string>& said() {
    static std::unordered_set<std::string> lines;
    return lines;
}

}  // namespace

void setLevel(LogLevel level) {
    lowest = level;
}
LogLevel level() {
    return lowest;
}

void setSink(Sink next) {
    std::lock_guard lock(guard);
    sink() = std::move(next);
}

void write(LogLevel level, const std::string& line) {
    if (level < lowest) return;
    static constexpr const char* names[] = {"debug", "info", "warning", "error"};
    std::lock_guard lock(guard);
    if (sink())
        sink()(level, line);
    else
        std::cerr << names[static_cast<int>(level)] << ": " << line << '\n';
}

void once(LogLevel level, const std::string& line) {
    {
        // The inner block releases the lock before write() takes the same mutex, which one thread
        // must not lock twice.
        std::lock_guard lock(guard);
        if (!said().insert(line).second) return;
    }
    write(level, line);
}

}  // namespace logs
