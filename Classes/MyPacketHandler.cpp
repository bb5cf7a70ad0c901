/*
 * Receives the game server's packets and acts on each by its type. handlePacket first notes that
 * something came and then visits the packet, which picks the matching handle overload. Logins,
 * seats and table lists are dealt with here, through the shared Client; service packets are parsed
 * and passed to client.events, and game packets to the open table. Answers can be late, so the
 * handlers check which screen is open and what the player still waits for.
 */
#include "MyPacketHandler.h"

#include "AccountEvents.h"
#include "Client.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/scene/Stage.h"
#include "gui/table/GeneralHandler.h"
#include "network/GameText.h"
#include "util/DialogUtil.h"
#include "util/Json.h"
#include "util/LoadingBarUtil.h"
#include "util/ProgressUtil.h"
#include "util/SystemPopup.h"

namespace {

// The ping goes back unchanged as its own answer.
void handle(Client& client, const PingPacket& ping) {
    client.socket.sendPacket(ping);
}

void handle(Client& client, const LoginResponsePacket& login) {
    logs::info("handleLoginResponsePacket pid:", login.playerId);
    // What follows is for refusals, and the place of the player decides: the login screen is told,
    // a change of servers is reported as failed, and anyone else is logged out.
    if (login.accepted()) return letIn(login.playerId);
    client.analytics.logEventLoadConfigAndLogin(3, login.code, login.message);
    if (const auto screen = client.screens.loginView) {
        screen->loginRefused();
        // Else he is still being logged in.
        if (!client.connecting.running()) DialogUtil::showMessageDialog(login.message);
    } else if (client.servers.isChanging()) {
        client.screens.switchFailed(login.message);
    } else {
        client.screens.forceLogOut(login.message);
    }
}

void handle(Client& client, const ForcedLogoutPacket& logout) {
    client.screens.forceLogOut(logout.message);
}

// Takes a granted seat or gives it back. It is kept only if the current game can be created and
// the search is still for that game. A seat that is no longer wanted is left without a word; only
// a game that cannot be played brings a message.
void sitDown(Client& client, int tableId) {
    TableData& tables = client.tables;
    const Game* const game = client.screens.currentGame();
    const bool isPlayed = game && game->create;
    const bool isWanted = tables.search.isFor(client.game.currentGameId);
    // Cleared on both ways out, because the request has been answered: a refusal that comes later
    // must not be taken for one to be retried. The two tests above are made before this.
    tables.search.asked = tables.playNow = false;
    if (!isPlayed || !isWanted) {
        client.socket.sendPacket(LeaveRequestPacket{tableId});
        if (!isPlayed) SystemPopup::showWithContent(CFS("comming_soon"));
        return;
    }
    ProgressUtil::close();
    LoadingBarUtil::close();  // the profile, with which the start ends, may be late
    // Answers to leave requests are compared with this id.
    client.game.tableId = tableId;
    client.screens.showGame();
    tables.tables.clear();
    client.socket.unsubcribeRoom();
    tables.roomList.clear();
    client.analytics.sendFBEvents("GameTableSuccess");
}

void handle(Client& client, const JoinResponsePacket& join) {
    // A refusal has three outcomes. For a table the player chose, the wait ends, with a message
    // unless he already sits at a table. While he waits for any seat, another is asked for after a
    // delay. If he has stopped waiting, playNow is dropped.
    if (join.accepted()) return sitDown(client, join.tableId);
    TableData& tables = client.tables;
    if (!tables.playNow) {
        ProgressUtil::close(Wait::Seat);
        if (!client.screens.currentView) DialogUtil::showMessageDialog(CFS("login_table_error"));
    } else if (ProgressUtil::awaits(Wait::Seat)) {
        // Somebody else took the seat: ask for another, as long as the player waits.
        ProgressUtil::explain(Wait::Seat, "no_seat");
        // One retry is already under way, so further refusals do not start a second timer.
        if (tables.search.again.running()) return;
        // The wait is tested again when the timer fires, as the player may have given up in the
        // meantime.
        tables.search.again = Stage::current().after(1, [&client] {
            if (ProgressUtil::awaits(Wait::Seat)) client.socket.searchTableAgain();
        });
    } else {
        tables.playNow = false;
    }
}

void handle(Client&, const CreateTableResponsePacket& table) {
    // The wait for the seat stays open until sitDown closes it.
    if (table.status == 0) return;  // he is let in next
    ProgressUtil::close(Wait::Seat);
    DialogUtil::showMessageDialog(CFS("create_table_error"));
}

void handle(Client& client, const LeaveResponsePacket& leave) {
    // The invitation box goes even if leaving is refused. The table itself is closed only when the
    // answer names the one he sits at, so an answer about a seat that sitDown gave back does not
    // throw him out.
    Stage::current().scene()->removeTagged(tags::inviteBox);
    if (!leave.accepted())
        logs::warning("error ", static_cast<int>(leave.status));
    else if (const auto table = client.screens.currentView; table && leave.tableId == client.game.tableId)
        table->leave();
}

void handle(Client& client, const TableSnapshotListPacket& list) {
    const GameViewManager& screens = client.screens;
    // Done before the early returns, so the subscription ends with any table list, a late one too.
    client.socket.unsubcribeRoom();
    // The lobby before this one has asked for it; this one goes on waiting for its own.
    if (screens.lobbyView && !client.tables.roomChosen) return;
    ProgressUtil::close(Wait::Tables);
    // Late: the player sits at a table, or has gone back to the hall.
    if (screens.currentView || !screens.lobbyView) return;
    client.tables.search.tables(client.game.currentGameId);
    client.tables.getData(list.snapshots, client.game.currentGameId);
    screens.lobbyView->reloadTables();
    client.analytics.sendFBEvents("GameLoadSuccess");
    // Reached only with a lobby open and its tables loaded, so these settings record a start that
    // got that far. An empty server address leaves the stored one alone.
    Settings& settings = Stage::current().settings();
    settings.set("last_login_success", true);
    settings.set("clickReconnectVelo", false);
    settings.set("id_default", client.game.currentGameId);
    if (!client.servers.serverAddress.empty()) settings.set("ipsv_default", client.servers.serverAddress);
}

void handle(Client& client, const ServiceTransportPacket& packet) {
    const std::string& text = packet.serviceData.data;
    if (text.empty()) return;
    const json::Document message = json::parse(text);
    if (message.IsNull()) return logs::warning("Error parse handleServiceTransportPacket");
    // Not what it says: in letters that is private, or the code of a prize card.
    const std::string event = json::text(message, "evt");
    logs::debug("ServiceTransportPacket: ", event, ", ", text.size(), " bytes");
    client.events.handle(message);
}

void handle(Client& client, const GameTransportPacket& packet) {
    const std::string& text = packet.gameData.data;
    // Added before parsing, so the log also holds messages that turn out to be no JSON.
    client.game.receivedLog.add(text);
    logs::debug("GameTransportPacket: ", text);
    const json::Document message = parseGameMessage(text);
    if (message.IsNull()) return logs::warning("a game message that is no JSON");
    const auto table = client.screens.currentView;
    // Runs before the table's own handling, and also without a table, when it is given a null
    // pointer.
    GeneralHandler::handlerCommon(table.get(), message);
    if (table) table->receive(message);
}

// The client takes these from the server and has no use for them.
void handle(Client&, const auto&) {}

}  // namespace

void MyPacketHandler::handlePacket(const Packet& packet) {
    logs::debug("received packet classId ==========  ", wire::classId(packet));
    // This and the next call happen for every packet, including the types that are otherwise
    // ignored.
    Client::current().bridge.purchases.receipts.heard();
    Client::current().screens.watch->packetCame();
    // A handle written for the packet's type is preferred to the generic one, which takes the
    // rest. A type without a handler therefore compiles and is silently dropped.
    std::visit([](const auto& one) { handle(Client::current(), one); }, packet);
}
