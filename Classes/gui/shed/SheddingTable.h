#pragma once

#include <cstdint>
#include <map>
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
    std::shared_ptr<Node> passMark, count;
};

// One line of "finish".
struct ShedResult {
    std::string name;
    std::int64_t amount;  // won, or lost
    int kind;             // "V": why, in the game's own numbers
    rules::Codes cards;   // still held
    bool inMidDeal;       // the hand won by itself
};

// The plate of a result in a game whose only special wins are these, by "V".
const char* winOrLoss(const ShedResult& result, const std::map<int, const char*>& wins);
// Those of CuoiKhun, which Slave has too.
extern const std::map<int, const char*> laoWins;

// The games in which a hand is played off: deal, turns, plays, passes, rounds, results. The server judges;
// this shows what it says, and proposes an answer when the own turn comes.
class SheddingTable : public SeatedTable {
public:
    void init(TableRules table, const ShedRules& shed);

    // Four seats in a cross, or five with two at the top.
    static Seating upToFive();
    // A ring that runs out and warns, in place of one that fills.
    static SeatLook countingDown();

    const OwnHand& ownHand() const { return *ownHand_; }
    const ShedPanel& panel() const { return *panel_; }
    const std::shared_ptr<Button>& sortButton() const { return sortButton_; }  // null in games without one

protected:
    // --- What a game adds.
    virtual const char* verdict(const ShedResult& result) const = 0;  // the key of the text on his plate
    virtual void handDealt(const std::string& first) { nextTurn(first); }
    virtual bool mayPlay(const rules::Codes& /*left*/) { return true; }  // or it says why not
    virtual rules::Codes usable() const { return ownHand_->codes(); }    // what may be raised just now
    virtual void played(ShedSeat&, const json::Value& /*message*/) {}
    virtual void resultShown(const Seat&, const ShedResult&) {}

    // --- What it may use.
    rules::Codes dealtCodes(const json::Value& message) const;     // a whole hand, or none: he watches
    void deal(const rules::Codes& own, const std::string& first);  // once the hand has begun
    bool inPlay();  // a hand runs; a deal that the server has got ahead of ends here
    void nextTurn(const std::string& name);
    void endTurns();
    void gatherCards(bool ownToo = true);
    void updatePanel();

    bool onTurn() const { return state() == Hand && turn_ == ownName(); }
    const std::string& first() const { return first_; }
    const rules::Codes& toBeat() const { return toBeat_; }
    const ShedRules& shed() const { return shed_; }

    bool play(const std::string& event, const json::Value& message) override;
    void finish(const json::Value& message) override;
    void watch(const json::Value& table) override;
    void watchUntold() override;
    std::unique_ptr<Seat> newSeat() override { return std::make_unique<ShedSeat>(); }
    void handSettled() override;

    std::shared_ptr<OwnHand> ownHand_;
    std::shared_ptr<Pile> pile_;
    std::shared_ptr<ShedPanel> panel_;

private:
    OwnHand::Row ownRow(float seatWidth) const;
    void addSortButton();
    void giveHeap(ShedSeat& seat, int cards);
    void showCount(ShedSeat& seat);
    void dealOwn(ShedSeat& seat, const rules::Codes& codes);
    void finishDeal();
    void playCards(const json::Value& message);
    void showPenalty(const Seat& winner, std::int64_t amount) const;
    void pass(const std::string& name);
    void endRound();
    void showResults(const std::vector<ShedResult>& results, bool inMidDeal);
    void onPlayClick();
    void onPassClick();
    void onSortClick();

    ShedRules shed_{};
    CardStyle style_{};
    std::shared_ptr<Button> sortButton_;

    Time dealEnds_ = 0;
    std::string first_;       // who begins, once the cards lie
    std::string turn_;        // empty: nobody's
    std::string lastPlayer_;  // also of a round that is over
    rules::Codes toBeat_;     // empty when a round begins
    bool roundRuns_ = false;  // it has seen a play, if only one that binds nobody
    bool countsTold_ = true;  // false: nobody has said how many cards the others hold
    bool bySuit_ = false;     // how the sort button has left the hand
    bool beaten_ = false;     // on the own turn: the hint has no answer
};
