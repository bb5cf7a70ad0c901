/*
 * Runs a top-down list of rows with equal height, whose content is drawn by a function that the
 * caller hands over with the number of rows.
 */
#include "gui/RowList.h"

#include "util/Cells.h"

void RowList::init(Size view, float rowHeight) {
    TableView::init(view);
    setTopDown(true);
    rowSize_ = {view.width, rowHeight};
}

void RowList::showRows(int count, std::function<void(Node& row, int index)> fill) {
    setOffset(lowestOffset());
    setSource({.cellSize = [this] { return rowSize_; },
               .count = [count] { return count; },
               .cell =
                   [this, fill = std::move(fill)](int index) {
                       const auto row = spareOrNew<TableCell>(*this);
                       // A reused row still has its former content, and fill() only adds to it.
                       row->removeAll();
                       row->setSize(rowSize_);
                       fill(*row, index);
                       return row;
                   }});
    reload();
}
