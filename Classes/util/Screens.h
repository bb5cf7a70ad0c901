#pragma once

#include <rapidjson/document.h>

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "engine/scene/Stage.h"

// What state, messages and navigation may ask of screens. The screens derive from these.

// Children of the running scene that are found by their tag.
namespace tags {
constexpr int mailbox = 1;
constexpr int bank = 2;
constexpr int lottery = 3;
constexpr int topUp = 4;
constexpr int chatOrFootball = 5;  // whichever is open
constexpr int roulette = 6;
constexpr int feedback = 8;
constexpr int news = 9;
constexpr int networkIndicator = 31;
constexpr int inviteBox = 123654;
}  // namespace tags

// The screen of that tag; null when it is not open, or when the tag is another screen's.
template <class Screen>
std::shared_ptr<Screen> screen(int tag) {
    const auto& scene = Stage::current().scene();
    return scene ? scene->child<Screen>(tag) : nullptr;
}

// One seat at a table, rectangular or round.
class SeatWidget : public Node {
public:
    virtual void setMoney(std::int64_t amount) = 0;
    virtual void setStar(int vipLevel) = 0;
    virtual void showChat(const std::string& text) = 0;
};

class TableScreen : public Node {
public:
    enum State { New = -1, Waiting, Hand, Watching };

    std::string tableName;
    int tableId = 0;
    int tableType = 0;
    std::int64_t stake = 0;
    std::int64_t requiredGold = 0;  // "AG": to sit down
    int vValue = 0;                 // "V"
    int pointsToWin = 0;            // only in games that are played for points
    bool idleFlag = false;          // the player let a whole hand go by

    virtual SeatWidget* seatView(const std::string& name) const = 0;  // null: he has no seat
    virtual void receive(const rapidjson::Value& message) = 0;        // the game's own messages
    virtual void leave() = 0;                                         // the server has let the player go
    virtual void updateReadyStatus() {}
    virtual void updateButtonAfterChangeBet() {}
    virtual void settingsChanged(const rapidjson::Value&) {}  // what only this game has among them
    virtual void changeBetLabel() = 0;
    virtual void updateMoneyBtn() {}  // the quick bets have changed
    virtual void showInviteBox(const rapidjson::Value& players) = 0;
    // An emoticon, or something thrown from one seat to another.
    virtual void showAction(const std::string& from, const std::string& to, const std::string& action) = 0;
};

// The chat window that every table shares.
class TableChat : public Node {
public:
    virtual void addChat(const std::string& name, const std::string& text) = 0;
    virtual void addItemIcon(const std::string& name, const std::string& target, const std::string& icon) = 0;
    virtual void show() = 0;
    virtual void onReset() = 0;
};

// The bar on top; the hall lends it to the room lobby.
class TopBar : public Node {
public:
    virtual void hideAvatar(bool hidden) = 0;  // a way back and the game's name stand in its place
    virtual void refreshView() = 0;            // everything
    virtual void refreshData() = 0;            // gold and stars
    virtual void refreshNotify() = 0;          // unread letters
    virtual void refreshDialog() = 0;          // asks whether to read new letters
    virtual void refreshSale() = 0;
    virtual void checkBtnHide() = 0;  // buttons that the operator switched off
    virtual void showName(const std::string& name) = 0;
    virtual void onNapGoldClick() = 0;  // opens the top-up screen
};

// The hall of games, with its own bar at the bottom. It stays under the lobby and the table.
class HallScreen : public Node {
public:
    virtual std::shared_ptr<TopBar> topBar() = 0;          // null while the lobby has it
    virtual std::shared_ptr<TopBar> removeTopPanel() = 0;  // lends it
    virtual void resetTopPanel() = 0;                      // takes it back
    virtual void setTouchEnable(bool enabled) = 0;
    virtual void reloadView() = 0;
    virtual void initListGame() = 0;
    virtual void connectAfterLogout() = 0;  // on to the server of the game that was chosen
    virtual void closePopChangeName() = 0;

    virtual void refreshNotify() = 0;
    virtual void checkVisible() = 0;
    virtual void onFreeGold() = 0;
};

// Rooms and tables of one game, with its own bar at the bottom.
class LobbyScreen : public Node {
public:
    struct Invitation {
        std::string from;
        std::int64_t stake = 0;
        std::string type;
        int tableId = 0;
        std::int64_t requiredGold = 0;
    };

    virtual std::shared_ptr<TopBar> topBar() = 0;
    virtual void reloadView() = 0;  // tables and top bar
    virtual void reloadTables() = 0;
    virtual void updateUserTopPanel() = 0;
    virtual void showInvite(const Invitation& invitation) = 0;
    virtual bool isChangingName() const = 0;
    virtual void closePopChangeName() = 0;

    virtual void onRoom(int number) = 0;  // as if the player had pressed the room's button
    virtual void onPlayNow() = 0;
    virtual void onFreeGold() = 0;
};

class LoginScreen : public Node {
public:
    virtual void checkAutoConnect() = 0;
    virtual void reConnect() = 0;  // with what the last login remembered
    virtual void reLogin() = 0;
    virtual void loginWithToken(const std::string& accessToken) = 0;  // from the social network
    virtual void loginRefused() = 0;
    virtual void stop() = 0;                 // nobody is logged in any more
    virtual bool isRegistering() const = 0;  // the form for new accounts is open
};

// The first screen: it fetches the configuration.
class LoadingScreen : public Node {
public:
    virtual void onReopen() = 0;
};

// Those above the lobby are made of the same frame; this is what more they are told.

class MailboxScreen {
public:
    virtual ~MailboxScreen() = default;
    virtual void refreshMail() = 0;
};

class BankScreen {
public:
    virtual ~BankScreen() = default;
    virtual void refreshBank() = 0;    // the letters with gold
    virtual void refreshAgBank() = 0;  // the player's gold
};

class LobbyChatScreen {
public:
    virtual ~LobbyChatScreen() = default;
    virtual void refreshChat(int type) = 0;  // a line of that channel has come
};

class TopUpScreen {
public:
    virtual ~TopUpScreen() = default;
    virtual void updateIAP() = 0;  // the list of products has come
};

// What the wheel of the day's first log-in shows beside its prizes.
struct DailyBonusInfo {
    std::vector<int> friendCounts;  // needed for each step
    std::vector<int> friendGold;
    std::vector<int> dayGold;
    int days = 0;
    int friends = 0;
};

class DailyWheel : public Node {
public:
    struct Result {
        std::int64_t gold = 0;  // (wheel + friends + days) x factor
        int factor = 0;
        std::int64_t friends = 0;
        std::int64_t days = 0;
        std::int64_t wheel = 0;
    };
    virtual void showResult(const Result& result) = 0;
};

// One row of the list of games.
struct Game {
    int id = 0;
    std::string codeName;                                  // for statistics
    std::function<std::shared_ptr<TableScreen>()> create;  // empty: played on a screen above the lobby
};

// Who makes the screens; handed to the navigator at start.
struct ScreenMakers {
    std::function<std::shared_ptr<LoadingScreen>()> loading;
    std::function<std::shared_ptr<LoginScreen>()> login;
    std::function<std::shared_ptr<HallScreen>()> hall;
    std::function<std::shared_ptr<LobbyScreen>()> lobby;
    std::function<std::shared_ptr<TableChat>()> tableChat;
    std::function<std::shared_ptr<DailyWheel>(const DailyBonusInfo&)> dailyWheel;
    std::vector<Game> games;
    std::function<std::shared_ptr<Node>()> menu = {};  // behind the top bar's gear; none: the settings
};
