#pragma once

#include "engine/widgets/TableView.h"

// A grid of equal cells that scrolls across: the first at the top left, the next below it, then the next
// column.
//     grid = MultiRowTableViewUtil::create({.cellSize = …, .count = …, .cell = …}, {1280, 440});
//     grid->setListener({.touched = [this](TableCell& cell) { join(cell.index()); }});
//     grid->reload();
class MultiRowTableViewUtil : public TableView {
public:
    static std::shared_ptr<MultiRowTableViewUtil> create(TableSource source, Size view);

    // The count has changed around one cell.
    void insertCellAtIndex(int /*index*/) { reload(); }
    void removeCellAtIndex(int /*index*/) { reload(); }
    void goToIndex(int index) { setOffset(-cellPosition(index)); }  // to the view's lower left corner
    void setIsPageView(bool pages) { setAhead(!pages); }            // whole pages have nothing beside them
    Vec2 getTouchPoint() const { return touchPoint_; }              // where the last touch began, in the view

protected:
    void touched(Vec2 inContainer) override;

private:
    Vec2 touchPoint_;
};
