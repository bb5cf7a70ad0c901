/*
 * Keeps the tables and who sits at them, and moves their time on. Asking for a game's tables lays
 * them first, with house players on some of the seats. Seating runs through seat() and leave(),
 * which keep a player's table pointer and the table's list of players in step. A player whose
 * connection breaks goes through lose() and may wait in away_ until bringBack() or leave(). pass()
 * tells guests of paid bets, makes small talk and ticks the tables that are in use.
 */
#include "practice/Lobby.h"

#include <algorithm>

#include "practice/Games.h"
#include "practice/Guest.h"
#include "practice/House.h"
#include "practice/answers/Answers.h"

namespace practice {

const std::vector<Room>& Lobby::rooms() {
    static const std::vector<Room> rooms{
        {1, "Bình dân", 50}, {2, "Trung cấp", 24}, {3, "Cao cấp", 12}, {4, "Đại gia", 6}};
    return rooms;
}

// --- Tables.

std::vector<PracticeTable*> Lobby::tables(int game, int room) {
    lay(game);
    std::vector<PracticeTable*> found;
    for (const auto& [id, table] : tables_)
        if (table->terms.game == game && table->terms.room == room) found.push_back(table.get());
    return found;
}

PracticeTable* Lobby::table(int id) const {
    const auto found = tables_.find(id);
    return found == tables_.end() ? nullptr : found->second.get();
}

PracticeTable* Lobby::suggest(int game, const Account& player) {
    PracticeTable* best = nullptr;
    // Only a strictly fuller table replaces best, so among equals the lowest room wins, then the
    // lowest table number.
    for (const Room& room : rooms())
        for (PracticeTable* table : tables(game, room.id))
            if (admits(*table, player) && (!best || table->players.size() > best->players.size()))
                best = table;
    return best;
}

PracticeTable& Lobby::open(Terms terms, Opener opener) {
    // Numbers start at 101 and follow the order of opening, so a table's seed depends on that
    // order too: with seed_ 1 the first gets 1 + 7919 * 101 = 799820. Without an opener,
    // terms.game must be a known game.
    const int id = terms.id = ++lastTable_;
    terms.seed = seed_ + 7919U * static_cast<unsigned>(id);
    terms.say = say;
    if (!opener) opener = game(terms.game)->open;
    return *(tables_[id] = opener(std::move(terms)));
}

// Stakes rise from room to room, and there is every fill from empty to full.
void Lobby::lay(int id) {
    const Game* const game = practice::game(id);
    if (!game || std::find(laid_.begin(), laid_.end(), id) != laid_.end()) return;
    laid_.push_back(id);
    // Each room spans about a quarter of the stakes and shares its border with the next. Nine
    // stakes give 8 steps and the ranges 0-2, 2-4, 4-6 and 6-8, which i walks through in turn. A
    // game needs at least one stake.
    const int steps = static_cast<int>(game->stakes.size()) - 1;
    for (const Room& room : rooms()) {
        const int lowest = (room.id - 1) * steps / 4;
        const int highest = room.id * steps / 4;
        for (int i = 0; i < room.tables; ++i) {
            const auto stake = static_cast<std::size_t>(lowest + i % (highest - lowest + 1));
            PracticeTable& table =
                open({.game = id,
                      .room = room.id,
                      .name = room.name,
                      .stake = game->stakes[stake],
                      .seats = game->seats,
                      .points = game->points.empty() ? 0 : game->points[static_cast<std::size_t>(i) % 3]});
            // With four seats, room 1 starts with 1, 3, 0, 2 and 4 people, then repeats. The
            // numbers at one table are consecutive, so no name comes twice there while it has at
            // most 48 seats; seat() would send off the earlier namesake.
            for (int seated = (7 * i + room.id) % (game->seats + 1); seated > 0; --seated)
                seatHouse(5 * i + seated, table);
        }
    }
}

// --- Who sits where.

bool Lobby::admits(const PracticeTable& table, const Account& player) {
    return static_cast<int>(table.players.size()) < table.terms.seats && player.canPlayFor(table.terms.stake);
}

void Lobby::seat(const PlayerPtr& player, PracticeTable& table) {
    leave(player);
    if (const PlayerPtr kept = keptSeat(*player->account)) leave(kept);  // nobody sits at two tables
    // Tables know players by their name alone: one of the house gives way to a guest who is called the same.
    if (const PlayerPtr namesake = table.seated(player->name())) leave(namesake);
    // The player knows his table and is on its list before joined() is told of him.
    player->table = &table;
    table.players.push_back(player);
    table.joined(player);
}

void Lobby::seatHouse(int person, PracticeTable& table) {
    seat(std::make_shared<Player>(Player{housePerson(person, table.terms.stake)}), table);
}

void Lobby::leave(const PlayerPtr& player) {
    PracticeTable* const table = player->table;
    if (!table) return;
    // He is off all three lists when left() runs, but still has his table pointer.
    std::erase(table->players, player);
    std::erase(table->dismissed, player);
    std::erase(away_, player);
    table->left(player);
    player->table = nullptr;
    // A player's own table goes with the last guest.
    const std::vector<PlayerPtr>& others = table->players;
    const auto isHouse = [](const PlayerPtr& one) { return one->isHouse; };
    // all_of is also true of an empty list, so a player's table closes when nobody at all is left.
    if (!table->terms.openedByPlayer || !std::all_of(others.begin(), others.end(), isHouse)) return;
    // Players are shared and may outlive the table, so their pointers to it are cleared first.
    for (const PlayerPtr& other : others) other->table = nullptr;
    tables_.erase(table->terms.id);
}

void Lobby::lose(const PlayerPtr& player) {
    player->hears = nullptr;
    if (!player->table || !player->table->keepsSeatOf(*player)) return leave(player);
    player->away = true;
    away_.push_back(player);
}

PlayerPtr Lobby::keptSeat(const Account& account) const {
    // Everyone in away_ still has a table, because leave() strikes him off before it clears the
    // pointer. Accounts are compared by address, and the table is asked again since it may keep
    // the seat no longer.
    for (const PlayerPtr& player : away_)
        if (player->account.get() == &account && player->table->keepsSeatOf(*player)) return player;
    return nullptr;
}

void Lobby::bringBack(const PlayerPtr& player) {
    std::erase(away_, player);
    player->away = false;
    player->table->cameBack(player);
}

void Lobby::message(const PlayerPtr& from, const std::string& text) {
    PracticeTable* const table = from->table;
    const json::Document message = json::parse(text);
    if (!table || !message.IsObject()) return;
    table->message(from, message);
    seeOff(*table);
}

void Lobby::seeOff(PracticeTable& table) {
    // The list is taken out of the table first: leave() erases from table.dismissed, which would
    // upset a loop over it, and may even close the table.
    for (const PlayerPtr& player : std::exchange(table.dismissed, {})) {
        const auto guest = std::find_if(guests.begin(), guests.end(),
                                        [&player](const Guest* one) { return one->player == player; });
        if (guest != guests.end())
            (*guest)->leaveTable();
        else
            leave(player);
    }
}

void Lobby::pass(double seconds) {
    for (const auto& paid : {lottery.pass(seconds), bookmaker.pass(seconds)})
        for (Guest* guest : guests)
            if (std::ranges::count(paid, guest->player->account) > 0) tellGold(*guest);

    constexpr double smallTalkPeriod = 40;
    if ((untilSmallTalk_ -= seconds) <= 0) {
        // Set afresh and not added to, so one long step brings one round of small talk and not
        // several.
        untilSmallTalk_ = smallTalkPeriod;
        smallTalk(*this, smallTalks_++);
    }

    // Numbers are collected, not pointers, because a tick or seeOff() can close a table that is
    // still to come. Sorting brings duplicates together, so a table with three guests and a
    // running hand is ticked once. Tables with neither stand still.
    std::vector<int> busy;
    for (const Guest* guest : guests)
        if (guest->player->table) busy.push_back(guest->player->table->terms.id);
    for (const auto& [id, table] : tables_)
        if (table->handRuns) busy.push_back(id);  // also when the last guest's line broke
    std::sort(busy.begin(), busy.end());
    busy.erase(std::unique(busy.begin(), busy.end()), busy.end());
    for (const int id : busy) {
        PracticeTable* const open = table(id);
        if (!open) continue;
        open->tick(seconds);
        seeOff(*open);
    }
}

}  // namespace practice
