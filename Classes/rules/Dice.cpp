/*
 * Settles bets on three dice: hiloPays tells from the range of a field's number what kind of bet
 * it is, winningFields asks it about each field in turn, and readThrows supplies throws that
 * isThrow has not yet judged.
 */
#include "rules/Dice.h"

#include <algorithm>

namespace rules {

bool isThrow(const Dice& dice) {
    return std::ranges::all_of(dice, isFace);
}

int total(const Dice& dice) {
    return dice[0] + dice[1] + dice[2];
}

int oddsOfTotal(int total) {
    constexpr std::array fromTheEnds{64, 32, 18, 12, 8, 6, 6};
    // Totals equally far from both ends pay alike: 5 and 16 both read entry 1, which is 32.
    return fromTheEnds.at(std::min(total - 4, 17 - total));
}

int hiloPays(int field, const Dice& dice) {
    if (!isThrow(dice) || field < 1 || field > hilo::fields) return 0;
    const int points = total(dice);
    const bool triple = dice[0] == dice[1] && dice[1] == dice[2];
    if (field < hilo::totals) return static_cast<int>(std::ranges::count(dice, field));
    // Field 12 is total 9. Totals 3 and 18 match no field, so they never reach oddsOfTotal, where
    // at() would throw.
    if (field < hilo::anyTriple) return points == field - hilo::totals + 4 ? oddsOfTotal(points) : 0;
    if (field == hilo::anyTriple) return triple ? 30 : 0;
    if (field < hilo::small) return triple && dice[0] == field - hilo::triples + 1 ? 180 : 0;
    return field == (points <= 10 ? hilo::small : hilo::big) ? 1 : 0;
}

std::vector<int> winningFields(const Dice& dice) {
    std::vector<int> won;
    for (int field = 1; field <= hilo::fields; ++field)
        if (hiloPays(field, dice) > 0) won.push_back(field);
    return won;
}

std::vector<Dice> readThrows(std::string_view digits) {
    std::vector<Dice> throws;
    Dice dice{};
    for (std::size_t read = 0; const char digit : digits) {
        if (digit < '0' || digit > '9') continue;
        // Only digits move `read`, so 1-2-3-4 gives one throw and the 4 is dropped.
        dice[read++ % dice.size()] = digit - '0';
        if (read % dice.size() == 0) throws.push_back(dice);
    }
    return throws;
}

}  // namespace rules
