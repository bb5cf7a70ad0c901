#pragma once

#include "network/wire/Packets.h"

// What the client does with each packet of the game server.
class MyPacketHandler {
public:
    static void handlePacket(const Packet& packet);
};
