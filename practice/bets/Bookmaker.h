#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <random>
#include <string>
#include <vector>

#include "practice/Accounts.h"

namespace practice {

// Football bets, plain and with a handicap. Every few minutes a match ends and another is announced; for the
// rankings each match is a day. The house's people bet too, and have for two months.
class Bookmaker {
public:
    static constexpr double period = 120;       // s
    static constexpr int week = 7, month = 30;  // matches

    enum Outcome { TeamA = 1, Draw = 2, TeamB = 3 };
    enum class Phase { Announced, Open, Playing, Over };

    struct Match {
        int id = 0;
        std::string teamA, teamB;
        std::int64_t kickOff = 0;                // ms since 1970
        int oddsA = 0, oddsDraw = 0, oddsB = 0;  // hundredths; the stake is part of what they pay
        double handicapA = 0, handicapB = 0;     // goals that a side is given
        int evenedA = 0, evenedB = 0;            // the odds with them
        int goalsA = 0, goalsB = 0;
        Phase phase = Phase::Announced;

        std::string name() const { return teamA + " - " + teamB; }
        Outcome outcome(bool withHandicap) const;
    };
    struct Bet {
        std::shared_ptr<Account> who;
        std::shared_ptr<const Match> match;
        Outcome on = TeamA;
        bool withHandicap = false;
        std::int64_t stake = 0;

        int odds() const;
        bool settled() const { return match->phase == Phase::Over; }
        bool won() const { return settled() && match->outcome(withHandicap) == on; }
        bool returned() const { return settled() && withHandicap && match->outcome(true) == Draw; }
        std::int64_t paid() const { return won() ? stake * odds() / 100 : returned() ? stake : 0; }
    };

    Bookmaker();

    enum class Refusal { None, NoSuchBet, TooPoor };
    Refusal take(const std::shared_ptr<Account>& who, int match, int on, bool withHandicap,
                 std::int64_t stake);
    std::vector<std::shared_ptr<Account>> pass(double seconds);  // who was paid meanwhile

    const std::deque<std::shared_ptr<Match>>& matches() const { return matches_; }  // in the order of play
    const std::deque<Bet>& bets() const { return bets_; }                           // the latest first
    int daysAgo(const Match& match) const;  // 0: the one that ended last; below 0: still to end

private:
    void announce(double secondsFromNow);
    std::vector<std::shared_ptr<Account>> endMatch();
    int below(int limit) { return static_cast<int>(random_() % static_cast<unsigned>(limit)); }

    std::mt19937 random_{std::random_device{}()};
    double untilEnd_ = period;
    int lastAnnounced_ = 0;
    std::deque<std::shared_ptr<Match>> matches_;
    std::deque<Bet> bets_;
};

}  // namespace practice
