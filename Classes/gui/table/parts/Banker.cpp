/*
 * Turns the server's banker events into the players' isBanker flags, and asks for the bank or
 * gives it back. What ask sends depends on the flag that receive has last set through giveTo.
 */
#include "gui/table/parts/Banker.h"

#include "network/SocketZq.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/StringUtil.h"
#include "util/SystemPopup.h"

bool Banker::receive(const std::string& event, const json::Value& message) const {
    if (event != "startdealer" && event != "dealer" && event != "canceldealer") return false;
    const std::string name = event == "canceldealer" ? "" : json::text(message, "data");
    const bool seated = giveTo(name);
    if (event == "startdealer") return true;
    if (name.empty())
        SystemPopup::showWithContent(CFS("huy_cai"));
    else if (seated || announcesAbsent)
        SystemPopup::showWithContent(StringUtil::fill(CFS("xocdia_msg_lamcai"), {name}));
    return true;
}

bool Banker::giveTo(const std::string& name) const {
    GameManager& game = GameManager::getInstance();
    const PlayerPtr banker = game.getPlayer(name);
    // Cleared on its own, so it falls even if this player isn't in the list; the loop sets it
    // again where he is the banker.
    game.thisPlayer->isBanker = false;
    for (const PlayerPtr& player : game.players) player->isBanker = player == banker;
    return banker != nullptr;
}

bool Banker::isOwn() const {
    return GameManager::getInstance().thisPlayer->isBanker;
}

void Banker::ask() const {
    SocketZq::getInstance().sendDataGame({{"evt", isOwn() ? "canceldealer" : "dealer"}});
}
