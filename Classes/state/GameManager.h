#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "state/Player.h"
#include "state/TrafficLog.h"
#include "state/User.h"

// What the player chose in the settings; for this run only.
struct SettingData {
    bool sound = true;
    bool vibrate = true;
    bool invite = true;  // invitations to tables are shown
};

// One line of the lobby chat.
struct MsgChat {
    static constexpr std::array channels{2, 1, 4};  // those with a list of their own

    int type = 0;
    std::string name;
    int vipLevel = 0;
    std::string text;
};

// The state of the game: who plays on this device, who sits at the table, which screen is shown. Message
// handlers change it, screens read it.
class GameManager {
public:
    static GameManager& getInstance();
    GameManager();

    // --- The account.
    User user;
    std::string deviceId;     // a random number until the host says better
    int smsProviderType = 0;  // the host's number for the telephone company
    SettingData settings;
    int pendingAvatar = 1;  // asked for on the profile screen, not yet confirmed
    int noticeKind = 0;     // new mail: 1 letters, 2 gold
    int noticeMail = 0;     // the same, and goes first: a multiple of 100 is gold, any other letters

    // --- The screen on show: one of the numbers below, or the id of the game being played.
    enum Screen {
        Login,
        Lobby,
        TopUp,
        Mailbox,
        Personal,
        LobbyChat,
        Rules,
        Hall,
        Feedback,
        News,
        Champions,
        Masters,
        Gifts = 1001,
        Football = 1003,
        Lottery = 1004,
        Bank = 1006,
        Roulette = 9006,
    };
    int screenState = Login;

    // --- The game, and its table.
    int currentGameId;     // chosen; it need not be on show yet
    int levelUpCount = 0;  // hands finished
    int tableId = 0;
    int maxPlayers = 0;              // seats of the table being joined or created; -1: any table
    int roomNumber = 1;              // 1 to 4
    std::vector<PlayerPtr> players;  // in the order of the server's list
    const PlayerPtr thisPlayer = std::make_shared<Player>();  // always there; seated while in `players`
    std::string host;  // the name of whoever starts the hands and may change the stake, seated or not

    PlayerPtr getPlayer(std::string_view name) const;  // null when nobody of that name is seated
    bool isThisPlayer(const Player& player) const { return player.name == thisPlayer->name; }
    bool isHost() const { return host == user.name; }  // the player himself
    int getIndexOf(const Player& player) const;        // 0 when not seated
    PlayerPtr newPlayer(const Player& data);           // the record of somebody who has yet to be seated
    PlayerPtr addPlayer(const Player& data);           // seats him; who sits there already stays as he is
    void removePlayer(std::string_view name);
    void clearTable();  // nobody seated any more

    // --- Chat. Every line is in the first list, those of a channel also in that channel's.
    std::array<std::vector<MsgChat>, 1 + MsgChat::channels.size()> chatLists;
    void addChatLine(const MsgChat& line);

    TrafficLog receivedLog{"logData", "timeLog"};
    TrafficLog sentLog{"sendData", "timeSend"};
    static std::string getCurrentTime();  // 2016-3-5 9:7:2

    void accountChanged(const User& another);  // what was told to the last one goes
};
