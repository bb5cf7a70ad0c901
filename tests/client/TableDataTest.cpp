/*
 * Checks that table snapshots become a list sorted by stake, highest first, and that each call
 * replaces the former list.
 */
#include <gtest/gtest.h>

#include "network/TableData.h"

namespace {

TEST(TableData, ListsTablesByStake) {
    TableData data;
    const auto stakes = [&] {
        std::vector<int> all;
        for (const auto& table : data.tables) all.push_back(table.stake);
        return all;
    };
    const std::vector<TableSnapshotPacket> snapshots = {
        {1, "0/2", "one", 4, 3, {Param::integer("M", 500), Param::integer("MF", 51)}},
        {2, "0/2", "two", 9, 0, {Param::text("M", "5000")}},
        {3, "0/2", "three", 5, 5, {Param::text("M", "1"), Param::integer("M", 2000)}}};
    data.getData(snapshots, 8005);
    EXPECT_EQ(stakes(), (std::vector{2000, 500, -1}));
    EXPECT_EQ(data.tables[1].name, "one");
    EXPECT_EQ(data.tables[1].finishMark, 0);
    // The same snapshots give a finish mark for this game and 0 for the other.
    data.getData(snapshots, 8024);
    EXPECT_EQ(data.tables[1].finishMark, 51);
    data.getData({}, 8024);
    EXPECT_TRUE(data.tables.empty());
}

}  // namespace
