/*
 * Rebuilds the list of tables from the server's snapshots, and picks a room to open while that
 * list is empty.
 */
#include "network/TableData.h"

#include <algorithm>
#include <utility>

#include "state/GameId.h"

void TableData::getData(const std::vector<TableSnapshotPacket>& snapshots, int gameId) {
    const bool hasPoints = TableTerms::of(gameId).playedForPoints;
    tables.clear();
    for (const TableSnapshotPacket& table : snapshots)
        tables.push_back({table.tableId, table.name, table.capacity, table.seated,
                          hasPoints ? readIntParam(table.params, "MF") : 0, readIntParam(table.params, "M")});
    // A table without an "M" has stake -1 and comes after those with a stake of 0 or more.
    std::sort(tables.begin(), tables.end(), [](const auto& one, const auto& other) {
        return one.stake != other.stake ? one.stake > other.stake : one.tableId < other.tableId;
    });
}

int TableData::roomToOpen() const {
    if (!tables.empty()) return 0;
    if (roomList.empty()) return 1;
    const auto space = [](const RoomInfo& room) { return std::int64_t{room.maxPlayers} - room.players; };
    const auto hasButton = [](const RoomInfo& room) { return room.id >= 1 && room.id <= 4; };
    // The first room with more than 80 free places wins, not the emptiest.
    auto room = std::ranges::find_if(roomList, [&](const RoomInfo& room) { return space(room) > 80; });
    // Otherwise a button counts before space: room 2 with 10 free beats room 7 with 60.
    if (room == roomList.end())
        room = std::ranges::max_element(
            roomList, {}, [&](const RoomInfo& room) { return std::pair(hasButton(room), space(room)); });
    return hasButton(*room) ? room->id : 0;
}
