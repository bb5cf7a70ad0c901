#pragma once

#include <optional>

#include "practice/tables/SharedTable.h"
#include "rules/Cards.h"

namespace practice {

// All bet against the banker ("startdealer", "bm") and on each other ("bg", "bgf"), get two cards ("lc"),
// show a pok or ask for a third card ("pokpok", "ac", "bc"), and are paid at the winning hand's rate. Until
// the deal people come and go for free; who leaves later loses all he has bet.
class PokdengTable : public SharedTable {
public:
    explicit PokdengTable(Terms terms)
        : SharedTable(std::move(terms), {.pause = 8, .startsByItself = true, .seesOffThePoor = true}) {}

    void joined(const PlayerPtr& player) override;
    void left(const PlayerPtr& player) override;

private:
    enum class Phase { Pause, Bets, Deal, Draw, Over };
    struct Hand {
        PlayerPtr player;
        std::optional<std::int64_t> bet = {};
        rules::Codes cards = {};
        std::optional<bool> draws = {};
        bool gone = false;
    };
    struct SideBet {
        PlayerPtr from, to;
        std::int64_t amount;
        bool taken = false;
        std::optional<int> result = {};  // 1: who offered it has won

        bool concerns(const PlayerPtr& player) const { return from == player || to == player; }
        json::Object told() const { return {{"N", from->name()}, {"NN", to->name()}, {"M", amount}}; }
    };

    void start() override;
    void play(const PlayerPtr& from, const json::Value& message) override;
    void leftHand(const PlayerPtr& player) override;
    bool dealsInNewcomers() const override { return phase_ == Phase::Bets; }
    using SharedTable::describe;
    void describe(const Player& player, json::Object& seat, const Player& viewer) const override;

    Hand* handOf(const PlayerPtr& player);
    void inThisPhase(double seconds, std::function<void()> step);  // unless it is over by then
    void enter(Phase phase);
    void askForBank(const PlayerPtr& player, bool wants);

    void invite(const PlayerPtr& player);
    void bet(const PlayerPtr& player, std::int64_t amount);
    void dealIfAllHaveBet();
    void offer(const PlayerPtr& from, const PlayerPtr& to, std::int64_t amount);
    void accept(const PlayerPtr& by, const PlayerPtr& from, std::int64_t amount);

    void showPoks();
    void choose(const PlayerPtr& player, bool draws);
    void drawIfAllHaveChosen();

    void settle(SideBet& bet, int result);
    void finish();

    Phase phase_ = Phase::Pause;
    int phases_ = 0;  // counts them
    PlayerPtr banker_, asker_;
    std::vector<Hand> hands_;
    std::vector<SideBet> sideBets_;
    Stock stock_;
};

}  // namespace practice
