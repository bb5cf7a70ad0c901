#pragma once

#include <memory>
#include <vector>

#include "gui/arranging/RowsBoard.h"
#include "gui/arranging/RowsResult.h"
#include "gui/table/SeatedTable.h"
#include "gui/table/parts/AlarmClock.h"

// The cards of a seat are those of another player; the own ones lie on the board.
struct RowsSeat : DealtSeat {
    bool handedIn = false;
};

// A table at which everybody has ninety seconds to lay thirteen cards out in three rows and to hand them in
// ("fsc"); he may take them back ("ufsc"). It knows what is so. A game says where things lie, and shows the
// deal and the showdown.
class ArrangingTable : public SeatedTable {
public:
    // The own hand. The buttons, and whether the board takes a touch, follow from it.
    enum class Rows {
        None,      // between hands, in a showdown, for a watcher
        Dealt,     // the cards are on their way
        Open,      // he arranges them
        Sent,      // the server has yet to answer
        HandedIn,  // he may take them back
        Over       // the time ran out, and they went out as they lay
    };
    struct Controls {
        std::shared_ptr<Button> handIn, swap, arrange, takeBack;
    };

    Rows ownRows() const { return rows_; }
    RowsBoard& board() const { return *board_; }
    AlarmClock& clock() const { return *clock_; }
    const Controls& controls() const { return controls_; }

    void leave() override;
    void updateReadyStatus() override;

protected:
    struct Setup {
        const rules::RowGame* game;
        CardStyle cards;
        int cardsZ;  // of another player's first card; each next one lies on the one before
        int boardZ;
        int controlsZ;
        const char* captionFont;  // of the three buttons beside the open board
        AlarmClock::Style clock = {};
        bool handsInAtOnce = false;  // with the press; else with the server's answer
        bool takesBackLate = true;   // the button stays when the time is up
    };
    // The game then places clock and controls, and tells the board its places.
    void init(TableRules rules, const Setup& setup, std::shared_ptr<RowsBoard> board);

    // --- What a game shows.
    virtual void showDeal() = 0;         // all have their cards; in time it takes the three steps below
    virtual void showRunningHand() = 0;  // to a watcher, or to somebody who is back: everything at once
    virtual void showHandedIn(RowsSeat& other) = 0;  // or that he has taken his cards back
    virtual void showOwnRows(Rows before) = 0;       // the state is another
    virtual void nameRows() = 0;                     // state or order is another
    virtual void arranged() {}                       // the cards are on their way to the places found for him
    virtual void showdown(const std::vector<RowsResult>& results) = 0;  // in the order of the seats
    virtual void clearTable();                                          // of cards

    // --- The steps of a deal.
    void startClock() { clock_->start(secondsToArrange); }
    void endDeal();
    void openRows();
    void whileHandRuns(double seconds, HandClock::Step step);

    // A showdown ends so: after `seconds` the table is cleared, the seats get their gold and `show` is
    // called. Who has too little left is sent off.
    void payOut(double seconds, double settledAfter, HandClock::Step show);
    bool isSentOff() const { return poor_; }

    std::vector<RowsSeat*> others() const;
    const std::vector<CardPtr>& cardsOf(const RowsSeat& seat) const;
    void pinOwnSeat(double seconds);  // left of the own cards

    void finish(const json::Value& message) override;

private:
    static constexpr int secondsToArrange = 90;

    bool play(const std::string& event, const json::Value& message) override;
    void watch(const json::Value& table) override;
    void watchUntold() override;
    std::unique_ptr<Seat> newSeat() override { return std::make_unique<RowsSeat>(); }
    void showGold(Seat& seat) override;
    void seatGoes(Seat& seat) override { static_cast<RowsSeat&>(seat).dropCards(); }
    void handSettled() override;

    void startGame(const rules::Codes& codes);
    void giveCards(const rules::Codes& own);
    void setHandedIn(const std::string& name, bool handedIn);
    std::vector<RowsResult> takeResults(const json::Value& entries);
    bool takeOwnCards(rules::Codes& counted);
    void releaseGold();
    void sendOffIfPoor();

    void addControls();
    void setRows(Rows rows);
    void updateControls();
    void handIn(Rows then);
    void swapRows();
    void arrange();

    Setup setup_{};
    std::shared_ptr<RowsBoard> board_;
    std::shared_ptr<AlarmClock> clock_;
    Controls controls_;

    Rows rows_ = Rows::None;
    bool goldWaits_ = false;  // the seats show what they had when the hand began
    bool poor_ = false;       // the hand has left him too little; the table closes when he has seen it
    bool letGo_ = false;      // and the server has let him go already
};
