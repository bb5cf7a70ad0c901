#pragma once

#include <filesystem>
#include <map>
#include <string>

// What differs from one operator to the next: addresses, names and the key that the game server knows this
// client by. It stands in one file beside the program, under these names; no such value stands in code.
struct Deployment {
    static const Deployment& getInstance();
    static Deployment read(const std::filesystem::path& file);  // throws when a value is missing

    std::string gameServer;  // when nothing better is known
    std::string signature;   // part of every login: 22 characters, 21 for Velo
    std::string publisher;   // who brought this program to the player
    std::string bundleId;    // the program's, for the notification service
    std::string hotline;

    // Web services. Most are only asked until the operator's configuration names others.
    std::string configLinks;   // where to register and where to ask for updates
    std::string registration;  // of a new installation
    std::string updateInfo;    // "…/%dis_id%/%dev_id%"
    std::string configuration;
    std::string serverList;  // "…?u=%username%&did=%did%"
    std::string cardPayment;
    std::string exchangeRates;
    std::string notifications;
    std::string installtrackinglink;  // the Lao edition's; may be absent
    std::string pagesHost;  // scheme and host, no "/" after it: prize lists, rules, football and lottery

    // Pictures.
    std::string avatars;        // scheme and host of uploaded ones
    std::string socialNetwork;  // where profile pictures of its users are asked for

    std::map<std::string, std::string> hostNames;  // for numeric addresses that old server lists still hold

    std::string portal() const;  // the same for as long as these addresses lead to the same one
};
