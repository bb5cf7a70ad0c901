/*
 * Handles the server's answer to a bet: a success brings a message and the new gold, error 1 a
 * message, and other codes pass silently.
 */
#include "gui/football/FootballEvents.h"

#include "network/Spending.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"

void enterFootballEvents(HandlerParseJson& events) {
    events.on({"fb"}, [](const json::Value& message) {
        // Comes before the error is looked at, so that a refusal counts as an answer too.
        Spending::getInstance().answered(Wait::FootballBet);
        switch (json::integer(message, "error")) {
            case 0:
                DialogUtil::showOutcome(CFS("bet_success"));
                GameManager::getInstance().user.gold = json::gold(message, "AG");
                return;
            case 1:
                return DialogUtil::showOutcome(CFS("bongda_error2"));
        }
    });
}
