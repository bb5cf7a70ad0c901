#pragma once

#include <functional>
#include <vector>

#include "network/wire/Framer.h"
#include "practice/Doors.h"
#include "practice/Lobby.h"

namespace practice {

// Somebody who is connected to one of the two game servers. Reads his packets; what he asks for on the
// service channel is answered in answers/.
class Guest : public Visitor {
public:
    Guest(Lobby& lobby, bool elsewhere) : lobby(lobby), elsewhere(elsewhere) {}
    ~Guest() override { logout(); }
    Guest(const Guest&) = delete;

    void heard(std::string_view bytes) override;
    void pass(double seconds) override;
    double patience() const override { return 60; }

    // --- For answers and tables. Only called while he is logged in.
    void tell(const json::Object& message);  // on the service channel
    void joinTable(PracticeTable* table);    // refused when there is none or he may not sit there
    void returnToSeat();                     // if a table of his game has kept one
    void leaveTable();
    void later(double seconds, std::function<void()> call);  // unless he has logged out by then
    void logout();                                           // harmless when he is not logged in
    Account& account() const { return *player->account; }

    Lobby& lobby;
    const bool elsewhere;  // on the second server, with games of its own
    PlayerPtr player;      // null until he is logged in
    std::string password;  // of this login; any will do
    int game = 0;          // whose rooms he looks at
    int room = 1;

    // Who runs both ends of the line tells by these when nothing is under way.
    std::size_t packetsSent = 0, movesHeard = 0;
    int lastPingHeard = 0;

private:
    void send(const Packet& packet) {
        say(wire::encode(packet));
        ++packetsSent;
    }

    void take(const LoginRequestPacket& packet);
    void take(const JoinRequestPacket& packet);
    void take(const LeaveRequestPacket&) { leaveTable(); }
    void take(const CreateTableRequestPacket& packet);
    void take(const GameTransportPacket& packet);
    void take(const ServiceTransportPacket& packet);
    void take(const LobbySubscribePacket& packet);
    void take(const PingPacket& packet) { lastPingHeard = packet.id; }
    void take(const auto&) {}

    struct Errand {
        double wait;
        std::function<void()> call;
    };

    std::vector<Errand> errands_;
    wire::Framer framer_;
    double sincePing_ = 0;
    double untilInvitation_ = 30;
    int pings_ = 0;
};

}  // namespace practice
