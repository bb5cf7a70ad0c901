/*
 * Plays the server's end over real sockets. The constructor listens, accept() turns a waiting
 * connection into a Client, and the Client's framer cuts the incoming bytes into frames, which are
 * decoded to packets. receive(), heard() and gone() share readMore() as their one way to the
 * socket and differ in what they do when nothing complete has come.
 */
#include "support/ScriptedServer.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>
#include <utility>

#include "support/Loopback.h"

namespace {

// Limits a single wait, not a whole receive(): a frame that comes in three pieces may take up to 5
// s for each.
constexpr int patience = 5000;  // ms

int listenOn(const std::string& address, int port) {
    sockaddr_in name{};
    name.sin_family = AF_INET;
    name.sin_port = htons(static_cast<std::uint16_t>(port));
    inet_pton(AF_INET, address.c_str(), &name.sin_addr);
    const int socket = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    const int on = 1;
    // Must precede bind(): it lets a new server take the address while old connections on it are
    // still in TIME_WAIT.
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    if (bind(socket, reinterpret_cast<const sockaddr*>(&name), sizeof name) != 0 || listen(socket, 8) != 0)
        throw std::runtime_error("can't listen on " + address);
    return socket;
}

bool hasInput(int socket, int milliseconds = 0) {
    pollfd ready{socket, POLLIN, 0};
    // A closed connection counts as input too; the recv() that follows then reports the end.
    return poll(&ready, 1, milliseconds) == 1;
}

Packet decoded(const wire::Frame& frame) {
    auto packet = wire::decode(frame);
    if (!packet) throw std::runtime_error("the client sends rubbish");
    return std::move(*packet);
}

void awaitInput(int socket, const char* what) {
    if (!hasInput(socket, patience)) throw std::runtime_error(std::string("waited in vain for ") + what);
}

}  // namespace

ScriptedServer::ScriptedServer() : ScriptedServer(loopbackAddress()) {}
ScriptedServer::ScriptedServer(const std::string& address, int port)
    : address_(address), socket_(listenOn(address, port)) {}
ScriptedServer::~ScriptedServer() {
    close(socket_);
}

int ScriptedServer::port() const {
    sockaddr_in name{};
    socklen_t size = sizeof name;
    // Asks the system, so that a server made with port 0 learns the port it was given.
    getsockname(socket_, reinterpret_cast<sockaddr*>(&name), &size);
    return ntohs(name.sin_port);
}

ScriptedServer::Client ScriptedServer::accept() {
    awaitInput(socket_, "a client");
    return Client(accept4(socket_, nullptr, nullptr, SOCK_CLOEXEC));
}

bool ScriptedServer::isCalled() const {
    return hasInput(socket_);
}

// The source is left with -1, so its destructor doesn't close the socket that has moved here.
ScriptedServer::Client::Client(Client&& other) noexcept
    : socket_(std::exchange(other.socket_, -1)), framer_(std::move(other.framer_)) {}

void ScriptedServer::Client::sendBytes(const std::string& bytes) {
    for (std::size_t sent = 0; sent < bytes.size();) {
        // May take only part of the bytes, hence the loop. MSG_NOSIGNAL turns a broken connection
        // into an error instead of a SIGPIPE that would end the test process.
        const ssize_t size = ::send(socket_, bytes.data() + sent, bytes.size() - sent, MSG_NOSIGNAL);
        if (size <= 0) throw std::runtime_error("the client is gone");
        sent += static_cast<std::size_t>(size);
    }
}

Packet ScriptedServer::Client::receive() {
    std::optional<wire::Frame> frame;
    // One read can bring two frames; the second is then served from the framer without touching
    // the socket.
    while (!(frame = framer_.next()))
        if (!readMore()) throw std::runtime_error("the client is gone");
    return decoded(*frame);
}

std::optional<Packet> ScriptedServer::Client::heard() {
    std::optional<wire::Frame> frame;
    // Doesn't wait. Half a frame stays in the framer for the next call.
    while (!(frame = framer_.next()))
        if (!hasInput(socket_) || !readMore()) return std::nullopt;
    return decoded(*frame);
}

// Has no false answer: it returns true at the end of the connection, or throws after 5 s of
// silence.
bool ScriptedServer::Client::gone() {
    while (readMore()) framer_ = {};
    return true;
}

bool ScriptedServer::Client::readMore() {
    char piece[64 * 1024];
    awaitInput(socket_, "the client's next move");
    const ssize_t size = recv(socket_, piece, sizeof piece, 0);
    if (size > 0) framer_.feed({piece, static_cast<std::size_t>(size)});
    return size > 0;
}

void ScriptedServer::Client::hangUp() {
    if (socket_ >= 0) close(std::exchange(socket_, -1));
}

void ScriptedServer::Client::reset() {
    // Lingering for 0 seconds makes close() drop unsent data and send a reset.
    const linger atOnce{1, 0};
    setsockopt(socket_, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
    hangUp();
}
