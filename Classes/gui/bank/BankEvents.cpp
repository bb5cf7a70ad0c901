/*
 * Handles three server events about gold. Two of them end a wait in Spending and then show the
 * server's text; the third adds gold that has come to the player's own and tells him how much it
 * was.
 */
#include "gui/bank/BankEvents.h"

#include "gui/mail/Mail.h"
#include "network/SocketZq.h"
#include "network/Spending.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/Screens.h"
#include "util/StringUtil.h"

namespace {

// What the server says of a transfer, or to refuse anything.
void answer(const json::Value& message) {
    // The first key that is present wins, so "data" is shown only if "Cmd" is missing or null.
    for (const char* key : {"Cmd", "data"})
        if (const json::Value& text = json::member(message, key); !text.IsNull()) {
            DialogUtil::showOutcome(json::text(text));
            break;
        }
    if (!screen<BankScreen>(tags::bank)) return;
    SocketZq::getInstance().sendUAG();
    Mail::askFor(Mail::List::Gold);
}

// Of several letters' gold only the server knows how much has come, so the first answer speaks for all.
void goldTaken(const json::Value& message) {
    const std::int64_t gold = json::gold(message, "AG");
    // The sum is raised first, because the bank's display reads it from the user when it
    // refreshes.
    GameManager::getInstance().user.gold += gold;
    if (const auto bank = screen<BankScreen>(tags::bank)) bank->refreshAgBank();
    if (const auto told = Mail::getInstance().goldCame(gold)) {
        DialogUtil::showOutcome(
            StringUtil::fill(CFS("nhan_ag_tu_ngan_hang"), {StringUtil::formatNumber(*told)}));
        // The amount told differs from the one just added here, so the server is asked again.
        if (*told != gold) SocketZq::getInstance().sendUAG();
    }
    SocketZq::getInstance().sendService({{"evt", "pctable"}});
}

}  // namespace

void enterBankEvents(HandlerParseJson& events) {
    events.on({"10"}, [](const json::Value& message) {
        Spending::getInstance().answered(Wait::Transfer);
        answer(message);
    });
    events.on({"13"}, [](const json::Value& message) {
        Spending::getInstance().refused();
        answer(message);
    });
    events.on({"31"}, goldTaken);
}
