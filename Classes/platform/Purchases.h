#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/Receipts.h"

// A product of the host's store.
struct IAPItem {
    std::string gold;
    std::string price;
};

// Gold from the host's store. The host asks for our product ids, tells gold and price of each, and hands over
// receipts, which the game server turns into gold.
class Purchases {
public:
    std::vector<IAPItem> iapList;
    std::function<void()> onProducts;  // they can be shown
    bool isBuyingIap = false;
    Receipts receipts;

    void process();                                // the host wants the product ids
    void processGoldIAP(const std::string& list);  // JSON arrays of texts, in the order of the ids
    void processPrice(const std::string& list);    // the second one: the products can be shown
    void procesPurcharseToServer(const std::string& receipt);
    void showErrIAP();  // the store has failed: perhaps there is no internet

private:
    std::vector<std::string> golds_, prices_;
};
