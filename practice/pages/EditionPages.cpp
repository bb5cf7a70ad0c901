/*
 * Puts together the start documents and payment offers of two editions, Velo and Lao, from one
 * table of prices. Each edition has a first document with links, which lead to its configuration
 * and from there to servers and offers. Nearly all of it is turned to text once, on entering; only
 * the Velo SMS page looks up an account when asked. As the site's update information is copied at
 * that moment, whatever is added later would be missing.
 */
#include "practice/pages/Pages.h"

namespace practice {

namespace {

using Objects = std::vector<json::Object>;
using Texts = std::vector<std::string>;

// The dearer ones come with a promotion.
constexpr struct Price {
    // One figure for several currencies: it is used as it is for THB, times 100 for KIP and
    // divided by 30 for dollars.
    int money;
    int gold;
    int percentMore = 0;

    std::string old() const { return std::to_string(gold); }
    // Multiplied before it is divided, as whole numbers: 18000 with 10 percent gives 18000 + 1800
    // = 19800. Dividing first would turn any percentage below 100 into 0.
    std::string now() const { return std::to_string(gold + gold * percentMore / 100); }
    std::string promotion() const { return percentMore > 0 ? '+' + std::to_string(percentMore) + '%' : ""; }
} prices[]{{20, 4'000}, {50, 10'000}, {90, 18'000, 10}, {150, 30'000, 20}, {300, 60'000, 50}};

const char* const smsNumber = "8077";

Objects products() {
    Objects products;
    // The dollar price is a whole division with ".99" behind it: 20 / 30 gives $0.99, 150 / 30
    // gives $5.99. The item id is made from the gold without promotion, so it stays the same when
    // a promotion changes.
    for (const Price& price : prices)
        products.push_back({{"itemid", "gold_" + price.old()},
                            {"USD", '$' + std::to_string(price.money / 30) + ".99"},
                            {"Chip", price.now()},
                            {"amount", std::to_string(price.money)},
                            {"oldChip", price.old()},
                            {"plus", price.promotion()}});
    return products;
}

json::Object links(const Places& places, const std::string& updateInfo) {
    return {{"url_dis_register", places.registration}, {"url_dis_get_update_info", updateInfo}};
}

const json::Object goOn{{"show", false}, {"msg", ""}};

// --- Velo.

json::Object veloOffers() {
    Objects items, companies;
    // The same items are repeated for each company, and the same companies serve for both cards
    // and SMS.
    for (const Price& price : prices)
        items.push_back({{"old", price.old()},
                         {"new", price.now()},
                         {"p", price.promotion()},
                         {"cost", std::to_string(price.money) + " THB"},
                         {"add", smsNumber}});
    for (const char* company : {"truemoney", "dtac", "12call"})
        companies.push_back({{"op", company}, {"items", items}});
    return {{"iap_items", products()}, {"card_items", companies}, {"sms_items", companies}};
}

void enterVeloPages(Site& site) {
    const Places& places = site.places;
    const std::string folder = places.pagesHost + "/mconfig/";
    // The parts between percent signs are for the client to fill in. They stay in the links it is
    // sent, while serve() and fixedPath() cut them off, so that "update/%dis_id%/%dev_id%" is
    // entered as "update/".
    const std::string update = folder + "update/%dis_id%/%dev_id%",
                      configuration = folder + "veloconfig.json", offers = folder + "offers.json",
                      sms = folder + "sms/%uid%",
                      smsPage = folder + "pay.html?uid=%uid%&channel=%channel%&price=%price%&for=%for%",
                      servers = places.pagesHost + "/ips_velo.json";

    // A copy, so that the Velo entries don't get into the site's own document.
    json::Object information = site.updateInformation;
    information.add("configURL", configuration)
        .add("url_payment_config", offers)
        .add("url_payment_sms", sms)
        .add("url_payment_sms_prefix", "TOPUP ")
        .add("url_payment_new", smsPage)
        .add("url_payment_new_enable", false)
        .add("vipmin_loginsharefb", 1)
        .add("winings_min_sharefb", 1000);
    // The way of a client: config.json names the update document, that names the configuration and
    // the offers, and the configuration names the server list.
    site.serve(folder + "config.json", {links(places, update).text()});
    site.serve(update, {information.text()});
    site.serve(offers, {veloOffers().text()});
    const json::Object info{{"getIpByUser", servers}, {"ip", places.gameServer}};
    site.serve(configuration, {json::Object{{"info", info}, {"state", goOn}}.text()});
    site.serve(servers, {serverList(places).text()});
    // The body of an sms link has to be URL encoded, hence %20 for the space.
    std::string link = "<a href=\"sms:";
    link.append(smsNumber).append("?body=TOPUP%20GOLD\">TOPUP GOLD</a>");
    site.serve(smsPage, article("SMS", link));
    // The user is what follows the fixed path. The account is sought under veloName(), but the
    // answer repeats the name as it was sent.
    site.pages.push_back(
        {fixedPath(sms), [&lobby = site.lobby](const std::string& user) {
             return WebAnswer{lobby.accounts.find(veloName(user)) ? "GOLD " + user : "ERROR", "text/plain"};
         }});
}

// --- Lao.

json::Object laoPayment(const Places& places, const char* kind, const Texts& companies) {
    Objects messages, sms;
    // A price of 20 is shown as 2000 KIP. %user% goes out as it stands, for the client to fill in.
    for (const Price& price : prices)
        messages.push_back({{"bcoin", price.now()},
                            {"vnd", std::to_string(price.money * 100) + " KIP"},
                            {"content", "NAP %user%"},
                            {"add", smsNumber}});
    for (const std::string& company : companies) sms.push_back({{"name", company}, {"shortcut", messages}});
    const json::Object card{{"url", places.cardPayment}, {"allow", companies}, {"items", products()}};
    return {{"type", kind}, {"card", card}, {"sms", sms}};
}

void enterLaoPages(Site& site) {
    const Places& places = site.places;
    const std::string configuration = places.pagesHost + "/lao/config.json";
    site.serve(places.pagesHost + "/lao/links.json",
               {links(places, places.updateInfo).add("url_config_info", configuration).text()});

    // Both lists have the same prices and differ in their kind and companies.
    const json::Object payment{
        {"config", json::Object{{"allow", Texts{"lao"}}, {"iap", true}, {"sms", true}, {"card", true}}},
        {"lists", Objects{laoPayment(places, "thai", {"ais", "dtac", "truemoney"}),
                          laoPayment(places, "lao", {"etl", "laotelecom", "unitel"})}}};
    const json::Object info{
        {"hotline", "020 0000"},    {"ip", places.gameServer}, {"getIpByUser", places.serverList},
        {"gamenotification", true}, {"ingametransfer", true},  {"listGame", listedGames()}};
    const json::Object document{
        {"state", goOn},
        {"info", info},
        {"payment", payment},
        {"bank", bankTerms()},
        {"user", json::Object{{"avatar_build", places.avatars + "/avatars/%avaNO%.png"}}}};
    site.serve(configuration, {document.text()});
}

}  // namespace

void enterEditionPages(Site& site) {
    enterVeloPages(site);
    enterLaoPages(site);
}

}  // namespace practice
