#pragma once

#include <memory>
#include <string>

#include "network/wire/Framer.h"
#include "practice/Portal.h"
#include "util/Json.h"

std::string ownAddress();  // and the next one, for the second game server
// The client's deployment file, for a portal there; an edition looks for its links at a path of its own.
std::string deploymentAt(const std::string& address, const std::string& links = "/config_links.json");

// A practice portal at an address of its own. It works while somebody waits for an answer, on the test's
// thread, and its clock only moves when the test says so.
//     TestPortal portal;
//     TestPlayer ann(portal, "ann");
//     ann.ask({{"evt", "selectG"}, {"gameid", 8005}});
//     EXPECT_EQ(ann.hears("2").Size(), 4U);   // the rooms
class TestPortal {
public:
    explicit TestPortal(const std::string& links = "/config_links.json");

    std::string get(const std::string& url,
                    const std::string& post = {});  // the body; "" unless the status is 200
    void pass(double seconds);                      // in steps of 0.1 s

    const std::string address;
    const std::string deployment;  // as client and portal read it
    practice::Portal portal;
};

// A connection that says and hears bytes. Whatever it waits for must come within 5 s; else it throws.
class TestLine {
public:
    TestLine(TestPortal& portal, const std::string& host, int port);
    ~TestLine();
    TestLine(const TestLine&) = delete;

    void say(const std::string& bytes);
    std::string hear();  // some bytes; none when the portal has hung up

protected:
    TestPortal& portal_;

private:
    const int socket_;
};

class TestPlayer : public TestLine {
public:
    // Connected, and with a name logged in.
    explicit TestPlayer(TestPortal& portal, const std::string& name = {}, bool elsewhere = false);
    LoginResponsePacket login(const std::string& name, bool registers = false);

    void send(const Packet& packet) { say(wire::encode(packet)); }
    void ask(const json::Object& message) { send(ServiceTransportPacket{.serviceData = message.text()}); }
    void play(const json::Object& message) { send(GameTransportPacket{.gameData = message.text()}); }

    // The next packet of that kind; others are passed over.
    template <class Kind>
    Kind receive() {
        while (true) {
            Packet packet = next();
            if (auto* wanted = std::get_if<Kind>(&packet)) return std::move(*wanted);
        }
    }
    // The next message of that event on either channel: its "data" when there is one, else itself.
    json::Document hears(const std::string& event);

    std::int64_t gold() {  // as the portal has it now
        ask({{"evt", "uag"}});
        return json::gold(hears("uag"), "ag");
    }

    JoinResponsePacket join(int table);
    int id = 0;

private:
    Packet next();
    wire::Framer framer_;
};
