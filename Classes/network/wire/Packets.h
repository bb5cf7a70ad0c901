#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <variant>
#include <vector>

// What travels between client and game server. Each packet names its fields once, in wire order; writing and
// reading both follow that list. A std::string is a short text, Bytes is longer content (nearly always JSON).

struct Bytes {
    std::string data;

    Bytes() = default;
    Bytes(std::string content) : data(std::move(content)) {}
    Bytes(const char* content) : data(content) {}
    bool operator==(const Bytes&) const = default;
};

// A named value inside other packets.
struct Param {
    enum Type : std::int8_t { Text = 0, Integer = 1 };

    std::string key;
    std::int8_t type = Text;
    Bytes value;
    static auto fields(auto& p) { return std::tie(p.key, p.type, p.value); }

    static Param integer(std::string key, std::int32_t value);
    static Param text(std::string key, std::string_view value);
};

// The first integer of that name; -1 when there is none.
int readIntParam(const std::vector<Param>& params, std::string_view key);

// The server asks whether the client is there; the client sends the same packet back.
struct PingPacket {
    static constexpr std::uint8_t classId = 7;
    std::int32_t id = 0;
    static auto fields(auto& p) { return std::tie(p.id); }
};

struct LoginRequestPacket {
    static constexpr std::uint8_t classId = 10;
    std::string user;      // a JSON text, see LoginKit.h
    std::string password;  // or the token of a social login
    std::int32_t operatorId = 5000;
    Bytes credentials;
    static auto fields(auto& p) { return std::tie(p.user, p.password, p.operatorId, p.credentials); }
};

struct LoginResponsePacket {
    static constexpr std::uint8_t classId = 11;
    std::string screenName;
    std::int32_t playerId = 0;
    std::uint8_t status = 0;
    std::int32_t code = 0;
    std::string message;  // for the player, when refused
    Bytes credentials;
    static auto fields(auto& p) {
        return std::tie(p.screenName, p.playerId, p.status, p.code, p.message, p.credentials);
    }

    bool accepted() const { return status == 0 && playerId >= 1; }
};

struct ForcedLogoutPacket {
    static constexpr std::uint8_t classId = 14;
    std::int32_t code = 0;
    std::string message;
    static auto fields(auto& p) { return std::tie(p.code, p.message); }
};

struct SeatInfoPacket {
    static constexpr std::uint8_t classId = 15;
    std::int32_t tableId = 0;
    std::int8_t seat = 0;
    std::uint8_t status = 0;
    std::int32_t playerId = 0;
    std::string nick;
    std::vector<Param> details;
    static auto fields(auto& p) {
        return std::tie(p.tableId, p.seat, p.status, p.playerId, p.nick, p.details);
    }
};

struct JoinRequestPacket {
    static constexpr std::uint8_t classId = 30;
    static constexpr std::int8_t anySeat = -1;
    std::int32_t tableId = 0;
    std::int8_t seat = anySeat;
    std::vector<Param> params;
    static auto fields(auto& p) { return std::tie(p.tableId, p.seat, p.params); }
};

struct JoinResponsePacket {
    static constexpr std::uint8_t classId = 31;
    std::int32_t tableId = 0;
    std::int8_t seat = 0;
    std::uint8_t status = 0;
    std::int32_t code = 0;
    static auto fields(auto& p) { return std::tie(p.tableId, p.seat, p.status, p.code); }

    bool accepted() const { return status == 0; }
};

struct LeaveRequestPacket {
    static constexpr std::uint8_t classId = 36;
    std::int32_t tableId = 0;
    static auto fields(auto& p) { return std::tie(p.tableId); }
};

struct LeaveResponsePacket {
    static constexpr std::uint8_t classId = 37;
    std::int32_t tableId = 0;
    std::uint8_t status = 0;
    std::int32_t code = 0;
    static auto fields(auto& p) { return std::tie(p.tableId, p.status, p.code); }

    bool accepted() const { return status == 0; }
};

struct CreateTableRequestPacket {
    static constexpr std::uint8_t classId = 40;
    std::int32_t seq = 1;
    std::int32_t gameId = 0;
    std::int8_t seats = 0;
    std::vector<Param> params;
    std::vector<std::int32_t> invitees;
    static auto fields(auto& p) { return std::tie(p.seq, p.gameId, p.seats, p.params, p.invitees); }
};

