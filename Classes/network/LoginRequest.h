#pragma once

#include <string>

#include "network/wire/Packets.h"
#include "state/Session.h"

// `signature` is how the server knows this client; `creates` opens a new account.
LoginRequestPacket loginRequest(const Account& account, int gameId, const std::string& deviceId,
                                const std::string& signature, bool creates);
