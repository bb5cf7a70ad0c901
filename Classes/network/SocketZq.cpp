/*
 * Turns what the client wants to say into packets and passes what the server says to one handler.
 * Most requests become a JSON object with an "evt" that goes through sendService or sendDataGame;
 * these, like the requests with a packet class of their own, end in sendPacket, which encodes them
 * for the connection. In the other direction a timer takes one received frame per tick, decodes it
 * and calls the handler. Game, room, table and player are read from GameManager at the moment of
 * sending, so they have to be set before the call.
 */
#include "network/SocketZq.h"

#include <algorithm>
#include <limits>

#include "config/Deployment.h"
#include "engine/base/Log.h"
#include "engine/scene/Stage.h"
#include "network/TableData.h"
#include "state/GameId.h"
#include "state/GameManager.h"
#include "util/ProgressUtil.h"

namespace {

// "You are in": true only of the connection it came on. A profile says so, too.
bool letsIn(const Packet& packet) {
    if (const auto* login = std::get_if<LoginResponsePacket>(&packet)) return login->accepted();
    if (const auto* join = std::get_if<JoinResponsePacket>(&packet)) return join->accepted();
    // get_if gives null for any other kind, so a packet that is none of these three never counts
    // as letting in.
    const auto* service = std::get_if<ServiceTransportPacket>(&packet);
    return service && json::text(json::parse(service->serviceData.data), "evt") == "0";
}

int currentGame() {
    return GameManager::getInstance().currentGameId;
}

// Read anew at each call: unsubcribeRoom names the room that was subscribed to only while
// roomNumber hasn't changed in between.
std::string roomAddress() {
    return "0/" + std::to_string(GameManager::getInstance().roomNumber);
}

// Marks the search before the request goes out. Once asked is set, SeatSearch::isFor compares
// games instead of accepting every seat.
void askForSeat(bool anyWillDo) {
    TableData& tables = TableData::getInstance();
    tables.search.asked = true;
    tables.playNow = anyWillDo;
    ProgressUtil::show(Wait::Seat);
}

// Gold is wider than the numbers in table parameters.
std::int32_t clamped(std::int64_t amount) {
    // 3,000,000,000 goes out as 2,147,483,647 instead of wrapping to a negative number.
    return static_cast<std::int32_t>(
        std::min<std::int64_t>(amount, std::numeric_limits<std::int32_t>::max()));
}

}  // namespace

// The timer's callback uses the handler and the connection. tick_ is declared last, so both exist
// before it starts and it is destroyed before them.
SocketZq::SocketZq(Handler handler)
    : handler_(std::move(handler)),
      tick_(Stage::current().every(0.1, [this] { dispatchResponseCallbacks(); })) {}

void SocketZq::connect(const std::string& host, int port) {
    logs::info("connect to ip : ", host, " , port : ", port);
    // The whole string has to match; a host without an entry is used as given.
    const auto name = hostNames.find(host);
    const std::string& address = name == hostNames.end() ? host : name->second;
    logs::info("After: connect to ip : ", address);
    connection_.open(address, port);
}

void SocketZq::sendPacket(const Packet& packet, Late late) {
    // A login takes its own way into the connection, and late has no effect on it.
    if (std::holds_alternative<LoginRequestPacket>(packet))
        connection_.sendLogin(wire::encode(packet));
    else
        connection_.send(wire::encode(packet), late);
    logs::debug("sendPacket classId ", wire::classId(packet));
}

// Handles at most one frame per call; one that can't be decoded uses up its turn as well.
void SocketZq::dispatchResponseCallbacks() {
    const auto received = connection_.receive();
    if (!received) return;
    const auto packet = wire::decode(received->frame);
    if (!packet) {
        logs::warning("OBJECT NULL");
    } else if (received->connection != connection_.openNumber() && letsIn(*packet)) {
        // Only the answers that let in are dropped. An accepted login from connection 3, handled
        // while 4 is open, would pass for a login on 4; other late packets still reach the
        // handler.
        logs::info("an answer of a connection that is gone: ", wire::classId(*packet));
    } else {
        handler_(*packet);
    }
}

void SocketZq::sendService(const json::Object& message, Late late) {
    sendPacket(ServiceTransportPacket{.serviceData = message.text()}, late);
}

void SocketZq::sendDataGame(const json::Object& message) {
    GameManager& state = GameManager::getInstance();
    sendPacket(GameTransportPacket{state.tableId, state.user.id, message.text()}, Late::Dropped);
    // sendPacket reports nothing back, so the log holds what was handed over, not what arrived.
    state.sentLog.add(message.text());
}

void SocketZq::sendLogin(const Account& account, bool creates) {
    // Calling an empty std::function throws, hence the test. This hook runs before the packet is
    // built, onReady after its message was handed over.
    if (onLogin) onLogin();
    sendPacket(loginRequest(account, currentGame(), GameManager::getInstance().deviceId,
                            Deployment::getInstance().signature, creates));
}

