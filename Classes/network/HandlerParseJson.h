#pragma once

#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "util/Json.h"

// The service channel: everything of the portal that is no move at a table. Each feature enters its own
// events here; a name that nobody entered is ignored.
class HandlerParseJson {
public:
    using Handler = std::function<void(const json::Value& message)>;

    void on(const std::vector<std::string>& events, const Handler& handler) {
        for (const std::string& event : events) handlers_[event].push_back(handler);
    }
    void handle(const json::Value& message) const {
        const auto handlers = handlers_.find(json::text(message, "evt"));
        if (handlers == handlers_.end()) return;
        for (const Handler& handler : handlers->second) handler(message);
    }

private:
    std::unordered_map<std::string, std::vector<Handler>> handlers_;
};
