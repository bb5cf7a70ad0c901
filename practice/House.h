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

}  // namespace practice
