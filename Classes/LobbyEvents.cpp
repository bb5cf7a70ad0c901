/*
 * Handles the service events of the lobby and the hall. enterLobbyEvents ties event names to the
 * handlers above it, and each handler unpacks its JSON message, updates the shared client state
 * (room list, stakes, chat lines, sale settings) and then refreshes a screen if that screen is
 * open. Room lists lead on to a request for the stakes, which come back as an event of their own.
 */
#include "LobbyEvents.h"

#include "Client.h"
#include "navigator/SystemMessage.h"
#include "state/GameId.h"
#include "util/ProgressUtil.h"
#include "util/StringUtil.h"

namespace {

// --- From game to table.

void rooms(const json::Value& message) {
    Client& client = Client::current();
    GameViewManager& screens = client.screens;
    if (client.analytics.awaitsProfile()) client.analytics.logEventLoadConfigAndLogin(2, 0, "");
    const json::Document data = json::nested(message, "data");
    client.tables.search.rooms(client.game.currentGameId);
    // Emptied first, so a repeated room list replaces the old one instead of adding to it.
    client.tables.roomList.clear();
    for (const json::Value& room : json::array(data))
        client.tables.roomList.push_back({json::integer(room, "Id"), json::text(room, "Name"),
                                          json::integer(room, "CurPlay"), json::integer(room, "MaxPlay"),
                                          json::integer(room, "CurTable"), json::integer(room, "MaxTable")});
    // Asked once the list is filled. A result of 0 opens no room.
    if (const int room = client.tables.roomToOpen(); room && screens.lobbyView)
        screens.lobbyView->onRoom(room);
    // Each room list asks for the stakes anew. In the test after it the order counts: above VIP
    // level 0 autoPlayNow stays set, while at level 0 it is cleared even if no lobby is there to
    // act on it.
    client.socket.sendService({{"evt", "pctable"}});
    // Newcomers are seated at once.
    if (client.game.user.vipLevel == 0 && std::exchange(client.tables.autoPlayNow, false) &&
        screens.lobbyView)
        screens.lobbyView->onPlayNow();
}

void roomChosen(const json::Value&) {
    SocketZq::getInstance().subcribeRoom();
}

void stakes(const json::Value& message) {
    // Set before the data is read, so an empty list counts as received too.
    TableData::getInstance().stakeListReceived = true;
    auto& list = ConfigManager::getInstance().createTables;
    list.clear();
    const json::Document data = json::nested(message, "data");
    // "T" is read only for games played for points; in the others the type is 0, whatever the
    // message says.
    const bool typed = TableTerms::of(GameManager::getInstance().currentGameId).playedForPoints;
    for (const json::Value& stake : json::array(data))
        list.push_back(
            {json::gold(stake, "M"), json::integer(stake, "D"), typed ? json::integer(stake, "T") : 0});
}

// At a table the event brings the players who could be invited, elsewhere an invitation.
void invitation(const json::Value& message) {
    GameViewManager& screens = GameViewManager::getInstance();
    if (const auto table = screens.currentView) {
        // Closed before the data is looked at, so the wait for guests ends even when null data
        // means that no box is shown.
        ProgressUtil::close(Wait::Guests);
        if (json::member(message, "data").IsNull()) return;
        return table->showInviteBox(json::nested(message, "data"));
    }
    const LobbyScreen::Invitation invitation{json::text(message, "N"), json::gold(message, "AG"),
                                             json::text(message, "T"), json::integer(message, "TID"),
                                             json::gold(message, "AGU")};
    const GameManager& state = GameManager::getInstance();
    const auto lobby = screens.lobbyView;
    // Without a sender it is the late answer to a table that the player has left.
    if (lobby && state.screenState == GameManager::Lobby && state.settings.invite &&
        !lobby->isChangingName() && !invitation.from.empty() && invitation.tableId > 0)
        lobby->showInvite(invitation);
}

void reconnect(const json::Value& message) {
    // Only these servers bring a player back to his table.
    const int game = GameManager::getInstance().currentGameId;
    if (game != GameId::MauBinh && game != GameId::Chan) return;
    // "Cmd" brings the table's number as text, while the request sends it back as a number.
    const int table = StringUtil::stringToInt(json::text(message, "Cmd"));
    SocketZq::getInstance().sendService({{"evt", "reconnect"}, {"tableid", table}, {"gameid", game}});
}

void loggedOut(const json::Value&) {
    if (const auto hall = GameViewManager::getInstance().hallView) hall->connectAfterLogout();
}

// --- Chat.

// "ann#12": a sender with his VIP level. Some put one more character before the number.
MsgChat chatLine(const json::Value& message) {
    MsgChat line{.type = json::integer(message, "T"),
                 .name = json::text(message, "N"),
                 .text = json::text(message, "D")};
    // "ann#12" gives the name "ann" and the level 12; in "ann#v12" the "v" is dropped first. A
    // name without "#" is returned as it is, with the default level.
    const std::size_t mark = line.name.find('#');
    if (mark == std::string::npos) return line;
    std::string level = line.name.substr(mark + 1);
    if (!level.empty() && (level[0] < '0' || level[0] > '9')) level.erase(0, 1);
    line.vipLevel = json::level(json::Value(StringUtil::stringToInt(level)));
    // Cut only now, since the level had to be copied from behind the mark first.
    line.name.resize(mark);
    return line;
}

void chat(const json::Value& message) {
    GameManager& state = GameManager::getInstance();
    const MsgChat line = chatLine(message);
    // Stored on whatever screen the player is, so the line is not lost while the chat is closed;
    // only the refresh depends on the open window.
    state.addChatLine(line);
    if (state.screenState != GameManager::LobbyChat) return;
    if (const auto window = screen<LobbyChatScreen>(tags::chatOrFootball)) window->refreshChat(line.type);
}

// --- Notices.

void show(const std::string& notice) {
    if (!notice.empty()) SystemMessage::setData(notice, false);
}

void alert(const json::Value& message) {
    const int state = GameManager::getInstance().screenState;
    if (state != GameManager::Lobby && state != GameManager::Hall) return;
    std::string text = json::text(message, "data");
    if (text.empty()) return;
    // Removes tags one by one: "<b>Sale</b>" becomes "Sale</b>", then "Sale". Each pass shortens
    // the text, so the search may start from the front again. A "<" that no ">" follows ends the
    // loop and stays in the text.
    for (std::size_t from = text.find('<'); from != std::string::npos; from = text.find('<')) {
        const std::size_t to = text.find('>', from);
        if (to == std::string::npos) break;
        text.erase(from, to - from + 1);
    }
    SystemMessage::setData(text, false);
}

void saleStarts(const json::Value& message) {
    ConfigManager& config = ConfigManager::getInstance();
    GameViewManager& screens = GameViewManager::getInstance();
    config.isSale = true;
    config.saleText = json::text(message, "Cmd");
    const auto says = [&](const char* words) { return config.saleText.find(words) != std::string::npos; };
    // The offer needs one of the two percentages somewhere in the text, and both SMS and card
    // payment switched on. With "100%" in the text but no card payment, isSale is true and
    // saleFlag false.
    ConfigManager::getInstance().saleFlag = (says("50%") || says("100%")) && config.sms && config.card;
    if (config.gamenotification) SystemMessage::setData(config.saleText, true);
    if (const auto bar = screens.topBar()) bar->refreshSale();
}

void saleEnds(const json::Value&) {
    ConfigManager& config = ConfigManager::getInstance();
    config.isSale = config.saleFlag = false;
    // The notice is taken down by the text that saleStarts stored, so saleText must still hold it
    // here.
    SystemMessage::hide(config.saleText);
    if (const auto bar = GameViewManager::getInstance().topBar()) bar->refreshSale();
}

}  // namespace

void enterLobbyEvents(HandlerParseJson& events) {
    // Two names may lead to one handler.
    events.on({"2", "getLR"}, rooms);
    events.on({"selectR", "3"}, roomChosen);
    events.on({"pctable"}, stakes);
    events.on({"ivp"}, invitation);
    events.on({"reconnect"}, reconnect);
    events.on({"logout"}, loggedOut);
    events.on({"16"}, chat);
    events.on({"salert"}, alert);
    // Goes through show, which drops an empty notice.
    events.on({"100"}, [](const json::Value& message) { show(json::text(message, "Cmd")); });
    events.on({"SAON"}, saleStarts);
    events.on({"SAOFF"}, saleEnds);
}
