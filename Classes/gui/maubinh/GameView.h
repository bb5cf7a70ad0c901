#pragma once

#include "gui/arranging/ArrangingTable.h"
#include "gui/maubinh/Showdown.h"

class ResultTable;
class RowsLabel;

// The own cards lie large on the table, and a finger exchanges two of them. In the showdown the rows come one
// after the other, each set against the own one; a dialog sums the hand up.
class MauBinh_GameView : public ArrangingTable {
public:
    void init();

    const ResultTable& resultTable() const { return *resultTable_; }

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

    std::shared_ptr<RowsLabel> rowsLabel_;
    std::shared_ptr<ResultTable> resultTable_;
};
