/*
 * Serves HTTP/1.1 over plain sockets on a local port that the system picks. One thread accepts
 * connections and gives each its own thread, which reads a request, passes it to the answer
 * function and sends back what that returns. The destructor ends the accepting first and then
 * waits for the connections.
 */
#include "support/WebServer.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <stdexcept>

std::string WebServer::Asked::path() const {
    // In "GET /a HTTP/1.1" the path starts at 4 and the next space is at 6, which leaves "/a".
    const auto start = line.find(' ') + 1;
    return line.substr(start, line.find(' ', start) - start);
}

std::string WebServer::page(const std::string& body, const std::string& status, const std::string& headers) {
    return "HTTP/1.1 " + status + "\r\nConnection: close\r\n" + headers +
           "Content-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

WebServer::WebServer(Answer answer)
    : answer_(std::move(answer)), socket_(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    auto* const any = reinterpret_cast<sockaddr*>(&address);
    // The port is still 0 here, which asks for a free one; getsockname() then tells which it
    // became.
    if (bind(socket_, any, size) != 0 || listen(socket_, 64) != 0 || getsockname(socket_, any, &size) != 0)
        throw std::runtime_error("no port for a test server");
    port_ = ntohs(address.sin_port);
    if (!answer_) return;
    door_ = std::thread([this] {
        for (int connection; (connection = accept(socket_, nullptr, nullptr)) >= 0;)
            talks_.emplace_back([this, connection] { serve(connection); });
    });
}

WebServer::~WebServer() {
    shutdown(socket_, SHUT_RDWR);
    // The shutdown has woken accept() with an error. This thread must end before the list is
    // walked, since it adds to it.
    if (door_.joinable()) door_.join();
    for (auto& talk : talks_) talk.join();
    close(socket_);
}

std::string WebServer::url(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(port_) + path;
}

void WebServer::serve(int connection) const {
    while (serveOnce(connection)) {
    }
    close(connection);
}

bool WebServer::serveOnce(int connection) const {
    std::string all;
    char part[4096];
    std::size_t head = std::string::npos;
    std::size_t length = 0;
    // Reads up to the blank line and then the body: with the head ending at 100 and a length of
    // 20, until 124 bytes are in.
    while (head == std::string::npos || all.size() < head + 4 + length) {
        const ssize_t got = recv(connection, part, sizeof part, 0);
        if (got <= 0) break;
        all.append(part, static_cast<std::size_t>(got));
        head = all.find("\r\n\r\n");
        const auto field = all.find("Content-Length: ");
        if (field < head) length = std::strtoul(all.c_str() + field + 16, nullptr, 10);
    }
    if (head == std::string::npos) return false;
    const auto line = all.find("\r\n");
    const std::string reply =
        answer_({all.substr(0, line), all.substr(line + 2, head - line), all.substr(head + 4)});
    // One send() may take just a part of the reply.
    for (std::size_t sent = 0; sent < reply.size();) {
        const ssize_t now = send(connection, reply.data() + sent, reply.size() - sent, MSG_NOSIGNAL);
        if (now <= 0) return false;
        sent += static_cast<std::size_t>(now);
    }
    return reply.find("Connection: keep-alive") != std::string::npos;
}
