#pragma once

#include <functional>
#include <map>
#include <string>

#include "practice/Guest.h"
#include "util/Json.h"

namespace practice {

// What the game servers answer on the service channel, by the event that asks. A feature enters its own
// events here, from a file of its own.
using Answers = std::map<std::string, void (*)(Guest&, const json::Value& message), std::less<>>;

void enterAccountAnswers(Answers& answers);
void enterProfileAnswers(Answers& answers);
void enterBetAnswers(Answers& answers);
void enterBankAnswers(Answers& answers);
void enterChatAnswers(Answers& answers);
void enterVeloFootballAnswers(Answers& answers);
void enterLobbyAnswers(Answers& answers);
void enterMailAnswers(Answers& answers);
void enterRouletteAnswers(Answers& answers);
void enterPrizeAnswers(Answers& answers);
void enterStoreAnswers(Answers& answers);

// --- What the servers say unasked.
void tellProfile(Guest& guest);  // after his login
void offerWheel(Guest& guest);   // after that, once for each account
void tellGold(Guest& guest);
void deliver(Lobby& lobby, const Letter& letter, Account& to);  // he hears of it if he is there
void invite(Guest& guest);                                      // to some table, by one of the house
void smallTalk(Lobby& lobby, int turn);                         // by one of them, to all who sit at no table

// Both editions send a bet on a match with the same members.
Bookmaker::Refusal takeFootballBet(Guest& guest, const json::Value& message, bool withHandicap);

// {"evt": event, "data": "[…]"}: lists travel as a text of their own.
json::Object list(const char* event, const std::vector<json::Object>& entries);

}  // namespace practice
