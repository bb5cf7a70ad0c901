#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Clock.h"

// What the host's store has been paid for. A receipt is written down before it is sent, and goes out again
// after each of its buyer's logins until the game server has answered: neither a lost connection nor the end
// of the program loses what he has paid for.
class Receipts {
public:
    Receipts();

    void productTouched();  // who plays now buys what comes until the next touch, even after a restart
    void refused();         // by the store: nothing comes
    void add(const std::string& signedData, const std::string& signature);

    void loggedIn();  // the server has let him in on this connection
    void heard();     // a packet has come
    void answered();  // gold, or a refusal

private:
    struct Receipt {
        int buyer;  // his user id; 0: whoever is let in next
        std::string signedData, signature;
    };

    void sendNext();
    void done();
    void keep() const;

    std::vector<Receipt> receipts_;   // the one under way stands in front
    std::set<std::string> reported_;  // a store may say so more than once
    std::optional<Time> sentAt_;
    int connection_ = 0;  // the one that he was let in on
};
