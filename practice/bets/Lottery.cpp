/*
 * Holds a lottery draw at a fixed interval and pays the bets that fit it. take() checks a bet,
 * takes its stake and queues it. pass() counts the time down and then calls draw(), which makes
 * new numbers, adds the house's bets to the queued ones, pays the winners and leaves the queue
 * empty. The constructor draws as well, so there are numbers and a date before the first countdown
 * is over.
 */
#include "practice/bets/Lottery.h"

#include <algorithm>
#include <ctime>
#include <utility>

#include "practice/House.h"

namespace practice {

namespace {

constexpr std::int64_t smallestBet = 10;
constexpr std::size_t winsShown = 200;

// The first row must stay a single number, as draw() takes the front of numbers_ for the jackpot.
// No prize may have fewer than two digits, or no bet could fit its end.
constexpr struct {
    int numbers, digits;
} prizes[]{{1, 5}, {1, 5}, {2, 5}, {6, 5}, {4, 4}, {6, 4}, {3, 3}, {4, 2}};

std::string now() {
    const std::time_t seconds = std::time(nullptr);
    std::tm local{};
    char text[32];
    return {text, std::strftime(text, sizeof text, "%m/%d/%Y %H:%M", localtime_r(&seconds, &local))};
}

}  // namespace

bool Lottery::take(const Bet& bet) {
    // With two characters a position above 1 can only be npos: "07" passes, "7a" stops at 1 and is
    // refused.
    const bool isNumber = bet.number.size() == 2 && bet.number.find_first_not_of("0123456789") > 1;
    if (!isNumber || bet.stake < smallestBet || bet.stake > bet.who->gold) return false;
    bet.who->gold -= bet.stake;
    bets_.push_back(bet);
    return true;
}

std::vector<std::shared_ptr<Account>> Lottery::pass(double seconds) {
    if ((untilDraw_ -= seconds) > 0) return {};
    // What went beyond the period is dropped: 400 s in one call bring one draw, not two.
    untilDraw_ = period;
    return draw();
}

std::vector<std::shared_ptr<Account>> Lottery::draw() {
    date_ = now();
    numbers_.clear();
    for (const auto& prize : prizes)
        for (int i = 0; i < prize.numbers; ++i) numbers_.push_back(digits(prize.digits));

    // The house first: the list begins with who was paid last.
    std::vector<Bet> bets;
    for (int person = 0; person < housePeople; ++person)
        bets.push_back({housePerson(person, 0), digits(2), person % 4 == 0, 1'000 * (1 + person % 20)});
    std::ranges::move(std::exchange(bets_, {}), std::back_inserter(bets));

    std::vector<std::shared_ptr<Account>> winners;
    for (const Bet& bet : bets) {
        const auto fits = [&bet](const std::string& number) { return number.ends_with(bet.number); };
        // A bet is paid once, however many numbers it fits.
        if (!(bet.onJackpot ? fits(numbers_.front()) : std::ranges::any_of(numbers_, fits))) continue;
        // The fraction is cut off: a stake of 15 at 3.5 brings 52.
        const auto gold = static_cast<std::int64_t>(static_cast<double>(bet.stake) * bet.odds());
        bet.who->gold += gold;
        wins_.push_front({bet.who->name, gold, date_});
        winners.push_back(bet.who);
    }
    wins_.resize(std::min(wins_.size(), winsShown));
    return winners;
}

std::string Lottery::digits(int count) {
    std::string text;
    while (count-- > 0) text += static_cast<char>('0' + random_() % 10);
    return text;
}

}  // namespace practice
