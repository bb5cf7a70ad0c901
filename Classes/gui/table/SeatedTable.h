#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "gui/table/BaseGameView.h"
#include "gui/table/HandClock.h"
#include "gui/table/Seat.h"
#include "gui/table/TableRules.h"

// A table with people at it: who sits where, is host or ready, comes and goes. It knows no card.
//
// A hand runs through beginHand(), dealt() and settleHand(), which the game calls. From its beginning until
// it is settled nobody sits down or gets up, so the seats of a hand stay as they were dealt.
class SeatedTable : public BaseGameView {
public:
    void init(TableRules rules);
    void receive(const json::Value& message) final;

    const TableRules& rules() const { return rules_; }
    State state() const { return state_; }
    bool dealing() const { return dealing_; }
    bool handRuns() const { return phase_ == Phase::Running; }  // it has begun, and there is no result yet
    bool announced() const { return announced_; }               // and not yet begun
    bool settled() const { return phase_ == Phase::Settled; }
    bool mayLeave() const;  // the way out is free
    bool isHost() const;

    // --- Seats, in the server's order; a game asks for them as the records it made. A watcher has one too,
    // unless all places are taken.
    template <class Record = Seat>
    std::vector<Record*> seats() const {
        std::vector<Record*> all;
        for (const auto& seat : seats_) all.push_back(static_cast<Record*>(seat.get()));
        return all;
    }
    template <class Record = Seat>
    Record* seatOf(std::string_view name) const {  // null: nobody
        return static_cast<Record*>(findSeat(name));
    }
    template <class Record = Seat>
    Record* own() const {  // null before the first snapshot, and without a place
        return seatOf<Record>(ownName());
    }
    bool isOwn(const Seat& seat) const { return seat.name() == ownName(); }
    static const std::string& ownName();
    SeatView* seatView(const std::string& name) const override;

    // --- What a game shows with.
    HandClock& hand() const { return *hand_; }
    Node& marks() const { return *marks_; }  // a layer that the next hand empties
    const TableButtons& buttons() const { return buttons_; }
    // A plate on the seat, in marks(): one that stays, and one that fades after four seconds.
    std::shared_ptr<Node> showPlate(const Seat& seat, const std::string& text) const;
    std::shared_ptr<Node> showResult(const Seat& seat, const std::string& text, bool lost) const;
    // An amount that rises through the seat and fades.
    std::shared_ptr<Node> floatAmount(const Seat& seat, const std::string& text, bool lost,
                                      double seconds = 4) const;
    void showTurn(const Seat* seat, double seconds) const;  // his ring runs, and no other; null: nobody's

    // --- What the server says of the people: TableMessages reads it.
    void createTable(const json::Value& table);
    void takeList(const json::Value& table);  // who sits here; in a hand: from the next one on
    void watchHand(const json::Value& table) { joinHand(table, Watching); }
    void addPlayer(const json::Value& entry);
    void removePlayer(const std::string& name);
    void setHostPlayer(const std::string& name);
    void changeHost(const std::string& name);  // as news, and not as part of a snapshot
    void setReadyForPlayer(const std::string& name);
    void addMoneyForPlayer(const json::Value& message);
    void finishThisGame(const json::Value& message);

    void leave() override;
    void updateReadyStatus() override;
    void updateButtonAfterChangeBet() override;

protected:
    // --- What a game writes.
    // Each message comes here first. True: it is taken, and the table does not see it.
    virtual bool play(const std::string& event, const json::Value& message) = 0;
    virtual void finish(const json::Value& message) = 0;  // shows the result, and calls settleHand()
    // A running hand, for a watcher or somebody who is back; see state() for which he is. All seats are new.
    // A game whose players come back by this alone sets the state itself.
    virtual void watch(const json::Value& /*table*/) {}
    virtual void watchUntold() {}  // the same, when no list has told of it: followsHand()
    virtual bool wasDealtIn(const Seat&) const { return true; }  // asked in a hand
    virtual std::unique_ptr<Seat> newSeat() { return std::make_unique<Seat>(); }
    virtual std::shared_ptr<SeatView> newSeatView() { return PlayerView::create(rules_.seat); }
    virtual void showGold(Seat& seat) { seat.view->setMoney(seat.player->gold); }
    virtual void seatsMoved() {}     // also when they have only come or gone
    virtual void seatGoes(Seat&) {}  // what lies before him goes with him
    virtual void handSettled() {}    // what is left of the hand goes

