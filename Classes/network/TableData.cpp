#include "network/TableData.h"

#include <algorithm>

#include "state/GameId.h"

void TableData::getData(const std::vector<TableSnapshotPacket>& snapshots, int gameId) {
    const bool hasPoints = TableTerms::of(gameId).playedForPoints;
    tables.clear();
    for (const TableSnapshotPacket& table : snapshots)
        tables.push_back({table.tableId, table.name, table.capacity, table.seated,
                          hasPoints ? readIntParam(table.params, "MF") : 0, readIntParam(table.params, "M")});
    std::sort(tables.begin(), tables.end(), [](const auto& one, const auto& other) {
        return one.stake != other.stake ? one.stake > other.stake : one.tableId < other.tableId;
    });
}
