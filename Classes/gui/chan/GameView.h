#pragma once

#include "gui/chan/Buttons.h"
#include "gui/chan/Cards.h"
#include "gui/chan/Declarations.h"
#include "gui/chan/Result.h"
#include "gui/table/SeatedTable.h"

// Chan: up to four people draw, eat and discard narrow cards until one has ten pairs and declares what they
// are worth. Every move of the server lays cards and then gives one player the turn.
//
// "finish" only begins the declaring here; the hand ends with "kg", or with "fbc" when nobody has won.
class ChanGameView : public SeatedTable {
public:
    void init();

    const ChanHand& fan() const { return cards_->fan(); }
    const ChanGameBtn& gameButtons() const { return *gameButtons_; }

    void settingsChanged(const json::Value& settings) override;

private:
    using Offer = ChanGameBtn::Offer;

    bool play(const std::string& event, const json::Value& message) override;
    void finish(const json::Value& message) override;
    void watch(const json::Value& table) override;
    std::unique_ptr<Seat> newSeat() override { return std::make_unique<ChanSeat>(); }
    void seatsMoved() override { cards_->layOut(); }
    void seatGoes(Seat& seat) override { cards_->dropCardsOf(static_cast<ChanSeat&>(seat)); }
    void handSettled() override;

    void furnish();
    void showNotice(const std::string& text, float up, double fading);
    ChanSeat* seatIn(const json::Value& message, const char* key) const;
    void makeRoomForFan();

    // --- The moves.
    void onDeal(const json::Value& message);
    void onDraw(const json::Value& message);
    void onPass(const json::Value& message);
    void onDiscard(const json::Value& message);
    void onEat(const json::Value& message);
    void onChiuOffered(const json::Value& message);
    void onChiuTaken(const json::Value& message);
    void onChiuLapsed(const json::Value& message);
    void onWin(const json::Value& message);
    void startDeclaring(const std::string& winner, const rules::Codes& cards, double seconds);
    void showPoints(const json::Value& result);

    // His ring runs, and no other. If it is the player himself, the buttons show the offer.
    void turn(const std::string& name, double seconds, Offer offer);
    bool plays(const std::string& name) const { return state() == Hand && name == ownName(); }

    std::shared_ptr<ChanCards> cards_;
    std::shared_ptr<ChanGameBtn> gameButtons_;
    std::shared_ptr<Declarations> declarations_;
    std::shared_ptr<ChanResultBoard> result_;
    std::shared_ptr<Label> potLabel_, penaltyLabel_;

    bool hints_ = false, penalty_ = false;  // options of the table
    bool drawTaken_ = false;  // a chiu took what he had drawn: he has had his draw for this turn
    int deals_ = 0;
};
