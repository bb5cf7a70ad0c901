#pragma once

#include <optional>
#include <string>

#include "network/wire/Packets.h"

// Who logs in, as the login form or the last login has it.
struct Account {
    std::string userName;
    std::string password;
    std::string accessToken;  // of the social network; stands for name and password when `social`
    bool social = false;
    std::optional<std::string> hostUserId = {};  // the host has signed him in; the password is its session
    bool nameLast = false;                       // in the message, as the Velo login screen has it
};

// `signature` is how the server knows this client; `creates` opens a new account.
LoginRequestPacket loginRequest(const Account& account, int gameId, const std::string& deviceId,
                                const std::string& signature, bool creates);
