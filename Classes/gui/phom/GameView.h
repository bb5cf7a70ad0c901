#pragma once

#include <memory>
#include <string>
#include <vector>

#include "gui/phom/Buttons.h"
#include "gui/phom/Cards.h"
#include "gui/table/SeatedTable.h"
#include "gui/table/cards/DrawPile.h"
#include "gui/table/cards/HandRow.h"

class PhomPopupHaBai;

// How a Phom table shows a hand.
struct PhomLook {
    double dealLasts = 1.44;                // s
    double resultsStay = 4;                 // s
    float dealtScale = PhomCards::onTable;  // of backs, and of the eaten cards that a watcher finds
    bool watcherSeesHands = true;
    bool sounds = true;              // of deal and finish
    const char* wentOut = "u_tala";  // the text of a winner who has all his cards in melds
};

// Phom: each draws or eats the last discard, and discards. In the last round melds are laid down, and cards
// laid off on them. The server judges: the player only asks, and nothing changes until its answer comes.
class PhomGameView : public SeatedTable {
public:
    void init();

    HandRow& ownHand() const { return *ownHand_; }
    const TaLaGameBtn& moves() const { return *moves_; }
    const DrawPile& pile() const { return *pile_; }
    std::shared_ptr<PhomPopupHaBai> popup() const;  // null while none is open
    CardPtr eatable() const { return eatable_; }    // the latest discard, if the next player may eat it

protected:
    static TableRules tableRules();
    void init(TableRules table, const PhomLook& look);

    // The own cards lie in the middle of the table, in the order they were sent.
    virtual void dealOwnCards() { sortHand(false); }
    virtual void endDeal();  // its time is up, or a move has come
    void sortHand(bool bySuit);
    void handSettled() override;

private:
    bool play(const std::string& event, const json::Value& message) override;
    void finish(const json::Value& message) override;
    void watch(const json::Value& table) override;
    std::unique_ptr<Seat> newSeat() override { return std::make_unique<PhomSeat>(); }
    void seatsMoved() override;
    void seatGoes(Seat& seat) override { PhomCards::drop(static_cast<PhomSeat&>(seat)); }

    static rules::Codes cardsIn(const json::Value& message, std::string_view key);  // valid, and each once
    std::vector<PhomSeat*> players() const;                                         // of the hand
    PhomSeat* playerOf(const std::string& name) const;                              // null: none of them
    // The player himself. A watcher may be told of his own seat too: the server plays for him there.
    bool hasHand(const Seat& seat) const { return state() == Hand && isOwn(seat); }
    int playerCount() const { return static_cast<int>(players().size()); }

    void startGame(const json::Value& message);
    void drawCard(PhomSeat& seat, const json::Value& message);
    void eat(PhomSeat& seat, const json::Value& message);
    void discard(PhomSeat& seat, const json::Value& message);
    void moveDiscard(PhomSeat& seat, const json::Value& message);
    void layDown(PhomSeat& seat, const json::Value& message);
    void layOff(PhomSeat& seat, const json::Value& message);

    void giveTurn(const std::string& name);
    void tookCard(const PhomSeat& seat);
    void payForEat(PhomSeat& eater);
    CardPtr takeDiscard(int code, Vec2 otherwiseAt);
    CardPtr takeHeld(PhomSeat& seat, int code, Vec2 from);
    bool extendMeld(PhomSeat& sender, PhomSeat& owner, const rules::Codes& codes);
    bool inLastRound() const { return pile_->count() < playerCount(); }
    void pointAtEatable();
    void endOffer();
    void endTurns();

    void wireMoves();
    void showPopupHabai();
    std::vector<rules::Codes> takeMelds(rules::Codes& raised) const;
    void updateMoves();

    PhomLook look_;
    std::shared_ptr<DrawPile> pile_;
    std::shared_ptr<PhomCards> cards_;
    std::shared_ptr<HandRow> ownHand_;
    std::shared_ptr<BobbingArrow> pileArrow_, discardArrow_;
    std::shared_ptr<TaLaGameBtn> moves_;
    std::weak_ptr<PhomPopupHaBai> popup_;

    // Of the hand.
    std::string turn_, lastDiscarder_;
    CardPtr eatable_;
    bool mayLayOff_ = false, sortedBySuit_ = false;
    bool laysDownByHand_ = false;  // as long as the table is open
};
