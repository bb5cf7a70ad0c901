/*
 * Follows the client from screen to screen and checks what each change leaves behind: views,
 * screen state, dialogs, recorded calls and requests sent. Each test builds its own TestClient,
 * brings it to a place with the open and show calls, acts through client.screens, and then reads
 * the results. Much of what is opened or closed takes effect only when the stage advances, so
 * steps and runs stand between an action and its check. Taking the recorded calls empties the
 * list, so a later check sees only what came after.
 */
#include <gtest/gtest.h>

#include "engine/base/Settings.h"
#include "gui/Features.h"
#include "support/TestClient.h"
#include "util/ProgressUtil.h"

using Texts = std::vector<std::string>;

TEST(Navigation, StartsWithTheLoadingScreen) {
    for (const bool effects : {true, false}) {
        TestClient client;
        client.host.answers[10] = {{10, effects ? "1" : "0"}};
        client.screens.init();
        // With effects the loading screen is reopened between 1.45 and 1.55 seconds, without them
        // between 0.45 and 0.55. The first run stops just short of that, to prove that nothing
        // happens early.
        client.stage.run(effects ? 1.45 : 0.45);
        EXPECT_EQ(client.calls.take(), Texts{});
        client.stage.run(0.1);
        EXPECT_EQ(client.calls.take(), Texts{"loading.onReopen"});
    }
}

TEST(Navigation, FromLoginToATableAndBack) {
    TestClient client;
    client.screens.showLogin();
    ASSERT_TRUE(client.screens.loginView);
    client.screens.showGameList();
    // Asking for the list twice must count as one opening: a single HallOpenSuccess is expected
    // below.
    client.screens.showGameList();
    EXPECT_FALSE(client.screens.loginView);
    EXPECT_EQ(client.analyst.events, std::vector<std::string>{"HallOpenSuccess"});

    // Entering a lobby has to empty the list, or tables of the previous game would stand among
    // those of the new one.
    client.tables.tables.resize(1);  // of another game
    client.screens.showLobby();
    EXPECT_TRUE(client.tables.tables.empty());
    EXPECT_EQ(client.game.screenState, GameManager::Lobby);
    EXPECT_EQ(client.screens.getCurrentSceneName(), "LOBBY");
    client.game.currentGameId = 8005;
    DialogUtil::showMessageDialog("!");
    client.stage.step(0);
    client.screens.showGame();
    EXPECT_EQ(client.dialog(), "");
    EXPECT_FALSE(client.screens.lobbyView);
    EXPECT_EQ(client.screens.getCurrentSceneName(), "GAME_VIEW");

    client.open<TestBank>(tags::bank);
    SystemPopup::showWithContent("Your turn");
    client.game.thisPlayer->isReady = true;
    // Drops the calls recorded so far, so that the last check sees only those made by leaving and
    // by going back to the hall.
    client.calls.take();
    client.screens.leaveTable();
    EXPECT_FALSE(client.stage.tagged(tags::bank));
    EXPECT_EQ(client.popup(), "");
    EXPECT_FALSE(client.game.thisPlayer->isReady);
    EXPECT_TRUE(client.screens.lobbyView);
    client.screens.showGameList();
    EXPECT_EQ(client.game.screenState, GameManager::Hall);
    EXPECT_EQ(client.calls.take(), (std::vector<std::string>{"hall.resetTopPanel", "hall.setTouchEnable 1"}));
}

TEST(Navigation, WhoClosesTheSettingsIsWhereHeWas) {
    TestClient client;
    // Opens the settings, lets them appear, goes back and lets them vanish. The name returned is
    // therefore the one in force after closing, which must be that of the screen underneath.
    const auto look = [&] {
        openFeature(Feature::Settings);
        client.stage.step(0);
        client.stage.back();
        client.stage.step(0);
        return client.screens.getCurrentSceneName();
    };
    client.openHall();
    EXPECT_EQ(look(), "GAMELIST_VIEW");
    client.screens.showLobby();
    ProgressUtil::close();
    EXPECT_EQ(look(), "LOBBY");
    client.game.currentGameId = 8005;
    client.screens.showGame();
    EXPECT_EQ(look(), "GAME_VIEW");
}

TEST(Navigation, NamesOfScreensForTheOperator) {
    TestClient client;
    const auto name = [&](int state, int game) {
        client.game.screenState = state;
        client.game.currentGameId = game;
        return client.screens.getCurrentSceneName();
    };
    // State and game count together: state 9006 is ROULETTE while the game is 8008, but GAME_VIEW
    // when the game is 9006 as well. A state without a name gives an empty text.
    EXPECT_EQ(name(9006, 8008), "ROULETTE");
    EXPECT_EQ(name(9006, 9006), "GAME_VIEW");
    EXPECT_EQ(name(1001, 8008), "");
}

TEST(Navigation, AGameWithoutATableChangesNothing) {
    TestClient client;
    client.openLobby();
    // No table can be shown for this game, so the lobby has to stay, with its state. Leaving a
    // table that was never entered must send nothing.
    client.game.currentGameId = 9006;
    client.screens.showGame();
    EXPECT_TRUE(client.screens.lobbyView);
    EXPECT_EQ(client.game.screenState, GameManager::Lobby);
    client.screens.leaveTable();
    EXPECT_EQ(client.sent(), Texts{});
}

