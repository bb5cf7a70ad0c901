/*
 * Turns touched fields into chips that hold their gold per number, and turns the chips into one
 * message for the server. A chip enters only if the gold and the limit per number allow it
 * together with what already lies there. Sending copies the chips into the last round but leaves
 * them on the board until a sweep. The copy is what re-bet lays again.
 */
#include "gui/roulette/RouletteBets.h"

#include <algorithm>
#include <array>
#include <string>

#include "rules/Gold.h"
#include "rules/Roulette.h"

namespace {

using Chip = RouletteBets::Chip;

constexpr std::array<RouletteBets::Kind, 8> kinds{{
    {100, "img/Roulette/chip100.png", "img/Roulette/chip100_2.png"},
    {200, "img/Roulette/chip200.png", "img/Roulette/chip200_2.png"},
    {300, "img/Roulette/chip300.png", "img/Roulette/chip300_2.png"},
    {500, "img/Roulette/chip500.png", "img/Roulette/chip500_2.png"},
    {2'000, "img/Roulette/chip2K.png", "img/Roulette/chip2K_2.png"},
    {5'000, "img/Roulette/chip5K.png", "img/Roulette/chip5K_2.png"},
    {10'000, "img/Roulette/chip10K.png", "img/Roulette/chip10K_2.png"},
    {20'000, "img/Roulette/chip20K.png", "img/Roulette/chip20K_2.png"},
}};

std::int64_t stakes(std::span<const Chip> chips) {
    std::int64_t sum = 0;
    for (const Chip& chip : chips) sum += chip.stake;
    return sum;
}

// Each number once, where it first appears.
json::Object message(const std::vector<Chip>& chips) {
    std::vector<int> order;
    std::array<std::int64_t, rules::roulette::numbers> goldOn{};
    for (const Chip& chip : chips)
        for (const auto& [number, gold] : chip.bets) {
            // A laid chip puts at least its kind's value on each number, so zero means not seen
            // yet. 100 on 5, then 200 each on 5 and 6, give "5;6;" and "300;200;".
            if (goldOn[number] == 0) order.push_back(number);
            goldOn[number] += gold;
        }
    std::string numbers, amounts;
    for (const int number : order) {
        numbers += std::to_string(number) + ';';
        amounts += std::to_string(goldOn[number]) + ';';
    }
    return {{"evt", "rlm"}, {"Num", numbers}, {"LQ", amounts}};
}

}  // namespace

const RouletteBets::Kind& RouletteBets::kind(int type) {
    // Types count from 1; at() throws for one outside 1 to 8.
    return kinds.at(type - 1);
}

std::int64_t RouletteBets::total() const {
    return stakes(chips_);
}

const char* RouletteBets::refusal(std::span<const Chip> more, std::int64_t gold) const {
    // The gold includes what already lies on the board, so that is taken off before comparing.
    if (gold - total() < stakes(more)) return "not_gold_to_bet";
    std::array<std::int64_t, rules::roulette::numbers> goldOn{};
    for (const std::span<const Chip> chips : {std::span(chips_), more})
        for (const Chip& chip : chips)
            for (const auto& [number, amount] : chip.bets) goldOn[number] += amount;
    return std::ranges::max(goldOn) > rules::largestBet ? "bet_too_large" : nullptr;
}

const char* RouletteBets::lay(int field, int type, Vec2 place, std::int64_t gold, bool allIn) {
    const std::vector<int> numbers = rules::roulette::covered(field);
    const std::int64_t count = std::ssize(numbers), price = count * kind(type).value, rest = gold - total();
    Chip chip{.field = field, .type = type, .place = place, .stake = price};
    // All-in takes the rest up to the largest bet, but no less than the plain price, so too little
    // gold is still refused below. 10,000 on three numbers puts 3,333 on each and keeps 10,000 as
    // the stake.
    if (allIn) chip.stake = std::max(price, std::min(rest, rules::largestBet));
    for (const int number : numbers) chip.bets.emplace_back(number, chip.stake / count);
    if (const char* why = refusal({&chip, 1}, gold)) return why;
    chips_.push_back(std::move(chip));
    justLaidAgain_ = false;
    return nullptr;
}

void RouletteBets::undo() {
    if (!chips_.empty()) chips_.pop_back();
}

void RouletteBets::sweep() {
    chips_.clear();
    justLaidAgain_ = false;
}

void RouletteBets::clear() {
    sweep();
    lastRound_.clear();
}

json::Object RouletteBets::send() {
    lastRound_ = chips_;
    // Chips of an earlier re-bet go to the front, each group in its own order, before the marks
    // become equal.
    std::ranges::stable_partition(lastRound_, &Chip::again);
    for (Chip& chip : lastRound_) {
        chip.again = true;
        chip.stake -= chip.stake % std::ssize(chip.bets);  // what all-in left over was never bet
    }
    return message(lastRound_);
}

std::int64_t RouletteBets::lastSum() const {
    return stakes(lastRound_);
}

const char* RouletteBets::layAgain(std::int64_t gold) {
    if (const char* why = refusal(lastRound_, gold)) return why;
    chips_.insert(chips_.end(), lastRound_.begin(), lastRound_.end());
    justLaidAgain_ = true;
    return nullptr;
}
