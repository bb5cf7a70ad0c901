#pragma once

#include <optional>
#include <stdexcept>
#include <string>

#include "network/wire/Framer.h"
#include "network/wire/Packets.h"

// A game server that does exactly what the test tells it, on the test's own thread:
//     ScriptedServer server;
//     socket.connect(server.address());
//     auto client = server.accept();
//     client.send(PingPacket{1});
//     EXPECT_EQ(client.receive<PingPacket>().id, 1);
// Whatever it waits for must come within 5 s; else it throws, and the test fails.
class ScriptedServer {
public:
    class Client {
    public:
        explicit Client(int socket) : socket_(socket) {}
        Client(Client&& other) noexcept;
        ~Client() { hangUp(); }

        void send(const Packet& packet) { sendBytes(wire::encode(packet)); }
        void sendBytes(const std::string& bytes);

        Packet receive();
        template <class Kind>
        Kind receive() {
            Packet packet = receive();
            if (auto* wanted = std::get_if<Kind>(&packet)) return std::move(*wanted);
            throw std::runtime_error("got packet " + std::to_string(wire::classId(packet)));
        }
        std::optional<Packet> heard();  // the next one that is there already
        // Whether the client has closed the connection, or does within the 5 s. What it sent before is
        // dropped.
        bool gone();

        void hangUp();
        void reset();  // the connection breaks instead of ending

    private:
        bool readMore();

        int socket_;
        wire::Framer framer_;
    };

    // On a loopback address that no other test uses, because the port is always the same; or on a given one,
    // to come back after a break.
    ScriptedServer();
    explicit ScriptedServer(const std::string& address, int port = 4123);
    ~ScriptedServer();
    ScriptedServer(const ScriptedServer&) = delete;
    ScriptedServer& operator=(const ScriptedServer&) = delete;

    const std::string& address() const { return address_; }
    int port() const;
    Client accept();
    bool isCalled() const;  // accept() wouldn't wait

private:
    const std::string address_;
    const int socket_;
};
