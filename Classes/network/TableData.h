#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "network/wire/Packets.h"

// A room of the current game.
struct RoomInfo {
    int id = 0;
    std::string name;
    int players = 0;
    int maxPlayers = 0;
    int tables = 0;
    int maxTables = 0;
};

// A table of the room last listed.
struct TableSnapshotPacketUtil {
    int tableId = 0;
    std::string name;
    int capacity = 0;
    int seated = 0;
    int finishMark = 0;  // points to play for, in games that have them
    int stake = -1;
};

// The tables to choose from, highest stake first.
class TableData {
public:
    static TableData& getInstance();

    void getData(const std::vector<TableSnapshotPacket>& snapshots, int gameId);

    std::vector<TableSnapshotPacketUtil> tables;
};
