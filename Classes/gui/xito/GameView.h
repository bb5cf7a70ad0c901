#pragma once

#include "gui/betting/BettingTable.h"

// Card 0 is the hidden one, card 1 the one he chose to show, the others came open.
struct XiToSeat : BetSeat {
    bool chosen = false;
};

// Five cards each from a deck of 32. Of the first two everybody shows the one he likes ("fc"); then each
// round brings one more, open ("dc").
class XiTo_GameView : public BettingTable {
public:
    void init();

private:
    bool play(const std::string& event, const json::Value& message) override;
    void finish(const json::Value& message) override;
    void dealHand(const json::Value& message) override;
    void watch(const json::Value& table) override;
    void layWatched(BetSeat& seat) override;
    void marked(BetSeat& seat, rules::Mark mark) override;
    void reveal(BetSeat& seat) override;
    void handSettled() override;
    std::unique_ptr<Seat> newSeat() override { return std::make_unique<XiToSeat>(); }
    Vec2 tagPlace(const BetSeat& seat) const override;

    XiToSeat* stillIn(const json::Value& entry) const;  // null: nobody, or he has folded
    bool onCardTouch(Vec2 point) const;
    void showChosen(XiToSeat& seat, int code);
    void endChoice();
    void dealOpenCards(const json::Value& entries);

    CardPtr addCard(XiToSeat& seat, Vec2 from);
    Vec2 cardPoint(const XiToSeat& seat, int card) const;
    float scaleInRow(const XiToSeat& seat, const CardSprite& card) const;  // of the picture it shows
    void layRow(XiToSeat& seat, double seconds) const;
    void turnOver(const XiToSeat& seat, int card) const;

    Vec2 dealer_;
    std::shared_ptr<Prompt> choicePrompt_;
};
