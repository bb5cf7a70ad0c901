#pragma once

#include <atomic>
#include <chrono>
#include <deque>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "network/wire/Packets.h"

// What becomes of a request that still waits when a new connection opens. The player has been told by then
// that it failed: what he wouldn't want done behind his back, such as paying, is dropped.
enum class Late { Sent, Dropped };

// The line to the game server: whole frames in, whole frames out. One thread of its own looks up, connects,
// reads and writes for as long as this object lives, so no call here ever waits for the network.
//
// There is one connection at a time. Each has a number; frames that came keep the number of theirs.
class Connection {
public:
    struct Received {
        wire::Frame frame;
        int connection;
    };

    // A connect that takes longer, or a write that gets no byte off for so long, has failed.
    explicit Connection(std::chrono::milliseconds patience = std::chrono::seconds(3));
    ~Connection();
    Connection(const Connection&) = delete;
    Connection& operator=(const Connection&) = delete;

    // Ends what there was and starts anew.
    void open(const std::string& host, int port);
    void close();
    // Closes, and nothing that still waits is sent to the next server, or handled.
    void leave();
    bool opening() const;  // somebody is still trying

    // The number of the open connection, 0 when there is none. A server that closes its side doesn't change
    // it: silence is for the watchdog to judge. The next write that fails does.
    int openNumber() const { return open_; }
    // What is sent now has a chance to be read: the server hasn't closed its side, as far as we know.
    bool isHeard() const { return open_ != 0 && open_ != hungUp_; }

    // Frames wait while nothing is open, and then for the login, without which the server wouldn't know whose
    // they are; one whose write failed goes first. A login overtakes them, and is meant for the connection of
    // the last open() alone: the next attempt, perhaps at another server, brings its own.
    void send(wire::Frame frame, Late late = Late::Sent);
    void sendLogin(wire::Frame frame);

    // The oldest frame that came, also from a connection that is gone.
    std::optional<Received> receive();
    std::size_t received() const;  // how many there are

private:
    class Line;
    struct Outgoing {
        wire::Frame frame;
        Late late;
    };
    struct Wish {
        int number = 0;
        std::string host;  // empty: none wanted
        int port = 0;
    };

    void wake();
    void run();
    void serve(Line& line);
    bool beginNext(Line& line);
    void end(Line& line);

    const std::chrono::milliseconds patience_;
    void* const multi_;  // the network library's handle; only run() uses it, but for wake()
    std::atomic<int> open_ = 0;
    std::atomic<int> hungUp_ = 0;  // the last connection whose server has closed its side

    mutable std::mutex guard_;  // of all below; never held while the network is used
    bool stopping_ = false;
    Wish wish_;
    int lost_ = 0;  // the last connection that failed or broke
    int left_ = 0;  // the last one whose frames are not sent elsewhere
    std::optional<wire::Frame> login_;
    bool awaitsLogin_ = false;
    std::deque<Outgoing> outgoing_;
    std::deque<Received> incoming_;

    std::thread thread_;  // last: everything else is there when it starts
};
