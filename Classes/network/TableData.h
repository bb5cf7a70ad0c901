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

// What there is to choose from in the current game, and how the player has chosen.
class TableData {
public:
    static TableData& getInstance();

    std::vector<RoomInfo> roomList;
    bool roomChosen = false;         // by the lobby on show; lists of tables that come before are another's
    bool stakeListReceived = false;  // those that tables can be created with
    bool playNow = false;            // any table will do
    bool autoPlayNow = false;        // a newcomer is seated as soon as there are rooms

    std::vector<TableSnapshotPacketUtil> tables;  // highest stake first
    void getData(const std::vector<TableSnapshotPacket>& snapshots, int gameId);
};
