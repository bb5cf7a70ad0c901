/*
 * Messages that do not depend on the game are handled here: a new stake, chat, and gold given or
 * taken by the server. Each handler checks the message, updates the shared GameManager records or
 * the table, and then shows the result. A message that fails its checks changes nothing.
 */
#include "gui/table/GeneralHandler.h"

#include "navigator/GameViewManager.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/SoundManager.h"
#include "util/StringUtil.h"
#include "util/SystemPopup.h"

namespace {

// Names and lines come as texts or as numbers; anything else is no chat.
bool isSpoken(const json::Value& value) {
    return value.IsNull() || value.IsString() || value.IsNumber();
}

}  // namespace

void GeneralHandler::handlerCommon(TableScreen* table, const json::Value& message) {
    if (json::text(message, "evt") != "setting") return;
    const json::Document data = json::nested(message, "data");
    const std::int64_t stake = json::gold(data, "M");
    if (stake <= 0) return;
    // The table's own caption may lie under the cards of the last hand.
    SystemPopup::showWithContent(CFS("change_bet_completed") + '\n' + CFS("xito_cuoc") +
                                 StringUtil::formatNumber(stake));
    if (!table) return;
    table->stake = stake;
    table->vValue = json::integer(data, "V");
    table->requiredGold = json::gold(data, "AG");
    // The new stake and its companions are stored first, so that the hooks below find them in the
    // table.
    table->settingsChanged(data);
    table->changeBetLabel();
    // Whoever was ready had agreed to the old stake. The flags fall before updateReadyStatus()
    // draws the seats.
    for (const PlayerPtr& player : GameManager::getInstance().players) player->isReady = false;
    table->updateReadyStatus();
    table->updateButtonAfterChangeBet();
}

void GeneralHandler::chattable(TableScreen& table, const json::Value& message) {
    for (const char* key : {"Name", "NName", "Data"})
        if (!isSpoken(json::member(message, key))) return;
    const std::string sender = json::textOrNumber(message, "Name");
    // Only somebody GameManager knows may speak; this is checked before the chat window is
    // fetched.
    if (!GameManager::getInstance().getPlayer(sender)) return;
    TableChat& window = GameViewManager::getInstance().openedChatView();
    const std::string line = json::textOrNumber(message, "Data");
    // No line means an icon: "T" says which, "NName" at whom.
    if (line.empty()) {
        const std::string target = json::textOrNumber(message, "NName"), icon = json::text(message, "T");
        window.addItemIcon(sender, target, icon);
        return table.showAction(sender, target, icon);
    }
    window.addChat(sender, line);
    // Without a seat the sender's line still stands in the window.
    if (SeatWidget* seat = table.seatView(sender)) seat->showChat(line);
    SoundManager::playSFX("sounds/message.mp3");
}

void GeneralHandler::am(TableScreen& table, const json::Value& message) {
    GameManager& game = GameManager::getInstance();
    const PlayerPtr player = game.getPlayer(json::text(message, "N"));
    if (!player) return;
    const std::int64_t gold = json::gold(message, "M");
    // A difference, not a total: 500 with -200 leaves 300.
    player->gold += gold;
    if (!game.isThisPlayer(*player)) return;
    // The account's copy must follow the record, or the money button and later tables would start
    // from the old sum.
    game.user.gold = player->gold;
    table.updateMoneyBtn();
    if (gold > 0)
        SystemPopup::showWithContent(
            StringUtil::fill(CFS("nhan_ag_tu_server"), {StringUtil::formatNumber(gold)}));
}
