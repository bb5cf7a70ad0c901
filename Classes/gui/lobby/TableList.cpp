/*
 * Keeps its own filtered and ordered copy of the room's tables and shows it in a grid two rows
 * high. reloadView fetches the tables, setData arranges them, and the grid then asks cellOf for
 * its cells. A cell's index is a place in shown_, for drawing as for touches, so the list and the
 * grid must change together.
 */
#include "gui/lobby/TableList.h"

#include <algorithm>

#include "gui/lobby/TableIcon.h"
#include "gui/lobby/TopBar.h"
#include "network/SocketZq.h"
#include "network/TableData.h"
#include "platform/Analytics.h"
#include "state/GameManager.h"
#include "util/SoundManager.h"

namespace {

constexpr int iconTag = 10;

// Relies on cellOf, which puts an icon with this tag into each cell it makes.
XocDiaTableIcon& iconIn(const TableCell& cell) {
    return *cell.child<XocDiaTableIcon>(iconTag);
}

constexpr float lowest = 140, usualHeight = 220;

// The bars grow with the window's width: on a wide one, two rows share what they leave.
float rowHeight() {
    constexpr float air = 13;  // above a table's seats
    const Size window = Stage::current().size();
    const float barHeight = XocDiaTopPanel::box.height * window.width / XocDiaTopPanel::box.width;
    // A window of 1560 by 720 has a bar about 172 high, which leaves rows of about 211; at 1280 by
    // 720 there would be 226, and the usual 220 holds.
    return std::min(usualHeight, (window.height - barHeight - lowest + air) / 2);
}

// The last column in sight is cut off, which tells that there are more.
Size cellSize() {
    constexpr float width = 330;
    const float window = Stage::current().size().width;
    // A window 1280 wide is over 1155, so cells grow to about 372 and 3.4 of them fit. One of 1000
    // is under 1049: cells of about 355, and 2.8 fit.
    if (window > 3.5f * width) return {width + (window - 3.5f * width) / 3, rowHeight()};
    if (window < 3.18f * width) return {width + (3.18f * width - window) / 2, rowHeight()};
    return {width, rowHeight()};
}

bool prefersLowStakes(const User& user) {
    return user.vipLevel == 0 || (user.vipLevel == 1 && user.gold <= 10'000);
}

}  // namespace

void XocDiaListTableView::init() {
    grid_ = MultiRowTableViewUtil::create({.cellSize = cellSize,
                                           .count = [this] { return static_cast<int>(shown_.size()); },
                                           .cell = [this](int index) { return cellOf(index); }},
                                          {Stage::current().size().width, 2 * rowHeight()});
    grid_->setListener({.touched = [this](TableCell& cell) { join(shown_[cell.index()]); },
                        .highlighted = [](TableCell& cell) { iconIn(cell).onHighlight(); },
                        .unhighlighted = [](TableCell& cell) { iconIn(cell).unHighlight(); }});
    grid_->setPosition(0, lowest);
    add(grid_);
}

void XocDiaListTableView::reloadView() {
    setData(TableData::getInstance().tables);
}

void XocDiaListTableView::setData(const std::vector<TableSnapshotPacketUtil>& tables) {
    shown_ = tables;
    // Sorting comes before the partition below. That one is stable, so the stakes stay in order
    // within the open tables and within the others.
    if (prefersLowStakes(GameManager::getInstance().user))
        std::ranges::stable_sort(shown_, {}, &TableSnapshotPacketUtil::stake);
    const auto isOpen = [](const auto& table) {
        return isAffordable(table) && table.seated != table.capacity;
    };
    // Nobody waits at an empty table for company.
    std::erase_if(shown_, [&](const auto& table) { return isOpen(table) && table.seated <= 0; });
    std::ranges::stable_partition(shown_, isOpen);
    grid_->reload();
    // The old offset belonged to the former list.
    grid_->setOffset({0, 0});
}

std::shared_ptr<TableCell> XocDiaListTableView::cellOf(int index) {
    // A spare cell still has its icon, with another table's data; setData below replaces that.
    auto cell = grid_->spareCell();
    if (!cell) {
        cell = TableCell::create();
        const auto icon = XocDiaTableIcon::create();
        // Rows lower than usual shrink the icon with them: 211 of 220 gives about 0.96.
        icon->setScale(rowHeight() / usualHeight);
        icon->setPosition(30 * icon->scale(), 30 * icon->scale());
        cell->add(icon, 0, iconTag);
    }
    iconIn(*cell).setData(shown_[index]);
    return cell;
}

void XocDiaListTableView::join(const TableSnapshotPacketUtil& table) {
    SoundManager::click();
    SocketZq::getInstance().sendJoinTable(table.tableId);
    GameManager::getInstance().maxPlayers = table.capacity;
    Analytics::getInstance().sendFBEvents("GameTableClick");
}
