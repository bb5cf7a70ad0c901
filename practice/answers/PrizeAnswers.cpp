/*
 * Trades gold for a card: cashOut checks company and value against the lists on offer and then the
 * price, takes the gold, tells the new balance and sends the card's code by letter.
 */
#include <algorithm>

#include "practice/PrizeList.h"
#include "practice/answers/Answers.h"

namespace practice {

namespace {

void cashOut(Guest& guest, const json::Value& message) {
    const auto refuse = [&guest](const Words& why) {
        guest.tell({{"evt", "13"}, {"Cmd", guest.lobby.say(why)}});
    };
    const std::string company = json::text(message, "T"), amount = json::text(message, "M");
    // Values are compared as text, so the amount must be written just as to_string writes it:
    // 010000 doesn't match 10000.
    const auto value = std::ranges::find(cardValues, amount, [](int one) { return std::to_string(one); });
    // The end must be ruled out before value is read below.
    if (value == std::end(cardValues) || std::ranges::count(cardCompanies, company) == 0)
        return refuse({"Không có thẻ này.", "There is no such card."});
    Account& account = guest.account();
    if (account.gold < costOfCard(*value)) return refuse(notEnoughGold);

    account.gold -= costOfCard(*value);
    tellGold(guest);
    // The letter holds no gold of its own, so it shows in the mailbox and not in the bank.
    deliver(guest.lobby,
            {.from = admin,
             .text = company + ' ' + amount +
                     guest.lobby.say({" VNĐ: mã thẻ của bạn là 0000 1111 2222 (chỉ để chơi thử).",
                                      " VND: your card's code is 0000 1111 2222 (only for play)."}),
             .fromSystem = true},
            account);
}

}  // namespace

void enterPrizeAnswers(Answers& answers) {
    answers["cashout"] = cashOut;
}

}  // namespace practice
