/*
 * One thread runs a loop that compares the wanted connection with the one it serves, replaces it
 * when their numbers differ, and then moves bytes both ways. The public calls only touch the
 * queues, the login and the wish under the mutex, and wake the loop where it has something to do.
 * A frame goes from send() through outgoing_ into the line's unsent slot and on to the socket.
 * What arrives goes through the framer into incoming_, where receive() takes it. A line that is
 * lost can give its unfinished frame back to the front of the queue.
 */
#include "network/Connection.h"

#include <curl/curl.h>
#include <sys/socket.h>

#include <algorithm>
#include <cerrno>
#include <memory>
#include <utility>

#include "engine/base/Log.h"
#include "network/wire/Framer.h"

using Clock = std::chrono::steady_clock;

namespace {

CURLM* newMulti() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    return curl_multi_init();
}

}  // namespace

// One connect and what came of it; lives on the network thread. libcurl does the look-up and the connect (all
// addresses of a name, in time, without blocking); reading and writing are plain socket calls.
class Connection::Line {
public:
    enum class State { Connecting, Open, Lost };

    Line(CURLM* multi, const Wish& wish, std::chrono::milliseconds patience)
        : number(wish.number), multi_(multi), patience_(patience) {
        curl_url_set(address_.get(), CURLUPART_SCHEME, "http", 0);  // a form for host and port, never spoken
        curl_url_set(address_.get(), CURLUPART_HOST, wish.host.c_str(), 0);
        curl_url_set(address_.get(), CURLUPART_PORT, std::to_string(wish.port).c_str(), 0);
        CURL* const easy = easy_.get();
        curl_easy_setopt(easy, CURLOPT_CURLU, address_.get());
        // The transfer counts as finished once connected: connect() gets the result as a message,
        // and the socket is left to recv and send.
        curl_easy_setopt(easy, CURLOPT_CONNECT_ONLY, 1L);
        curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(patience.count()));
        // Empty rather than unset: this also rules out a proxy named in the environment.
        curl_easy_setopt(easy, CURLOPT_PROXY, "");
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // a look-up that hangs holds nobody up
        curl_multi_add_handle(multi_, easy);
    }
    ~Line() {
        if (socket_ != CURL_SOCKET_BAD) shutdown(socket_, SHUT_RDWR);
        // Has to happen before easy_ is cleaned up, which its own destructor does after this body.
        curl_multi_remove_handle(multi_, easy_.get());
    }
    Line(const Line&) = delete;
    Line& operator=(const Line&) = delete;

    void connect() {
        int left = 0;
        // By now no other line's handle is in multi_, so a message can only be about this one. No
        // message means the connect is still under way.
        const CURLMsg* message = curl_multi_info_read(multi_, &left);
        if (!message) return;
        if (message->data.result != CURLE_OK) {
            logs::warning(message->data.result == CURLE_COULDNT_RESOLVE_HOST
                              ? "ERROR, no such host"
                              : "Unable to connect to server ");
            state = State::Lost;
            return;
        }
        curl_easy_getinfo(easy_.get(), CURLINFO_ACTIVESOCKET, &socket_);
        logs::info("Connect id ", socket_);
        // Takes effect where the system knows it; the connection is as good without.
        const int on = 1;
        const bool taken = setsockopt(socket_, SOL_SOCKET, 13, &on, sizeof on) == 0;
        logs::debug(taken ? "Option DONE!!" : "Option Error");
        state = State::Open;
    }

    // One piece of what has come; no more, so that writing gets its turn.
    void read() {
        if (ended_) return;
        char piece[64 * 1024];
        const ssize_t size = recv(socket_, piece, sizeof piece, MSG_DONTWAIT);
        if (size > 0)
            framer.feed({piece, static_cast<std::size_t>(size)});
        else if (size == 0)
            ended_ = true;
        else if (!wouldBlock())
            state = State::Lost;
        // Once the framing is broken nothing tells where the next frame starts, so the connection
        // is given up.
        if (framer.broken()) state = State::Lost;
    }

    void begin(Outgoing frame) {
        unsent = std::move(frame);
        written_ = 0;
        progress_ = Clock::now();
    }

    // As much as the network takes; nothing is unsent when the frame is out.
    void write() {
        // Goes on where the last write stopped: of 1000 bytes with 600 taken, the next call offers
        // the 400 from offset 600. Without MSG_NOSIGNAL a write to a closed connection could end
        // the process by SIGPIPE.
        const ssize_t size = ::send(socket_, unsent->frame.data() + written_, unsent->frame.size() - written_,
                                    MSG_DONTWAIT | MSG_NOSIGNAL);
        if (size >= 0) {
            written_ += static_cast<std::size_t>(size);
            progress_ = Clock::now();
            if (written_ == unsent->frame.size()) unsent.reset();
        } else if (!wouldBlock() || Clock::now() >= progress_ + patience_) {
            state = State::Lost;
        }
    }

    bool ended() const { return ended_; }

    // What the network has to do next before there is work again.
    curl_waitfd awaited() const {
        const bool open = state == State::Open;
        // After the server's end a socket stays readable for good; waiting for input then would
        // make the loop spin.
        const int events =
            (open && !ended_ ? CURL_WAIT_POLLIN : 0) | (open && unsent ? CURL_WAIT_POLLOUT : 0);
        return {socket_, static_cast<short>(events), 0};
    }

    const int number;
    State state = State::Connecting;
    wire::Framer framer;
    std::optional<Outgoing> unsent;  // or sent in part

