/*
 * Turns a scratch card into one web request and the answer into a message for the player. pay
 * checks the input, builds the address and opens a wait in Spending; answered closes that wait,
 * shows the outcome and, for a readable reply, reports it to the analytics. Neither function holds
 * on to a screen, so the reply is handled even if the page has gone.
 */
#include "gui/payment/CardPayment.h"

#include <utility>

#include "config/ConfigManager.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"
#include "network/SocketZq.h"
#include "network/Spending.h"
#include "platform/Analytics.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"

namespace {

constexpr double longestWait = 120;  // s; by then the card is used up, or never will be
constexpr char accepted[] = "00";
constexpr int paymentSuccess = 1, paymentFailed = 2;

const char* verdictOf(const std::string& answer) {
    if (answer == accepted) return "error_payment_card_OK";
    if (answer == "-1") return "error_payment_card_banned_account";
    if (answer == "2") return "error_payment_card_wrong_info";
    return "error_payment_card_invalid";
}

void answered(const Reply& reply) {
    // Stands before the check of the reply, so that a failed request ends the wait too.
    Spending::getInstance().answered(Wait::Card);
    // A failed request does not tell whether the card was used up, so the outcome is called
    // unknown and no failure is reported.
    if (!reply.ok) {
        logs::warning("cardPayment answers ", reply.status);
        return DialogUtil::showOutcome(CFS("outcome_unknown"));
    }
    // The verdict compares the whole text, so a line break after "00" would otherwise make the
    // card count as invalid.
    const std::string answer = StringUtil::trim(reply.body, " \t\r\n");
    DialogUtil::showOutcome(CFS(verdictOf(answer)));
    const bool paid = answer == accepted;
    if (paid) SocketZq::getInstance().sendUAG();
    Analytics::getInstance().logEventCashCard(paid ? paymentSuccess : paymentFailed, "", answer);
}

}  // namespace

std::string CardPayment::address(std::string pattern, const std::string& player, const Card& card) {
    for (const auto& [place, value] :
         {std::pair{"%name%", player}, {"%pin%", card.pin}, {"%serial%", card.serial}, {"%type%", card.type}})
        pattern = StringUtil::replaceAll(std::move(pattern), place, Http::encoded(value));
    return pattern;
}

void CardPayment::pay(const Card& card) {
    if (card.type.empty()) return DialogUtil::showMessageDialog(CFS("choose_type_card"));
    if (card.serial.empty() || card.pin.empty()) return DialogUtil::showMessageDialog(CFS("input_code_seri"));
    const std::string url =
        address(ConfigManager::getInstance().url_payment_card, GameManager::getInstance().user.name, card);
    // Comes after the checks, so that missing input leaves no wait open. If begin refuses, nothing
    // is shown or sent.
    if (!Spending::getInstance().begin(Wait::Card)) return;
    ProgressUtil::show(Wait::Card);
    const std::vector<std::string> once{"Connection: close"};
    Http::send({.url = url, .headers = once, .timeout = longestWait}, answered);
}
