/*
 * Checks how a server list is read from JSON, how an address is looked up by game and how another
 * server is drawn.
 */
#include <gtest/gtest.h>

#include "engine/Random.h"
#include "network/ServerList.h"

namespace {

TEST(ServerList, TheLastEntryOfAGameCounts) {
    // Three of six entries remain: a Gid given as text, a missing Ip and a bare number are
    // skipped.
    const auto list = readServerList(R"([{"Gid":8008,"Ip":"a;b;"},{"Gid":"8008","Ip":"x"},{"Gid":8008},5,
                                         {"Gid":8005,"Ip":"c"},{"Gid":8008,"Ip":"d;e;"}])");
    ASSERT_TRUE(list);
    EXPECT_EQ(list->size(), 3u);
    EXPECT_EQ(addressOf(8008, *list), "d;e;");
    EXPECT_EQ(addressOf(8012, *list), "");
    EXPECT_EQ(hostOf("d;e;"), "d");
    EXPECT_EQ(hostOf("d"), "d");

    EXPECT_TRUE(readServerList("[]"));
    for (const char* text : {"", "{}", "\"[]\"", "[{"}) EXPECT_FALSE(readServerList(text)) << text;
}

// Each draw hits "a" half the time, so 16,000 / 16 = 1000 searches find nothing. The seed makes
// the count repeatable.
TEST(ServerList, AnotherServerIsLookedForFourTimes) {
    const std::vector<ServerIP> list = {{8008, "a"}, {8005, "b"}};
    Random::seed(1);
    int stays = 0;
    for (int i = 0; i < 16'000; ++i) {
        const auto other = pickOtherServer(list, "a");
        EXPECT_EQ(other ? other->address : "b", "b");
        stays += !other;
    }
    EXPECT_NEAR(stays, 1000, 100);  // (1/2)^4 of them
    EXPECT_FALSE(pickOtherServer({{8008, "a"}}, "a"));
    EXPECT_FALSE(pickOtherServer({}, "a"));
}

}  // namespace
