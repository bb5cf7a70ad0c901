#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "practice/Speech.h"

namespace practice {

constexpr int stakesNeeded = 10;  // nobody sits down with less gold than that

constexpr const char* admin = "AdminFendrix";  // who writes for the portal, and gets the feedback

struct Letter {
    int id = 0;
    std::string from;
    int fromVip = 0;
    std::string to;
    std::string text;
    std::int64_t gold = 0;  // a letter with gold lies in the bank, the others in the mailbox
    std::int64_t time = 0;  // ms since 1970
    bool fromSystem = false;
    bool read = false;
};

struct Account {
    int id = 0;
    std::string name;
    std::int64_t gold = 0;
    int lq = 0;
    int vip = 0;
    int avatar = 0;
    std::vector<Letter> letters;              // the oldest first
    int lastLetter = 0;                       // a number is given only once
    int spins = 0;                            // of the roulette; each has its number as id
    std::map<int, std::int64_t> unpaidSpins;  // what they won, by id
    enum class Wheel { Due, Offered, Spun } wheel = Wheel::Due;

    bool canPlayFor(std::int64_t stake) const { return gold >= stakesNeeded * stake; }
};

// Everybody who has logged in since the portal was started. No password is asked for: there is nothing to
// keep from anybody here.
class Accounts {
public:
    explicit Accounts(Speech speech) : say_(speech) {}

    // As it was when he left; or a new one, poor and without a rank when he has just registered.
    std::shared_ptr<Account> of(const std::string& name, bool registers);
    std::shared_ptr<Account> find(const std::string& name) const;  // null when nobody has it
    bool rename(Account& account, const std::string& name);        // false when the name is taken
    std::vector<std::shared_ptr<Account>> all() const;

    static void send(Letter letter, Account& to);  // numbers and dates it

private:
    Speech say_;
    std::map<std::string, std::shared_ptr<Account>> byName_;
};

bool isName(const std::string& text);

// The account of a player whom the Velo edition's host has signed in.
inline std::string veloName(const std::string& hostUserId) {
    return "velo" + hostUserId;
}

}  // namespace practice
