/*
 * Plays rounds of Xoc Dia with a client that is fed the server's messages: a round starts, bets
 * are laid on numbered fields, and a result ends it. The bowl tells the time left and the red
 * coins, the marks layer holds the glows and sparkles, and chips and amounts show who has bet
 * what. Many checks hang on the seconds that have run, since marks and chips go away by
 * themselves.
 */
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Skeleton.h"
#include "gui/dice/Fit.h"
#include "gui/xocdia/Bowl.h"
#include "gui/xocdia/GameView.h"
#include "support/DiceClient.h"
#include "support/trials/Replay.h"
#include "util/StringUtil.h"

namespace {

const XocDia& bowl(TableClient& client) {
    return client.table<XocDiaGameView>().bowl();
}

// A glow does not know its field, so it is matched by the x of the field's middle. The comparison
// is exact and holds only while glows are placed at that very point.
std::vector<int> glowing(DiceClient& client) {
    std::vector<int> fields;
    for (const Skeleton* glow : allIn<Skeleton>(client.table().marks()))
        for (int field = 1; field <= 6; ++field)
            if (client.table().fields().box(field).middle().x == glow->position().x) fields.push_back(field);
    return fields;
}

}  // namespace

TEST(XocDia, PlacesGoClockwiseAndLeaveGaps) {
    DiceClient client(GameId::XocDia);
    EXPECT_TRUE(isAt(client.seatView("me"), {510, 110}));
    EXPECT_TRUE(isAt(client.seatView("B"), {90, 300}));
    EXPECT_TRUE(isAt(client.seatView("A"), {1190, 300}));
    EXPECT_TRUE(client.shows("Bàn 7") && client.shows("Cược 100"));
}

