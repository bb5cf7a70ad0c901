#include <algorithm>

#include "practice/Bank.h"
#include "practice/House.h"
#include "practice/answers/Answers.h"

namespace practice {

namespace {

constexpr int mostGoldLetters = 500;  // none is ever thrown away, so a full bank takes no more

int goldLetters(const Account& account) {
    return static_cast<int>(
        std::ranges::count_if(account.letters, [](const Letter& one) { return one.gold > 0; }));
}

std::int64_t afterFee(std::int64_t amount, int rank) {
    const int highest = static_cast<int>(bank::fees.size()) - 1;
    return amount - amount * bank::fees[std::clamp(rank, 0, highest)] / 100;
}

// Null when nothing speaks against it.
const char* refusal(const Account& from, const Account* to, std::int64_t amount) {
    const bool toSafe = to == &from;
    if (!to) return "Không có tài khoản nào tên như vậy.";
    if (from.vip < (toSafe ? bank::rankForSafe : bank::rankToSend)) return "Cấp VIP của bạn chưa đủ.";
    if (std::ranges::count(toSafe ? bank::notes : bank::amounts, amount) == 0)
        return "Số Gold này không hợp lệ.";
    if (from.gold < amount) return "Bạn không đủ Gold.";
    if (goldLetters(*to) >= mostGoldLetters) return "Ngân hàng của người nhận đã đầy.";
    return nullptr;
}

// Gold travels as a letter; one to oneself lies in the safe.
void transfer(Guest& guest, const json::Value& message) {
    const auto answer = [&guest](const std::string& text) { guest.tell({{"evt", "10"}, {"Cmd", text}}); };
    const std::string name = json::text(message, "Name");
    const std::int64_t amount = json::gold(message, "AG");
    Account& from = guest.account();
    const auto known = guest.lobby.accounts.find(name);
    const auto to = known ? known : housePersonCalled(name);
    if (const char* const reason = refusal(from, to.get(), amount)) return answer(reason);

    from.gold -= amount;
    Letter letter{.from = from.name, .fromVip = from.vip, .text = "Gửi két.", .gold = amount};
    if (to.get() == &from) {
        Accounts::send(letter, from);
        return answer("Đã gửi Gold vào két.");
    }
    letter.text = "Chuyển Gold cho bạn.";
    letter.gold = afterFee(amount, from.vip);
    deliver(guest.lobby, letter, *to);
    answer("Đã chuyển Gold cho " + name + ".");
}

}  // namespace

void enterBankAnswers(Answers& answers) {
    answers["10"] = transfer;
}

}  // namespace practice