private:
    static bool wouldBlock() { return errno == EAGAIN || errno == EWOULDBLOCK || errno == EINTR; }

    CURLM* const multi_;
    const std::chrono::milliseconds patience_;
    // Declared before easy_ and so destroyed after it, because the easy handle refers to this
    // address.
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> address_{curl_url(), curl_url_cleanup};
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> easy_{curl_easy_init(), curl_easy_cleanup};
    curl_socket_t socket_ = CURL_SOCKET_BAD;
    bool ended_ = false;  // the server has closed its side
    std::size_t written_ = 0;
    Clock::time_point progress_;
};

Connection::Connection(std::chrono::milliseconds patience)
    : patience_(patience), multi_(newMulti()), thread_([this] { run(); }) {}

Connection::~Connection() {
    {
        std::lock_guard lock(guard_);
        stopping_ = true;
    }
    wake();
    // The line is a local of run(), so after the join its handle has left multi_, which can then
    // be cleaned up.
    thread_.join();
    curl_multi_cleanup(multi_);
}

void Connection::wake() {
    // May be called from another thread than the one that polls. If no poll is running, the next
    // one returns early, so no wake is lost.
    curl_multi_wakeup(multi_);
}

void Connection::run() {
    std::unique_ptr<Line> line;
    for (int served = 0;;) {
        Wish wish;
        {
            std::lock_guard lock(guard_);
            if (stopping_) return;
            // Copied, so that the lock isn't held during network work. Of several open() calls
            // between two rounds only the last is tried.
            wish = wish_;
        }
        if (wish.number != served) {
            if (line) end(*line);
            line = wish.host.empty() ? nullptr : std::make_unique<Line>(multi_, wish, patience_);
            // Also stands for an attempt that fails: nothing is tried again until open() or
            // close() raises the number.
            served = wish.number;
        }
        int busy = 0;
        curl_multi_perform(multi_, &busy);
        if (line) serve(*line);
        if (line && line->state == Line::State::Lost) {
            end(*line);
            line.reset();
        }
        curl_waitfd awaited = line ? line->awaited() : curl_waitfd{};
        // Without a socket to watch the count is 0, and libcurl waits for its own look-up and
        // connect. The time limit brings the loop back to write(), which notices a stalled frame.
        curl_multi_poll(multi_, &awaited, awaited.events ? 1 : 0, static_cast<int>(patience_.count()),
                        nullptr);
    }
}