void SocketZq::sendLogout() {
    sendService({{"evt", "logout"}});
}
void SocketZq::sendUAG() {
    sendService({{"evt", "uag"}});
}
void SocketZq::getMails(int type) {
    sendService({{"evt", "15"}, {"T", type}, {"P", 0}});
}
void SocketZq::sendInvitesTo(const std::string& friends) {
    sendService({{"evt", "inviteF"}, {"data", friends}});
}
void SocketZq::validateIAPReceipt(const std::string& receipt) {
    sendService({{"evt", "iap_ios"}, {"receipt_encoded64", receipt}});
}

// The counter lets SeatSearch tell answers apart. After two quick choices it is 2: the first
// answer to reach rooms() leaves 1 and changes nothing else, the second brings it to 0 and sets
// gameAnswered.
void SocketZq::sendSelectGame(int gameId) {
    GameManager::getInstance().currentGameId = gameId;
    ++TableData::getInstance().search.choicesToAnswer;
    sendService({{"evt", "selectG"}, {"gameid", gameId}});
}

// Leaves GameManager's roomNumber alone, though subcribeRoom builds its address from it; the
// caller has to keep the two in step.
void SocketZq::sendSelecR(int room) {
    TableData::getInstance().roomChosen = true;
    sendService({{"evt", "selectR"}, {"gameid", currentGame()}, {"id", room}});
}

void SocketZq::subcribeRoom() {
    logs::info("subcribeRoom lobbyAddress : ", roomAddress());
    sendPacket(LobbySubscribePacket{0, currentGame(), roomAddress()});
}

void SocketZq::unsubcribeRoom() {
    sendPacket(LobbyUnsubscribePacket{0, currentGame(), roomAddress()});
}

void SocketZq::searchTable() {
    askForSeat(true);
    sendService({{"gameid", GameManager::getInstance().user.id}, {"evt", "searchT"}}, Late::Dropped);
}

// Continues the search that searchTable began, so its marks in TableData are left as they are.
void SocketZq::searchTableAgain() {
    sendService({{"gameid", GameManager::getInstance().user.id}, {"evt", "searchTRe"}}, Late::Dropped);
}

void SocketZq::sendJoinTable(int tableId) {
    askForSeat(false);
    logs::info("login table ID ", tableId);
    sendPacket(JoinRequestPacket{tableId}, Late::Dropped);
}

void SocketZq::sendCreateGame(std::int64_t stake, int players, const TableOptions& options) {
    askForSeat(false);
    unsubcribeRoom();
    const int game = currentGame();
    // seats has 8 bits, so players must not exceed 127.
    CreateTableRequestPacket request{.gameId = game, .seats = static_cast<std::int8_t>(players)};
    // The product is formed in 64 bits and then clamped: a stake of 500 gives an "AG" of 5000, one
    // of 300,000,000 gives 2,147,483,647.
    request.params = {Param::integer("gameId", game),
                      Param::text("Name", "nhao` zo^"),
                      Param::integer("Mark", clamped(stake)),
                      Param::integer("AG", clamped(10 * stake)),
                      Param::integer("Vip", 0),
                      Param::integer("Player", players)};
    const auto add = [&request](const char* name, std::int64_t choice) {
        request.params.push_back(Param::integer(name, clamped(choice)));
    };
    // Options that the game doesn't offer are left out, not sent as 0. With one mode, no switches
    // and no points, only the six parameters above go out.
    const TableTerms& terms = TableTerms::of(game);
    if (terms.modes != TableTerms::OneMode || terms.hasSwitches) add("Type", options.type);
    if (terms.playedForPoints) add("MarkFinish", options.points);
    if (terms.hasSwitches) {
        add("Guide", options.guide);
        add("Fail", options.fail);
    }
    sendPacket(request, Late::Dropped);
}

void SocketZq::backGameClick() {
    sendPacket(LeaveRequestPacket{GameManager::getInstance().tableId});
}

void SocketZq::sendChat(const std::string& sender, const std::string& text) {
    sendDataGame({{"evt", "chattable"}, {"Name", sender}, {"NName", ""}, {"Data", text}, {"T", ""}});
}

void SocketZq::sendReadyGame() {
    sendDataGame({{"evt", "rtable"}});
    if (onReady) onReady();
}

void SocketZq::sendStartGame() {
    sendDataGame({{"evt", "sgame"}});
}
void SocketZq::sendCancelBet() {
    sendDataGame({{"evt", "unbet"}, {"N", 0}});
}
void SocketZq::sendReBet() {
    sendDataGame({{"evt", "sellbet"}, {"N", 0}});
}
void SocketZq::sendX2Bet() {
    sendDataGame({{"evt", "buybet"}, {"N", 0}});
}
