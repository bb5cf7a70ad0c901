/*
 * Registers the handlers for the football messages and turns their JSON into the records that the
 * lists and the dialog use. A list goes straight to the open football screen, whose rows are read
 * through the read() functions here; a bet's answer is reported to Spending, shown, and may update
 * the player's gold. convertTime() and convertRate() make the texts for times and handicaps.
 */
#include "gui/velo/football/Football_Velo_JSONParser.h"

#include <cmath>

#include "gui/football/FootballData.h"
#include "gui/velo/football/FootballView_Velo.h"
#include "network/HandlerParseJson.h"
#include "network/Spending.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/Screens.h"
#include "util/StringUtil.h"

using Football_Velo_JSONParser::convertTime;

// Result serves only as a flag here, for whether there is a score; in structHistory::read() it is
// the outcome of the bet.
structLive structLive::read(const json::Value& entry) {
    return {.id = json::integer(entry, "Id"),
            .time = convertTime(json::number(entry, "T")),
            .teamA = json::text(entry, "TeamA"),
            .teamB = json::text(entry, "TeamB"),
            .oddsA = readOdds(entry, "Win"),
            .oddsB = readOdds(entry, "Lost"),
            .handicapA = json::fraction(entry, "RateA1"),
            .handicapB = json::fraction(entry, "RateA2"),
            .status = json::integer(entry, "MatchStatus"),
            .hasScore = json::integer(entry, "Result") != 0,
            .goalsA = json::integer(entry, "ResultB1"),
            .goalsB = json::integer(entry, "ResultB2")};
}

structHistory structHistory::read(const json::Value& entry) {
    return {.time = convertTime(json::number(entry, "T")),
            .teamA = json::text(entry, "TeamA"),
            .teamB = json::text(entry, "TeamB"),
            .side = json::integer(entry, "State"),
            .stake = json::gold(entry, "AG"),
            .userName = json::text(entry, "Username"),
            .wording = json::text(entry, "DataBet"),
            .result = json::integer(entry, "Result"),
            .paid = json::gold(entry, "BetWin")};
}

structGuess structGuess::read(const json::Value& entry) {
    return {.userName = json::text(entry, "Username"),
            .score = json::integer(entry, "Score"),
            .pictureKey = json::text(entry, "FacebookID"),
            .avatar = json::integer(entry, "Avatar"),
            .prize = json::gold(entry, "AG")};
}

namespace {

void listCame(const json::Value& message) {
    // Without the football screen open, the list is dropped.
    if (const auto football = screen<FootballView_Velo>(tags::chatOrFootball))
        football->receive(json::integer(message, "type"), json::nested(message, "data"));
}

void betAnswered(const json::Value& message) {
    Spending::getInstance().answered(Wait::FootballBet);
    const std::string text = json::text(message, "Cmd");
    // An empty Cmd shows the success text; any other is shown as it came.
    DialogUtil::showOutcome(text.empty() ? CFS("bet_success") : text);
    // AG replaces the gold rather than adding to it; without a number the old value stays.
    if (const json::Value& gold = json::member(message, "AG"); gold.IsNumber())
        GameManager::getInstance().user.gold = json::gold(gold);
}

}  // namespace

void Football_Velo_JSONParser::enterEvents(HandlerParseJson& events) {
    events.on({"datafootball"}, listCame);
    events.on({"betfootball"}, betAnswered);
}

std::string Football_Velo_JSONParser::convertTime(std::int64_t milliseconds) {
    // Half past seven in the evening of 5 August reads 19:30 05/08.
    return StringUtil::localTime(milliseconds, "%H:%M %d/%m");
}

// 1.25 splits into 1 and 0.25 and gives "1 1/4"; 0.5 gives "1/2" and 2 gives "2". Comparing with
// == works because quarters are exact in binary. A fraction that is no quarter, as in 1.3, gives
// "0" for the whole.
std::string Football_Velo_JSONParser::convertRate(double goals) {
    double whole = 0;
    const double part = std::modf(goals, &whole);
    const std::string number = std::to_string(std::llround(whole));
    if (part == 0) return number;
    const char* quarters = part == 0.25 ? "1/4" : part == 0.5 ? "1/2" : part == 0.75 ? "3/4" : nullptr;
    if (!quarters) return "0";
    return whole >= 1 ? number + ' ' + quarters : quarters;
}
