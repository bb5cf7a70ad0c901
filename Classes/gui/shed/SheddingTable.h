#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "gui/shed/OwnHand.h"
#include "gui/shed/Pile.h"
#include "gui/shed/ShedPanel.h"
#include "gui/shed/ShedRules.h"
#include "gui/table/SeatedTable.h"

struct ShedSeat : Seat {
    std::vector<CardPtr> cards;  // the heap of another player
    int held = 0;
    bool passed = false;  // since the last play
    std::shared_ptr<Node> passMark;
};

// One line of "finish".
struct ShedResult {
    std::string name;
    std::int64_t amount;  // won, or lost
    int kind;             // "V": why, in the game's own numbers
    rules::Codes cards;   // still held
    bool inMidDeal;       // the hand won by itself
};

// The games in which a hand is played off: deal, turns, plays, passes, rounds, results. The server judges;
// this shows what it says, and proposes an answer when the own turn comes.
class SheddingTable : public SeatedTable {
public:
    void init(TableRules table, const ShedRules& shed);

    // Four seats in a cross, or five with two at the top.
    static Seating upToFive();

    const OwnHand& ownHand() const { return *ownHand_; }
    const ShedPanel& panel() const { return *panel_; }

protected:
    // --- What a game adds.
    virtual const char* verdict(const ShedResult& result) const = 0;  // the key of the text on his plate
    virtual void handDealt(const std::string& first) { nextTurn(first); }
    virtual bool mayPlay(const rules::Codes& /*left*/) { return true; }  // or it says why not
    virtual void played(ShedSeat&) {}

    void nextTurn(const std::string& name);
    bool inPlay();  // a hand runs; a deal that the server has got ahead of ends here

    bool play(const std::string& event, const json::Value& message) override;
    void finish(const json::Value& message) override;
    void watch(const json::Value& table) override;
    std::unique_ptr<Seat> newSeat() override { return std::make_unique<ShedSeat>(); }
    void handSettled() override;

    const ShedRules& shed() const { return shed_; }

private:
    void startGame(const json::Value& message);
    void dealOwn(ShedSeat& seat, const rules::Codes& codes);
    void finishPhatBai();
    void danhBai(const json::Value& message);
    void showPenalty(const ShedSeat& winner, std::int64_t amount);
    void addBoLuotPlayer(const std::string& name);
    void endRound();
    void endTurns();
    void showResults(const std::vector<ShedResult>& results, bool inMidDeal);
    void onDanhBaiClick();
    void onBoLuotClick();
    void updatePanel();

    ShedRules shed_{};
    CardStyle style_{};
    std::shared_ptr<OwnHand> ownHand_;
    std::shared_ptr<Pile> pile_;
    std::shared_ptr<ShedPanel> panel_;

    Time dealEnds_ = 0;
    std::string first_;       // who begins, once the cards lie
    std::string turn_;        // empty: nobody's
    std::string lastPlayer_;  // also of a round that is over
    rules::Codes toBeat_;     // empty when a round begins
    bool beaten_ = false;     // on the own turn: the hint has no answer
};
