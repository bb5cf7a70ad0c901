#pragma once

#include <array>
#include <string_view>
#include <vector>

// Hilo: three dice, and 29 fields to bet on.
namespace rules {

using Dice = std::array<int, 3>;

// The first field of each kind: faces 1 to 6, totals 4 to 17, triples 1 to 6.
namespace hilo {
constexpr int faces = 1, totals = 7, anyTriple = 21, triples = 22, small = 28, big = 29;
constexpr int fields = 29;
}  // namespace hilo

constexpr bool isFace(int die) {
    return die >= 1 && die <= 6;
}
bool isThrow(const Dice& dice);  // each of them shows a face
int total(const Dice& dice);

int oddsOfTotal(int total);  // 4 to 17
// How many times its amount a bet on the field wins; 0: it is lost. Small and big win on triples too.
int hiloPays(int field, const Dice& dice);
std::vector<int> winningFields(const Dice& dice);  // none for what is no throw

std::vector<Dice> readThrows(std::string_view digits);  // three at a time; other letters don't count

}  // namespace rules
