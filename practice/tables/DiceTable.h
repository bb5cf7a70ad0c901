#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <string>
#include <vector>

#include "practice/tables/SharedTable.h"
#include "rules/Bets.h"

namespace practice {

// The round of XocDia and Hilo: all bet at once, for a fixed time, against whoever has the bank. Without a
// banker the portal itself pays and collects.
class DiceTable : public SharedTable {
public:
    using Outcome = std::vector<int>;  // a result's number, or three dice; may be `stacked`

    struct Rules {
        int fields;
        double timeToBet, pause;
        // As often as chance brings each of them.
        std::vector<Outcome> outcomes;
        std::vector<const char*> names;                    // of an outcome's numbers, in "finish"
        std::int64_t (*wins)(rules::Bet, const Outcome&);  // beside the stake; 0: that is lost
        int (*valueOfT)(int secondsLeft);
        bool tellsBanker = false;  // in a snapshot
    };

    DiceTable(Terms terms, Rules rules);
    void left(const PlayerPtr& player) override;

    rules::Bets betsOf(const PlayerPtr& player) const;
    const PlayerPtr& banker() const { return banker_; }

private:
    void start() override;
    void play(const PlayerPtr& from, const json::Value& message) override;
    void describe(json::Object& table, const Player& viewer) const override;
    void describe(const Player& player, json::Object& seat, const Player& viewer) const override;
    int valueOfT() const override;

    void bet(const PlayerPtr& player, const rules::Bets& bets);
    std::int64_t bankLacks(const rules::Bets& more) const;
    void unbet(const PlayerPtr& player);
    void takeBank(const PlayerPtr& player);
    void freeBank();

    void betsForHouse(const PlayerPtr& player);
    void houseThinksOfBank();
    void finish();
    void seeOffTheIdle();

    const Rules rules_;
    std::map<const Player*, rules::Bets> bets_;
    std::map<const Player*, int> idleRounds_;
    PlayerPtr banker_;
    std::deque<Outcome> history_;
    double closes_ = 0;
};

class XocDiaTable : public DiceTable {
public:
    explicit XocDiaTable(Terms terms);
};

class HiloTable : public DiceTable {
public:
    explicit HiloTable(Terms terms);
};

}  // namespace practice
