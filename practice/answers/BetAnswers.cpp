/*
 * Hands lottery and football bets from the message to the lobby's lottery and bookmaker, which
 * judge them, and answers a bet that was taken with the gold the guest has afterwards.
 */
#include "practice/answers/Answers.h"

namespace practice {

namespace {

void lotteryBet(Guest& guest, const json::Value& message) {
    const std::string kind = json::text(message, "T");
    const Lottery::Bet bet{guest.player->account, json::text(message, "N"), kind == "75",
                           json::gold(message, "AG")};
    // The bet carries only whether the kind is 75, so another kind would pass for 35; it must be
    // turned away before take sees it.
    if ((kind == "35" || kind == "75") && guest.lobby.lottery.take(bet))
        guest.tell({{"evt", "xs"}, {"AG", guest.account().gold}});
    else
        guest.tell({{"evt", "13"},
                    {"Cmd", guest.lobby.say({"Không đặt được: cược không hợp lệ hoặc bạn không đủ Gold.",
                                             "The bet isn't valid, or you don't have enough Gold."})}});
}

void footballBet(Guest& guest, const json::Value& message) {
    // The reasons for a refusal shrink to error 1 here; betfootball tells them apart.
    const bool taken = takeFootballBet(guest, message, false) == Bookmaker::Refusal::None;
    guest.tell({{"evt", "fb"}, {"error", taken ? 0 : 1}, {"AG", guest.account().gold}});
}

}  // namespace

Bookmaker::Refusal takeFootballBet(Guest& guest, const json::Value& message, bool withHandicap) {
    // The choice travels as a plain number; Bookmaker::take checks it before making it an Outcome.
    return guest.lobby.bookmaker.take(guest.player->account, json::integer(message, "ID"),
                                      json::integer(message, "Bet"), withHandicap, json::gold(message, "AG"));
}

void enterBetAnswers(Answers& answers) {
    answers["xs"] = lotteryBet;
    answers["fb"] = footballBet;
}

}  // namespace practice
