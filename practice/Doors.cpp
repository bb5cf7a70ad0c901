/*
 * Runs the portal's sockets on a single thread, with none of them blocking. serve polls the doors
 * and talks, hands what came in to the visitors, lets new ones in and sends what visitors have put
 * into unsaid_; pass moves their clocks on and cuts off the silent. A talk that has to end is only
 * marked as over, and seeOff removes it at the end of the round, so the list doesn't shrink while
 * it is being walked.
 */
#include "practice/Doors.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <stdexcept>

namespace practice {

namespace {
constexpr std::size_t mostVisitors = 200;
constexpr std::size_t mostUnsaid = 4 << 20;  // bytes; who reads so slowly is cut off
}  // namespace

bool isLoopback(const std::string& host) {
    in_addr address{};
    return inet_pton(AF_INET, host.c_str(), &address) == 1 && ntohl(address.s_addr) >> 24 == IN_LOOPBACKNET;
}

Doors::~Doors() {
    // Talks end by the usual way, which deletes the visitors while the rest of this object still
    // exists.
    for (Talk& talk : talks_) talk.over = true;
    seeOff();
    for (const Door& door : doors_) close(door.socket);
}

void Doors::open(const std::string& host, int port, Welcome welcome) {
    const std::string place = host + ':' + std::to_string(port);
    if (!isLoopback(host)) throw std::invalid_argument(place + " is no loopback address");
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<std::uint16_t>(port));
    inet_pton(AF_INET, host.c_str(), &address.sin_addr);

    const int socket = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    const int on = 1;
    // Lets a restarted portal take its port again while old connections are still waiting to
    // expire.
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    if (bind(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0 ||
        ::listen(socket, 16) != 0) {
        close(socket);
        throw std::runtime_error(place + " is taken by another program. Write another port there, or " +
                                 "another address, such as 127.0.0.2.");
    }
    doors_.push_back({socket, std::move(welcome)});
}

void Doors::serve(int milliseconds) {
    std::vector<pollfd> watched;
    // A full house keeps its doors shut; who knocks waits until somebody has left.
    for (const Door& door : doors_)
        watched.push_back({door.socket, static_cast<short>(talks_.size() < mostVisitors ? POLLIN : 0), 0});
    for (const Talk& talk : talks_) {
        const int reading = talk.visitor->leaving_ ? 0 : POLLIN;
        watched.push_back(
            {talk.socket, static_cast<short>(reading | (talk.visitor->unsaid_.empty() ? 0 : POLLOUT)), 0});
    }
    if (poll(watched.data(), watched.size(), milliseconds) <= 0) return;

    // Talk i was entered behind the doors, at doors_.size() + i. Listening comes before admitting
    // because admit lengthens talks_, and a newcomer has no place in watched.
    for (std::size_t i = 0; i < talks_.size(); ++i)
        if (watched[doors_.size() + i].revents & (POLLIN | POLLHUP | POLLERR)) listen(talks_[i]);
    for (std::size_t i = 0; i < doors_.size(); ++i)
        if (watched[i].revents & POLLIN) admit(doors_[i]);
    speakToAll();
}

void Doors::pass(double seconds) {
    for (Talk& talk : talks_) {
        talk.visitor->pass(seconds);
        if ((talk.visitor->silence_ += seconds) > talk.visitor->patience()) talk.over = true;
    }
    speakToAll();
}

void Doors::admit(const Door& door) {
    // The new socket doesn't inherit the door's flags on Linux, so they are given again. A knocker
    // may be gone by now; then there is nobody to let in.
    const int socket = accept4(door.socket, nullptr, nullptr, SOCK_CLOEXEC | SOCK_NONBLOCK);
    if (socket < 0) return;
    const int on = 1;  // a move is a few bytes, and doesn't wait for company
    setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    talks_.push_back({socket, door.welcome()});
}

void Doors::listen(Talk& talk) {
    char piece[64 * 1024];
    // One piece per round, so that a big talker can't hold up the others; poll reports again what
    // is left. A size of 0 means that the other side has closed.
    const ssize_t size = recv(talk.socket, piece, sizeof piece, 0);
    if (size <= 0) {
        talk.over = size == 0 || (errno != EAGAIN && errno != EINTR);
    } else if (!talk.visitor->leaving_) {
        talk.visitor->silence_ = 0;
        talk.visitor->heard({piece, static_cast<std::size_t>(size)});
    }
}

void Doors::speak(Talk& talk) {
    std::string& unsaid = talk.visitor->unsaid_;
    while (!unsaid.empty() && !talk.over) {
        // The system may take only a part; the rest stays in front and waits for POLLOUT. Without
        // MSG_NOSIGNAL, writing to a closed connection would end the whole portal by SIGPIPE.
        const ssize_t size = send(talk.socket, unsaid.data(), unsaid.size(), MSG_NOSIGNAL);
        if (size < 0 && errno == EAGAIN) break;
        if (size > 0)
            unsaid.erase(0, static_cast<std::size_t>(size));
        else
            talk.over = errno != EINTR;
    }
    if (unsaid.size() > mostUnsaid || (unsaid.empty() && talk.visitor->leaving_)) talk.over = true;
}

void Doors::speakToAll() {
    for (Talk& talk : talks_) speak(talk);
    seeOff();
}

// Whoever leaves may cause talk among the others; that goes out with the next round.
void Doors::seeOff() {
    const auto over =
        std::stable_partition(talks_.begin(), talks_.end(), [](auto& talk) { return !talk.over; });
    // They are taken out of talks_ before a visitor is deleted, so whatever a destructor sets off
    // finds only those who stay.
    std::vector<Talk> leaving(std::make_move_iterator(over), std::make_move_iterator(talks_.end()));
    talks_.erase(over, talks_.end());
    for (Talk& talk : leaving) {
        talk.visitor.reset();
        close(talk.socket);
    }
}

}  // namespace practice
