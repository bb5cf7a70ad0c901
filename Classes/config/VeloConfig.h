#pragma once

#include <string>
#include <vector>

#include "util/Json.h"

struct Reply;

struct ListIAPItemVelo {
    std::string itemid, USD, Chip, amount, plus, oldChip;
};
struct CardItemVelo {
    std::string old, now, p, cost;
};
struct ListCardItemVelo {
    std::string op;  // who sells the cards
    std::vector<CardItemVelo> items;
};
struct SmsItemVelo {
    std::string old, now, p, cost, add, extra;
};
struct ListSmsItemVelo {
    std::string op;  // the telephone company
    std::vector<SmsItemVelo> items;
};
// A player with so much gold and such a level has a frame around his picture.
struct VipBorder {
    int ag = 0;
    int vip = 0;
};

// What the operator sets for the Velo edition, named as in his documents.
struct VeloConfig {
    std::string url_payment_config, url_payment_card, url_payment_sms, url_payment_new,
        url_payment_sms_prefix, url_gamerule;
    bool iap = false, sms = false, card = false, atm = false, rate = false, gamenotification = false,
         url_payment_new_enable = false, url_payment_new_enable_sms = false;
    int avatar_vip_count = 0, avatar_vip_min = 0, vipmin_loginsharefb = 0, winings_min_sharefb = 0;
    std::vector<VipBorder> avatar_vip_border;

    std::vector<ListIAPItemVelo> iap_items;
    std::vector<ListCardItemVelo> card_items;
    std::vector<ListSmsItemVelo> sms_items;

    void read(const json::Value& document);
    void readOffers(const json::Value& document);

    // Replies to the two requests that bring them; the first sends the second.
    static void onHttpRequestCompletedLoadVeloFull(const Reply& reply);
    static void onHttpRequestCompletedLoadVeloPayment(const Reply& reply);
};
