/*
 * Takes the answer to a bet: marks the wait as answered, sets the player's gold to the amount in
 * the message, and has the lottery refresh if it is open.
 */
#include "gui/lottery/LotteryEvents.h"

#include "network/Spending.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"

void enterLotteryEvents(HandlerParseJson& events) {
    events.on({"xs"}, [](const json::Value& message) {
        Spending::getInstance().answered(Wait::LotteryBet);
        GameManager::getInstance().user.gold = json::gold(message, "AG");
        DialogUtil::showOutcome(CFS("bet_success"));
        if (const auto lottery = screen<LotteryScreen>(tags::lottery)) lottery->refresh();
    });
}
