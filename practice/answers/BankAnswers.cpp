/*
 * Moves gold between accounts by letter, answering event 10 from the table that enterBankAnswers
 * fills. A transfer looks up its receiver, is tried against refusal, and takes the sender's gold
 * before the letter goes out. Gold sent to oneself stays whole; gold for somebody else loses a fee
 * set by the sender's rank.
 */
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
    // A rank beyond the table takes its last fee. The fee rounds down: at 5 percent, 999 loses
    // 4995 / 100 = 49 and 950 arrive.
    const int highest = static_cast<int>(bank::fees.size()) - 1;
    return amount - amount * bank::fees[std::clamp(rank, 0, highest)] / 100;
}

// Null when nothing speaks against it.
const char* refusal(const Account& from, const Account* to, std::int64_t amount, Speech say) {
    // Compared by address, so a null receiver never counts as the safe. Null must be refused
    // before goldLetters reads through the pointer.
    const bool toSafe = to == &from;
    if (!to) return say({"Không có tài khoản nào tên như vậy.", "There is no account of that name."});
    if (from.vip < (toSafe ? bank::rankForSafe : bank::rankToSend))
        return say({"Cấp VIP của bạn chưa đủ.", "Your VIP level is too low."});
    if (std::ranges::count(toSafe ? bank::notes : bank::amounts, amount) == 0)
        return say({"Số Gold này không hợp lệ.", "That amount can't be sent."});
    // The sender needs the whole amount; the fee comes out of what arrives.
    if (from.gold < amount) return say(notEnoughGold);
    if (goldLetters(*to) >= mostGoldLetters)
        return say({"Ngân hàng của người nhận đã đầy.", "That player's bank is full."});
    return nullptr;
}

// Gold travels as a letter; one to oneself lies in the safe.
void transfer(Guest& guest, const json::Value& message) {
    const auto answer = [&guest](const std::string& text) { guest.tell({{"evt", "10"}, {"Cmd", text}}); };
    const Speech say = guest.lobby.say;
    const std::string name = json::text(message, "Name");
    const std::int64_t amount = json::gold(message, "AG");
    Account& from = guest.account();
    const auto known = guest.lobby.accounts.find(name);
    // An account hides a person of the house with the same name.
    const auto to = known ? known : housePersonCalled(name);
    if (const char* const reason = refusal(from, to.get(), amount, say)) return answer(reason);

    from.gold -= amount;
    Letter letter{
        .from = from.name, .fromVip = from.vip, .text = say({"Gửi két.", "For the safe."}), .gold = amount};
    // The safe is filled without deliver, so no event 15 goes out from here.
    if (to.get() == &from) {
        Accounts::send(letter, from);
        return answer(say({"Đã gửi Gold vào két.", "The Gold is in your safe."}));
    }
    letter.text = say({"Chuyển Gold cho bạn.", "Gold for you."});
    letter.gold = afterFee(amount, from.vip);
    deliver(guest.lobby, letter, *to);
    answer(say({"Đã chuyển Gold cho ", "The Gold has gone to "}) + name + ".");
}

}  // namespace

void enterBankAnswers(Answers& answers) {
    answers["10"] = transfer;
}

}  // namespace practice
