/*
 * Keeps the player's letters and exchanges them with the service. Letters without gold lie in
 * systemMails and playerMails, gold from others in goldMails, and the player's own gold in the
 * buckets of the safe. take removes letters here at once and either claims their gold or asks for
 * their deletion. After a claim, taken_ keeps late lists from bringing the letters back, and
 * goldCame tells what amount to report.
 */
#include "gui/mail/Mail.h"

#include <algorithm>
#include <utility>

#include "network/SocketZq.h"
#include "network/Spending.h"
#include "state/GameManager.h"
#include "util/Lowered.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"

namespace {

enum Request { MarkRead = 1, TakeGold = 2, Delete = 3, Write = 7 };  // "T" of the event "15"

void ask(Request request, std::initializer_list<json::Object::Member> details, Late late = Late::Sent) {
    json::Object message{{"evt", "15"}, {"T", static_cast<int>(request)}};
    for (const auto& [key, value] : details) message.add(key, value);
    SocketZq::getInstance().sendService(message, late);
}

bool eraseFirst(Mails& letters, int id) {
    const auto letter = std::ranges::find(letters, id, &MailData::id);
    if (letter == letters.end()) return false;
    letters.erase(letter);
    return true;
}

}  // namespace

void Mail::addMailGold(const MailPtr& letter) {
    // This letter has been claimed already; the list was probably on its way before the service
    // knew.
    if (std::ranges::count(taken_, letter->id) > 0) return;
    letter->from = lowered(letter->from);
    // Names are compared in lower case. Gold from the player's own name goes to the safe, all
    // other gold to goldMails.
    if (letter->from != lowered(GameManager::getInstance().user.name)) return goldMails.push_back(letter);

    // Where each bucket ends; the last one takes all the rest.
    constexpr std::int64_t limits[] = {60'000, 160'000, 260'000, 560'000, 1'200'000, 2'200'000};
    // A limit itself belongs to the next bucket: 59'999 goes into the first, 60'000 into the
    // second, and 2'200'000 or more into the seventh. safe() must therefore give one bucket more
    // than there are limits.
    safe()[std::ranges::upper_bound(limits, letter->gold) - std::begin(limits)]->push_back(letter);
}

void Mail::clearLetters() {
    systemMails.clear();
    playerMails.clear();
}

void Mail::clearGodlMailData() {
    goldMails.clear();
    for (Mails* letters : safe()) letters->clear();
}

void Mail::clear() {
    *this = {};
}

void Mail::countAsRead(MailData& letter) {
    int& unread = GameManager::getInstance().user.unreadMails;
    // exchange marks the letter and tells whether it was read before, so each letter is counted
    // off once, and the count never drops below zero.
    if (!std::exchange(letter.isRead, true) && unread > 0) --unread;
}

std::string Mail::getTotalGold() {
    double total = 0;
    for (const Mails* letters : safe())
        for (const MailPtr& letter : *letters) total += static_cast<double>(letter->gold);
    return StringUtil::formatNumber(total);
}

bool Mail::checkHasMailKetSatGold() {
    const auto buckets = safe();
    return std::any_of(buckets.begin(), buckets.end(),
                       [](const Mails* letters) { return !letters->empty(); });
}

// --- Requests.

void Mail::askFor(List list) {
    // While a claim is unanswered, a new list may still contain its letters, so their numbers are
    // kept until then.
    if (list == List::Gold && !ProgressUtil::awaits(Wait::TakenGold)) getInstance().taken_.clear();
    SocketZq::getInstance().getMails(static_cast<int>(list));
}

void Mail::read(const MailData& letter, List itsList) {
    ask(MarkRead, {{"ID", letter.id}});
    askFor(itsList);
}

void Mail::write(const std::string& to, const std::string& text) {
    ask(Write, {{"NN", to}, {"D", text}});
}

void Mail::sendGold(const std::string& to, std::int64_t amount) {
    if (Spending::getInstance().ask(Wait::Transfer, {{"evt", "10"}, {"AG", amount}, {"Name", to}}))
        ProgressUtil::show(Wait::Transfer);
}

// Takes its own copy, because it erases from lists that the caller may have passed.
void Mail::take(Mails letters) {
    std::vector<int> ids;
    std::int64_t gold = 0;
    for (const MailPtr& letter : letters) {
        ids.push_back(letter->id);
        gold += std::max<std::int64_t>(0, letter->gold);
    }
    // If the claim can't be made, nothing is erased and the letters stay in sight.
    if (ids.empty() || (gold > 0 && !claim(ids, gold))) return;
    bool fromSafe = false;
    for (const int id : ids) {
        for (Mails* list : {&systemMails, &playerMails, &goldMails}) eraseFirst(*list, id);
        for (Mails* bucket : safe()) fromSafe |= eraseFirst(*bucket, id);
    }
    // With gold the claim has already been sent, so only letters without any are deleted by
    // request.
    if (gold == 0) ask(Delete, {{"Arr", ids}}, fromSafe ? Late::Dropped : Late::Sent);
}

bool Mail::claim(const std::vector<int>& ids, std::int64_t gold) {
    const json::Object message{{"evt", "15"}, {"T", static_cast<int>(TakeGold)}, {"Arr", ids}};
    if (!Spending::getInstance().ask(Wait::TakenGold, message)) return false;
    ProgressUtil::show(Wait::TakenGold);
    // Recorded only once the request is accepted, or a refused claim would hide its letters from
    // the next list.
    taken_.insert(taken_.end(), ids.begin(), ids.end());
    // For several letters the total is remembered; for one, the amount in the answer will do.
    sum_ = ids.size() > 1 ? std::optional(gold) : std::nullopt;
    return true;
}

void Mail::checkMailKetSat() {
    std::vector<int> unread;
    for (const Mails* letters : safe())
        for (const MailPtr& letter : *letters)
            if (!letter->isRead) unread.push_back(letter->id);
    ask(Delete, {{"Arr", unread}}, Late::Dropped);
}

// --- Answers.

std::optional<std::int64_t> Mail::goldCame(std::int64_t gold) {
    Spending::getInstance().answered(Wait::TakenGold);
    if (!sum_) return gold;
    // The first answer to a claim of several reports the whole sum and leaves 0, so later ones
    // report nothing: after claiming 20'000 and 30'000, the first call gives 50'000, the second
    // none.
    const std::int64_t sum = std::exchange(*sum_, 0);
    return sum > 0 ? std::optional(sum) : std::nullopt;
}
