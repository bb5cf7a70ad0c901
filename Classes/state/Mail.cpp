/*
 * Sorts gold letters into lists by sender and amount. A letter from somebody else goes to
 * goldMails, one from the player himself to the list of safe() that its amount chooses. The total,
 * the check for letters and the message about unread ones then walk those lists.
 */
#include "state/Mail.h"

#include <algorithm>

#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/StringUtil.h"

void Mail::addMailGold(const MailPtr& letter) {
    for (char& c : letter->from)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    if (letter->from != GameManager::getInstance().user.name) return goldMails.push_back(letter);

    constexpr std::int64_t limits[] = {60'000, 160'000, 260'000, 560'000, 1'200'000, 2'200'000, 5'600'000};
    // The first limit above the amount decides: 59'999 gives list 0, 60'000 already list 1, and
    // from 5'600'000 up no list takes the letter. safe() must give a list for each limit.
    const auto limit = std::upper_bound(std::begin(limits), std::end(limits), letter->gold);
    if (limit != std::end(limits)) safe()[limit - std::begin(limits)]->push_back(letter);
}

void Mail::clearGodlMailData() {
    goldMails.clear();
    for (Mails* letters : safe()) letters->clear();
}

void Mail::clear() {
    systemMails.clear();
    playerMails.clear();
    clearGodlMailData();
}

std::string Mail::getTotalGold() {
    std::int64_t total = 0;
    for (const Mails* letters : safe())
        for (const MailPtr& letter : *letters) total += letter->gold;
    return StringUtil::formatNumber(static_cast<double>(total));
}

bool Mail::checkHasMailKetSatGold() {
    const auto buckets = safe();
    return std::any_of(buckets.begin(), buckets.end(),
                       [](const Mails* letters) { return !letters->empty(); });
}

void Mail::checkMailKetSat() {
    std::vector<int> unread;
    for (const Mails* letters : safe())
        for (const MailPtr& letter : *letters)
            if (!letter->isRead) unread.push_back(letter->id);
    SocketZq::getInstance().sendService({{"evt", "15"}, {"T", 3}, {"Arr", unread}});
}
