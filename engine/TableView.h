#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/ScrollView.h"

// What a table view shows for one index. It has the size of all cells; what hangs in it is the source's.
class TableCell : public Node {
public:
    static constexpr int none = -1;
    static std::shared_ptr<TableCell> create() { return make<TableCell>(); }
    int index() const { return index_; }  // none while it is not in use

private:
    friend class TableView;
    int index_ = none;
};

struct TableSource {
    std::function<Size()> cellSize;
    std::function<int()> count;
    // The cell of an index, filled: one that has left the view (TableView::spareCell) or a new one.
    std::function<std::shared_ptr<TableCell>(int index)> cell;
};

struct TableListener {
    std::function<void(TableCell&)> touched;  // a tap, also on a button in the cell; a drag is none
    std::function<void(TableCell&)> highlighted;
    std::function<void(TableCell&)> unhighlighted;
    std::function<void(TableCell&)> recycled;
};

// A list of equal cells of which only those in sight exist. Fills up from the bottom unless told otherwise,
// and opens at its top.
class TableView : public ScrollView {
public:
    static std::shared_ptr<TableView> create(Size view, Scroll way = Scroll::Vertical) {
        return make<TableView>(view, way);
    }

    void setSource(TableSource source) { source_ = std::move(source); }
    void setListener(TableListener listener) { listener_ = std::move(listener); }
    void setWay(Scroll way) override;
    void setTopDown(bool topDown) { topDown_ = topDown; }
    // Cells side by side, across the way it scrolls; 0: as many as fit. 1 at first.
    void setLines(int lines) { lines_ = lines; }

    void reload();                           // asks for everything anew; keeps the place
    void reloadCell(int index);              // asks for one cell anew
    std::shared_ptr<TableCell> spareCell();  // one that has left the view, as it was; null when there is none
    std::shared_ptr<TableCell> cell(int index) const;       // null when it is not in sight
    std::vector<std::shared_ptr<TableCell>> cells() const;  // those in use, by index
    Vec2 cellPosition(int index) const;                     // lower left corner, in the container

    // How far a finger may stray and still tap. Beyond the first few units the content moves all the same.
    void setTapReach(float units) { tapReach_ = units; }

protected:
    void moved() override;
    void touched(Vec2 inContainer) override;
    void tapped(Vec2 inContainer) override;
    void untouched() override;

private:
    TableSource source_;
    TableListener listener_;
    std::map<int, std::shared_ptr<TableCell>> used_;
    std::vector<std::shared_ptr<TableCell>> spare_;
    int lines_ = 1;
    bool topDown_ = false;
    float tapReach_ = 0;
};
