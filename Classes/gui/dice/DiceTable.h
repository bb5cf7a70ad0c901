#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "gui/dice/BetFields.h"
#include "gui/dice/ChipPanel.h"
#include "gui/dice/LaidChips.h"
#include "gui/table/SeatedTable.h"
#include "gui/table/parts/Banker.h"
#include "rules/Bets.h"

struct DiceSeat : Seat {
    rules::Bets bets;  // one for each field; the only record of them
    LaidChips chips;
};

struct DiceRules {
    BetFields::Look fields;
    ChipPanel::Look panel;
    int openStates = 1;         // a list says that a round runs by an "S" from 1 to this
    double takeBack;            // seconds in which cancelled chips fly home
    double goldLate = 0;        // seconds for which news of gold wait, so that they give no result away
    bool doublesOnce = false;   // until the next round, or until anybody cancels
    bool againLasts = false;    // over a round without own bets
    bool againInPopup = false;  // that he is too poor for it; else in a dialog
};

// The round that XocDia and Hilo both play. From "startgame" to "finish" everybody lays chips on fields, and
// nobody waits for a turn; people come and go meanwhile, and nobody watches. A bet takes its gold at once.
// What a touch asks for is only sent: the table changes when the server tells everybody.
class DiceTable : public SeatedTable {
public:
    bool betsOpen() const { return handRuns(); }
    const BetFields& fields() const { return *fields_; }
    const ChipPanel& panel() const { return *panel_; }

    // Quick bets: parts of the own gold, the last one all of it.
    static std::vector<std::int64_t> getValue(std::int64_t gold);
    const std::vector<std::int64_t>& chipValues() const { return chipValues_; }

    void updateReadyStatus() override;
    void updateMoneyBtn() override;

protected:
    struct Result {
        std::string name;
        std::int64_t amount, gold;  // won, or lost below 0; what he has now
    };
    using Results = std::vector<Result>;

    // Of the table's rules a game says only its nine places, and what else differs between the two.
    void init(TableRules table, const DiceRules& dice);

    // --- What a game adds.
    virtual void throwChips(DiceSeat& seat, rules::Bet bet) = 0;  // his gold is not yet taken
    virtual void sendBets(const rules::Bets& bets) = 0;           // several at once
    virtual void roundBegins() = 0;
    virtual void takeUp(const json::Value& table) = 0;  // clock and history of a snapshot
    // Shows the result. Sooner or later it calls book() and endBets(), and it calls settleHand().
    virtual void reveal(const json::Value& message, const Results& results) = 0;
    virtual void fieldTouched(int /*field*/) {}
    virtual void ownBetsAre(const rules::Bets&) {}

    // --- What it works with.
    static void send(const std::string& fields, const std::string& amounts);
    void whenGoldMoves(std::function<void()> step);
    void book(const Results& results);  // the gold, unseen so far
    void showPurses();                  // everybody's gold, and the chips that the own is worth
    void endBets();
    bool hasBank() const { return banker_.isOwn(); }
    ChipPanel& panel() { return *panel_; }

    bool play(const std::string& event, const json::Value& message) override;
    void seatsMoved() override;
    void handSettled() override;

private:
    void finish(const json::Value& message) final;
    std::unique_ptr<Seat> newSeat() final { return std::make_unique<DiceSeat>(); }
    void seatGoes(Seat& seat) final { static_cast<DiceSeat&>(seat).chips.clear(); }

    // --- What the server says.
    void sitDown(const json::Value& table);
    void startGame();
    void betsCome(const json::Value& message);
    bool lay(DiceSeat& seat, rules::Bet bet);  // false: it is none
    void unBet(const std::string& name);
    void moveGold(DiceSeat& seat, std::int64_t amount);
    void goldComes(const json::Value& message);
    void finishAgain(const json::Value& message);
    static Results resultsOf(const json::Value& message);

    // --- What the player does.
    void sendBet(int field);
    void onX2Click();
    void onReBetclick();
    rules::Bets ownBets() const;

    void setChips();
    void clearRound();
    void showBets();
    void updateControls();

    DiceRules dice_;
    Banker banker_;
    std::shared_ptr<BetFields> fields_;
    std::shared_ptr<ChipPanel> panel_;
    std::vector<std::int64_t> chipValues_;
    rules::Bets lastBets_;   // what "again" lays
    bool finished_ = false;  // this round has had its result
    rules::Bets doubling_;   // what "double" has sent and the server hasn't answered
    Running patience_;       // with its answers
    bool doubled_ = false, repeated_ = false;
    bool alone_ = false;
};
