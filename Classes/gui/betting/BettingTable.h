#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "gui/betting/BetTag.h"
#include "gui/betting/BettingPanel.h"
#include "gui/betting/Showdown.h"
#include "gui/table/SeatedTable.h"
#include "gui/table/cards/Deal.h"

struct BetSeat : DealtSeat {
    int bettor = rules::Betting::nobody;  // his number in the betting, if he was dealt in
    rules::Codes codes;                   // one for each card; 0 while it is not known
    std::shared_ptr<BetTag> tag;          // in games that have tags
    std::shared_ptr<Node> caption;        // folded, or all in
};

// What differs between the betting games, beside where things lie.
struct BetRules {
    CardStyle style;
    const char* cardsKey = "Arr";  // of "lc"
    int cards = 2;                 // who gets fewer watches
    bool ante = false;             // a stake from everybody
    bool roundsDropChoice = false;
    bool movesAtOnce =
        true;  // the own bet counts, and the own fold moves the ring, before the server says so
    double turn = 20;
    double settled = 4, wayOut = 0;           // after "finish"
    bool anyWinIsHeard = false;               // of several winners; else only the last hears his
    std::optional<TagLook> tags = TagLook{};  // a game without them writes marked(), chipsIn() and chipsOut()
    PanelLook panel;
};

// The games in which players bet against each other: "lc", rounds of "sbm", "bm" and "bd", "finish". The
// server runs the betting. What the player may do is computed from rules::Betting after every message.
class BettingTable : public SeatedTable {
public:
    void init(TableRules table, BetRules bets);

    // What these tables have in common.
    static TableRules tableRules(Seating seating, float seatScale);

    const rules::Betting& betting() const { return betting_; }
    const BettingPanel& panel() const { return *panel_; }
    bool hasFolded(const BetSeat& seat) const;
    std::int64_t pot() const { return pot_; }  // the antes, then what the server says

protected:
    static constexpr int dealerZ = 2, cardZ = 5, seatZ = 12;  // no card hides a name, gold or the ring

    // --- What a game writes.
    // The own seat has its codes, the ante is paid.
    virtual void dealHand(const json::Value& message) = 0;
    virtual void layWatched(BetSeat& seat) = 0;  // cards for his codes, in a hand that runs already
    virtual void reveal(BetSeat& seat) = 0;      // at the end; he has the codes that he shows
    virtual Vec2 tagPlace(const BetSeat& seat) const { return seat.at; }

    // --- What it may change.
    virtual int cardsDealt() const { return bets_.cards; }
    virtual std::string nameOf(const rules::Codes& cards) const;  // as in Poker
    virtual void showResults(const Showdown& showdown);    // cards, and a plate and an amount on every seat
    virtual void marked(BetSeat& seat, rules::Mark mark);  // tag, caption and grey picture
    virtual void chipsIn(BetSeat& seat, std::int64_t amount);
    virtual void chipsOut(const Showdown& showdown);  // to the winners
    virtual void turnPasses(const BetSeat& to);       // his ring runs already

    // --- What it may use.
    const BetRules& bets() const { return bets_; }
    std::vector<BetSeat*> bettors() const;                                    // who was dealt in
    BetSeat* bettorNamed(const json::Value& message, const char* key) const;  // null: nobody
    void post(BetSeat& seat, std::int64_t bet, rules::Mark mark);             // before anybody is asked
    void openRound(const BetSeat* first);
    void dropChoice();
    void noMoveIsDue();  // to who has come back, and has been offered the moves on the chance that one is
    // Takes the cards that he shows at the end. The own ones are known, and who folded shows none.
    bool learnCards(const Showdown::Result& result) const;
    // Empty when he has folded, or not all his cards are seen.
    std::string handName(const BetSeat& seat, const rules::Codes& common = {}) const;

    bool play(const std::string& event, const json::Value& message) override;
    void finish(const json::Value& message) override;
    void watch(const json::Value& table) override;
    void watchUntold() override;
    void handSettled() override;
    bool wasDealtIn(const Seat& seat) const override {
        return static_cast<const BetSeat&>(seat).bettor != rules::Betting::nobody;
    }
    std::unique_ptr<Seat> newSeat() override { return std::make_unique<BetSeat>(); }
    void showGold(Seat& seat) override;
    void seatGoes(Seat& seat) override;
    void seatsMoved() override;

private:
    void startGame(const json::Value& message);
    void dealIn(BetSeat& seat, std::int64_t bet);

    void bet(BetSeat* seat, std::int64_t total);
    void showBet(BetSeat& seat);
    void fold(BetSeat* seat);
    void nextTurn(const BetSeat* seat);
    void startRing(const BetSeat* seat);
    void giveGold(const BetSeat* seat, std::int64_t amount);

    bool movesAtOnce() const;
    void onFoldClick();
    void onCallClick();
    void onRaiseClick(std::int64_t amount);
    void send(const json::Object& move);
    void hearAnswer(const std::string& event, const json::Value& message);
    void updatePanel() { panel_->show(betting_, stake); }

    BetRules bets_{};
    rules::Betting betting_;
    std::optional<rules::Bettor> asked_;  // the own seat when his turn came, until the server has answered
    std::int64_t pot_ = 0;
    std::shared_ptr<BettingPanel> panel_;
};
