#include "state/TrafficLog.h"

#include <utility>

#include "engine/base/Settings.h"
#include "engine/scene/Stage.h"
#include "state/GameManager.h"
#include "util/StringUtil.h"

namespace {

std::string joined(const std::deque<std::string>& entries) {
    std::string all;
    for (const std::string& entry : entries) all.append(entry).push_back(';');
    return all;
}

}  // namespace

TrafficLog::TrafficLog(std::string messageKey, std::string timeKey)
    : messageKey_(std::move(messageKey)), timeKey_(std::move(timeKey)) {}

TrafficLog::~TrafficLog() {
    if (storing_.running()) store();
}

void TrafficLog::add(const std::string& message) {
    // Within JSON a ";" stands only in texts, where it may be written like this.
    messages_.push_back(StringUtil::replaceAll(message, ";", "\\u003b"));
    times_.push_back(GameManager::getInstance().getCurrentTime());
    if (messages_.size() > limit) {
        messages_.pop_front();
        times_.pop_front();
    }
    if (!storing_.running()) storing_ = Stage::current().after(1, [this] { store(); });
}

void TrafficLog::store() {
    if (messages_.empty()) return;  // what the last run has left stays until there is something newer
    Settings& settings = Stage::current().settings();
    settings.set(messageKey_, joined(messages_));
    settings.set(timeKey_, joined(times_));
    storing_.stop();
}
