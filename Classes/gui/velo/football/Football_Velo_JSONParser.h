#pragma once

#include <cstdint>
#include <string>

#include "util/Json.h"

class HandlerParseJson;

// The seven lists, by the number that asks for them.
enum class FootballList { Matches = 1, OwnBets, Top, LastWeek, LastMonth, ThisWeek, ThisMonth };

struct structLive {
    static structLive read(const json::Value& entry);
    enum Status { Closed = 2, Hidden = 3 };  // any other: open

    int id = 0;
    std::string time;
    std::string teamA, teamB;
    double oddsA = 0, oddsB = 0;
    double handicapA = 0, handicapB = 0;  // goals, in steps of a quarter
    int status = 0;
    bool hasScore = false;
    int goalsA = 0, goalsB = 0;
};

// A bet as the lists have it: one of the player's own, or a row of the top.
struct structHistory {
    static structHistory read(const json::Value& entry);
    enum Side { TeamA = 1, TeamB = 2 };             // not the numbers that a bet is sent with
    enum Result { Level = 0, Lost = 2, Open = 3 };  // any other: won

    std::string time;
    std::string teamA, teamB;
    int side = 0;
    std::int64_t stake = 0;
    std::string userName;  // in the top

    std::string wording;  // the server's
    int result = Level;
    std::int64_t paid = 0;
};

// A row of the guessing contest.
struct structGuess {
    static structGuess read(const json::Value& entry);

    std::string userName;
    int score = 0;
    std::string pictureKey;
    int avatar = 0;
    std::int64_t prize = 0;  // once the week or month is over
};

// What the game server says of the Velo edition's football.
namespace Football_Velo_JSONParser {

void enterEvents(HandlerParseJson& events);

std::string convertTime(std::int64_t milliseconds);  // since 1970 -> local "09:40 14/07"
std::string convertRate(double goals);               // "1 1/4"; "0" for what is no handicap

}  // namespace Football_Velo_JSONParser
