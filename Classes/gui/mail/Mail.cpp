#include "gui/mail/Mail.h"

#include <algorithm>
#include <utility>

#include "network/SocketZq.h"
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
    letter->from = lowered(letter->from);
    if (letter->from != lowered(GameManager::getInstance().user.name)) return goldMails.push_back(letter);

    // Where each bucket ends; the last one takes all the rest.
    constexpr std::int64_t limits[] = {60'000, 160'000, 260'000, 560'000, 1'200'000, 2'200'000};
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
    clearLetters();
    clearGodlMailData();
}

void Mail::countAsRead(MailData& letter) {
    int& unread = GameManager::getInstance().user.unreadMails;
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

void Mail::showBusy() {
    busy_ = ProgressUtil::show();
}

void Mail::closeBusy() {
    if (const auto mine = busy_.lock()) mine->remove();
}

// --- Requests.

void Mail::askFor(List list) {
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
    SocketZq::getInstance().sendService({{"evt", "10"}, {"AG", amount}, {"Name", to}}, Late::Dropped);
}

bool Mail::take(Mails letters) {
    if (letters.empty()) return false;
    std::vector<int> ids;
    bool fromSafe = false;
    for (const MailPtr& letter : letters) {
        ids.push_back(letter->id);
        for (Mails* list : {&systemMails, &playerMails, &goldMails}) eraseFirst(*list, letter->id);
        for (Mails* bucket : safe()) fromSafe |= eraseFirst(*bucket, letter->id);
    }
    const bool withGold =
        std::ranges::any_of(letters, [](const MailPtr& letter) { return letter->gold > 0; });
    ask(withGold ? TakeGold : Delete, {{"Arr", ids}}, fromSafe ? Late::Dropped : Late::Sent);
    pendingSafeClaims = static_cast<int>(ids.size());
    return withGold;
}

void Mail::checkMailKetSat() {
    std::vector<int> unread;
    for (const Mails* letters : safe())
        for (const MailPtr& letter : *letters)
            if (!letter->isRead) unread.push_back(letter->id);
    ask(Delete, {{"Arr", unread}}, Late::Dropped);
}
