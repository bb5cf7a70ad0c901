#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>

#include "engine/base/Clock.h"
#include "network/Connection.h"
#include "network/LoginRequest.h"
#include "network/wire/Packets.h"
#include "util/Json.h"

// What was chosen for a new table. The server gets of it what the game lets choose.
struct TableOptions {
    std::int64_t type = 0;    // 1: the second mode, or a pot
    std::int64_t points = 0;  // to win
    std::int64_t guide = 0;   // 1: with hints
    std::int64_t fail = 0;    // 1: with a penalty
};

// The client's one connection to the game server, as the main thread sees it. What is sent goes out at once;
// what came is handled at a steady pace, one packet every 0.1 s.
class SocketZq {
public:
    static constexpr int port = 4123;

    static SocketZq& getInstance();

    using Handler = std::function<void(const Packet&)>;
    explicit SocketZq(Handler handler);

    // Returns at once; connected() tells when the connection stands. Ends the one before.
    void connect(const std::string& host, int port = SocketZq::port);
    // Down from now on, for the server and for connected(). What waits to be sent or handled stays.
    void closeSocket() { connection_.close(); }
    // For good: what was still to be said here is of no use to the next server.
    void leaveServer() { connection_.leave(); }
    bool connected() const { return connection() != 0; }
    int connection() const { return connection_.openNumber(); }  // each has a number of its own; 0: none
    bool isHeard() const { return connection_.isHeard(); }       // what is sent now may be read
    bool connecting() const { return connection_.opening(); }
    // How many packets came and wait for their turn.
    std::size_t waiting() const { return connection_.received(); }

    // Waits while there is no connection. A login goes first, and waits no longer than the next connect().
    void sendPacket(const Packet& packet, Late late = Late::Sent);

    // --- The two channels. Everything that a feature has to say goes through one of them; the message's
    // "evt" says what it is. Late::Dropped is for what spends or moves gold or changes the account.
    void sendService(const json::Object& message, Late late = Late::Sent);
    // To the table that the player sits at. It has gone on without him when there is a connection again.
    void sendDataGame(const json::Object& message);

    // --- Account.
    void sendLogin(const Account& account, bool creates = false);
    void sendLogout();
    void sendUAG();           // gold and levels, as they are now
    void getMails(int type);  // 11 letters, 12 gold
    void sendInvitesTo(const std::string& friends);
    void validateIAPReceipt(const std::string& receipt);

    // --- From game to room to table.
    void sendSelectGame(int gameId);  // it becomes the current one
    void sendSelecR(int room);
    void subcribeRoom();  // the room's tables come as one list
    void unsubcribeRoom();
    void searchTable();       // any seat
    void searchTableAgain();  // that one was taken
    void sendJoinTable(int tableId);
    void sendCreateGame(std::int64_t stake, int players, const TableOptions& options);
    void backGameClick();  // asks to leave; the table closes when the server agrees

    // --- At the table.
    void sendChat(const std::string& sender, const std::string& text);
    void sendReadyGame();
    void sendStartGame();
    void sendCancelBet();
    void sendReBet();
    void sendX2Bet();

    // Told to whoever counts them.
    std::function<void()> onLogin, onReady;

    // Names to use in place of numeric addresses that old server lists still hold.
    std::map<std::string, std::string> hostNames;

private:
    void dispatchResponseCallbacks();

    const Handler handler_;
    Connection connection_;
    Timer tick_;
};
