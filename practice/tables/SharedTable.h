#pragma once

#include <functional>
#include <map>

#include "practice/tables/PracticeTable.h"

namespace practice {

// What all tables do alike: players sit down, watch while a hand runs, chat, get ready and leave; the first
// of them is the host, who may change the stake, send somebody away and start a hand. By itself it is a table
// where people only sit and talk.
//
// A game derives from it: start() deals and sets `handRuns`, play() takes the players' moves, and when the
// hand is settled the game calls handEnds(). For players of the house it moves by itself, a little later:
//     after(1.5, [this] { discard(*turn_, worstCard(*turn_)); });
class SharedTable : public PracticeTable {
public:
    using PracticeTable::PracticeTable;

    void joined(const PlayerPtr& player) override;
    void left(const PlayerPtr& player) override;
    void message(const PlayerPtr& from, const json::Value& message) override;
    void tick(double seconds) override;

protected:
    // --- What a game adds.
    virtual void start() {}  // at least two players, all of them ready
    virtual void play(const PlayerPtr& /*from*/, const json::Value& /*message*/) {}
    virtual void leftHand(const PlayerPtr& /*player*/) {}  // he played, and leaves in the middle of it
    // What a watcher sees of a running hand, beside what every snapshot tells of table and seats.
    virtual void describe(json::Object& /*table*/) const {}
    virtual void describe(const Player& /*player*/, json::Object& /*seat*/) const {}

    // --- What it may use.
    bool handRuns = false;
    void handEnds();  // after the result was told
    // Runs the step unless the hand is over by then.
    void after(double seconds, std::function<void()> step) {
        steps_.emplace(now_ + seconds, std::move(step));
    }
    bool isHost(const PlayerPtr& player) const { return !players.empty() && players.front() == player; }

private:
    json::Object seat(const Player& player) const;
    json::Object snapshot(const char* event) const;
    void greet(const Player& newcomer);
    void newHost();
    bool allReady() const;
    void houseStarts();  // when the host is one of the house and everybody is ready
    void chat(const Player& from, const json::Value& message);
    void changeStake(const json::Value& message);
    void sendAway(const std::string& name);

    PlayerPtr host_;
    double now_ = 0;
    std::multimap<double, std::function<void()>> steps_;
};

}  // namespace practice
