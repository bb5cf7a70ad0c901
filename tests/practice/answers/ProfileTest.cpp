/*
 * Follows one account through two logins with the real screens, then reads the pages that the
 * portal's configuration names. The first test wins gold at the wheel, changes password and
 * avatar, logs out and compares what the portal sends at the next login. Its lambdas let portal
 * and client take turns until something is so, which is why each step waits before the next touch.
 */
#include <gtest/gtest.h>

#include "TestPortal.h"
#include "gui/Features.h"
#include "gui/bonus/DailyBonus.h"
#include "support/portal/Soon.h"

TEST(PracticeProfile, WhoComesBackFindsGoldAndAvatarAsHeLeftThem) {
    TestPortal portal;
    TestClient client({}, {1280, 720}, [](ScreenMakers& makers) { makers.dailyWheel = DailyBonus::create; });
    User& user = client.game.user;
    client.config.avatarBuild = "%avaNO%";
    const auto logIn = [&] {
        // Emptied before each login: gold left from the last one would end the wait at once, and
        // the later checks would compare old values instead of what the portal kept.
        user = {};
        client.socket.connect(portal.address);
        client.socket.sendLogin({.userName = "ann", .password = "secret"});
        return soon(portal, client, [&] { return user.gold > 0; });
    };
    const auto isTold = [&](const char* key) {
        const bool told = soon(portal, client, [&] { return client.dialog() == CFS(key); });
        // Closed whatever it said, so the next call can't take this dialog for its own.
        client.closeDialog();
        return told;
    };
    const auto hasWheel = [&] { return !client.screens.dailyWheel.expired(); };
    client.screens.showLogin();
    ASSERT_TRUE(logIn());
    ASSERT_TRUE(soon(portal, client, hasWheel));
    const std::int64_t before = user.gold;
    client.stage.touch({640, 315});
    ASSERT_TRUE(soon(portal, client, [&] { return user.gold > before; }));
    client.stage.run(1.5);
    client.stage.touch({1055, 260});

    openFeature(Feature::Personal);
    client.stage.touch({640, 550});
    // The wrong old password goes first and must change nothing, since "secret" still has to be
    // accepted in the second round.
    for (const auto& [old, verdict] :
         {std::pair{"guess", "error_change_pass"}, {"secret", "change_pass_succes"}}) {
        // Each pair is the height of a field and what is typed there: the old password, then the
        // new one twice.
        for (const auto& [y, text] : {std::pair{430.f, old}, {365.f, "better"}, {240.f, "better"}}) {
            client.stage.touch({704, y});
            client.stage.type(text);
        }
        client.stage.touch({989, 390});
        EXPECT_TRUE(isTold(verdict));
    }
    client.stage.touch({878, 550});
    // The same touch twice: the first changes the avatar, the second is told that it is in use
    // already.
    for (const char* verdict : {"success_change_ava", "avatar_used"}) {
        client.stage.touch({770, 390});
        EXPECT_TRUE(isTold(verdict));
    }

    const std::int64_t gold = user.gold;
    client.screens.logOut();
    ASSERT_TRUE(logIn());
    EXPECT_EQ(user.gold, gold);
    EXPECT_EQ(user.avatar, "7");
    client.socket.sendService({{"evt", "pf"}});
    // Waiting for this answer also gives a second wheel the time to show up, so the check below
    // isn't made too early.
    EXPECT_TRUE(isTold("update_success"));
    EXPECT_FALSE(hasWheel()) << "once for each account";
}

TEST(PracticeProfile, WhatTheConfigurationNamesCanBeRead) {
    TestPortal portal;
    TestPlayer ann(portal, "ann");
    const auto places = practice::Places::read(portal.deployment);
    const json::Document config = json::parse(portal.get(places.updateInfo));
    // Looks the address up in the configuration that the portal hands out, so a setting that leads
    // to no page of the portal fails here. The second argument is put at the end of the address.
    const auto get = [&](const char* setting, const char* more = "") {
        return portal.get(json::text(config, setting) + more);
    };
    EXPECT_NE(get("url_dungsi_homqua").find(R"("N":"ann")"), std::string::npos);
    EXPECT_NE(get("url_caothu_ngay", "8008").find(R"("N":"lan_anh")"), std::string::npos);
    EXPECT_NE(get("url_dungsi_gioithieu"), "");
    const json::Document news = json::parse(get("url_news"));
    // With an empty list the loop below would check nothing and pass.
    ASSERT_FALSE(json::array(news).Empty());
    for (const json::Value& post : json::array(news))
        EXPECT_NE(portal.get("http://" + json::text(post, "link")).find(json::text(post, "title")),
                  std::string::npos);
    EXPECT_NE(portal.get(places.pagesHost + "/luatchoi/lieng.html"), "");
}
