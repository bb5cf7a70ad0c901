#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <map>
#include <random>
#include <vector>

#include "practice/tables/PracticeTable.h"
#include "practice/tables/Stock.h"

namespace practice {

// How a game's table is run.
struct Customs {
    double pause = 6;               // s from a hand's end until the house is ready; clients show the result
    bool startsByItself = false;    // nobody presses ready or start: after the pause the next hand begins
    bool keepsSeats = false;        // who loses his connection in a hand can come back to it
    bool seatsAtOnce = false;       // nobody watches: who comes during a hand takes part
    bool firstIsHost = false;       // clients know it from any list; else the first is told that he is it
    bool readyAnewForHost = false;  // when another one becomes host, nobody is ready any more
    bool seesOffThePoor = false;    // a guest with less than ten stakes goes after the hand
};

// What all tables do alike: players sit down, watch while a hand runs, chat, get ready and leave; the first
// of them is the host, who may change the stake, send somebody away and start a hand. By itself it is a table
// where people only sit and talk.
//
// A game derives from it: start() deals and sets `handRuns`, play() takes the players' moves, and when the
// hand is settled the game calls handEnds(). It moves by itself for the house, and for a guest who is late:
//     awaitMove(*turn_, 20, [this] { discard(*turn_, worstCard(*turn_)); });
class SharedTable : public PracticeTable {
public:
    explicit SharedTable(Terms terms, Customs customs = {});

    void joined(const PlayerPtr& player) override;
    void left(const PlayerPtr& player) override;
    bool keepsSeatOf(const Player& player) const override;
    void cameBack(const PlayerPtr& player) override;
    void message(const PlayerPtr& from, const json::Value& message) override;
    void tick(double seconds) override;

protected:
    // --- What a game adds.
    virtual void start() {}  // at least two players, all of them ready
    virtual void play(const PlayerPtr& /*from*/, const json::Value& /*message*/) {}  // also between hands
    virtual void leftHand(const PlayerPtr& /*player*/) {}  // he played, and leaves in the middle of it
    virtual bool dealsInNewcomers() const { return customs_.seatsAtOnce; }  // just now, in a hand
    // What `viewer` is told of table and seats beside what every game tells: between hands too.
    virtual void describe(json::Object& /*table*/, const Player& /*viewer*/) const {}
    virtual void describe(const Player& /*player*/, json::Object& /*seat*/, const Player& /*viewer*/) const {}
    // The host changes the stake: the game takes its own options from what he asks, and tells them.
    virtual void changeOptions(const json::Value& /*asked*/, json::Object& /*told*/) {}
    // In a snapshot: the mode the table was opened with; some games mean a time.
    virtual int valueOfT() const;

    static std::vector<int> codesIn(const json::Value& list);  // of a move; 0 for what is no number
    static json::Object withData(const char* event,
                                 const json::Object::Part& data);  // which travels as a text
    // To who is back in his hand: the table, and who has come since he sat down. No later list tells him.
    void tellAnew(const char* event, const Player& player) const;

    // --- Hands and time.
    // Of a game's records with a `player` and a `gone`, his. Null between hands, and when he has left.
    auto* handIn(auto& hands, const Player& player) const {
        const auto found = std::ranges::find_if(
            hands, [&](const auto& hand) { return hand.player.get() == &player && !hand.gone; });
        return handRuns && found != hands.end() ? &*found : nullptr;
    }
    // His line of "finish": name, result and gold, and what the game adds.
    json::Object resultOf(const PlayerPtr& player,
                          std::initializer_list<json::Object::Member> more = {}) const;
    void handEnds();  // after the result was told
    double now() const { return now_; }
    // Runs the step unless the hand is over by then.
    void after(double seconds, std::function<void()> step) {
        steps_.emplace(now_ + seconds, std::move(step));
    }
    // Moves for him: after 1 to 3 s if he is of the house or away, else when the patience has run out. One
    // move is awaited at a time; the next call and awaitNobody() call it off.
    void awaitMove(const Player& player, double patience, std::function<void()> move);
    void awaitNobody() { ++awaited_; }
    double timeToMove(const Player& player, double patience);
    // Clients have cleared all ready marks. The house says "rtable" again, so much later.
    void readyAnew(double seconds);
    bool isHost(const PlayerPtr& player) const { return !players.empty() && players.front() == player; }

    // --- Chance. All of it comes from the table's seed.
    Stock shuffled(const rules::Deck& deck);  // the cards that are `stacked` lie on top
    int below(int bound) { return static_cast<int>(random_() % static_cast<unsigned>(bound)); }
    double between(double least, double most) { return least + (most - least) * below(1001) / 1000; }

    // --- Gold. Nobody pays more than he has: take() and pay() return what he did.
    std::int64_t take(const PlayerPtr& from, std::int64_t amount);
    void give(const PlayerPtr& to, std::int64_t amount);
    std::int64_t pay(const PlayerPtr& from, const PlayerPtr& to, std::int64_t amount);
    void refill(const PlayerPtr& house,
                std::int64_t gift);                   // it never runs out, and the others see gold come
    std::int64_t won(const PlayerPtr& player) const;  // in this hand; below 0: lost
    // For a result. One of the house who has left may be back already, with another purse.
    std::int64_t goldNow(const PlayerPtr& player) const;

private:
    json::Object seat(const Player& player, const Player& viewer) const;
    void showTable(const char* event, const Player& viewer) const;
    void greet(const Player& newcomer);
    void newHost();
    void chat(const Player& from, const json::Value& message);
    void changeStake(const json::Value& message);
    void sendAway(const std::string& name);
    void refillHouse();
    void setReady(Player& player);
    bool allReady() const;
    bool mayStartUnasked() const;
    void startSoon();
    void beginHand();

    const Customs customs_;
    PlayerPtr host_;
    bool pausing_ = false;  // between a hand's end and the house being ready
    std::map<PlayerPtr, std::int64_t> won_;
    std::minstd_rand random_;
    double now_ = 0;
    int awaited_ = 0;  // counts the moves
    std::multimap<double, std::function<void()>> steps_;
};

}  // namespace practice
