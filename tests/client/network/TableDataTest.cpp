/*
 * Checks which room the lobby opens for a given list of rooms and tables. In the second case room
 * 2 has 80 places left and room 3 has 81, and room 3 is opened, so 80 are not enough.
 */
#include <gtest/gtest.h>

#include "network/TableData.h"

TEST(TableData, TheFirstRoomWithSpaceIsOpenedElseTheEmptiest) {
    const struct {
        std::vector<RoomInfo> rooms;
        int opened;
    } cases[]{
        {{}, 1},
        {{{.id = 2, .maxPlayers = 80}, {.id = 3, .players = 19, .maxPlayers = 100}}, 3},
        {{{.id = 7, .maxPlayers = 81}, {.id = 1, .maxPlayers = 200}}, 0},
        {{{.id = 7, .maxPlayers = 80}}, 0},
        {{{.id = 7, .maxPlayers = 80},
          {.id = 1, .players = 200, .maxPlayers = 200},
          {.id = 2, .players = 150, .maxPlayers = 200},
          {.id = 3, .maxPlayers = 40}},
         2},
    };
    TableData data;
    for (const auto& [rooms, opened] : cases) {
        data.roomList = rooms;
        EXPECT_EQ(data.roomToOpen(), opened);
    }
    // With no rooms the answer was 1 as long as there were no tables either; one table turns it
    // into 0.
    data.tables.resize(1);
    data.roomList.clear();
    EXPECT_EQ(data.roomToOpen(), 0);
}
