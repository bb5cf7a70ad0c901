#pragma once

#include <map>
#include <string>

// What differs from one operator to the next: addresses, names and the key that the game server knows this
// client by. Read from one file beside the program; no such value stands in code.
struct Deployment {
    std::string gameServer;  // when nothing better is known
    std::string signature;   // 22 characters, part of every login
    std::string publisher;
    std::string bundleId;
    std::string hotline;

    // Web services.
    std::string registration;  // of a new installation
    std::string updateInfo;    // "…/%dis_id%/%dev_id%"
    std::string configuration;
    std::string serverList;  // "…?u=%username%&did=%did%"
    std::string cardPayment;
    std::string exchangeRates;
    std::string notifications;

    // Pictures.
    std::string avatars;        // scheme and host of uploaded ones
    std::string socialNetwork;  // where profile pictures of its users are asked for

    std::map<std::string, std::string> hostNames;  // for numeric addresses that old server lists still hold
};
