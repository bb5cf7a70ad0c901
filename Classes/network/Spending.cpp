/*
 * Keeps a list of requests under way, at most one for each kind of Wait. An entry is made by begin
 * and leaves the list through answered, be it for an answer, a refusal, a new connection or 120 s
 * of silence. In the last two cases giveUp also tells the player that the outcome is unknown.
 */
#include "network/Spending.h"

#include <algorithm>

#include "engine/scene/Stage.h"
#include "network/SocketZq.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/SystemPopup.h"

namespace {
constexpr double longestWait = 120;  // s
}

bool Spending::isLineUp() {
    const bool isUp = SocketZq::getInstance().isHeard();
    if (!isUp) DialogUtil::showOutcome(CFS("not_sent"));
    return isUp;
}

bool Spending::ask(const json::Object& message) {
    if (!isLineUp()) return false;
    SocketZq::getInstance().sendService(message, Late::Dropped);
    return true;
}

bool Spending::ask(Wait answer, const json::Object& message) {
    // The line is tested first, so that no entry stays behind for a request that was never sent.
    if (!isLineUp() || !begin(answer)) return false;
    SocketZq& socket = SocketZq::getInstance();
    socket.sendService(message, Late::Dropped);
    requests_.back().connection = socket.connection();
    requests_.back().patience = Stage::current().after(longestWait, [this, answer] { giveUp(answer); });
    return true;
}

bool Spending::begin(Wait answer) {
    const bool isFree = std::ranges::find(requests_, answer, &Request::answer) == requests_.end();
    // Connection 0 and an empty timer: refused and loggedIn pass over such an entry until ask
    // fills both in.
    if (isFree)
        requests_.push_back({answer, 0, {}});
    else
        SystemPopup::showWithContent(CFS("not_answered"));
    return isFree;
}

void Spending::answered(Wait what) {
    ProgressUtil::close(what);
    std::erase_if(requests_, [what](const Request& one) { return one.answer == what; });
}

void Spending::refused() {
    const auto oldest = std::ranges::find_if(requests_, &Request::connection);
    if (oldest != requests_.end()) answered(oldest->answer);
}

void Spending::loggedIn() {
    std::vector<Wait> lost;
    for (const Request& one : requests_)
        if (one.connection != 0 && one.connection != SocketZq::getInstance().connection())
            lost.push_back(one.answer);
    // giveUp erases from requests_, which would upset the loop above; hence the separate list.
    for (const Wait answer : lost) giveUp(answer);
}

void Spending::giveUp(Wait answer) {
    answered(answer);
    DialogUtil::showOutcome(CFS("outcome_unknown"));
}