struct CreateTableResponsePacket {
    static constexpr std::uint8_t classId = 41;
    std::int32_t seq = 1;
    std::int32_t tableId = 0;
    std::int8_t seat = 0;
    std::uint8_t status = 0;
    std::int32_t code = 0;
    static auto fields(auto& p) { return std::tie(p.seq, p.tableId, p.seat, p.status, p.code); }
};

// Game channel: moves and events of one table, as JSON.
struct GameTransportPacket {
    static constexpr std::uint8_t classId = 100;
    std::int32_t tableId = 0;
    std::int32_t playerId = 0;
    Bytes gameData;
    std::int32_t attributes = 0;
    static auto fields(auto& p) { return std::tie(p.tableId, p.playerId, p.gameData, p.attributes); }
};

// Service channel: account, lobby, mail, chat, bank, payments and side games, as JSON. The server knows the
// sender by the connection: the player id is the same for everybody.
struct ServiceTransportPacket {
    static constexpr std::uint8_t classId = 101;
    std::int32_t playerId = 11111;
    std::int32_t seq = 1;
    std::string service = "com.morwen.services.api.ServiceContract";
    std::int8_t idType = 1;
    Bytes serviceData;
    std::int32_t attributes = 0;
    static auto fields(auto& p) {
        return std::tie(p.playerId, p.seq, p.service, p.idType, p.serviceData, p.attributes);
    }
};

struct TableUpdatePacket {
    static constexpr std::uint8_t classId = 144;
    std::int32_t tableId = 0;
    std::int16_t seated = 0;
    std::vector<Param> params;
    std::vector<std::string> removedParams;
    static auto fields(auto& p) { return std::tie(p.tableId, p.seated, p.params, p.removedParams); }
};

// The tables of one room, asked for by its address: "0/" and the room's number.
struct LobbySubscribePacket {
    static constexpr std::uint8_t classId = 145;
    std::uint8_t type = 0;
    std::int32_t gameId = 0;
    std::string address;
    static auto fields(auto& p) { return std::tie(p.type, p.gameId, p.address); }
};

struct LobbyUnsubscribePacket {
    static constexpr std::uint8_t classId = 146;
    std::uint8_t type = 0;
    std::int32_t gameId = 0;
    std::string address;
    static auto fields(auto& p) { return std::tie(p.type, p.gameId, p.address); }
};

struct TableRemovedPacket {
    static constexpr std::uint8_t classId = 147;
    std::int32_t tableId = 0;
    static auto fields(auto& p) { return std::tie(p.tableId); }
};

// One table of a room; comes only inside the list below.
struct TableSnapshotPacket {
    std::int32_t tableId = 0;
    std::string address;
    std::string name;
    std::int16_t capacity = 0;
    std::int16_t seated = 0;
    std::vector<Param> params;  // "M" the stake, "MF" the points to finish
    static auto fields(auto& p) {
        return std::tie(p.tableId, p.address, p.name, p.capacity, p.seated, p.params);
    }
};

struct TableSnapshotListPacket {
    static constexpr std::uint8_t classId = 153;
    std::vector<TableSnapshotPacket> snapshots;
    static auto fields(auto& p) { return std::tie(p.snapshots); }
};

using Packet =
    std::variant<PingPacket, LoginRequestPacket, LoginResponsePacket, ForcedLogoutPacket, SeatInfoPacket,
                 JoinRequestPacket, JoinResponsePacket, LeaveRequestPacket, LeaveResponsePacket,
                 CreateTableRequestPacket, CreateTableResponsePacket, GameTransportPacket,
                 ServiceTransportPacket, TableUpdatePacket, LobbySubscribePacket, LobbyUnsubscribePacket,
                 TableRemovedPacket, TableSnapshotListPacket>;

namespace wire {

// One packet as it travels: total length, class id, fields.
using Frame = std::string;

int classId(const Packet& packet);
Frame encode(const Packet& packet);

// Nothing for an unknown class id and for fields that run past the frame's end. What follows the last field
// is ignored.
std::optional<Packet> decode(const Frame& frame);

}  // namespace wire
