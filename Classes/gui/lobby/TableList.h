#pragma once

#include <memory>
#include <vector>

#include "network/TableData.h"
#include "util/MultiRowTableViewUtil.h"

// The tables of a room, those that the player can join first. A touch asks for a seat; whether there is one,
// the server decides.
class XocDiaListTableView : public Node {
public:
    static std::shared_ptr<XocDiaListTableView> create() { return make<XocDiaListTableView>(); }
    void init();

    void reloadView();  // the room's tables have come, or gone
    const std::vector<TableSnapshotPacketUtil>& shown() const { return shown_; }

private:
    void setData(const std::vector<TableSnapshotPacketUtil>& tables);
    std::shared_ptr<TableCell> cellOf(int index);
    void join(const TableSnapshotPacketUtil& table);

    std::vector<TableSnapshotPacketUtil> shown_;
    std::shared_ptr<MultiRowTableViewUtil> grid_;
};
