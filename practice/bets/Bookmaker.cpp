/*
 * Runs an endless series of made-up matches and the bets on them. matches_ goes from oldest to
 * newest: two that are over, one being played, seven open and one announced. take accepts bets on
 * open matches. pass counts down, then ends the match being played, pays its bets and announces
 * another, which moves each match one place on. The constructor goes through the same steps to
 * build up a past.
 */
#include "practice/bets/Bookmaker.h"

#include <algorithm>
#include <cmath>
#include <ctime>

#include "practice/House.h"

namespace practice {

namespace {

// The list is always: some that are over, one that is being played, some open ones, one that is announced.
constexpr int over = 2, listed = 11;
constexpr int houseBets = 6;  // on each match

const char* const teams[]{"Hà Nội",     "Hải Phòng", "Đà Nẵng",   "Huế",     "Nam Định",
                          "Cần Thơ",    "Nha Trang", "Thanh Hóa", "Bangkok", "Phuket",
                          "Chiang Mai", "Vientiane", "Pakse"};
constexpr int teamCount = std::size(teams);

}  // namespace

Bookmaker::Outcome Bookmaker::Match::outcome(bool withHandicap) const {
    // A 1 to 1 with handicapB at 0.75 gives -0.75, so team B wins. Handicaps are quarters, which a
    // double holds exactly, so a draw is found by comparing with 0.
    const double lead = goalsA - goalsB + (withHandicap ? handicapA - handicapB : 0);
    return lead > 0 ? TeamA : lead < 0 ? TeamB : Draw;
}

int Bookmaker::Bet::odds() const {
    if (withHandicap) return on == TeamA ? match->evenedA : match->evenedB;
    return on == TeamA ? match->oddsA : on == Draw ? match->oddsDraw : match->oddsB;
}

Bookmaker::Bookmaker() {
    // Starts early enough that endMatch has dropped the bets on the first two matches, which leave
    // the list unplayed. The last round announces day 8, which leaves day 0 in the place being
    // played.
    for (int day = -2 * month - listed; day < listed - over; ++day) {
        if (std::ssize(matches_) == listed) endMatch();
        announce(day * period);
    }
}

Bookmaker::Refusal Bookmaker::take(const std::shared_ptr<Account>& who, int id, int on, bool withHandicap,
                                   std::int64_t stake) {
    const auto match = std::ranges::find(matches_, id, [](const auto& one) { return one->id; });
    const bool offered = on == TeamA || on == TeamB || (on == Draw && !withHandicap);
    // A negative stake would add gold at the subtraction below. The tests on the choice also make
    // the cast to Outcome valid.
    if (match == matches_.end() || (*match)->phase != Phase::Open || !offered || stake < 1)
        return Refusal::NoSuchBet;
    if (stake > who->gold) return Refusal::TooPoor;
    who->gold -= stake;
    bets_.push_front({who, *match, static_cast<Outcome>(on), withHandicap, stake});
    return Refusal::None;
}

std::vector<std::shared_ptr<Account>> Bookmaker::pass(double seconds) {
    if ((untilEnd_ -= seconds) > 0) return {};
    // One call ends at most one match, however many seconds it brings.
    untilEnd_ = period;
    const auto paid = endMatch();
    announce((listed - over - 1) * period);
    return paid;
}

int Bookmaker::daysAgo(const Match& match) const {
    // Each match stands for a day and ids rise by one, so the difference counts days: 0 for the
    // latest that is over, negative for those after it.
    return matches_[over - 1]->id - match.id;
}

void Bookmaker::announce(double secondsFromNow) {
    // b lies 1 to 12 places after a in a ring of 13, so no team meets itself.
    const int id = ++lastAnnounced_, a = below(teamCount), b = (a + 1 + below(teamCount - 1)) % teamCount;
    // Id 5 gives 2 - 1 = 1; with 3 from below(6) the lead is 4, which makes oddsA 180, oddsB 340
    // and handicapB 1.
    const int lead = (id % 3 - 1) * (1 + below(6));  // of team A, in quarter goals: each kind comes in turn
    const int tilt = 5 * below(4);
    // Must come before the new match is added, or that one would open at once.
    if (!matches_.empty()) matches_.back()->phase = Phase::Open;
    matches_.push_back(std::make_shared<Match>(Match{
        .id = id,
        .teamA = teams[a],
        .teamB = teams[b],
        .kickOff = 1'000 * (std::time(nullptr) + std::llround(secondsFromNow)),
        .oddsA = 260 - 20 * lead,
        .oddsDraw = 300 + 10 * below(6),
        .oddsB = 260 + 20 * lead,
        .handicapA = std::max(0, -lead) / 4.,
        .handicapB = std::max(0, lead) / 4.,
        .evenedA = 185 + tilt,
        .evenedB = 200 - tilt,
    }));
    // These go in directly, as take refuses a match that is only announced; no gold is taken from
    // the house for them.
    for (int i = 0; i < houseBets; ++i)
        bets_.push_front({housePerson(below(housePeople), 0), matches_.back(), below(2) ? TeamA : TeamB,
                          i % 2 == 0, 5'000 * (1 + below(40))});
}

std::vector<std::shared_ptr<Account>> Bookmaker::endMatch() {
    const auto match = matches_[over];
    match->goalsA = below(4);
    match->goalsB = below(4);
    match->phase = Phase::Over;
    // Now the ended match stands at over - 1, from which daysAgo counts, and the next one to be
    // played at over.
    matches_.pop_front();
    matches_[over]->phase = Phase::Playing;
    // Two months are kept because the contest also shows the month before.
    std::erase_if(bets_, [this](const Bet& bet) { return daysAgo(*bet.match) >= 2 * month; });

    std::vector<std::shared_ptr<Account>> paid;
    for (const Bet& bet : bets_) {
        // paid needs the goals and the phase set above. An account with two bets that pay is
        // listed twice.
        if (bet.match != match || bet.paid() == 0) continue;
        bet.who->gold += bet.paid();
        paid.push_back(bet.who);
    }
    return paid;
}

}  // namespace practice
