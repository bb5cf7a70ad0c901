/*
 * Changes the start-up chain at three points: the links, the address of the configuration and the
 * offers in it. The address is taken from the links answer, held in configInfoUrl_ and put into
 * the ConfigManager just before the base class asks for it. When the configuration arrives, one
 * payment list is chosen and its cards and SMS offers are copied over.
 */
#include "gui/login/LoadingGame_Lao.h"

#include "config/ConfigManager.h"
#include "config/RemoteConfig.h"

namespace {

constexpr double probePatience = 4;

void loadPayment(const json::Value& list) {
    ConfigManager& config = ConfigManager::getInstance();
    ListCardItemLao& cards = config.laoCardList;
    // The same path stands twice because two fields need the card address.
    readConfig({{"type", &config.laoPaymentType},
                {"card.url", &cards.url},
                {"card.url", &config.url_payment_card},
                {"card.allow", &cards.allow}},
               list);
    for (const json::Value& card : json::array(json::member(list, "card"), "items"))
        cards.items.push_back({json::text(card, "USD"), json::text(card, "Chip"), json::text(card, "amount"),
                               json::text(card, "oldChip"), json::text(card, "plus")});
    for (const json::Value& company : json::array(list, "sms")) {
        // The company goes in with no items, and the inner loop then fills it through back().
        config.laoSmsLists.push_back({json::text(company, "name"), {}});
        for (const json::Value& sms : json::array(company, "shortcut"))
            config.laoSmsLists.back().items.push_back({json::text(sms, "bcoin"), json::text(sms, "vnd"),
                                                       json::text(sms, "content"), json::text(sms, "add")});
    }
}

}  // namespace

void LoadingGame_Lao::init() {
    LoadingGame::init({laoUpdateInformation, laoConfiguration, probePatience});
    loadConfig(updateInformation());  // it heeds all that is kept, though it keeps less
}

void LoadingGame_Lao::readLinks(ConfigRows links, const json::Value& document) {
    // The rows are this method's own copy, so the caller's keep their keys.
    for (ConfigRow& link : links) link.key.clear();  // for this start only
    readConfig(links, document);
    const std::string address = json::text(document, "url_config_info");
    if (!address.empty()) configInfoUrl_ = address + "?os=android";
}

void LoadingGame_Lao::getConfig() {
    // Must come before the base call, which requests whatever configURL holds.
    ConfigManager::getInstance().configURL = configInfoUrl_;
    LoadingGame::getConfig();
}

// There is a list for each kind of payment; the first that is allowed counts.
void LoadingGame_Lao::readOffers(const json::Value& configuration) {
    const json::Value& payment = json::member(configuration, "payment");
    // The order of the lists decides, not that of the allowed types: with lists A, B and allowed
    // B, A, list A is loaded.
    for (const json::Value& list : json::array(payment, "lists"))
        for (const json::Value& allowed : json::array(json::member(payment, "config"), "allow"))
            if (allowed.IsString() && allowed == json::member(list, "type")) return loadPayment(list);
}
