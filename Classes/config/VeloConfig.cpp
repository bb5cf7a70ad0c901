/*
 * Fetches and reads what the operator sets for the Velo edition, in two steps. The reply to the
 * first request goes through read(), which fills the plain settings and the address of the second;
 * that reply goes through readOffers(), which fills the lists of things to buy. Both handlers are
 * static and find their object through ConfigManager. A failed reply is logged and ends the chain
 * there, with the fields as they were.
 */
#include "config/VeloConfig.h"

#include "config/ConfigManager.h"
#include "config/ConfigRow.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"

void VeloConfig::read(const json::Value& document) {
    ConfigManager& config = ConfigManager::getInstance();
    // None of these rows is required, so the returned list of missing paths has nothing to tell
    // and is dropped. None has a key either, so nothing here is kept for the next start. Three
    // targets belong to ConfigManager, since other editions use them too.
    readConfig({{"url_payment_config", &url_payment_config},
                {"url_payment_card", &url_payment_card},
                {"url_payment_sms", &url_payment_sms},
                {"iap", &iap},
                {"sms", &sms},
                {"card", &card},
                {"atm", &atm},
                {"rate", &rate},
                {"gamenotification", &gamenotification},
                {"avatar_vip_count", &avatar_vip_count},
                {"avatar_vip_build", &config.avatarBuild},
                {"avatar_vip_min", &avatar_vip_min},
                {"url_payment_new", &url_payment_new},
                {"url_payment_new_enable", &url_payment_new_enable},
                {"url_payment_new_enable_sms", &url_payment_new_enable_sms},
                {"vipmin_loginsharefb", &vipmin_loginsharefb},
                {"winings_min_sharefb", &winings_min_sharefb},
                {"url_payment_sms_prefix", &url_payment_sms_prefix},
                {"url_gamerule", &url_gamerule},
                {"bonus_gold_change_name", &config.bonus_gold_change_name},
                {"listGame", &config.listGame}},
               document);
    // Has to follow readConfig(), which leaves listGame alone when the document has none.
    if (config.listGame.empty()) config.listGame = config.spareListGame;
    for (const json::Value& border : json::array(document, "avatar_vip_border"))
        avatar_vip_border.push_back({json::integer(border, "ag"), json::level(border, "vip")});
}

void VeloConfig::readOffers(const json::Value& document) {
    const auto text = [](const json::Value& item, const char* key) { return json::text(item, key); };
    // Each list is emptied before it is filled, so a later reply replaces the offers instead of
    // adding to them.
    iap_items.clear();
    // The values follow the order of the struct's members, with "plus" before "oldChip". As they
    // are all strings, the compiler wouldn't notice two that changed places.
    for (const json::Value& item : json::array(document, "iap_items"))
        iap_items.push_back({text(item, "itemid"), text(item, "USD"), text(item, "Chip"),
                             text(item, "amount"), text(item, "plus"), text(item, "oldChip")});
    card_items.clear();
    for (const json::Value& list : json::array(document, "card_items")) {
        // The seller goes in first with no items, and the inner loop then fills the entry through
        // back().
        card_items.push_back({text(list, "op"), {}});
        for (const json::Value& item : json::array(list, "items"))
            card_items.back().items.push_back(
                {text(item, "old"), text(item, "new"), text(item, "p"), text(item, "cost")});
    }
    sms_items.clear();
    for (const json::Value& list : json::array(document, "sms_items")) {
        sms_items.push_back({text(list, "op"), {}});
        for (const json::Value& item : json::array(list, "items"))
            sms_items.back().items.push_back({text(item, "old"), text(item, "new"), text(item, "p"),
                                              text(item, "cost"), text(item, "add"), ""});
    }
}

void VeloConfig::onHttpRequestCompletedLoadVeloFull(const Reply& reply) {
    if (!reply.ok) return logs::warning("Load Fail");
    ConfigManager& config = ConfigManager::getInstance();
    // Runs before the document is read, so the callback still finds the earlier values.
    if (config.onArrived) config.onArrived();
    VeloConfig& velo = config.velo;
    velo.read(json::parse(reply.body));
    // The address comes from the document just read, so this can't be sent any sooner.
    Http::get(velo.url_payment_config, onHttpRequestCompletedLoadVeloPayment);
}

void VeloConfig::onHttpRequestCompletedLoadVeloPayment(const Reply& reply) {
    if (!reply.ok) return logs::warning("Load Fail");
    ConfigManager::getInstance().velo.readOffers(json::parse(reply.body));
}
