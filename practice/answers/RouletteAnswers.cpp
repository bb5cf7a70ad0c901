/*
 * Plays roulette in two steps. spin reads the numbers and the gold on each, draws, takes the whole
 * stake and puts the winnings aside under the spin's id; pay adds them when the client asks with
 * that id. A refused bet leaves the account unchanged.
 */
#include <charconv>
#include <optional>
#include <random>

#include "practice/answers/Answers.h"

namespace practice {

namespace {

constexpr int highestNumber = 36;
// The stake is already gone when this is paid, so the net gain is 35 times.
constexpr int payout = 36;  // times the gold on the number

// "7;0;": none unless every entry is a whole number within the bounds.
std::optional<std::vector<std::int64_t>> entries(const std::string& text, std::int64_t least,
                                                 std::int64_t most) {
    std::vector<std::int64_t> values;
    for (const char *at = text.data(), *const end = at + text.size(); at != end;) {
        std::int64_t value = 0;
        const auto [next, error] = std::from_chars(at, end, value);
        // Each entry needs its semicolon: "7;0;" gives 7 and 0, while "7;0" gives none. next is
        // compared with end before it is read. An empty text gives an empty list, which spin
        // refuses itself.
        if (error != std::errc{} || next == end || *next != ';' || value < least || value > most) return {};
        values.push_back(value);
        at = next + 1;
    }
    return values;
}

void spin(Guest& guest, const json::Value& message) {
    const auto refuse = [&guest] {
        guest.tell({{"evt", "13"},
                    {"Cmd", guest.lobby.say({"Cược không hợp lệ hoặc bạn không đủ Gold.",
                                             "The bet isn't valid, or you don't have enough Gold."})}});
    };
    Account& account = guest.account();
    const auto numbers = entries(json::text(message, "Num"), 0, highestNumber);
    const auto amounts = entries(json::text(message, "LQ"), 1, account.gold);
    if (!numbers || !amounts || numbers->empty() || numbers->size() != amounts->size()) return refuse();

    std::random_device chance;
    const int drawn = std::uniform_int_distribution(0, highestNumber)(chance);
    std::int64_t total = 0, won = 0;
    for (std::size_t i = 0; i < numbers->size(); ++i) {
        total += (*amounts)[i];
        // Checked at each step, as the amounts were only held against the gold one by one. Nothing
        // has been taken yet.
        if (total > account.gold) return refuse();
        // A number may come twice and then wins twice. With 100 on 7 and 50 on 0, a drawn 7 costs
        // 150 and sets 3,600 aside.
        if ((*numbers)[i] == drawn) won += payout * (*amounts)[i];
    }
    account.gold -= total;
    // A lost spin is kept too, with 0, so its id can be asked for like the others.
    account.unpaidSpins[++account.spins] = won;
    guest.tell({{"evt", "rl"}, {"N", drawn}, {"id", account.spins}, {"LQ", total}});
}

void pay(Guest& guest, const json::Value& message) {
    Account& account = guest.account();
    // extract takes the entry out, so each spin is paid once.
    const auto spin = account.unpaidSpins.extract(json::integer(message, "id"));
    if (!spin) return;
    account.gold += spin.mapped();
    guest.tell({{"evt", "frl"}, {"AG", spin.mapped()}});
}

}  // namespace

void enterRouletteAnswers(Answers& answers) {
    answers["rlm"] = spin;
    answers["frl"] = pay;
}

}  // namespace practice
