#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/widgets/ScrollView.h"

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

// A list of equal cells of which only those in sight exist. It fills from the bottom up, and opens at its
// top, unless told otherwise.
class TableView : public ScrollView {
public:
    static std::shared_ptr<TableView> create(Size view, Scroll way = Scroll::Vertical) {
        return make<TableView>(view, way);
    }

    void setSource(TableSource source) { source_ = std::move(source); }
    void setListener(TableListener listener) { listener_ = std::move(listener); }

    // How cells are laid out, from the next reload on.
    void setTopDown(bool topDown) { topDown_ = topDown; }
    void setLines(int lines) { lines_ = lines; }  // side by side across the way it scrolls; 0: what fits
    void setMargin(float units) { setMargin(units, units); }  // before the first cells and after the last
    void setMargin(float before, float after) {
        margin_ = before;
        endMargin_ = after;
    }
    // Whether the next cells are made before they come into sight, so that a drag finds them there.
    void setAhead(bool ahead) { ahead_ = ahead; }

    void reload();                           // asks for everything anew; keeps the place
    void reloadCell(int index);              // asks for one cell anew, if it is in sight
    std::shared_ptr<TableCell> spareCell();  // one that has left the view, as it was; null when there is none

    std::shared_ptr<TableCell> cell(int index) const;  // null when it is not in sight
    const std::map<int, std::shared_ptr<TableCell>>& cells() const {
        return used_;
    }                                    // those in use, by index
    Vec2 cellPosition(int index) const;  // its lower left corner, in the container

protected:
    void moved() override;
    void touched(Vec2 inContainer) override;
    void released(bool tapped) override;

private:
    int ranks() const { return (count_ + side_ - 1) / side_; }
    void fill(int index);
    void recycle(int index);

    TableSource source_;
    TableListener listener_;
    std::map<int, std::shared_ptr<TableCell>> used_;
    std::vector<std::shared_ptr<TableCell>> spare_;
    std::weak_ptr<TableCell> touched_;
    Size cellSize_;
    float margin_ = 0, endMargin_ = 0;
    int count_ = 0;
    int lines_ = 1;
    int side_ = 1;  // cells in a rank, as laid out
    bool topDown_ = false;
    bool ahead_ = false;
    std::optional<Scroll> shownWay_;  // the way it scrolled when it was last laid out
};
