/*
 * Leads a guest from a game to a room and a table, and passes invitations on. selectGame sets
 * guest.game, which the stakes, the table search and the invitations then go by. A guest at a
 * table may ask who is free and invite one of them: another guest is sent an event, while a person
 * of the house is seated at once. list packs the rows that several features send.
 */
#include <algorithm>

#include "practice/Games.h"
#include "practice/House.h"
#include "practice/answers/Answers.h"

namespace practice {

namespace {

// --- From game to table.

void selectGame(Guest& guest, const json::Value& message) {
    const Game* const wanted = game(json::integer(message, "gameid"));
    // An unknown game, or one whose elsewhere differs from the guest's, also clears the choice
    // made before.
    guest.game =
        wanted && wanted->elsewhere == guest.elsewhere ? wanted->id : 0;  // others have no rooms here
    std::vector<json::Object> rooms;
    for (const Room& room : Lobby::rooms()) {
        // Without a game the list stays empty, and wanted, which may be null then, is not read
        // below.
        if (!guest.game) break;
        const auto tables = guest.lobby.tables(guest.game, room.id);
        std::size_t players = 0;
        for (const PracticeTable* table : tables) players += table->players.size();
        // The limits count each room's tables twice: with 10 tables and 4 seats, MaxTable is 20
        // and MaxPlay 80.
        rooms.push_back({{"Id", room.id},
                         {"Name", room.name},
                         {"MaxTable", 2 * room.tables},
                         {"CurPlay", players},
                         {"MaxPlay", 2 * room.tables * wanted->seats},
                         {"CurTable", tables.size()}});
    }
    guest.tell(list("2", rooms));
    guest.returnToSeat();
}

void selectRoom(Guest& guest, const json::Value& message) {
    // An id out of range goes to the nearest room, 0 to 1 for example, so guest.room stays between
    // 1 and the number of rooms.
    guest.room = std::clamp(json::integer(message, "id"), 1, static_cast<int>(Lobby::rooms().size()));
    guest.tell({{"evt", "selectR"}});
}

void stakes(Guest& guest, const json::Value&) {
    std::vector<json::Object> stakes;
    if (const Game* const open = game(guest.game)) {
        // T is 0 for a stake in gold, with D at 0 when the account can't play for it. Stakes in
        // points have T 1 and are open to everybody.
        for (const std::int64_t stake : open->stakes)
            stakes.push_back({{"M", stake}, {"D", guest.account().canPlayFor(stake) ? 1 : 0}, {"T", 0}});
        for (const int points : open->points) stakes.push_back({{"M", points}, {"D", 1}, {"T", 1}});
    }
    guest.tell(list("pctable", stakes));
}

void playNow(Guest& guest, const json::Value&) {
    guest.joinTable(guest.lobby.suggest(guest.game, guest.account()));
}

// --- Invitations.

void invite(Guest& guest, const Player& from, const PracticeTable& table) {
    guest.tell({{"evt", "ivp"},
                {"N", from.name()},
                {"AG", table.terms.stake},
                {"T", ""},
                {"TID", table.terms.id},
                {"AGU", stakesNeeded * table.terms.stake}});
}

bool isFree(const Guest& guest, int game) {
    return guest.game == game && !guest.player->table;
}

// Other guests come first; the house always has somebody to spare.
void whoIsFree(Guest& guest, const PracticeTable& table) {
    constexpr int shown = 8;
    std::vector<json::Object> free;
    const auto add = [&free](const Account& one) {
        free.push_back({{"Id", one.id}, {"N", one.name}, {"AG", one.gold}, {"V", one.vip}});
    };
    // The one who asks has a table himself, so isFree leaves him out.
    for (const Guest* other : guest.lobby.guests)
        if (isFree(*other, guest.game)) add(other->account());
    // Fills the list up to eight: 3 free guests bring 5 of the house, while 10 bring none and are
    // all shown. Persons are tried from the table's id upward, passing over those who already sit
    // there.
    for (int person = table.terms.id; static_cast<int>(free.size()) < shown; ++person)
        if (const auto one = housePerson(person, table.terms.stake); !table.seated(one->name)) add(*one);
    guest.tell(list("ivp", free));
}

void invitation(Guest& guest, const json::Value& message) {
    PracticeTable* const table = guest.player->table;
    if (!table) return;
    if (json::integer(message, "T") == 0) return whoIsFree(guest, *table);
    const int id = json::integer(message, "OID");
    // A free guest with this id comes before a person of the house; otherwise ids 1 to housePeople
    // stand for persons 0 to housePeople - 1.
    for (Guest* other : guest.lobby.guests)
        if (other->account().id == id && isFree(*other, guest.game))
            return invite(*other, *guest.player, *table);
    const bool full = static_cast<int>(table->players.size()) >= table->terms.seats;
    if (id >= 1 && id <= housePeople && !full) guest.lobby.seatHouse(id - 1, *table);
}

void logout(Guest& guest, const json::Value&) {
    // Told first, before logout ends his stay.
    guest.tell({{"evt", "logout"}});
    guest.logout();
}

}  // namespace

void enterLobbyAnswers(Answers& answers) {
    answers["selectG"] = selectGame;
    answers["selectR"] = selectRoom;
    answers["pctable"] = stakes;
    answers["searchT"] = playNow;
    answers["searchTRe"] = playNow;
    answers["ivp"] = invitation;
    answers["logout"] = logout;
}

void invite(Guest& guest) {
    const PracticeTable* const table = guest.lobby.suggest(guest.game, guest.account());
    // The first player at the table does the inviting, so an empty table invites nobody.
    if (table && !table->players.empty()) invite(guest, *table->players.front(), *table);
}

json::Object list(const char* event, const std::vector<json::Object>& entries) {
    return {{"evt", event}, {"data", json::Object::Part(entries).text()}};
}

}  // namespace practice
