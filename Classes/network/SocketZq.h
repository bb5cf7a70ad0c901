#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/Clock.h"
#include "network/Connection.h"
#include "network/wire/Packets.h"

// The client's one connection to the game server, as the main thread sees it: packets out at once, packets in
// one at a time.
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
    bool connected() const { return connection_.openNumber() != 0; }
    std::size_t waiting() const {
        return connection_.received();
    }  // packets that came and wait for their turn

    // Waits while there is no connection. A login goes first and replaces one that still waits.
    void sendPacket(const Packet& packet);

    // Names to use in place of numeric addresses that old server lists still hold.
    std::map<std::string, std::string> hostNames;

private:
    void dispatchResponseCallbacks();

    const Handler handler_;
    Connection connection_;
    Timer tick_;
};
