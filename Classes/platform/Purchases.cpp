/*
 * Matches the gold amounts and prices that the host tells in two separate lists, and passes its
 * receipts on to Receipts. Gold has to come before prices, since processPrice() builds the
 * products.
 */
#include "platform/Purchases.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "platform/HostBridge.h"
#include "util/Json.h"

namespace {

void append(std::vector<std::string>& texts, const std::string& list) {
    const json::Document document = json::parse(list);
    for (const json::Value& text : json::array(document)) texts.push_back(json::text(text));
}

}  // namespace

void Purchases::process() {
    HostBridge::getInstance().callOut(HostBridge::LookUpProducts, ConfigManager::getInstance().iapItems);
}

void Purchases::processGoldIAP(const std::string& list) {
    append(golds_, list);
}

void Purchases::processPrice(const std::string& list) {
    append(prices_, list);
    // Products are built once; later lists don't change them or call onProducts again. Three golds
    // with two prices give two products.
    if (!iapList.empty()) return;
    for (std::size_t i = 0; i < std::min(golds_.size(), prices_.size()); ++i)
        iapList.push_back({golds_[i], prices_[i]});
    if (onProducts) onProducts();
}

void Purchases::procesPurcharseToServer(const std::string& receipt) {
    const json::Document document = json::parse(receipt);
    const json::Value& data = json::member(document, "signedData");
    const json::Value& signature = json::member(document, "signature");
    // A receipt without both texts is dropped.
    if (!data.IsString() || !signature.IsString()) return;
    receipts.add(json::text(data), json::text(signature));
}

void Purchases::showErrIAP() {
    // Asks only to refresh device.hasInternet; the result isn't used here.
    HostBridge::getInstance().checkInternetConnection();
}
