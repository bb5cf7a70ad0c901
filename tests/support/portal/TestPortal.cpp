/*
 * Puts a practice portal on a loopback address of its own and speaks to it over real sockets, as
 * raw bytes, as HTTP or as the packets of a player. Portal and test share one thread, so nothing
 * answers by itself: say() and hear() call the portal's serve() between their non-blocking
 * attempts. hear() feeds the framer, next() takes packets from it, and login(), join() and hears()
 * wait on next().
 */
#include "support/portal/TestPortal.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "places/Places.h"
#include "support/Loopback.h"

std::string ownAddress() {
    std::string address = loopbackAddress();
    loopbackAddress();
    return address;
}

std::string deploymentAt(const std::string& address, const std::string& links) {
    const std::string here = "127.0.0.1", plain = "/config_links.json";
    std::ifstream file(places::source() / "host/deployment.json");
    std::string text{std::istreambuf_iterator<char>(file), {}};
    for (std::size_t at = 0; (at = text.find(here, at)) != std::string::npos; at += address.size())
        text.replace(at, here.size(), address);
    // The file must name this path: without it find() gives npos and replace() throws
    // std::out_of_range.
    return text.replace(text.find(plain), plain.size(), links);
}

// Built in the order of the declarations: the address goes into the deployment, and the portal is
// read from that.
TestPortal::TestPortal(const std::string& links)
    : address(ownAddress()),
      deployment(deploymentAt(address, links)),
      portal(practice::Places::read(deployment), places::assets()) {}

std::string TestPortal::get(const std::string& address, const std::string& post) {
    const practice::Url url = practice::Url::read(address);
    TestLine line(*this, url.host, url.port);
    line.say((post.empty() ? "GET " : "POST ") + url.path + " HTTP/1.1\r\nHost: " + url.host +
             "\r\nContent-Length: " + std::to_string(post.size()) + "\r\n\r\n" + post);
    std::string reply;
    // The reply ends when the portal hangs up, for its length isn't read here.
    for (std::string piece; !(piece = line.hear()).empty();) reply += piece;
    if (!reply.starts_with("HTTP/1.1 200 ")) return "";
    return reply.substr(reply.find("\r\n\r\n") + 4);
}

void TestPortal::pass(double seconds) {
    // Whole steps only: pass(0.25) takes three and moves the clock by 0.3 s.
    for (; seconds > 0; seconds -= 0.1) portal.pass(0.1);
}

TestLine::TestLine(TestPortal& portal, const std::string& host, int port)
    : portal_(portal), socket_(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    sockaddr_in name{};
    name.sin_family = AF_INET;
    name.sin_port = htons(static_cast<std::uint16_t>(port));
    inet_pton(AF_INET, host.c_str(), &name.sin_addr);
    if (connect(socket_, reinterpret_cast<const sockaddr*>(&name), sizeof name) != 0)
        throw std::runtime_error("nobody at " + host);
}

TestLine::~TestLine() {
    close(socket_);
}

void TestLine::say(const std::string& bytes) {
    for (std::size_t said = 0; said < bytes.size();) {
        // Waiting in send() would hang once the buffer was full, since the portal that empties it
        // runs on this thread. MSG_NOSIGNAL turns a hang-up into an error instead of a signal that
        // ends the test.
        const ssize_t size = ::send(socket_, &bytes[said], bytes.size() - said, MSG_NOSIGNAL | MSG_DONTWAIT);
        if (size > 0) said += static_cast<std::size_t>(size);
        if (size < 0 && errno != EAGAIN) return;  // hung up
        portal_.portal.serve(0);
    }
}

std::string TestLine::hear() {
    using namespace std::chrono;
    char piece[64 * 1024];
    for (const auto start = steady_clock::now(); steady_clock::now() - start < seconds(5);) {
        const ssize_t size = recv(socket_, piece, sizeof piece, MSG_DONTWAIT);
        // Zero bytes mean that the portal has closed the connection, and give the empty string
        // that callers take for the end.
        if (size >= 0) return {piece, static_cast<std::size_t>(size)};
        if (errno != EAGAIN) return {};
        portal_.portal.serve(10);
    }
    throw std::runtime_error("waited in vain for the portal");
}

TestPlayer::TestPlayer(TestPortal& portal, const std::string& name, bool elsewhere)
    : TestLine(portal,
               elsewhere ? practice::Places::read(portal.deployment).otherGameServer() : portal.address,
               4123) {
    if (!name.empty() && !login(name).accepted()) throw std::runtime_error(name + " may not log in");
}

LoginResponsePacket TestPlayer::login(const std::string& name, bool registers) {
    json::Object user{{"Userid", 1}, {"Username", name}};
    if (registers) user.add("Reg", 1);
    send(LoginRequestPacket{.user = user.text(), .password = "secret"});
    auto answer = receive<LoginResponsePacket>();
    id = answer.playerId;
    return answer;
}

Packet TestPlayer::next() {
    std::optional<wire::Frame> frame;
    // One piece may hold several frames or part of one, so what the framer still has comes first.
    while (!(frame = framer_.next())) {
        const std::string bytes = hear();
        if (bytes.empty()) throw std::runtime_error("the portal has hung up");
        framer_.feed(bytes);
    }
    auto packet = wire::decode(*frame);
    if (!packet) throw std::runtime_error("the portal sends rubbish");
    return std::move(*packet);
}

json::Document TestPlayer::hears(const std::string& event) {
    // What is passed over is gone, so events must be asked for in the order in which they come.
    while (true) {
        const Packet packet = next();
        const auto* service = std::get_if<ServiceTransportPacket>(&packet);
        const auto* game = std::get_if<GameTransportPacket>(&packet);
        if (!service && !game) continue;
        json::Document message = json::parse(service ? service->serviceData.data : game->gameData.data);
        if (json::text(message, "evt") != event) continue;
        json::Document data = json::nested(message, "data");
        return data.IsNull() ? std::move(message) : std::move(data);
    }
}

JoinResponsePacket TestPlayer::join(int table) {
    send(JoinRequestPacket{.tableId = table});
    return receive<JoinResponsePacket>();
}
