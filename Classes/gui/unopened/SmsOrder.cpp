/*
 * Gets the text of a payment message and hands it with its number to the host. sendByService asks
 * the operator's service for the text and sends when the reply arrives. The other way takes two
 * steps: pageAddress fills in the address of a page, and sendByLink takes a link from it apart
 * into number and text.
 */
#include "gui/unopened/SmsOrder.h"

#include <utility>

#include "config/ConfigManager.h"
#include "engine/base/Settings.h"
#include "engine/net/Http.h"
#include "engine/scene/Stage.h"
#include "platform/HostBridge.h"
#include "state/Session.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr char digits[] = "0123456789";

void send(const std::string& text, const std::string& number) {
    HostBridge::getInstance().callOut(HostBridge::SendSms, {text, number});
}

// The id of the running session goes first; the stored one serves when the session has none. It is
// encoded because it becomes part of an address.
std::string forThisUser(const std::string& address) {
    const auto& playing = Session::getInstance().account.hostUserId;
    const std::string id = playing ? *playing : Stage::current().settings().text("userID");
    return StringUtil::replace(address, "%uid%", Http::encoded(id));
}

// The page takes 35.00 as 3500.
std::string digitsOf(std::string text) {
    std::erase_if(text, [](char letter) { return letter < '0' || letter > '9'; });
    return text;
}

// The first digits before the query; those in it belong to the text.
std::string numberOf(const std::string& link) {
    // "sms:789?body=A1" is cut to "sms:789" and then to "789". Without a digit before the query
    // the result is empty, as erase and substr both accept npos.
    std::string number = link.substr(0, link.find_first_of("?="));
    number.erase(0, number.find_first_of(digits));
    return number.substr(0, number.find_first_not_of(digits));
}

// The operator's services expect every other escape as it stands.
std::string textOf(const std::string& link) {
    // Starts after the first equals sign, so "sms:789?body=TOPUP%20ABC" gives "TOPUP ABC".
    const std::size_t sign = link.find('=');
    std::string text = sign == std::string::npos ? link : link.substr(sign + 1);
    for (int pass = 0; pass < 10; ++pass)
        for (const auto& [escape, letter] : {std::pair{"%20", " "}, {"%28", "("}, {"%29", ")"}, {"%3A", ":"}})
            text = StringUtil::replace(std::move(text), escape, letter);
    return text;
}

}  // namespace

void SmsOrder::sendByService(const std::string& number) {
    // Number and prefix are copied into the handler, because the reply comes after this call has
    // returned. A failed request ends silently; only the body "ERROR" brings a dialog.
    const VeloConfig& velo = ConfigManager::getInstance().velo;
    Http::get(forThisUser(velo.url_payment_sms),
              [number, prefix = velo.url_payment_sms_prefix](const Reply& reply) {
                  if (!reply.ok) return;
                  if (reply.body == "ERROR") return DialogUtil::showMessageDialog(CFS("loi_xay_ra"));
                  send(prefix + reply.body, number);
              });
}

std::string SmsOrder::pageAddress(const SmsItemVelo& offer) {
    std::string address = forThisUser(ConfigManager::getInstance().velo.url_payment_new);
    for (const auto& [place, value] : {std::pair{"%channel%", std::string("psms")},
                                       {"%price%", digitsOf(offer.cost)},
                                       {"%for%", digitsOf(offer.now)}})
        address = StringUtil::replace(std::move(address), place, value);
    return address;
}

bool SmsOrder::sendByLink(const std::string& address) {
    if (!address.starts_with("sms") && !address.starts_with("mms") && !address.starts_with("tel"))
        return false;
    // A link without a number sends nothing but still counts as handled, so the caller doesn't
    // open it as a page.
    if (const std::string number = numberOf(address); !number.empty()) send(textOf(address), number);
    return true;
}
