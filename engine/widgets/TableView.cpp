/*
 * Keeps cells for the indices in sight, or just ahead, and offers those that left to the source
 * for reuse. reload() measures the layout, sets the content size and then the offset, which leads
 * through place() to moved(); there cells out of range are recycled and lacking ones filled. used_
 * holds the cells in the container by index, spare_ those waiting for a new one.
 */
#include "engine/widgets/TableView.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {
void tell(const std::function<void(TableCell&)>& call, TableCell& cell) {
    if (const auto kept = call) kept(cell);  // it may put another in its place
}
}  // namespace

void TableView::reload() {
    while (!used_.empty()) recycle(used_.begin()->first);
    count_ = std::max(0, source_.count());
    const Size cell = source_.cellSize();
    // At least 1, because the layout divides by both.
    cellSize_ = {std::max(1.f, cell.width), std::max(1.f, cell.height)};

    const bool across = way() == Scroll::Horizontal;
    const float fit = across ? size().height / cellSize_.height : size().width / cellSize_.width;
    side_ = lines_ > 0 ? lines_ : std::max(1, static_cast<int>(fit));
    Size content{cellSize_.width * static_cast<float>(across ? ranks() : side_),
                 cellSize_.height * static_cast<float>(across ? side_ : ranks())};
    (across ? content.width : content.height) += margin_ + endMargin_;
    const bool opens = shownWay_ != way();
    shownWay_ = way();
    // The place is kept as the distance from the top: when the lowest offset goes from -700 to
    // -900, an offset of -600 becomes -800.
    const float fromTop = opens ? 0 : offset().y - lowestOffset().y;
    setContentSize({std::max(content.width, size().width), content.height});
    // Only after the content size, which moved() and cellPosition() read; this call is what makes
    // the cells.
    keepWithin(across ? Vec2{opens ? 0 : offset().x, 0}
                      : Vec2{opens ? 0 : offset().x, lowestOffset().y + fromTop});
}

void TableView::reloadCell(int index) {
    if (!used_.contains(index)) return;
    recycle(index);
    fill(index);
}

Vec2 TableView::cellPosition(int index) const {
    const Size content = container()->size();
    const auto rank = static_cast<float>(index / side_), line = static_cast<float>(index % side_);
    if (way() == Scroll::Horizontal) {
        const float y = line * cellSize_.height;
        return {margin_ + rank * cellSize_.width, topDown_ ? content.height - y - cellSize_.height : y};
    }
    // Several side by side share the width evenly.
    const float slot = side_ == 1 ? cellSize_.width : content.width / static_cast<float>(side_);
    const float y = margin_ + rank * cellSize_.height;
    return {line * slot + (slot - cellSize_.width) / 2, topDown_ ? content.height - y - cellSize_.height : y};
}

void TableView::moved() {
    if (count_ == 0) return;
    const Size content = container()->size();
    const bool across = way() == Scroll::Horizontal;
    float from = across ? -offset().x : -offset().y;
    // Measured from the top now: content 1000, view 300 and offset -700 give 0.
    if (!across && topDown_) from = content.height + offset().y - size().height;
    from -= margin_;
    const float length = across ? cellSize_.width : cellSize_.height;
    const int first = std::max(0, static_cast<int>(std::floor(from / length))) * side_;
    const int lastRank =
        static_cast<int>(std::ceil((from + (across ? size().width : size().height)) / length));
    // With cells of 100, no margin and one line, a view of 300 at the start ends at 3; ahead_
    // makes that 5.
    const int end = std::min(count_, lastRank * side_ + (ahead_ ? side_ + 1 : 0));

    while (!used_.empty() && used_.begin()->first < first) recycle(used_.begin()->first);
    while (!used_.empty() && used_.rbegin()->first >= end) recycle(used_.rbegin()->first);
    // After the recycling, so that the source finds the cells just freed through spareCell().
    for (int index = first; index < end; ++index)
        if (!used_.contains(index)) fill(index);
}

void TableView::fill(int index) {
    const auto cell = source_.cell(index);
    // The index stays out of used_, so the next move asks for it again.
    if (!cell) return;
    cell->index_ = index;
    cell->setSize(cellSize_);
    cell->setPosition(cellPosition(index));
    container()->add(cell);
    used_[index] = cell;
}

void TableView::recycle(int index) {
    const auto cell = used_.at(index);
    // The listeners run while the cell still has its index and its place in the container; the
    // local pointer keeps it alive after used_ lets go.
    if (touched_.lock() == cell) released(false);
    tell(listener_.recycled, *cell);
    used_.erase(index);
    cell->index_ = TableCell::none;
    cell->remove();
    spare_.push_back(cell);
}

std::shared_ptr<TableCell> TableView::spareCell() {
    if (spare_.empty()) return nullptr;
    const auto cell = spare_.back();
    spare_.pop_back();
    return cell;
}

std::shared_ptr<TableCell> TableView::cell(int index) const {
    const auto found = used_.find(index);
    return found == used_.end() ? nullptr : found->second;
}

// --- Taps

void TableView::touched(Vec2 inContainer) {
    for (const auto& [index, cell] : used_) {
        if (!cell->boundingBox().contains(inContainer)) continue;
        touched_ = cell;
        tell(listener_.highlighted, *cell);
        return;
    }
}

void TableView::released(bool tapped) {
    // Emptied before the listeners run, as one may reload and so come back here through recycle().
    const auto cell = std::exchange(touched_, {}).lock();
    if (!cell) return;
    tell(listener_.unhighlighted, *cell);
    if (tapped) tell(listener_.touched, *cell);
}
