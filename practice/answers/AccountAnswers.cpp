#include <algorithm>

#include "practice/answers/Answers.h"

namespace practice {

namespace {

void rename(Guest& guest, const json::Value& message) {
    const std::string name = json::text(message, "U");
    const bool seated = guest.player->table || guest.lobby.keptSeat(guest.account());
    if (!seated && guest.lobby.accounts.rename(guest.account(), name))
        guest.tell({{"evt", "RUF"}, {"U", name}});
    else
        guest.tell({{"evt", "13"},
                    {"Cmd", guest.lobby.say({"Tên này không dùng được, hãy chọn tên khác.",
                                             "That name can't be had, please choose another."})}});
}

// Asked for after some hands; it makes a newcomer a player of rank, once.
void firstRank(Guest& guest, const json::Value&) {
    constexpr int reward = 20'000;
    Account& account = guest.account();
    if (account.vip > 0) return;
    account.vip = 1;
    account.gold += reward;
    guest.tell({{"evt", "uvip"}, {"AG", reward}});
}

}  // namespace

void enterAccountAnswers(Answers& answers) {
    answers["uag"] = [](Guest& guest, const json::Value&) { tellGold(guest); };
    answers["RUF"] = rename;
    answers["uvip"] = firstRank;
    answers["ref"] = [](Guest&, const json::Value&) {};  // where the client came from; nobody here counts
}

void tellGold(Guest& guest) {
    const Account& account = guest.account();
    guest.tell({{"evt", "uag"}, {"ag", account.gold}, {"lq", account.lq}, {"vip", account.vip}});
}

void tellProfile(Guest& guest) {
    const Account& account = guest.account();
    const auto unread = std::count_if(account.letters.begin(), account.letters.end(),
                                      [](const Letter& letter) { return !letter.read && letter.gold == 0; });
    json::Object profile{{"Userid", account.id}, {"Username", account.name}, {"AG", account.gold},
                         {"LQ", account.lq},     {"VIP", account.vip},       {"Tinyurl", account.name},
                         {"CMsg", unread},       {"A", account.avatar},      {"MT", 0}};
    // Such a name was made by a machine; its owner is asked for a better one.
    if (account.name.starts_with("fb.")) profile.add("UsernameLQ", "Velo");
    guest.tell({{"evt", "0"}, {"data", profile.text()}});
}

}  // namespace practice
