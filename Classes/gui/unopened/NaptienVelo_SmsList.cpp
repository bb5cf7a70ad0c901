/*
 * Lists message prices for the phone company the host reports and starts an order on touch.
 * Depending on the configuration, the order goes straight out by service or opens a web page over
 * the list.
 */
#include "gui/unopened/NaptienVelo_SmsList.h"

#include "config/ConfigManager.h"
#include "gui/unopened/PriceRow.h"
#include "gui/unopened/SmsOrder.h"
#include "platform/Analytics.h"
#include "platform/HostBridge.h"
#include "util/PageView.h"

void NaptienVelo_SmsList::init() {
    HostBridge::getInstance().callOut(HostBridge::PhoneCompany);
    const int company = HostBridge::getInstance().device.carrierType;
    Analytics::getInstance().logEventDetect(company);
    // Any number but 2 and 3, an unknown company included, falls to "truemoney".
    const char* const name = company == 2 ? "dtac" : company == 3 ? "12call" : "truemoney";
    CompanyPrices::init(ConfigManager::getInstance().velo.sms_items, name, 3.7f);
}

std::shared_ptr<Node> NaptienVelo_SmsList::rowFor(const SmsItemVelo& sms, std::size_t index) {
    // The row keeps its own copy of the item for the later touch.
    return make<PriceRow>(PriceRow::sms, index, PriceRow::Texts{sms.old, sms.now, sms.p, sms.cost},
                          [this, sms] { buy(sms); });
}

void NaptienVelo_SmsList::buy(const SmsItemVelo& sms) {
    if (!ConfigManager::getInstance().velo.url_payment_new_enable_sms)
        return SmsOrder::sendByService(sms.add);

    const auto backdrop = put(*this, Node::create(), {});
    // The backdrop takes the touches beside the page, and lifting the finger there closes both.
    backdrop->onTouch({.began = [](const Touch&) { return true; },
                       .ended = [&backdrop = *backdrop](const Touch&) { backdrop.remove(); }});
    const auto page = put(*backdrop, createPageView({across(1000), 400}),
                          {fromScene(Stage::current().size().middle()).x, 225});
    // Set before load, so that the first address passes through it too. It answers false for an
    // address that sendByLink has taken as an order.
    page->onStart([](const std::string& address) { return !SmsOrder::sendByLink(address); });
    page->load(SmsOrder::pageAddress(sms));
}