void Connection::serve(Line& line) {
    if (line.state == Line::State::Connecting) {
        line.connect();
        std::lock_guard lock(guard_);
        // open() may have been called during the connect; then this line never counts as open and
        // is replaced in the next round.
        if (line.state == Line::State::Open && line.number == wish_.number) {
            std::erase_if(outgoing_, [](const Outgoing& waiting) { return waiting.late == Late::Dropped; });
            // Requests left over are held back until the login is out. With none left, later ones
            // go out at once.
            awaitsLogin_ = !outgoing_.empty();
            open_ = line.number;
        }
    }
    if (line.state == Line::State::Open) line.read();
    if (line.ended()) hungUp_ = line.number;
    while (auto frame = line.framer.next()) {
        std::lock_guard lock(guard_);
        // Checked for each frame under the lock: after open(), close() or leave() nothing more of
        // the old connection gets in. Whole frames read just before a loss still do.
        if (open_ == line.number) incoming_.push_back({std::move(*frame), line.number});
    }
    while (line.state == Line::State::Open && (line.unsent || beginNext(line))) {
        line.write();
        // The socket takes no more or the line is lost; the rest waits for the next round or for
        // end().
        if (line.unsent) break;
    }
}

// Only while it is the open connection: what is sent after a new connect belongs to the new one.
bool Connection::beginNext(Line& line) {
    std::lock_guard lock(guard_);
    if (open_ != line.number) return false;
    if (login_) {
        // Marked as dropped so that a login put back by end() is erased when the next connection
        // opens.
        line.begin({std::move(*login_), Late::Dropped});
        login_.reset();
        awaitsLogin_ = false;
    } else if (!awaitsLogin_ && !outgoing_.empty()) {
        line.begin(std::move(outgoing_.front()));
        outgoing_.pop_front();
    }
    return line.unsent.has_value();
}

void Connection::end(Line& line) {
    std::lock_guard lock(guard_);
    lost_ = line.number;
    // The whole frame goes back, and begin() starts it from its first byte on the next connection.
    // After leave() the number is not above left_, and the frame is discarded.
    if (line.unsent && line.number > left_) outgoing_.push_front(std::move(*line.unsent));
    if (open_ != line.number) return;
    open_ = 0;
    logs::info("DISCONNECT");
}

void Connection::open(const std::string& host, int port) {
    {
        std::lock_guard lock(guard_);
        // The number rises even for the same host and port, which is how run() notices the wish.
        wish_ = {wish_.number + 1, host, port};
        open_ = 0;
        login_.reset();
    }
    wake();
}

void Connection::close() {
    open("", 0);
}

void Connection::leave() {
    close();
    std::lock_guard lock(guard_);
    // The network thread may end the line before or after this block. If before, clear() removes
    // the frame it gave back; if after, left_ keeps it out.
    left_ = wish_.number;
    outgoing_.clear();
    incoming_.clear();
}

bool Connection::opening() const {
    std::lock_guard lock(guard_);
    // With wish 4 this is true until open_ or lost_ becomes 4. A connection that opened and then
    // broke has lost_ at 4, so it isn't opening either.
    return !wish_.host.empty() && wish_.number != open_ && wish_.number != lost_;
}

void Connection::send(wire::Frame frame, Late late) {
    {
        std::lock_guard lock(guard_);
        outgoing_.push_back({std::move(frame), late});
    }
    wake();
}

void Connection::sendLogin(wire::Frame frame) {
    {
        std::lock_guard lock(guard_);
        login_ = std::move(frame);
    }
    wake();
}

std::optional<Connection::Received> Connection::receive() {
    std::lock_guard lock(guard_);
    if (incoming_.empty()) return std::nullopt;
    Received oldest = std::move(incoming_.front());
    incoming_.pop_front();
    return oldest;
}

std::size_t Connection::received() const {
    std::lock_guard lock(guard_);
    return incoming_.size();
}
