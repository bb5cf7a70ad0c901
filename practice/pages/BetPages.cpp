/*
 * Answers the web requests for lottery results, lottery bets and plain football bets with JSON.
 * enterBetPages() enters one function for each path; when asked, it reads the lobby's current
 * lottery or bookmaker, so nothing is kept between requests. Football has a single path, where the
 * "type" in the query chooses between matches, rankings and the player's own bets. Bets with a
 * handicap are left out of these pages.
 */
#include <algorithm>
#include <ranges>

#include "practice/pages/Pages.h"

namespace practice {

namespace {

using Rows = std::vector<json::Object>;
using Phase = Bookmaker::Phase;

constexpr int ranked = 30;

// Compared as text, so a query without uid gives an empty string, which equals no number, and no
// bets are shown.
bool asksFor(const std::string& query, const Account& account) {
    return parameter(query, "uid") == std::to_string(account.id);
}

std::string date(const Bookmaker::Match& match) {
    return "/Date(" + std::to_string(match.kickOff) + "+0700)/";
}

// 0 stands for a match that isn't over; otherwise it is the Outcome without handicap, 1 to 3.
int result(const Bookmaker::Match& match) {
    return match.phase == Phase::Over ? match.outcome(false) : 0;
}

// The plain screen knows only open matches and finished ones.
Rows matches(const Bookmaker& bookmaker) {
    // Odds are kept in hundredths and sent as decimals: 250 becomes 2.5.
    Rows rows;
    for (const auto& match : bookmaker.matches())
        if (match->phase == Phase::Open || match->phase == Phase::Over)
            rows.push_back({{"Id", match->id},
                            {"De", match->name()},
                            {"W", match->oddsA / 100.},
                            {"D", match->oddsDraw / 100.},
                            {"L", match->oddsB / 100.},
                            {"R", result(*match)},
                            {"T", date(*match)}});
    return rows;
}

Rows ranking(const Bookmaker& bookmaker, int days) {
    std::vector<Bookmaker::Bet> wins;
    // won() holds only for matches that are over, so daysAgo() is not below 0 here. With 7 days
    // the matches from 0 to 6 pass.
    std::ranges::copy_if(bookmaker.bets(), std::back_inserter(wins), [&](const Bookmaker::Bet& bet) {
        return !bet.withHandicap && bet.won() && bookmaker.daysAgo(*bet.match) < days;
    });
    // Sorted by the whole payment, stake included. A stable sort leaves equal payments in the
    // order of bets(), the latest first.
    std::ranges::stable_sort(wins, std::greater{}, &Bookmaker::Bet::paid);
    Rows rows;
    for (const Bookmaker::Bet& bet : wins | std::views::take(ranked))
        rows.push_back({{"AG", bet.paid()},
                        {"AV", bet.who->avatar},
                        {"U", bet.who->name},
                        {"M", bet.match->name()},
                        {"T", date(*bet.match)}});
    return rows;
}

Rows ownBets(const Bookmaker& bookmaker, Speech say, const std::string& query) {
    Rows rows;
    for (const Bookmaker::Bet& bet : bookmaker.bets()) {
        if (bet.withHandicap || !asksFor(query, *bet.who)) continue;
        const Bookmaker::Match& match = *bet.match;
        // In the order of Outcome, which begins at 1: a bet on Draw, 2, takes the text at 2 - 1 =
        // 1. A change to the enum has to be followed here.
        const std::string choices[]{match.teamA, say({"Hòa", "Draw"}), match.teamB};
        rows.push_back({{"Id", match.id},
                        {"De", match.name()},
                        {"T", date(match)},
                        {"R", result(match)},
                        {"B", choices[bet.on - Bookmaker::TeamA]},
                        {"BV", bet.odds() / 100.},
                        {"AG", bet.stake}});
    }
    return rows;
}

json::Object drawPage(const Lottery& lottery) {
    std::string numbers;
    // The last number is followed by ";" too, and the jackpot comes first, as in numbers().
    for (const std::string& number : lottery.numbers()) numbers += number + ';';
    return {{"D", lottery.date()}, {"KQ", numbers}};
}

Rows lotteryBetsPage(const Lottery& lottery, const std::string& query) {
    Rows rows;
    // New bets are put at the end of the list, so it is read backwards to show the latest first.
    for (const Lottery::Bet& bet : lottery.bets() | std::views::reverse)
        if (asksFor(query, *bet.who))
            rows.push_back({{"T", bet.odds()}, {"N", bet.number}, {"AG", bet.stake}});
    return rows;
}

Rows winnersPage(const Lottery& lottery) {
    Rows rows;
    for (const Lottery::Win& win : lottery.wins())
        rows.push_back({{"N", win.name}, {"AG", win.gold}, {"T", win.date}});
    return rows;
}

Rows footballPage(const Lobby& lobby, const std::string& query) {
    const Bookmaker& bookmaker = lobby.bookmaker;
    const std::string type = parameter(query, "type");
    if (type == "1") return matches(bookmaker);
    if (type == "2") return ranking(bookmaker, Bookmaker::week);
    if (type == "3") return ranking(bookmaker, Bookmaker::month);
    // Any other type, or none, comes here.
    return ownBets(bookmaker, lobby.say, query);
}

}  // namespace

void enterBetPages(Site& site) {
    // Each page is copied into the function that is stored, because that is called long after this
    // one has returned.
    const auto serve = [&site](const char* path, auto page) {
        site.pages.push_back({fixedPath(site.places.pagesHost + path), [page](const std::string& query) {
                                  return WebAnswer{json::Object::Part(page(query)).text()};
                              }});
    };
    // The pages hold on to the lobby and not to the site, which is gone by the time they are
    // asked.
    const Lobby& lobby = site.lobby;
    serve("/xoso.html", [&lobby](const auto&) { return drawPage(lobby.lottery); });
    serve("/xoso_history_win.html", [&lobby](const auto&) { return winnersPage(lobby.lottery); });
    serve("/xoso_history.html",
          [&lobby](const auto& query) { return lotteryBetsPage(lobby.lottery, query); });
    serve("/football.html", [&lobby](const auto& query) { return footballPage(lobby, query); });
}

}  // namespace practice
