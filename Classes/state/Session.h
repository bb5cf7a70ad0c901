#pragma once

#include <optional>
#include <string>
#include <utility>

// Who logs in, as the login form or the last login has it.
struct Account {
    std::string userName;
    std::string password;
    std::string accessToken;  // of the social network; stands for name and password when `social`
    bool social = false;
    std::optional<std::string> hostUserId = {};  // the host has signed him in; the password is its session
    bool nameLast = false;                       // in the message, as the Velo login screen has it

    bool isTyped() const { return !social && !hostUserId; }
    bool operator==(const Account&) const = default;
};

// Who plays, kept in memory to log in again.
struct Session {
    static Session& getInstance();

    Account account;
    std::string newPassword;       // asked for, and not yet answered
    bool hasProfile = false;       // the server has said who he is
    bool needsName = false;        // the player should choose a name
    bool autoConnectDone = false;  // the program logs in by itself once

    void remember(Account who) {
        account = std::move(who);
        newPassword.clear();  // its answer went with the last connection
    }
};
