#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/widgets/ScrollView.h"

// Rows of any size one after another: from the top down, or from left to right.
class ListView : public ScrollView {
public:
    static std::shared_ptr<ListView> create(Size view, Scroll way = Scroll::Vertical) {
        return make<ListView>(view, way);
    }

    void addRow(std::shared_ptr<Node> row) { addRows({std::move(row)}); }
    void addRows(const std::vector<std::shared_ptr<Node>>& rows);  // for many: each call lays all rows out
    void removeRow(int index);
    void removeRows();
    const std::vector<std::shared_ptr<Node>>& rows() const { return rows_; }
    void setGap(float units);     // between rows
    void setMargin(float units);  // before the first row and after the last; it scrolls with them

    // A tap on a row, also on a button in it; a drag is none.
    void onSelect(std::function<void(int index)> call) { selected_ = std::move(call); }

protected:
    void touched(Vec2 inContainer) override;
    void released(bool tapped) override;
    void drawBranch(Canvas& canvas) override;  // without the rows that are far out of sight

private:
    void layOut();

    std::vector<std::shared_ptr<Node>> rows_;
    std::weak_ptr<Node> touched_;
    std::function<void(int)> selected_;
    float gap_ = 0;
    float margin_ = 0;
};
