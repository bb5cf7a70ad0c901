#pragma once

#include <vector>

// The bank's terms: told to the clients with the configuration, and kept to by the game servers.
namespace practice::bank {

constexpr int rankToSend = 1;
constexpr int rankForSafe = 1;
inline const std::vector<int> fees{10, 9, 8, 7, 6, 5, 4, 3, 2, 1, 0};  // percent, by the sender's rank
inline const std::vector<int> amounts{20'000, 50'000, 100'000, 200'000, 500'000, 1'000'000};
inline const std::vector<int> notes{50'000, 100'000, 200'000, 500'000, 1'000'000, 2'000'000};  // of the safe

}  // namespace practice::bank
