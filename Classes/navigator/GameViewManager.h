#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "navigator/Watchdog.h"
#include "util/Screens.h"

// Decides which screen the player sees.
//
// Login, hall, room lobby and table hang on one root node; the hall stays under the other two. Everything
// else lies above them on the running scene.
class GameViewManager {
public:
    static GameViewManager& getInstance();
    explicit GameViewManager(ScreenMakers makers);

    // --- From screen to screen.
    void init();  // the first scene, with the loading screen
    void showLogin();
    void showLoginAutoConnect();  // the caller logs in again by itself
    void showGameList();
    void showLobby();
    void showGame();
    void leaveTable();
    void onLogOut();
    void logOut();                                // of his own will: nothing of his session stays
    void forceLogOut(const std::string& reason);  // the reason is shown; its button logs out
    void onDisconnect();
    void reconnectGame();  // as the player was logged in
    // He wanted to play on another server: he reads why not, while he is logged in where he was.
    void switchFailed(const std::string& reason);
    void showNetworkErr();  // and that is the end
    void reLogin();
    void close();  // the program ends

    // Whatever is shown above the screens and belongs to the session: log-out and reconnect remove it.
    void showAbove(const std::shared_ptr<Node>& node, int z = 0, int tag = Node::noTag);
    void backFromAbove();  // such a screen has been taken off: the one below is the player's again

    TableChat& openedChatView();
    void showChatView();

    // --- The top-up offer's buttons, on whichever bar is shown.
    void onNapGold();
    void onFreeGold();

    // --- What is shown.
    const Game* currentGame() const;  // null for an id that is not in the list
    std::string getCurrentSceneName() const;
    std::shared_ptr<TopBar> topBar() const;  // where it is just now; may be null
    void updateIAPList();

    const ScreenMakers makers;

    // --- Screens on show; null when they are not.
    std::shared_ptr<Node> rootNode;
    std::shared_ptr<LoginScreen> loginView;
    std::shared_ptr<HallScreen> hallView;
    std::shared_ptr<LobbyScreen> lobbyView;
    std::shared_ptr<TableScreen> currentView;
    std::shared_ptr<TableChat> chatView;  // made when somebody speaks; then kept for every table
    std::weak_ptr<DailyWheel> dailyWheel;
    TableScreen::State tableState = TableScreen::Waiting;

    const std::shared_ptr<Watchdog> watch = Watchdog::create();  // over the connection

private:
    void openLogin();
    void openLobby();
    void leaveServer();
    void dropTable();
    void dropAbove(const std::shared_ptr<Node>& but = nullptr);
    void dropScreens();
    void forgetScreens();
    void newRoot();

    std::vector<std::weak_ptr<Node>> above_;
};
