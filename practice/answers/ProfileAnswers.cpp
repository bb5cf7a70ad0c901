/*
 * Answers changes to a guest's profile and runs the wheel. The wheel's state on the account goes
 * one way: offerWheel turns Due into Offered, spin turns Offered into Spun, and in any other state
 * each of them does nothing. The password is kept on the guest, the avatar on the account.
 */
#include <random>

#include "practice/answers/Answers.h"

namespace practice {

namespace {

constexpr int avatars = 30;

// The ladders beside the day's wheel. Everybody here has some friends, and has come for the first time.
constexpr int friends = 12, friendsGold = 200, days = 1, daysGold = 100;
constexpr int prizes[]{100, 500, 1'000, 2'000, 5'000, 10'000};

void changePassword(Guest& guest, const json::Value& message) {
    const bool accepted = json::text(message, "OP") == guest.password;
    if (accepted) guest.password = json::text(message, "NP");
    // Here 1 means accepted, unlike changea, where 0 does.
    guest.tell({{"evt", "changepass"}, {"error", accepted ? 1 : 0}});
}

void changeAvatar(Guest& guest, const json::Value& message) {
    const int avatar = json::integer(message, "A");
    // Valid avatars are 0 to 29; choosing the present one again is refused too.
    const bool accepted = avatar >= 0 && avatar < avatars && avatar != guest.account().avatar;
    if (accepted) guest.account().avatar = avatar;
    guest.tell({{"evt", "changea"}, {"error", accepted ? 0 : 2}});
}

void spin(Guest& guest, const json::Value&) {
    Account& account = guest.account();
    if (account.wheel != Account::Wheel::Offered) return;
    // From here on a repeated request is dropped, so the gold comes once.
    account.wheel = Account::Wheel::Spun;
    const int prize = prizes[std::random_device{}() % std::size(prizes)];
    // The factor rises by one every four ranks: rank 5 has 1 + 5 / 4 = 2, so a prize of 1,000
    // brings (1,000 + 200 + 100) * 2 = 2,600. M is that sum; R, F and D are sent without the
    // factor.
    const int factor = 1 + account.vip / 4;
    const int gold = (prize + friendsGold + daysGold) * factor;
    account.gold += gold;
    guest.tell({{"evt", "velodaily"},
                {"M", gold},
                {"X", factor},
                {"F", friendsGold},
                {"D", daysGold},
                {"R", prize}});
}

}  // namespace

void enterProfileAnswers(Answers& answers) {
    answers["pf"] = [](Guest& guest, const json::Value&) { guest.tell({{"evt", "pf"}}); };
    answers["changepass"] = changePassword;
    answers["changea"] = changeAvatar;
    answers["velodaily"] = spin;
}

void offerWheel(Guest& guest) {
    if (guest.account().wheel != Account::Wheel::Due) return;
    guest.account().wheel = Account::Wheel::Offered;
    guest.tell({{"evt", "firstlogin"},
                {"ListCF", "5;10;20;50;100;"},
                {"ListF", "100;200;500;1000;2000;"},
                {"ListO", "100;200;300;500;1000;"},
                {"OD", days},
                {"CF", friends}});
}

}  // namespace practice