TEST(Navigation, ANewTableStartsWithoutThePlayersOfALostOne) {
    TestClient client;
    client.openTable();
    client.game.user.name = "me";
    // The added player bears the user's own name, so thisPlayer has values to lose. A new table
    // resets ready and banker, which belong to a round, but keeps the 70 gold, which belongs to
    // the account.
    client.game.addPlayer({.name = "me", .gold = 70, .isReady = true, .isBanker = true});
    const auto first = client.screens.currentView;
    client.screens.showGame();
    EXPECT_FALSE(first->parent());
    EXPECT_TRUE(client.game.players.empty());
    EXPECT_FALSE(client.game.thisPlayer->isReady || client.game.thisPlayer->isBanker);
    EXPECT_EQ(client.game.thisPlayer->gold, 70);
}

TEST(Navigation, WhoCannotPayTenStakesIsOfferedGold) {
    // The limit is ten stakes: 9,999 is one short of 10 × 1,000, while 10,000 is enough. Too
    // little gold outranks idleness, as the first row shows. In the last row ten stakes are
    // 3,000,000,000, more than 32 bits can hold with a sign, so the product has to be formed in 64
    // bits.
    struct {
        std::int64_t gold, stake;
        bool idle;
        std::string told;
    } const cases[] = {{9'999, 1'000, true, "not_enought_money"},
                       {10'000, 1'000, false, ""},
                       {10'000, 1'000, true, "kick_for_not_action"},
                       {-5, 1'000, false, "not_enought_money"},
                       {2'000'000'000, 300'000'000, false, "not_enought_money"}};
    for (const auto& leaving : cases) {
        TestClient client;
        client.openTable();
        client.game.thisPlayer->gold = leaving.gold;
        client.screens.currentView->stake = leaving.stake;
        client.screens.currentView->idleFlag = leaving.idle;
        client.screens.leaveTable();
        EXPECT_EQ(client.dialog(), leaving.told.empty() ? "" : CFS(leaving.told));
        // The same two requests go out whatever he is told, so the message never holds up the
        // leaving.
        EXPECT_EQ(client.sent(), (Texts{R"({"evt":"uag"})", R"({"evt":"selectG","gameid":8005})"}));
        // Only the message about gold is followed further: its first button must lead to the
        // purchase.
        if (leaving.told != "not_enought_money") continue;
        client.calls.take();
        client.press(0);
        EXPECT_EQ(client.calls.take(), Texts{"bar.onNapGoldClick"});
    }
}

TEST(Navigation, TheOperatorSwitchesGamesOff) {
    TestClient client;
    client.config.disableGame("8005;9006;8012");
    // Of the three ids only 8005 is recorded here. The next call shows that a separator at the end
    // does no harm.
    EXPECT_EQ(client.config.disabledGames, std::vector{8005});
    client.config.disableGame("8012;");
    EXPECT_TRUE(client.config.checDisable(8012));
}

TEST(Navigation, ALogOutOrADisconnectLeavesNothingOfTheSession) {
    // Both ways out are called through a member pointer, so that they are held to the same result.
    for (const auto end : {&GameViewManager::onLogOut, &GameViewManager::onDisconnect}) {
        TestClient client;
        client.openTable();
        client.open<TestBank>(tags::bank);
        ProgressUtil::show(Wait::Tables);
        (client.screens.*end)();
        EXPECT_FALSE(client.stage.tagged(tags::bank));
        EXPECT_FALSE(client.screens.hallView || client.screens.currentView);
        // The login view must be the only child left; anything else under the root would be a
        // remnant of the old session.
        EXPECT_EQ(client.screens.rootNode->children().size(), 1U);
        EXPECT_EQ(client.screens.rootNode->children()[0], client.screens.loginView);
    }
}

TEST(Navigation, TheReasonOfAForcedLogOutIsSeenWhateverStandsThere) {
    TestClient client;
    client.openHall();
    client.stage.settings().set("clickReconnectVelo", true);
    DialogUtil::showMessageDialog("something else");
    client.stage.step(0);
    // The watchdog makes its own offer after 25 seconds of silence. At 20 it is close to that, so
    // the log out has to turn the silence negative, or the offer could follow the reason given
    // here.
    client.screens.watch->silence = 20;
    client.stage.scene()->add(Node::create(), 0, tags::networkIndicator);
    client.screens.forceLogOut("logged in elsewhere");
    EXPECT_FALSE(client.stage.tagged(tags::networkIndicator));
    EXPECT_EQ(client.dialog(), "logged in elsewhere");
    EXPECT_LT(client.screens.watch->silence, 0);
    EXPECT_FALSE(client.stage.settings().flag("clickReconnectVelo", true));
    client.press(0);
    EXPECT_TRUE(client.screens.loginView);
}

TEST(Navigation, TheNextAccountSaysNothingThatTheLastOneHadStillToSay) {
    TestClient client;
    client.openTable();
    client.socket.sendChat("ann", "hi");  // waits for a connection
    client.screens.forceLogOut("logged in elsewhere");
    client.screens.onLogOut();
    client.socket.sendUAG();
    client.connect();
    // The chat line queued under the old account is gone; only the request made after the log out
    // reaches the server.
    EXPECT_EQ(client.sent(), Texts{R"({"evt":"uag"})"});
}

TEST(Navigation, AReconnectStartsFromAFreshLoginScreen) {
    TestClient client;
    client.openTable();
    client.stage.scene()->add(Node::create(), 0, tags::networkIndicator);
    client.screens.showLoginAutoConnect();
    EXPECT_FALSE(client.stage.tagged(tags::networkIndicator));
    const auto login = client.screens.loginView;
    client.screens.showLoginAutoConnect();
    // Asking again while the login screen stands must keep that very view and not build another.
    EXPECT_EQ(client.screens.loginView, login);
    EXPECT_EQ(client.calls.take(), Texts{});  // nobody logs in by himself
}
