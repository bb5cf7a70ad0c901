#pragma once

#include <array>

#include "gui/arranging/ArrangingTable.h"
#include "gui/capsasusun/Layout.h"

class CapsaSusunRowNames;

// Everybody's cards lie small before him. The own ones come up on a large board while they are arranged, and
// in the showdown all hands are compared with each other. No game id opens this table yet.
class CapsaSusun_GameView : public ArrangingTable {
public:
    void init();

private:
    std::shared_ptr<SeatView> newSeatView() override;
    void placeControls();

    void showDeal() override;
    void showRunningHand() override;
    void fanOut(const RowsSeat& seat);
    void layAtOnce();

    void showHandedIn(RowsSeat& other) override;
    void showSign(const RowsSeat& other);
    void shuffleSoon(const std::string& name);
    void shuffle(const RowsSeat& other);

    void showOwnRows(Rows before) override;
    void nameRows() override;
    void arranged() override;

    void showdown(const std::vector<RowsResult>& results) override;
    void clearTable() override;

    std::array<CapsaSusunLayout, 4> places_;
    std::shared_ptr<Node> signs_;  // on the others' cards, each named after its player
    std::shared_ptr<CapsaSusunRowNames> rowNames_;
    bool boardIsUp_ = false;  // it is open, and the cards have arrived on it
};
