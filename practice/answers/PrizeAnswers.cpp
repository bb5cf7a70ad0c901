#include <algorithm>

#include "practice/PrizeList.h"
#include "practice/answers/Answers.h"

namespace practice {

namespace {

void cashOut(Guest& guest, const json::Value& message) {
    const auto refuse = [&guest](const char* why) { guest.tell({{"evt", "13"}, {"Cmd", why}}); };
    const std::string company = json::text(message, "T"), amount = json::text(message, "M");
    const auto value = std::ranges::find(cardValues, amount, [](int one) { return std::to_string(one); });
    if (value == std::end(cardValues) || std::ranges::count(cardCompanies, company) == 0)
        return refuse("Không có thẻ này.");
    Account& account = guest.account();
    if (account.gold < costOfCard(*value)) return refuse("Bạn không đủ Gold để đổi thẻ này.");

    account.gold -= costOfCard(*value);
    tellGold(guest);
    deliver(guest.lobby,
            {.from = admin,
             .text = "Thẻ " + company + ' ' + amount + " VNĐ của bạn có mã 0000 1111 2222 (chỉ để chơi thử).",
             .fromSystem = true},
            account);
}

}  // namespace

void enterPrizeAnswers(Answers& answers) {
    answers["cashout"] = cashOut;
}

}  // namespace practice
