#include "SocketZq.h"

#include "engine/Log.h"
#include "engine/Stage.h"

namespace {

// "You are in": true only of the connection it came on.
bool letsIn(const Packet& packet) {
    if (const auto* login = std::get_if<LoginResponsePacket>(&packet)) return login->accepted();
    if (const auto* join = std::get_if<JoinResponsePacket>(&packet)) return join->accepted();
    return false;
}

}  // namespace

SocketZq::SocketZq(Handler handler)
    : handler_(std::move(handler)),
      tick_(Stage::current().every(0.1, [this] { dispatchResponseCallbacks(); })) {}

void SocketZq::connect(const std::string& host, int port) {
    logs::info("connect to ip : ", host, " , port : ", port);
    const auto name = hostNames.find(host);
    const std::string& address = name == hostNames.end() ? host : name->second;
    logs::info("After: connect to ip : ", address);
    connection_.open(address, port);
}

void SocketZq::sendPacket(const Packet& packet) {
    if (std::holds_alternative<LoginRequestPacket>(packet))
        connection_.sendLogin(wire::encode(packet));
    else
        connection_.send(wire::encode(packet));
    logs::debug("sendPacket classId ", wire::classId(packet));
}

void SocketZq::dispatchResponseCallbacks() {
    const auto received = connection_.receive();
    if (!received) return;
    const auto packet = wire::decode(received->frame);
    if (!packet) {
        logs::warning("OBJECT NULL");
    } else if (letsIn(*packet) && received->connection != connection_.openNumber()) {
        logs::info("an answer of a connection that is gone: ", wire::classId(*packet));
    } else {
        handler_(*packet);
    }
}
