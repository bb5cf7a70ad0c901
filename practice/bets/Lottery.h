#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <random>
#include <string>
#include <vector>

#include "practice/Accounts.h"

namespace practice {

// A draw every few minutes. The house's people play too, so that there are always winners to show.
class Lottery {
public:
    static constexpr double period = 180;  // s

    struct Bet {
        std::shared_ptr<Account> who;
        std::string number;      // two digits
        bool onJackpot = false;  // else on the end of any prize
        std::int64_t stake = 0;

        double odds() const { return onJackpot ? 75 : 3.5; }
    };
    struct Win {
        std::string name;
        std::int64_t gold = 0;
        std::string date;
    };

    Lottery() { draw(); }

    bool take(const Bet& bet);  // and its stake; false when it is no bet, or more than he has
    std::vector<std::shared_ptr<Account>> pass(double seconds);  // who has won meanwhile

    const std::string& date() const { return date_; }                     // month/day/year and the time
    const std::vector<std::string>& numbers() const { return numbers_; }  // the jackpot first
    const std::vector<Bet>& bets() const { return bets_; }                // on the next draw
    const std::deque<Win>& wins() const { return wins_; }                 // the latest first

private:
    std::vector<std::shared_ptr<Account>> draw();
    std::string digits(int count);

    std::mt19937 random_{std::random_device{}()};
    double untilDraw_ = period;
    std::string date_;
    std::vector<std::string> numbers_;
    std::vector<Bet> bets_;
    std::deque<Win> wins_;
};

}  // namespace practice
