/*
 * Keeps the accounts in memory, by name, and makes one the first time a name is asked for, with
 * its starting gold and three letters. Accounts are shared pointers, so whoever holds one sees the
 * same gold and letters as the map does. The name is both the key and a field of the account, and
 * the two must change together. Letters get their number and date in send, also the first three.
 */
#include "practice/Accounts.h"

#include <algorithm>
#include <chrono>

namespace practice {

namespace {

constexpr int firstId = 501;  // lower ones are the house's own people
constexpr std::size_t longestName = 40;
constexpr int mostLetters = 100;  // without gold; then the oldest of them goes

// What somebody has when he comes for the first time.
const Account regular{.gold = 2'000'000, .lq = 3, .vip = 2};
const Account newcomer{.gold = 20'000};

std::vector<Letter> firstLetters(Speech say) {
    constexpr Words welcome{"Chào mừng bạn đến với phòng tập! Vàng ở đây chỉ để chơi thử.",
                            "Welcome to the practice room! The Gold here is only for play."},
        invitation{"Chào bạn, khi nào rảnh vào bàn chơi với mình nhé.",
                   "Hello, join me at a table when you have time."},
        gift{"Tặng bạn ít vàng làm quen.", "A little Gold to get you started."};
    return {{.from = admin, .text = say(welcome), .fromSystem = true},
            {.from = "lan_anh", .fromVip = 3, .text = say(invitation)},
            {.from = "minhtuan", .fromVip = 5, .text = say(gift), .gold = 50'000}};
}

}  // namespace

bool isName(const std::string& text) {
    // The length counts bytes, so accented letters use up more than one of the 40. Their bytes are
    // negative where char is signed; the test for >= 0 lets them pass and stops only control
    // characters.
    return !text.empty() && text.size() <= longestName &&
           std::none_of(text.begin(), text.end(), [](char letter) { return letter >= 0 && letter < ' '; });
}

std::shared_ptr<Account> Accounts::of(const std::string& name, bool registers) {
    std::shared_ptr<Account>& account = byName_[name];
    if (!account) {
        account = std::make_shared<Account>(registers ? newcomer : regular);
        // The new entry is already in the map and counted, hence the - 1: the first account gets
        // 501 + 1 - 1 = 501, and the avatar 501 % 30 = 21.
        account->id = firstId + static_cast<int>(byName_.size()) - 1;
        account->name = name;
        account->avatar = account->id % 30;
        for (const Letter& letter : firstLetters(say_)) send(letter, *account);
    }
    return account;
}

std::shared_ptr<Account> Accounts::find(const std::string& name) const {
    const auto found = byName_.find(name);
    return found == byName_.end() ? nullptr : found->second;
}

bool Accounts::rename(Account& account, const std::string& name) {
    if (!isName(name) || find(name)) return false;
    // Moves the same entry to its new key, so pointers to the account stay good and the count,
    // from which ids are made, doesn't change. It must be taken out while account.name is still
    // the old key.
    auto entry = byName_.extract(account.name);
    entry.key() = account.name = name;
    byName_.insert(std::move(entry));
    return true;
}

std::vector<std::shared_ptr<Account>> Accounts::all() const {
    std::vector<std::shared_ptr<Account>> all;
    for (const auto& [name, account] : byName_) all.push_back(account);
    return all;
}

void Accounts::send(Letter letter, Account& to) {
    using namespace std::chrono;
    letter.id = ++to.lastLetter;
    letter.to = to.name;
    letter.time = duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
    to.letters.push_back(std::move(letter));
    const auto isPlain = [](const Letter& one) { return one.gold == 0; };
    // Only letters without gold count and only they are dropped: the 101st pushes out the oldest
    // of its kind, while gold waiting in the bank stays.
    if (std::ranges::count_if(to.letters, isPlain) > mostLetters)
        to.letters.erase(std::ranges::find_if(to.letters, isPlain));
}

}  // namespace practice
