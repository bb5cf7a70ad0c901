/*
 * Fills the football pages and takes bets with a handicap. data reads a type, rowsOf picks the
 * table for it, and the rows go back as text; none of this changes the bookmaker. Tables of bets
 * leave out those without a handicap, and in the rankings the bets of the house count like
 * anybody's. bet goes through takeFootballBet and turns its refusal into words.
 */
#include <algorithm>
#include <ranges>

#include "practice/answers/Answers.h"

namespace practice {

namespace {

using Rows = std::vector<json::Object>;
using Bet = Bookmaker::Bet;

constexpr int ranked = 20;
constexpr std::int64_t firstPrize = 1'000'000;

json::Object teams(const Bookmaker::Match& match) {
    return {{"T", match.kickOff}, {"TeamA", match.teamA}, {"TeamB", match.teamB}};
}

json::Object row(const Bet& bet) {
    // Meant for bets with a handicap, which are never on a draw: State has no number for one.
    return teams(*bet.match).add("AG", bet.stake).add("State", bet.on == Bookmaker::TeamA ? 1 : 2);
}

Rows matches(const Bookmaker& bookmaker) {
    using enum Bookmaker::Phase;
    Rows rows;
    // Odds are kept in hundredths, so 185 is sent as 1.85. MatchStatus is 2 both for a match being
    // played and for one that is over; Result 1 marks the latter.
    for (const auto& match : bookmaker.matches())
        rows.push_back(teams(*match)
                           .add("Id", match->id)
                           .add("Win", match->evenedA / 100.)
                           .add("Lost", match->evenedB / 100.)
                           .add("RateA1", match->handicapA)
                           .add("RateA2", match->handicapB)
                           .add("Result", match->phase == Over ? 1 : 0)
                           .add("ResultB1", match->goalsA)
                           .add("ResultB2", match->goalsB)
                           .add("MatchStatus", match->phase == Open        ? 1
                                               : match->phase == Announced ? 3
                                                                           : 2));
    return rows;
}

Rows ownBets(const Bookmaker& bookmaker, const Account& account) {
    Rows rows;
    // The bookmaker puts new bets in front, so the rows run from newest to oldest.
    for (const Bet& bet : bookmaker.bets()) {
        if (!bet.withHandicap || bet.who.get() != &account) continue;
        const std::string& team = bet.on == Bookmaker::TeamA ? bet.match->teamA : bet.match->teamB;
        // Result is 3 until the bet is settled, then 1 for won, 0 for a stake returned and 2 for
        // lost. settled is asked first, so an open bet is never shown as lost.
        rows.push_back(row(bet)
                           .add("MatchName", bet.match->name())
                           .add("DataBet", team + " x" + json::Object::Part(bet.odds() / 100.).text())
                           .add("Result", !bet.settled()   ? 3
                                          : bet.won()      ? 1
                                          : bet.returned() ? 0
                                                           : 2)
                           .add("BetWin", bet.paid()));
    }
    return rows;
}

Rows top(const Bookmaker& bookmaker) {
    // A copy, so that sorting leaves the bookmaker's own order alone.
    std::vector<Bet> bets;
    // Matches still to come are a negative number of days ago and pass this test, so bets on them
    // are ranked as well.
    std::ranges::copy_if(bookmaker.bets(), std::back_inserter(bets), [&bookmaker](const Bet& bet) {
        return bet.withHandicap && bookmaker.daysAgo(*bet.match) < Bookmaker::week;
    });
    // Being stable, the sort keeps the newer of two equal stakes ahead.
    std::ranges::stable_sort(bets, std::greater{}, &Bet::stake);
    Rows rows;
    for (const Bet& bet : bets | std::views::take(ranked))
        rows.push_back(row(bet).add("Username", bet.who->name));
    return rows;
}

// A point for each bet that was won in those days; prizes once they are over.
Rows contest(const Bookmaker& bookmaker, int days, bool theOnesBefore) {
    struct Player {
        const Account* account;
        int score;
    };
    std::vector<Player> players;
    for (const Bet& bet : bookmaker.bets()) {
        // Whole division picks the span: with 7 days, a match 3 days ago gives 0, the running
        // week, and one 9 days ago gives 1, the week before.
        if (!bet.withHandicap || !bet.won() ||
            bookmaker.daysAgo(*bet.match) / days != (theOnesBefore ? 1 : 0))
            continue;
        const auto known =
            std::ranges::find(players, bet.who->id, [](const Player& one) { return one.account->id; });
        if (known == players.end())
            players.push_back({bet.who.get(), 1});
        else
            ++known->score;
    }
    // Among equal scores the player met first stays ahead, which is the one whose latest winning
    // bet is newer.
    std::ranges::stable_sort(players, std::greater{}, &Player::score);
    Rows rows;
    for (const auto& [account, score] : players | std::views::take(ranked)) {
        rows.push_back(
            {{"Username", account->name}, {"Score", score}, {"Avatar", account->avatar}, {"FacebookID", ""}});
        // The row is already in, so the size of rows is the rank: the first gets 1,000,000, and
        // the third 333,333 cut down to 333,000. This only shows the prize; no gold is paid here.
        if (theOnesBefore) rows.back().add("AG", firstPrize / std::ssize(rows) / 1'000 * 1'000);
    }
    return rows;
}

Rows rowsOf(int type, const Guest& guest) {
    const Bookmaker& bookmaker = guest.lobby.bookmaker;
    if (type == 1) return matches(bookmaker);
    if (type == 2) return ownBets(bookmaker, guest.account());
    if (type == 3) return top(bookmaker);
    if (type < 4 || type > 7) return {};
    // Types 4 and 5 are the week and the month before, 6 and 7 the running ones.
    return contest(bookmaker, type % 2 == 0 ? Bookmaker::week : Bookmaker::month, type < 6);
}

void data(Guest& guest, const json::Value& message) {
    const int type = json::integer(message, "type");
    const Rows rows = rowsOf(type, guest);
    // A table without rows travels as the text null, not as an empty list.
    guest.tell({{"evt", "datafootball"},
                {"type", type},
                {"data", rows.empty() ? "null" : json::Object::Part(rows).text()}});
}

void bet(Guest& guest, const json::Value& message) {
    using enum Bookmaker::Refusal;
    // Placed before the answer is built, so the AG below already lacks the stake.
    const auto refusal = takeFootballBet(guest, message, true);
    guest.tell({{"evt", "betfootball"},
                {"Cmd", refusal == None ? guest.lobby.say({"Đặt cược thành công.", "Your bet is placed."})
                        : refusal == TooPoor
                            ? guest.lobby.say(notEnoughGold)
                            : guest.lobby.say({"Trận này không nhận cược.", "This match takes no bets."})},
                {"AG", guest.account().gold}});
}

}  // namespace

void enterVeloFootballAnswers(Answers& answers) {
    answers["datafootball"] = data;
    answers["betfootball"] = bet;
}

}  // namespace practice
