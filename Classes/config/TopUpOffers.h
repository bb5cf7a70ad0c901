#pragma once

#include <array>
#include <string>
#include <vector>

#include "util/Json.h"

// Gold for a text message to a paid number.
struct SmsProvider {
    int bcoin = 0;        // gold
    int vnd = 0;          // price
    std::string content;  // of the message; "%user%" is the player's name
    std::string add;      // the number; empty in offers that nobody ever made
};

// Those of the three telephone companies. They are kept, for starts without the operator's services.
class SmsProviders {
public:
    const std::vector<SmsProvider>& of(int company) const;  // as the host numbers them; any other: the first

    void loadConfigSms(int list, const json::Value& offers);  // 1, 2 or 3
    void loadDefaultConfigSms(int list);                      // what was kept: always six

private:
    std::vector<SmsProvider>& filled(int list) { return lists_[list == 1 ? 0 : list == 2 ? 1 : 2]; }

    std::array<std::vector<SmsProvider>, 3> lists_;
};

// What the Lao edition offers.
struct CardItemLao {
    std::string USD, Chip, amount, oldChip, plus;
};
struct ListCardItemLao {
    std::string url;                 // takes the payment
    std::vector<std::string> allow;  // kinds of cards
    std::vector<CardItemLao> items;
};
struct SmsItemLao {
    std::string bcoin, vnd, content, add;
};
struct ListSmsItemLao {
    std::string name;  // of the telephone company
    std::vector<SmsItemLao> items;
};