TEST(XocDia, DoubleSendsEachFieldByItselfAsLongAsTheSeatsGoldLasts) {
    DiceClient client(GameId::XocDia, 600);
    client.starts();
    EXPECT_EQ(client.presses(client.panel().twice), Texts{});
    client.bets("me", "3", "200");
    client.bets("me", "1", "100");
    // Doubling costs as much again as lies on the fields, here 200 + 100 = 300. With too little
    // gold nothing at all is sent, not even the smaller bet.
    client.hear({{"evt", "am"}, {"N", "me"}, {"M", -1}});
    EXPECT_EQ(client.presses(client.panel().twice), Texts{});
    EXPECT_EQ(client.dialog(), CFS("not_enought_gold"));
    client.closeDialog();
    client.hear({{"evt", "am"}, {"N", "me"}, {"M", 1'001}});
    // The bets go out by the number of the field, not in the order in which they were laid.
    EXPECT_EQ(client.presses(client.panel().twice), (Texts{betOf("100", "1"), betOf("200", "3")}));
    client.bets("me", "1", "100");
    client.cancels("B");
    EXPECT_EQ(client.presses(client.panel().twice), Texts{}) << "one field is not answered yet";
    client.bets("me", "3", "200");
    // Both fields have been doubled once, so 200 and 400 lie there and the same again is asked.
    const Texts again{betOf("200", "1"), betOf("400", "3")};
    EXPECT_EQ(client.presses(client.panel().twice), again);
    // Unanswered bets block the button for a while; after 3.1 seconds they no longer count as
    // under way, and the same amounts go out again.
    client.wait(3.1);
    EXPECT_EQ(client.presses(client.panel().twice), again) << "the server has refused them";
}

TEST(XocDia, TheBowlCountsTheTimeToBet) {
    DiceClient client(GameId::XocDia, 1000, {{"S", 1}, {"T", 15}});
    for (const int reading : {13, 13, 12}) {
        EXPECT_EQ(bowl(client).reading(), reading);
        client.wait(1);
    }
    client.starts();
    // The count begins about 3.5 seconds after the start, when the shaking is over, and lasts 22
    // seconds. It still reads 1 after 25.4 seconds and 0 after 25.7.
    for (const auto& [seconds, reading] : {std::pair{3.4, 0}, {0.2, 22}, {1, 21}, {20.8, 1}, {0.3, 0}}) {
        client.stage.run(seconds);
        EXPECT_EQ(bowl(client).reading(), reading);
    }
}

TEST(XocDia, TheClockRunsOnWhileTheProgramIsOutOfSight) {
    DiceClient client(GameId::XocDia, 1000, {{"S", 1}, {"T", 20}});
    const auto away = [&client](double seconds) {
        // Time passes on the wall clock without frames, then comes one frame of no length. A clock
        // that added up the frames would stand still here.
        client.stage.passWallTime(seconds);
        client.stage.step(0);
        return bowl(client).reading();
    };
    EXPECT_EQ(away(10), 9);
    client.wait(1);
    EXPECT_EQ(bowl(client).reading(), 8);
    client.starts();
    client.wait(1);
    // 1 + 4 seconds after the start, of which about 3.5 went into the shaking, leave some 20.5,
    // shown as 21.
    EXPECT_EQ(away(4), 21) << "it was shaken meanwhile";
    EXPECT_EQ(away(21), 0);
}

TEST(XocDia, AResultShowsItsCoinsAndLightsTheFieldsThatWon) {
    DiceClient client(GameId::XocDia);
    const struct {
        int result, red;
        std::vector<int> fields;
    } cases[]{{4, 1, {2, 4}}, {3, 0, {1, 3}}, {2, 3, {2}}, {7, 0, {}}};
    for (const auto& [result, red, fields] : cases) {
        client.starts();
        client.finishes({}, result);
        EXPECT_EQ(bowl(client).redCoins(), red);
        EXPECT_EQ(glowing(client), fields);
        client.wait(2.9);
        EXPECT_EQ(glowing(client), std::vector<int>{});
    }
    EXPECT_EQ(std::ranges::count(client.analyst.events, "PlayFinish"), 4);
    EXPECT_EQ(client.game.levelUpCount, 0);
}

TEST(XocDia, AWinnersChipsComeHomeTwiceAndAllOthersFade) {
    DiceClient client(GameId::XocDia);
    client.starts();
    for (const char* name : {"me", "A", "B"}) client.bets(name, "1", "2000");
    client.wait(0.3);
    // Chips are scattered around the middle of field 1, at most 50 away, so that they do not hide
    // one another.
    for (const auto& chip : client.chips()) EXPECT_LE((chip->position() - Vec2{400, 430}).length(), 50);
    client.finishes({client.row("me", 0, 150'000), client.row("B", 1, 100'001)});
    EXPECT_TRUE(client.stage.heard("sounds/nhat.mp3"));
    const auto sparkles = allIn<Sprite>(client.table().marks());
    ASSERT_EQ(sparkles.size(), 1U);
    EXPECT_TRUE(isAt(*sparkles[0], {90, 300}));
    EXPECT_EQ(client.gold("B"), 100'001);
    EXPECT_EQ(client.amounts(), Amounts{});

    client.wait(1.55);
    // One chip was laid by B and two arrive, the stake and the win, just below his seat. Those of
    // the others are gone by now.
    ASSERT_EQ(client.chips().size(), 2U);
    for (const auto& chip : client.chips()) EXPECT_TRUE(isAt(*chip, {90, 240}));
    client.wait(1.5);
    EXPECT_TRUE(client.chips().empty() && client.table().marks().children().empty());
}

TEST(XocDia, TheBoardCountsTheLastFortyRounds) {
    DiceClient client(GameId::XocDia, 1000, {{"H", "1;2;5;"}});
    EXPECT_TRUE(client.shows("Chẵn\n1") && client.shows("Lẻ\n2"));
    // The history may come with or without separators. Of 5 + 39 + 1 results the last forty count:
    // 39 times 3, which is even, and the new 4, which is odd. The five 2s drop out.
    client.snapshot("stable", {"me"}, {{"H", "22222" + std::string(39, '3')}});
    client.finishes({}, 4);
    EXPECT_TRUE(client.shows("Chẵn\n39") && client.shows("Lẻ\n1"));
}

TEST(XocDia, WhoLetsARoundPassReadsWhyHeIsSentAway) {
    DiceClient client(GameId::XocDia);
    client.starts();
    client.bets("me", "1", "100");
    EXPECT_FALSE(client.table().idleFlag);
    client.starts();
    // A bet by somebody else does not save him: his own is missing in this round.
    client.bets("A", "1", "100");
    client.finishes();
    client.letGo();
    EXPECT_EQ(client.dialog(), CFS("kick_for_not_action"));
}

TEST(XocDia, IsReadableInEveryWindow) {
    inEveryWindow("xocdia", GameId::XocDia, {}, [](TableClient& client, const auto& look) {
        fullTable(client, "1;2;5;3;4;6;1;1;2;4;5;");
        look();
        DicePlayer player{client};
        player.finishes({player.row("me", 7000, 157'000), player.row("tiendat", -500, 99'500)}, 4);
        player.wait(0.9);
        look();
    });
}

TEST(XocDia, SurvivesAServerThatTalksNonsense) {
    replay({.game = GameId::XocDia, .hand = "xocdia", .check = betsAreSound, .look = felt});
}
