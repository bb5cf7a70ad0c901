#pragma once

#include <map>
#include <utility>
#include <vector>

#include "practice/tables/PhomSearch.h"
#include "practice/tables/SharedTable.h"

namespace practice {

// Phom: "lc", the first player's "dc", then in turn "bc" or "ac" and "dc"; in the last round "hc" and "gc"
// stand between the two. It ends with the discard after the last draw, or when somebody has all his cards in
// melds. Who leaves is played for until then.
class PhomTable : public SharedTable {
public:
    explicit PhomTable(Terms terms) : SharedTable(std::move(terms), {.firstIsHost = true}) {}

private:
    using Codes = rules::Codes;

    struct Hand {
        PlayerPtr player;
        Codes cards;
        Codes eaten = {}, discards = {};
        std::vector<Codes> melds = {};
        std::map<Hand*, int> fedBy = {};
        bool gone = false;
        int verdict = 0;  // "V" of the result

        const std::string& name() const { return player->name(); }
    };

    void start() override;
    void play(const PlayerPtr& from, const json::Value& message) override;
    void leftHand(const PlayerPtr& player) override;
    void describe(const Player& player, json::Object& seat, const Player& viewer) const override;

    // --- The moves of whoever has the turn. What is not allowed just now does nothing.
    void draw();
    void eat();
    void layDown(const Codes& meld);
    void layDownBest();
    void layOff(Codes cards);
    void discard(int code);

    bool laysDown() const { return taken_ && stock_.size() < std::ssize(hands_); }
    bool mayGive(const Codes& cards) const;
    void tookCard(int code);
    void evenOutDiscards();
    void awaitTurn();
    void moveForHim();

    bool endsIfOut(Hand& hand);
    void finish(Hand* out);
    void settleByPoints();
    void settleFor(Hand& out);

    std::vector<Hand> hands_;  // in the order of the seats
    Stock stock_;
    Hand* turn_ = nullptr;
    Hand* feeder_ = nullptr;  // whose discard may be eaten
    int offered_ = 0;         // and which
    bool taken_ = false;      // he has drawn or eaten
};

}  // namespace practice
