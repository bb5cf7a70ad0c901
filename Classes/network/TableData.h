#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Clock.h"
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

// For a seat. No message calls it off, so one may come when the player has chosen another game.
struct SeatSearch {
    bool asked = false;    // on this connection; servers also seat whoever comes back
    int gameAnswered = 0;  // the last choice of a game that the server has answered; 0: none yet
    int choicesToAnswer = 0;
    Timer again;  // after a refusal

    void rooms(int currentGame) {  // one choice is answered
        if (--choicesToAnswer <= 0) tables(currentGame);
    }
    void tables(int currentGame) {  // all are
        choicesToAnswer = 0;
        gameAnswered = currentGame;
    }
    bool isFor(int currentGame) const { return !asked || gameAnswered == 0 || gameAnswered == currentGame; }
};

// What there is to choose from in the current game, and how the player has chosen.
class TableData {
public:
    static TableData& getInstance();

    std::vector<RoomInfo> roomList;
    bool roomChosen = false;         // by the lobby on show; lists of tables that come before are another's
    bool stakeListReceived = false;  // those that tables can be created with
    SeatSearch search;
    bool playNow = false;      // any table will do
    bool autoPlayNow = false;  // a newcomer is seated as soon as there are rooms

    // With space, and with a button in the lobby. 0: none, or tables are listed already.
    int roomToOpen() const;

    std::vector<TableSnapshotPacketUtil> tables;  // highest stake first
    void getData(const std::vector<TableSnapshotPacket>& snapshots, int gameId);
};
