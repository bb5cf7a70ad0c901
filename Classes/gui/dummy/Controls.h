#pragma once

#include <memory>
#include <vector>

#include "gui/dummy/Buttons.h"
#include "gui/dummy/Cards.h"

// The own player's side of a hand: what he may touch, what he is choosing, and what he sends. Nothing that he
// sends changes the table; the move that comes back does.
class DummyControls : public Dummy_Button {
public:
    // What the table knows.
    struct Standing {
        bool plays = false;  // he is dealt in, the deal is over and the hand is not
        bool onTurn = false;
        bool mayKnock = false;
        bool mayHaveDrawn = false;  // he has come back in his turn, and nobody tells
        rules::DummyTurn turn = {};
        std::vector<rules::Codes> melds = {};  // on the table
    };

    void init(std::shared_ptr<DummyCards> cards, float rowY);
    void update(Standing standing);  // a choice ends with his turn
    void endChoice();

private:
    enum class Choice { None, Meld, LayOff };

    void refresh();
    bool mayDiscard() const { return now_.onTurn && (now_.turn.drawn || now_.mayHaveDrawn); }
    bool isInHint(int code) const;
    int layOffOf(int code) const;  // its first choice, or 0
    bool isOpen(int code) const;
    bool takesRaised(const rules::Codes& meld) const;
    rules::Codes raised() const;  // in the hand, then among the discards
    void raise(const rules::Codes& codes);

    void touch(HandRow& row, int code);
    void onSort();
    void onLayDown();
    void onLayOff();
    void onDiscard();
    void onConfirm();
    void sendLayOff(bool toRun);

    std::shared_ptr<DummyCards> cards_;
    Standing now_;
    std::vector<rules::Codes> hints_;  // the melds that he may lay down, the last one touched first
    rules::Codes layOffs_;
    Choice choice_ = Choice::None;
    bool sortBySuit_ = false;
    Running sorting_;
    std::weak_ptr<Node> warning_;
};
