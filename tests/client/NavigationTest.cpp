/*
 * Walks through the screens from login to a table and back, checking that the view left behind is
 * gone and that the state and scene name follow.
 */
#include <gtest/gtest.h>

#include "support/TestClient.h"

TEST(Navigation, FromLoginToATableAndBack) {
    TestClient client;
    client.screens.showLogin();
    ASSERT_TRUE(client.screens.loginView);
    client.screens.showGameList();
    // Asked for twice on purpose: the opening of the hall must be reported once.
    client.screens.showGameList();
    EXPECT_FALSE(client.screens.loginView);
    EXPECT_EQ(client.analyst.events, std::vector<std::string>{"HallOpenSuccess"});

    client.screens.showLobby();
    EXPECT_EQ(client.game.screenState, GameManager::Lobby);
    EXPECT_EQ(client.screens.getCurrentSceneName(), "LOBBY");
    client.screens.currentGameId = 8005;
    client.screens.showGame();
    EXPECT_FALSE(client.screens.lobbyView);
    EXPECT_EQ(client.screens.getCurrentSceneName(), "GAME_VIEW");

    // Drops the earlier calls, so the check at the end sees only the way back.
    client.calls.take();
    client.screens.leaveTable();
    EXPECT_TRUE(client.screens.lobbyView);
    client.screens.showGameList();
    EXPECT_EQ(client.game.screenState, GameManager::Hall);
    EXPECT_EQ(client.calls.take(), (std::vector<std::string>{"hall.resetTopPanel", "hall.setTouchEnable 1"}));
}
