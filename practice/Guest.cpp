/*
 * Speaks for one connected client: bytes become frames, frames become packets, and each packet
 * goes to the take for its type. Logging in sets player, on which nearly everything else here
 * relies, and logging out clears it. Tables and the other guests are reached through the lobby.
 * Requests in JSON come over the service channel and are answered by functions looked up by event
 * name, while moves go on to the lobby. pass drives what depends on time: pings, postponed calls
 * and invitations.
 */
#include "practice/Guest.h"

#include <algorithm>
#include <cstdlib>
#include <iostream>
#include <utility>

#include "practice/Games.h"
#include "practice/answers/Answers.h"

namespace practice {

namespace {

constexpr std::size_t longestFrame = 256 * 1024;  // no client has more to say at once
constexpr double pingPeriod = 5;                  // s
constexpr double invitationPeriod = 90;
constexpr int refused = 1;

const char* const refusedName = "denied";  // or session: so that a refusal can be seen

// Filled at the first request and then shared by all guests. A new group of answers has to be
// entered here, or its events end in the log as unanswered.
const Answers& answers() {
    static const Answers all = [] {
        Answers answers;
        enterAccountAnswers(answers);
        enterProfileAnswers(answers);
        enterBetAnswers(answers);
        enterBankAnswers(answers);
        enterChatAnswers(answers);
        enterVeloFootballAnswers(answers);
        enterLobbyAnswers(answers);
        enterMailAnswers(answers);
        enterRouletteAnswers(answers);
        enterPrizeAnswers(answers);
        enterStoreAnswers(answers);
        return answers;
    }();
    return all;
}

}  // namespace

void Guest::heard(std::string_view bytes) {
    // A frame may come in several pieces, or several in one piece; the framer keeps the unfinished
    // rest for the next call.
    framer_.feed(bytes);
    while (const auto frame = framer_.next()) {
        const auto packet = wire::decode(*frame);
        if (!packet) continue;
        // Before the login only a login request gets through, so the other take methods may use
        // player without asking. This is tested anew for each frame, as an earlier one in the same
        // piece may have logged him in.
        if (player || std::holds_alternative<LoginRequestPacket>(*packet))
            std::visit([this](const auto& kind) { take(kind); }, *packet);
    }
    if (framer_.broken() || framer_.waiting() > longestFrame) hangUp();
}

void Guest::pass(double seconds) {
    if ((sincePing_ += seconds) >= pingPeriod) {
        sincePing_ = 0;
        send(PingPacket{++pings_});
    }
    // The list is emptied first because a call may itself use later, which would change the vector
    // under the loop. What it adds waits for the next round. With rounds of 0.2 s, an errand for
    // 0.5 s is left with 0.3, then 0.1, and runs in the third.
    for (Errand& errand : std::exchange(errands_, {}))
        if ((errand.wait -= seconds) > 0)
            errands_.push_back(std::move(errand));
        else
            errand.call();
    const bool idle = player && !player->table && game;
    // The countdown stands still while he sits at a table or has no game chosen, and goes on from
    // there afterwards.
    if (idle && (untilInvitation_ -= seconds) <= 0) {
        untilInvitation_ = invitationPeriod;
        invite(*this);
    }
}

void Guest::later(double seconds, std::function<void()> call) {
    errands_.push_back({seconds, std::move(call)});
}

void Guest::tell(const json::Object& message) {
    // The text is copied into the function, since a courier may deliver it later, when the message
    // is gone.
    const auto deliver = [this, text = message.text()] { send(ServiceTransportPacket{.serviceData = text}); };
    lobby.courier ? lobby.courier(*this, message.text(), deliver) : deliver();
}

// --- Login.

void Guest::take(const LoginRequestPacket& packet) {
    const json::Document request = json::parse(packet.user);
    const json::Value& hostUserId = json::member(request, "UserIdZing");
    const bool isVelo = hostUserId.IsString();
    const std::string name =
        isVelo ? veloName(json::text(hostUserId)) : json::textOrNumber(request, "Username");
    // A host's player doesn't choose his name, so for him the password asks for the refusal. User
    // id "42" becomes the name "velo42".
    const bool denied = (isVelo ? packet.password : name) == refusedName;
    if (denied || !isName(name)) {
        const char* const reason =
            denied ? lobby.say({"Tài khoản này bị từ chối, hãy thử tên khác.",
                                "This account is refused, please try another name."})
                   : lobby.say({"Tên đăng nhập không hợp lệ.", "That is no valid user name."});
        // Refused before anything is changed: whoever was already logged in on this connection
        // stays so.
        return send(LoginResponsePacket{.status = refused, .code = refused, .message = reason});
    }
    // Also takes this guest off the lobby's list, so that logging in again under the same name
    // doesn't make him throw himself out below.
    logout();
    // A client that lost its connection comes back before the old one is noticed to be dead.
    for (Guest* other : std::vector<Guest*>(lobby.guests)) {
        // The loop runs over a copy, because logout removes the other guest from the real list.
        // Those on the list have a player, as logout takes them off before clearing it.
        if (other->player->name() != name) continue;
        other->send(
            ForcedLogoutPacket{.message = lobby.say({"Tài khoản của bạn vừa đăng nhập ở nơi khác.",
                                                     "Your account has just logged in somewhere else."})});
        other->logout();
        // Comes after the notice: once a visitor is leaving, nothing more is added to what he will
        // be sent.
        other->hangUp();
    }

    // "Reg" matters only for a name not seen before; an existing account keeps what it has.
    player = std::make_shared<Player>(
        Player{.account = lobby.accounts.of(name, json::integer(request, "Reg") == 1), .isHouse = false});
    // Looks up player when a message comes, not now, so it still names the right table after he
    // has moved or returned to a kept seat. Without a table the id is 0.
    player->hears = [this](const json::Object& message) {
        send(GameTransportPacket{player->table ? player->table->terms.id : 0, account().id, message.text()});
    };
    lobby.guests.push_back(this);
    send(LoginResponsePacket{.screenName = name, .playerId = account().id});
    password = packet.password;
    tellProfile(*this);
    offerWheel(*this);
}

void Guest::logout() {
    // Nothing to do for one who never logged in, or for a second call.
    if (!player) return;
    lobby.lose(player);
    // An errand left here would run later, with no player to work for.
    errands_.clear();
    std::erase(lobby.guests, this);
    player = nullptr;
}

// --- Tables.

void Guest::take(const LobbySubscribePacket& packet) {
    // The number behind the first slash: "lobby/7" gives 7. Without a slash, find gives npos, and
    // npos + 1 is 0, so the whole text is read. Text that doesn't begin with a number gives 0.
    const int asked = std::atoi(packet.address.substr(packet.address.find('/') + 1).c_str());
    TableSnapshotListPacket list;
    for (const PracticeTable* table : lobby.tables(game, asked)) {
        const Terms& terms = table->terms;
        TableSnapshotPacket snapshot{.tableId = terms.id,
                                     .address = packet.address,
                                     .name = terms.name,
                                     .capacity = static_cast<std::int16_t>(terms.seats),
                                     .seated = static_cast<std::int16_t>(table->players.size()),
                                     .params = {Param::integer("M", static_cast<std::int32_t>(terms.stake))}};
        if (terms.points > 0) snapshot.params.push_back(Param::integer("MF", terms.points));
        list.snapshots.push_back(std::move(snapshot));
    }
    send(list);
}

void Guest::take(const JoinRequestPacket& packet) {
    joinTable(lobby.table(packet.tableId));
}

void Guest::joinTable(PracticeTable* table) {
    // A null table is a permitted argument and simply gets the refusal, with 0 as its id. The test
    // for null must stay first, since the others look into the table.
    if (!table || table == player->table || table->terms.game != game || !Lobby::admits(*table, account()))
        return send(
            JoinResponsePacket{.tableId = table ? table->terms.id : 0, .status = refused, .code = refused});
    // Sent before he is seated: the number of players is then still without him, so with two at
    // the table he is told seat 2. Whatever seating sets off reaches the client after this answer.
    send(JoinResponsePacket{.tableId = table->terms.id,
                            .seat = static_cast<std::int8_t>(table->players.size())});
    lobby.seat(player, *table);
}

void Guest::returnToSeat() {
    const PlayerPtr kept = lobby.keptSeat(account());
    if (!kept || kept->table->terms.game != game) return;
    // The seat belongs to the Player of his earlier connection, so that one is taken up again and
    // the new one dropped. Its messages must go to this connection, hence hears is moved over
    // before player is replaced.
    kept->hears = std::move(player->hears);
    player = kept;
    send(JoinResponsePacket{.tableId = player->table->terms.id});
    lobby.bringBack(player);
}

void Guest::leaveTable() {
    // Read before leaving, which may take the table from him. Without one, the answer carries 0.
    const int table = player->table ? player->table->terms.id : 0;
    lobby.leave(player);
    send(LeaveResponsePacket{.tableId = table});
}

void Guest::take(const CreateTableRequestPacket& packet) {
    const Game* const wanted = practice::game(game);
    const std::int64_t stake = readIntParam(packet.params, "Mark");
    // Nobody gets more seats than the game has: 9 asked for a game of 4 gives 4. An unknown game
    // gives 0, and is refused with anything else below 2.
    const int seats = std::min<int>(packet.seats, wanted ? wanted->seats : 0);
    // The stake must be tested for itself, as any amount of gold would be enough for 0 or less. A
    // stake of 5000 takes 50'000 gold.
    if (seats < 2 || stake <= 0 || !account().canPlayFor(stake)) {
        send(CreateTableResponsePacket{.seq = packet.seq, .status = refused, .code = refused});
        return joinTable(nullptr);  // clients only heed this answer
    }
    PracticeTable& table = lobby.open({.game = game,
                                       .room = room,
                                       .name = account().name,
                                       .stake = stake,
                                       .seats = seats,
                                       .points = std::max(0, readIntParam(packet.params, "MarkFinish")),
                                       .options = packet.params,
                                       .openedByPlayer = true});
    send(CreateTableResponsePacket{.seq = packet.seq, .tableId = table.terms.id});
    // He takes his seat in the usual way, with the same tests and the same answer as anybody else.
    joinTable(&table);
}

// --- The two channels.

void Guest::take(const GameTransportPacket& packet) {
    ++movesHeard;
    lobby.message(player, packet.gameData.data);
}

void Guest::take(const ServiceTransportPacket& packet) {
    const json::Document message = json::parse(packet.serviceData.data);
    const std::string event = json::text(message, "evt");
    // An event without an answer is only logged; the client hears nothing, and the connection goes
    // on.
    if (const auto answer = answers().find(event); answer != answers().end())
        answer->second(*this, message);
    else
        std::clog << "practice portal: no answer to " << json::Object::Part(event).text() << std::endl;
}

}  // namespace practice
