/*
 * Checks the roulette of the practice portal twice: by bare messages, where exact stakes prove the
 * sums, and through the real screens up to the gold shown in the hall. A round takes two requests:
 * "rlm" lays the bets and brings the number drawn, "frl" with the id of that round brings the
 * winnings.
 */
#include <gtest/gtest.h>

#include "support/RouletteClient.h"
#include "support/portal/Soon.h"

namespace {

TEST(PracticeRoulette, PaysOnceAndRefusesWhatCannotBeBet) {
    TestPortal portal;
    TestPlayer ann(portal, "ann");
    const std::int64_t before = ann.gold();
    const std::string all = std::to_string(before) + ';';
    // Numbers and stakes are two lists that run side by side, each entry closed by a semicolon. In
    // the last case each stake alone is covered by her gold but the two together are not, so the
    // sum has to be checked.
    for (const auto& [numbers, amounts] :
         std::vector<std::pair<std::string, std::string>>{{"37;", "100;"},
                                                          {"-1;", "100;"},
                                                          {"1;", "-100;"},
                                                          {"1;2;", "100;"},
                                                          {"", ""},
                                                          {"x;", "1;"},
                                                          {"1;2;", all + all}}) {
        ann.ask({{"evt", "rlm"}, {"Num", numbers}, {"LQ", amounts}});
        ann.hears("13");
    }
    EXPECT_EQ(ann.gold(), before);

    std::string numbers, amounts;
    for (int number = 0; number < 37; ++number) {
        numbers += std::to_string(number) + ';';
        // A stake of its own for each number, so the payout tells which one was paid: if 5 is
        // drawn, its stake is 6 and 36 * 6 = 216 come back.
        amounts += std::to_string(number + 1) + ';';
    }
    ann.ask({{"evt", "rlm"}, {"Num", numbers}, {"LQ", amounts}});
    const json::Document drawn = ann.hears("rl");
    const int won = 36 * (json::integer(drawn, "N") + 1);
    for (int twice = 0; twice < 2; ++twice) ann.ask({{"evt", "frl"}, {"id", json::integer(drawn, "id")}});
    EXPECT_EQ(json::gold(ann.hears("frl"), "AG"), won);
    // The stakes 1 to 37 add up to 703. With 5 drawn she ends 487 lower, and the second "frl" must
    // not add another 216.
    EXPECT_EQ(ann.gold(), before - 37 * 38 / 2 + won);
}

TEST(PracticeRoulette, APlayerWinsLosesAndTakesHisGoldToTheHall) {
    TestPortal portal;
    RouletteClient client;
    const std::string tile = "img/logos/9006.png";
    client.config.listGame = {9006};
    client.screens.showLogin();
    client.socket.connect(portal.address);
    client.socket.sendLogin({.userName = "ann", .password = "secret"});
    ASSERT_TRUE(soon(portal, client, [&] {
        return client.game.user.gold > 0 && client.button(tile) && !ProgressUtil::isShown();
    }));
    client.closeDialog();
    client.touch(tile);

    std::int64_t gold = client.game.user.gold;
    client.touch(RouletteClient::art("button next back"));
    client.lay("100", {RouletteClient::red});
    // Goes on until he has both won and lost. Red has 18 numbers with 100 on each, so a round
    // costs 1,800; a win brings 3,600, which is 1,800 more than before. The last re-bet is laid
    // but not spun and must not cost him anything.
    for (bool won = false, lost = false; !won || !lost; client.tap({RouletteClient::reBet})) {
        client.touch(RouletteClient::art("button_spin"));
        ASSERT_TRUE(soon(portal, client, [&] { return client.shows("+ 3600") || client.shows("- 1800"); }));
        const bool wins = client.shows("+ 3600");
        (wins ? won : lost) = true;
        gold += wins ? 1'800 : -1'800;
        ASSERT_EQ(client.game.user.gold, gold);
        client.stage.run(2.6);
    }
    client.tap({RouletteClient::back});
    client.stage.run(1.5);
    EXPECT_EQ(client.game.screenState, GameManager::Hall);
    EXPECT_TRUE(client.shows(StringUtil::formatNumber(static_cast<double>(gold))));
}

}  // namespace
