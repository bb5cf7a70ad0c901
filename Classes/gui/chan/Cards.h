#pragma once

#include "gui/chan/Hand.h"
#include "gui/chan/Seat.h"

class SeatedTable;

// All cards of the table: the own fan, and the row and the pairs of every seat.
//
// A code is on the table only once. Who gets a card takes it from wherever it lies; if it lies nowhere, it
// comes from his seat. A code that is no card moves nothing.
class ChanCards : public Node {
public:
    void init(const SeatedTable& table);
    static Vec2 pile();  // where cards are drawn from

    ChanHand& fan() const { return *fan_; }
    void clear();  // also of whatever else was hung in here

    // --- Moves.
    void drawCard(ChanSeat& seat, int code);
    void discard(const ChanSeat& seat, int code, ChanSeat* before);  // before nobody: it is gone
    void eat(ChanSeat& seat, int ownCard, int tableCard);
    void takeFour(ChanSeat& seat, int tableCard);

    void restore(ChanSeat& seat, const rules::Codes& row, const rules::Codes& pairs);
    void showWinner(Vec2 from, const rules::Codes& cards);  // and no others
    void dropCardsOf(ChanSeat& seat);
    void layOut();  // everything glides to where it belongs

private:
    CardPtr take(int code, Vec2 from);
    CardPtr takeFromHand(const ChanSeat& seat, int code);
    void layLast(const CardPtr& card, ChanSeat& before, Color color);

    const SeatedTable* table_ = nullptr;  // the parent
    std::shared_ptr<ChanHand> fan_;
    int laidLast_ = 0;  // it stands out as long as it lies in a row
};
