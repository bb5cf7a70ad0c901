#pragma once

#include "gui/arranging/ArrangingTable.h"
#include "gui/maubinh/Showdown.h"

class MauBinhResultBoard;
class MauBinhRowNames;

// The own cards lie large on the table, and a finger exchanges two of them. In the showdown the rows come one
// after the other, each set against the own one; a dialog sums the hand up.
class MauBinh_GameView : public ArrangingTable {
public:
    void init();

    const MauBinhResultBoard& resultBoard() const { return *resultBoard_; }

private:
    using ShownHand = MauBinhShowdown::Hand;

    void showDeal() override;
    void showRunningHand() override;
    void showHandedIn(RowsSeat& other) override;
    void showOwnRows(Rows before) override;
    void nameRows() override;

    void finish(const json::Value& message) override;
    void showdown(const std::vector<RowsResult>& results) override;
    void showRows(const MauBinhShowdown& showdown, int row);
    void showRow(const RowsSeat& seat, const ShownHand& hand, int row);
    void showWholeHand(const RowsSeat& seat, const ShownHand& hand);
    void showSweep(const Seat& seat, MauBinhShowdown::Sweep sweep);
    void showAmount(const Seat& seat, std::int64_t amount);
    void showResults(const MauBinhShowdown& showdown);

    std::shared_ptr<MauBinhRowNames> rowNames_;
    std::shared_ptr<MauBinhResultBoard> resultBoard_;
};
