#include "gui/bank/BankEvents.h"

#include <utility>

#include "gui/mail/Mail.h"
#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/ProgressUtil.h"
#include "util/Screens.h"
#include "util/StringUtil.h"

namespace {

void transferAnswered(const json::Value& message) {
    ProgressUtil::close();
    for (const char* key : {"Cmd", "data"})
        if (const json::Value& text = json::member(message, key); !text.IsNull()) {
            DialogUtil::showOutcome(json::text(text));
            break;
        }
    if (!screen<BankScreen>(tags::bank)) return;
    SocketZq::getInstance().sendUAG();
    Mail::askFor(Mail::List::Gold);
}

// The answer names one letter's gold. Some servers send one for each letter, others one for all; so the first
// speaks for all of them.
void takenFromSafe(const json::Value& message) {
    Mail::getInstance().closeBusy();
    const std::int64_t gold = json::gold(message, "AG");
    GameManager::getInstance().user.gold += gold;
    if (const auto bank = screen<BankScreen>(tags::bank)) bank->refreshAgBank();
    const int letters = std::exchange(Mail::getInstance().pendingSafeClaims, 0);
    DialogUtil::showMessageDialog(
        StringUtil::fill(CFS("nhan_ag_tu_ngan_hang"),
                         {StringUtil::formatNumber(static_cast<double>(gold) * std::max(letters, 1))}));
    if (letters > 1) SocketZq::getInstance().sendUAG();  // only the server knows how much it is now
    SocketZq::getInstance().sendService({{"evt", "pctable"}});
}

}  // namespace

void enterBankEvents(HandlerParseJson& events) {
    events.on({"10", "13"}, transferAnswered);
    events.on({"31"}, takenFromSafe);
}
