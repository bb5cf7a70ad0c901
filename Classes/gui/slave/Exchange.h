#pragma once

#include <functional>
#include <memory>

#include "engine/widgets/Button.h"
#include "gui/shed/OwnHand.h"
#include "gui/table/parts/AlarmClock.h"

// Before the second half King and Queen give cards of their choice, and get the last ones that Slave and
// People were dealt. The server carries it out; this is the player's side of it, with its clock. It lies on
// the table's origin.
class Exchange : public Node {
public:
    void init(std::shared_ptr<OwnHand> hand, std::shared_ptr<Button> send);
    std::function<void()> timeIsUp;

    // Before the cards are dealt. His points of the first half say how many he chooses or, below 0, loses.
    void begin(int points, const rules::Codes& dealt);
    bool runs() const { return runs_; }
    bool chooses() const { return toChoose_ > 0; }
    // False when it was over already. However it ends, the own cards are lowered, white and sorted.
    bool end();

    // His own "changec", also a late one; cards fly to and from the partner.
    void receivedCards(const json::Value& message, Vec2 partner);

private:
    void onSendClick();
    void choose(int cards);

    std::shared_ptr<OwnHand> hand_;
    std::shared_ptr<Button> send_;
    std::shared_ptr<AlarmClock> clock_;
    int toChoose_ = 0;
    bool runs_ = false;
};
