/*
 * Turns entries of the web service into records for the football lists and does the arithmetic of
 * a bet. Times and the odds of a placed bet become text at once, while the three odds on offer
 * stay numbers, since payout() needs them.
 */
#include "gui/football/FootballData.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "util/ConfigLoader.h"
#include "util/StringUtil.h"

FootballData FootballData::read(const json::Value& entry) {
    return {.id = json::integer(entry, "Id"),
            .description = json::text(entry, "De"),
            .timeText = StringUtil::getTimeFootballLive(json::text(entry, "T")),
            .oddsWin = static_cast<float>(readOdds(entry, "W")),
            .oddsDraw = static_cast<float>(readOdds(entry, "D")),
            .oddsLose = static_cast<float>(readOdds(entry, "L")),
            .result = json::integer(entry, "R"),
            .betName = json::text(entry, "B"),
            .betOdds = oddsText(readOdds(entry, "BV"), 1),
            .betGold = json::gold(entry, "AG")};
}

float FootballData::odds(int outcome) const {
    // Whatever is neither the first team nor a draw gets the odds of the second team.
    return outcome == FirstTeam ? oddsWin : outcome == Draw ? oddsDraw : oddsLose;
}

std::pair<std::string, std::string> FootballData::teams() const {
    const std::size_t dash = description.find('-');
    // Without a dash the whole text stands for both teams.
    if (dash == std::string::npos) return {description, description};
    return {description.substr(0, dash), description.substr(dash + 1)};
}

std::string FootballData::describe(int outcome) const {
    if (outcome == Draw) return CFS("hoa");
    const auto [first, second] = teams();
    return (outcome == FirstTeam ? first : outcome == SecondTeam ? second : "") + CFS("win");
}

FootballTopData FootballTopData::read(const json::Value& entry) {
    return {.dateText = StringUtil::getTimeFootballTop(json::text(entry, "T")),
            .userName = json::text(entry, "U"),
            .match = json::text(entry, "M"),
            .gold = json::gold(entry, "AG")};
}

double readOdds(const json::Value& entry, std::string_view key) {
    // Ten digits of stake times 100,000 times the 1,000 in payout() stay below 10^18, which 64
    // bits hold.
    constexpr double longest = 100'000;
    return std::clamp(json::fraction(entry, key), -longest, longest);
}

std::string oddsText(double odds, int decimals) {
    char text[32];
    std::snprintf(text, sizeof text, "%.*f", decimals, odds);
    return text;
}

std::int64_t payout(std::int64_t stake, double odds) {
    // Rounding undoes the error of a float: 1.9f is a little less than 1.9, yet counts as 1900. A
    // stake of 15 at 1.85 gives 27750 / 1000 = 27. Negative odds count as 0.
    return stake * std::llround(std::max(0., odds) * 1'000) / 1'000;
}