    // --- What a game says. Who is dealt in has a seat, and state() is Hand; else he watches. Neither is
    // known before the last hand is settled, so no game asks earlier. False: what that hand owed has closed
    // the table.
    [[nodiscard]] bool beginHand(bool dealtIn = true);
    // Bets before the deal: the last hand is over and done with, nobody is grey or invited any more, but
    // people still come and go. A watcher stays one.
    [[nodiscard]] bool announceHand();
    [[nodiscard]] bool dealAgain(bool dealtIn);  // in the same hand: nobody comes or goes in between
    void dealt();
    // The hand is over. After `wayOut` seconds the player may leave, after `seconds` people come and go.
    void settleHand(double seconds, double wayOut = 0);
    void settle();  // at once, whatever was to come
    // Asked at every move of a hand. One that no list has told of is watched from then on: it was on when he
    // sat down, or nobody had yet shown a card.
    bool followsHand();
    void rejoinHand(const json::Value& table) { joinHand(table, Hand); }  // for a game that has a way back
    void startOver();  // before a list that tells all anew: a New table again
    void setState(State state);

    void pin(Seat& seat, Vec2 at, float scale, double seconds);  // out of the way of the own cards
    void unpin(Seat& seat);                                      // back to its place
    void setGold(Seat& seat, std::int64_t gold);  // the record's, and the account's if it is the own one
    bool hasLeft(const Seat& seat) const;         // and keeps his seat until the hand is settled
    void onBackClick();

private:
    enum class Phase { Settled, Running, Result, WayOut };  // the last: it shows on, and who played may go

    bool comesEarly(const std::string& event) const;
    void take(const std::string& event, const json::Value& message);

    Seat* findSeat(std::string_view name) const;
    PlayerPtr person(const std::string& name) const;
    Player readPlayer(const json::Value& entry) const;
    void readPeople(const json::Value& table);
    bool playsNow(const json::Value& entry) const;
    void joinHand(const json::Value& table, State as);
    void followList();
    void firstIsHost();
    bool isListed() const;
    bool othersPlay() const;  // who was dealt in, and is still at the table
    void takePlace();
    void peopleChanged();
    void seatPeople();
    void placePlayers(bool meToo);
    void updateViewPostions();
    void dropSeat(Seat& seat);
    void moveSeat(Seat& seat, int place, bool slides);

    bool endLastHand();
    void nobodyIsReady();
    void freeWayOut();

    void wireButtons();
    void updateButtons();
    bool mayStart() const;

    TableRules rules_;
    TableButtons buttons_;
    std::shared_ptr<HandClock> hand_;
    std::shared_ptr<Node> marks_;
    std::vector<std::unique_ptr<Seat>> seats_;

    State state_ = New;             // what the player does
    Phase phase_ = Phase::Settled;  // where the hand stands, whoever plays it
    bool announced_ = false;
    bool dealing_ = false;    // a result may come before the cards have landed
    bool asked_ = false;      // for the start, and the server has yet to answer
    bool wantsOut_ = false;   // back was pressed in a hand
    bool owedLeave_ = false;  // the server has let him go, and he stays for the result

    // Whom the server places at the table by its latest word, in its order. GameManager's list, and with it
    // the seats, follows once the hand is settled; there the player himself is always one of them.
    std::vector<PlayerPtr> people_;
};
