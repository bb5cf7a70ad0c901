/*
 * Checks how a player's key and picture number become either the name of a built-in picture or an
 * address on the avatar server or the social network.
 */
#include <gtest/gtest.h>

#include "config/Avatars.h"
#include "support/TestClient.h"

TEST(Avatars, ThirtyAreBuiltInAndOthersUploadedOrOfTheSocialNetwork) {
    TestClient client({.avatars = "http://a", .socialNetwork = "http://s/"});
    client.config.avatarBuild = "%avaNO%";
    const std::string uploaded = "http://a/avatar_files/5/3/f/9/ann_160_2.jpg";
    const std::string social = "http://s/v2.4/77/picture?width=200&height=200&redirect=true";
    // Built-in numbers wrap at thirty and count from 1: 75 gives 75 % 30 + 1 = 16. An fb. key
    // first loses 1000, so 1005 gives 6.
    const struct {
        std::string key;
        int number;
        std::string address;
    } cases[]{
        {"ann", 0, "1"},
        {"ann", 29, "30"},
        {"ann", 30, "1"},
        {"ann", 75, "16"},
        {"ann", 1500, uploaded},
        {"ann", -1, uploaded},
        {"fb.77", 5, social},
        {"fb.77", 1005, "6"},
        {"a b#c", 1500, "http://a/avatar_files/5/3/f/9/a%20b%23c_160_2.jpg"},
    };
    for (const auto& [key, number, address] : cases)
        EXPECT_EQ(Util::buildAvatar(key, number), address) << key << ' ' << number;
}
