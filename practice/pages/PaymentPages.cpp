/*
 * Enters the pages for buying gold: SMS offers in the configuration, a table of rates and the card
 * payment. The offers and the table come from the same array, so what is announced and what is
 * listed agree. The table is made once, whereas a card payment finds the account on each request
 * and changes its gold.
 */
#include "practice/pages/Pages.h"

namespace practice {

namespace {

constexpr int goldOfACard = 100'000;

struct SmsOffer {
    int price;
    int gold;
    const char* number;
};
constexpr SmsOffer smsOffers[]{{10'000, 5'000, "8677"},  {15'000, 7'500, "8777"},  {20'000, 10'000, "9029"},
                               {30'000, 15'000, "9029"}, {50'000, 25'000, "9029"}, {100'000, 50'000, "9029"}};

std::vector<json::Object> offersOf(const std::string& company) {
    std::vector<json::Object> offers;
    // The price is written in thousands: 10000 for "VT" gives "NAP VT 10 %user%", with the user
    // left for the client to fill in.
    for (const auto& [price, gold, number] : smsOffers)
        offers.push_back({{"bcoin", gold},
                          {"vnd", price},
                          {"content", "NAP " + company + ' ' + std::to_string(price / 1000) + " %user%"},
                          {"add", number}});
    return offers;
}

// 100000 -> 100.000
std::string grouped(int number) {
    std::string digits = std::to_string(number);
    // Works from the end, so the places still to come don't shift: 1000000 gets its dots at 4 and
    // then at 1. The index is signed, as it may fall below 0; three digits start at 0 and get
    // none.
    for (auto at = std::ssize(digits) - 3; at > 0; at -= 3)
        digits.insert(static_cast<std::size_t>(at), 1, '.');
    return digits;
}

WebAnswer rates(Speech say) {
    std::string page =
        say({"<h2>Thẻ cào</h2><p>Ở phòng tập, thẻ nào cũng được <b>",
             "<h2>Cards</h2><p>In the practice room any card brings <b>"}) +
        grouped(goldOfACard) +
        say({" Gold</b>.</p><h2>Tin nhắn</h2><table><tr><th>Giá<th>Bạn được<th>Gửi đến",
             " Gold</b>.</p><h2>Text messages</h2><table><tr><th>Price<th>You get<th>Send to"});
    for (const auto& [price, gold, number] : smsOffers)
        page += "<tr><td>" + grouped(price) + " VNĐ<td>" + grouped(gold) + " Gold<td>" + number;
    return article(say({"Tỷ giá", "Rates"}), page + "</table>");
}

// Any card is good. Who wants to see a refusal types its code as the PIN.
std::string payByCard(const Accounts& accounts, const std::string& query) {
    const std::string pin = parameter(query, "pin");
    // Checked before the account is sought, so these PINs bring their refusal even for an unknown
    // user and no gold moves.
    if (pin == "0" || pin == "2" || pin == "-1") return pin;
    const auto account = accounts.find(parameter(query, "userid"));
    // An unknown user gets the same answer as the PIN "2"; success is "00".
    if (!account) return "2";
    account->gold += goldOfACard;
    return "00";
}

}  // namespace

void enterPaymentPages(Site& site) {
    site.configuration.add("sms_providers", offersOf("VT"))
        .add("sms_providers_2", offersOf("VN"))
        .add("sms_providers_3", offersOf("MB"));
    site.serve(site.places.exchangeRates, rates(site.lobby.say));
    site.pages.push_back(
        {fixedPath(site.places.cardPayment), [&lobby = site.lobby](const std::string& query) {
             return WebAnswer{payByCard(lobby.accounts, query), "text/plain"};
         }});
}

}  // namespace practice
