#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>

#include "practice/Accounts.h"

namespace practice {

// The house's own people, who fill its tables and take up invitations. There are enough of them that nobody
// meets the same one twice at a table.
constexpr int housePeople = 48;

// The same one may sit at many tables, each time with a purse that suits the stake.
std::shared_ptr<Account> housePerson(int number, std::int64_t stake);
std::shared_ptr<Account> housePersonCalled(const std::string& name);  // null when there is none

constexpr double houseAnswersAfter = 3;  // s, when a guest writes to one of them

}  // namespace practice
