#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "gui/betting/BetTag.h"
#include "gui/betting/BettingPanel.h"
#include "gui/betting/Showdown.h"
#include "gui/table/Deal.h"
#include "gui/table/SeatedTable.h"

struct BetSeat : DealtSeat {
    int bettor = rules::Betting::nobody;  // his number in the betting, if he was dealt in
    rules::Codes codes;                   // one for each card; 0 while it is not known
    std::shared_ptr<BetTag> tag;
    std::shared_ptr<Node> caption;  // folded, or all in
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
    double settled = 4, wayOut = 0;  // after "finish"
    TagLook tags = {};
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

protected:
    // --- What a game writes.
    // The own seat has its codes, the ante is paid.
    virtual void dealHand(const json::Value& message) = 0;
    virtual void layWatched(BetSeat& seat) = 0;  // cards for his codes, in a hand that runs already
    virtual void showResults(const Showdown& showdown) = 0;
    virtual Vec2 tagPlace(const BetSeat& seat) const = 0;

    // --- What it may change.
    virtual void marked(BetSeat& seat, rules::Mark mark);  // tag, caption and grey picture
    virtual void chipsIn(BetSeat& seat, std::int64_t amount);
    virtual void chipsOut(const Showdown& showdown);  // to the winners
    virtual void turnPasses(const BetSeat& to);       // his ring runs already

    // --- What it may use.
    const BetRules& bets() const { return bets_; }
    std::vector<BetSeat*> bettors() const;                         // who was dealt in
    void post(BetSeat& seat, std::int64_t bet, rules::Mark mark);  // before anybody is asked
    void openRound(const BetSeat* first);
    void dropChoice();
    // Takes the cards that he shows at the end. The own ones are known, and who folded shows none.
    bool learnCards(const Showdown::Result& result) const;
    const char* handName(const Showdown::Result& result) const;  // a key; null unless all his cards are seen

    bool play(const std::string& event, const json::Value& message) override;
    void finish(const json::Value& message) override;
    void watch(const json::Value& table) override;
    void handSettled() override;
    std::unique_ptr<Seat> newSeat() override { return std::make_unique<BetSeat>(); }
    void showGold(Seat& seat) override;
    void seatGoes(Seat& seat) override;

private:
    void startGame(const json::Value& message);
    void dealIn(BetSeat& seat, std::int64_t bet);
    BetSeat* bettorNamed(const json::Value& message, const char* key) const;  // null: nobody

    void bet(BetSeat* seat, std::int64_t total);
    void fold(BetSeat* seat);
    void nextTurn(const BetSeat* seat);
    void startRing(const BetSeat* seat);

    void onFoldClick();
    void onCallClick();
    void onRaiseClick(std::int64_t amount);
    void send(const json::Object& move);
    void updatePanel() { panel_->show(betting_, stake); }

    BetRules bets_{};
    rules::Betting betting_;
    std::shared_ptr<BettingPanel> panel_;
};
