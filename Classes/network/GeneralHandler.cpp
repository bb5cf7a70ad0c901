/*
 * Turns messages of the game channel into changes to players and to the table on screen. The event
 * name picks the work: a new stake is read from a nested document and handed to the current table,
 * a chat line goes to its sender, and gold goes to the named player. Without a known player, or a
 * table where one is needed, the rest is skipped.
 */
#include "network/GeneralHandler.h"

#include "Client.h"
#include "util/StringUtil.h"
#include "util/SystemPopup.h"

namespace {

// Names and lines come as texts or as numbers; anything else is no chat.
bool isSpoken(const json::Value& value) {
    return value.IsNull() || value.IsString() || value.IsNumber();
}

void chattable(const json::Value& message) {
    // All three are checked before anything is done, so a malformed message has no effect at all.
    for (const char* key : {"Name", "NName", "Data"})
        if (!isSpoken(json::member(message, key))) return;
    const PlayerPtr sender = GameManager::getInstance().getPlayer(json::textOrNumber(message, "Name"));
    if (!sender) return;
    const std::string target = json::textOrNumber(message, "NName");
    const std::string line = json::textOrNumber(message, "Data");
    const std::string icon = json::text(message, "T");
    sender->chat(line, icon, target);
    // An empty line means that only the icon counts: the table then shows it as an action from the
    // sender to the target.
    if (!line.empty()) return;
    if (const auto table = GameViewManager::getInstance().currentView)
        table->showAction(sender->name, target, icon);
}

void am(const json::Value& message) {
    GameManager& game = GameManager::getInstance();
    const PlayerPtr player = game.getPlayer(json::text(message, "N"));
    if (!player) return;
    const std::int64_t gold = json::gold(message, "M");
    player->nhanAGtuServer(gold);
    if (game.isThisPlayer(*player))
        SystemPopup::showWithContent(
            StringUtil::fill(CFS("nhan_ag_tu_server"), {StringUtil::formatNumber(gold)}));
}

}  // namespace

void GeneralHandler::handlerCommon(const json::Value& message) {
    if (json::text(message, "evt") != "setting") return;
    const json::Document data = json::nested(message, "data");
    const std::int64_t stake = json::gold(data, "M");
    // A stake of zero or less ends it here, before the player is told of a change.
    if (stake <= 0) return;
    SystemPopup::showWithContent(CFS("change_bet_completed"));
    const auto table = GameViewManager::getInstance().currentView;
    if (!table) return;
    // The new values are in place before the table's methods below are called.
    table->stake = stake;
    table->vValue = json::integer(data, "V");
    table->requiredGold = json::gold(data, "AG");
    table->settingsChanged(data);
    table->changeBetLabel();
    for (const PlayerPtr& player : GameManager::getInstance().players) player->isReady = false;
    table->updateReadyStatus();
    table->updateButtonAfterChangeBet();
}

void GeneralHandler::generalHandle(const json::Value& message) {
    const std::string event = json::text(message, "evt");
    if (event == "chattable") chattable(message);
    if (event == "am") am(message);
}
