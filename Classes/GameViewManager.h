#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "Screens.h"
#include "network/LoginRequest.h"
#include "network/ServerList.h"
#include "network/TableData.h"

// A product of the host's store.
struct IAPItem {
    std::string gold;
    std::string price;
};

// What the wheel of the day's first log-in shows beside its prizes.
struct DailyBonusInfo {
    std::vector<int> friendCounts;  // needed for each step
    std::vector<int> friendGold;
    std::vector<int> dayGold;
    int days = 0;
    int friends = 0;
};

// Decides which screen the player sees, and holds what the screens share about the session.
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
    void reconnectGame();   // as the player was logged in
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

    // --- Rooms and games.
    void checkListTable();  // chooses a room with space when none is chosen
    bool checDisable(int gameId) const;
    void disableGame(const std::string& ids);  // "8005;9006;", each id followed by ";"
    const Game* currentGame() const;           // null for an id that is not in the list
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

    // --- The session. Credentials are kept in memory to log in again.
    std::vector<ServerIP> serverList;
    std::string serverAddress;
    std::string accessToken;
    std::string userName;
    std::string password;
    std::vector<std::string> newPasswords;  // asked for and not yet answered, the oldest first
    bool facebookLogin = false;
    std::optional<std::string> hostUserId;
    Account account() const { return {userName, password, accessToken, facebookLogin, hostUserId}; }
    void remember(const Account& account);
    bool needsName = false;  // the player should choose a name
    std::string displayName;
    std::string socialPicture;

    // --- The game.
    int currentGameId;
    std::vector<RoomInfo> roomList;
    bool roomChosen = false;  // by the lobby on show; lists of tables that come before are another's
    std::vector<int> disabledGames;
    TableScreen::State tableState = TableScreen::Waiting;
    bool playNow = false;  // any table will do
    bool autoPlayNow = false;
    bool stakeListReceived = false;
    int levelUpCount = 0;  // hands finished

    // --- The connection.
    double silence = -1;   // seconds since the last packet; below 0 nobody counts
    void resetWatchdog();  // a packet has come
    bool networkError = false;
    bool backgroundReconnect = false;
    int reconnectCount = 0;
    bool autoConnectDone = false;

    // --- What the host and the operator say.
    bool hasInternet = false;
    bool hasEffects = false;
    bool notificationsOn = false;
    std::string osVersion;
    std::string applicationId;
    std::string adCount;
    std::string bundleId;
    std::string gameVersion;
    std::string publisher;
    std::string disId;  // of this installation
    int carrierType = 0;

    // --- Gold.
    std::vector<IAPItem> iapList;
    bool isBuyingIap = false;
    bool saleFlag = false;
    int pendingSafeClaims = 0;  // letters asked out of the safe
    DailyBonusInfo dailyBonus;

private:
    void openLogin();
    void openLobby();
    void leaveServer();
    void dropTable();
    void dropAbove();
    void dropScreens();
    void forgetScreens();
    void newRoot();

    std::vector<std::weak_ptr<Node>> above_;
};
