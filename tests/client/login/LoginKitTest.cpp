/*
 * Checks the parts of the login that need no screen. An account is turned into the texts of a
 * login request, a server list is read and a host is chosen from it, and received tables are put
 * in order. The choice of a host depends on the clock and on which hosts failed before, so its
 * test runs on a client with a stage, and its steps build on one another.
 */
#include <gtest/gtest.h>

#include "network/LoginRequest.h"
#include "network/ServerList.h"
#include "network/TableData.h"
#include "support/TestClient.h"

namespace {

TEST(LoginRequest, NamesTheAccountInTheServersWords) {
    Account ann{.userName = "ann", .password = "pw", .accessToken = "token"};
    const auto login = loginRequest(ann, 8008, "d1", "0123456789abcdefghijkl", false);
    EXPECT_EQ(login.user, R"({"Userid":1,"Username":"ann","From":"tovrin","gameid":8008,"deviceId":"d1",)"
                          R"("Signid":"0123456789abcdefghijkl"})");
    EXPECT_EQ(login.password, "pw");
    EXPECT_EQ(login.operatorId, 5000);

    ann.social = true;
    // For a social account Username becomes the bare number 1, and the access token takes the
    // place of the password. The quote in the device id must come out escaped, or the text would
    // be no JSON.
    const auto social = loginRequest(ann, 8008, "d\"1", "", true);
    EXPECT_EQ(social.user,
              R"({"Userid":1,"Username":1,"From":"tovrin","gameid":8008,"deviceId":"d\"1","Signid":"",)"
              R"("Reg":1})");
    EXPECT_EQ(social.password, "token");
}

TEST(ServerList, TheLastEntryOfAGameCounts) {
    // Three of the six elements count, those with a numeric Gid and an Ip.
    const auto list = readServerList(R"([{"Gid":8008,"Ip":"a;b;"},{"Gid":"8008","Ip":"x"},{"Gid":8008},5,
                                         {"Gid":8005,"Ip":"c"},{"Gid":8008,"Ip":"d;e;"}])");
    ASSERT_TRUE(list);
    EXPECT_EQ(list->size(), 3u);
    EXPECT_EQ(addressOf(8008, *list), "d;e;");
    EXPECT_EQ(addressOf(8012, *list), "");
    EXPECT_EQ(hostOf("d;e;"), "d");
    EXPECT_EQ(hostOf("d"), "d");

    // An empty list is still a list; the texts below give none at all.
    EXPECT_TRUE(readServerList("[]"));
    for (const char* text : {"", "{}", "\"[]\"", "[{"}) EXPECT_FALSE(readServerList(text)) << text;
}

TEST(ServerChoice, WhoeverHasFailedIsAskedLast) {
    TestClient client({.gameServer = "a"});
    ServerChoice& servers = client.servers;
    const auto next = [&] { return servers.chooseServer({}); };
    servers.serverList = {{8005, "c;"}, {8008, "a;x;"}, {8008, "b;"}};
    // Hosts of the own game come first, although 8005 heads the list. After a, b and c have
    // failed, a is next because its failure is the oldest.
    for (const auto& [host, hopes] : {std::pair{"a", true}, {"b", true}, {"c", false}, {"a", false}}) {
        EXPECT_EQ(next(), host);
        EXPECT_EQ(servers.isOfAnotherGame, host == std::string("c"));
        client.stage.run(1);
        EXPECT_EQ(servers.failed(), hopes);
    }
    // Here a was the last to fail, so b would be next if failures still counted after 300 seconds.
    client.stage.run(300);
    EXPECT_EQ(next(), "a") << "that was long ago";

    // Unless nobody answered at all, the service for the list neither.
    for (const bool isOnline : {false, true}) {
        servers.failed();
        servers.takeServerList({.ok = isOnline});
        EXPECT_EQ(next(), isOnline ? "a" : "b");
    }

    // Both entries have the host a, which has failed already: no hope is left, yet a host is still
    // named.
    servers.serverList = {{8005, "a;"}, {8008, "a;x;"}};
    EXPECT_FALSE(servers.failed());
    EXPECT_EQ(next(), "a");
}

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
    // The highest stake comes first. An M sent as text doesn't count: table 2 gets -1, and table 3
    // takes its second M, 2000.
    data.getData(snapshots, 8005);
    EXPECT_EQ(stakes(), (std::vector{2000, 500, -1}));
    EXPECT_EQ(data.tables[1].name, "one");
    EXPECT_EQ(data.tables[1].finishMark, 0);
    // The same MF of 51 is a finish mark in game 8024, but was ignored in 8005.
    data.getData(snapshots, 8024);
    EXPECT_EQ(data.tables[1].finishMark, 51);
    data.getData({}, 8024);
    EXPECT_TRUE(data.tables.empty());
}

}  // namespace
