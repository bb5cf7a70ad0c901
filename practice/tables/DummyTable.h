#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "practice/tables/SharedTable.h"
#include "rules/DummyHand.h"

namespace practice {

// Dummy, and with points to win Dummy+. The hand ends when somebody has no card left, knocks, has those
// points or leaves, and with the discard after the last card was drawn.
class DummyTable : public SharedTable {
public:
    using Codes = rules::Codes;

    explicit DummyTable(Terms terms) : SharedTable(std::move(terms), {.pause = 10, .keepsSeats = true}) {}

    const rules::DummyHand& hand() const { return hand_; }

private:
    enum Bonus { FittingDiscard = 2, StarGivenAway, Knock = 5, KnockAtOnce, KnockWithStar };

    // Beside the cards, which the hand has.
    struct Score {
        PlayerPtr player;
        Codes laid = {};  // down or off
        std::vector<int> bonuses = {}, amounts = {};
    };

    void start() override;
    void play(const PlayerPtr& from, const json::Value& message) override;
    void leftHand(const PlayerPtr& player) override;
    void describe(json::Object& table, const Player& viewer) const override;
    void describe(const Player& player, json::Object& seat, const Player& viewer) const override;
    int valueOfT() const override;

    // --- Moves of whoever is on turn. Each checks that he may.
    void draw();
    void layDown(const Codes& cards);
    bool layOff(int code, bool toRun);
    void discard(int code);
    void knock();
    void goOn();

    void moveForHim();
    int leastUseful() const;

    // --- Points.
    bool isStarred(int code) const;
    int worth(const Codes& cards) const;
    Codes marked(Codes cards) const;
    void credit(int who, const Codes& laid);
    void award(int who, Bonus bonus, int amount);
    void finish(int knocker = rules::DummyHand::nobody, int leaver = rules::DummyHand::nobody);

    int indexOf(const Player& player) const;
    const std::string& nameOf(int who) const { return scores_[who].player->name(); }
    const Codes& held() const { return hand_.seats[hand_.turn].cards; }
    bool mayKnock() const { return hand_.drawn && held().size() == 1; }
    json::Object move(const char* event, int who) const;

    rules::DummyHand hand_;
    std::vector<Score> scores_;  // by seat
    Stock stock_;
    int firstCard_ = 0;
    std::map<int, int> discardedBy_;  // code to seat
    bool openedBefore_ = false;       // he had a meld when his turn began
    double lastMove_ = 0;
};

}  // namespace practice
