#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "practice/Accounts.h"
#include "practice/bets/Bookmaker.h"
#include "practice/bets/Lottery.h"
#include "practice/tables/PracticeTable.h"

namespace practice {

class Guest;

// A tier of a game's tables, by what is played for.
struct Room {
    int id = 0;
    const char* name = "";
    int tables = 0;  // that are there from the start
};

// Everybody who is logged in, and all the tables of all games. Both game servers lead here.
class Lobby {
public:
    static const std::vector<Room>& rooms();

    explicit Lobby(unsigned seed, Speech speech = {}) : say(speech), seed_(seed) {}

    const Speech say;
    Accounts accounts{say};
    std::vector<Guest*> guests;
    // Takes what is told on the service channel, if there is one: a test may lose it, double it or be late.
    std::function<void(Guest& to, const std::string& message, std::function<void()> deliver)> courier;
    Lottery lottery;
    Bookmaker bookmaker;

    // The tables of a room; they are laid when the game is first asked for.
    std::vector<PracticeTable*> tables(int game, int room);
    PracticeTable* table(int id) const;  // null when there is none
    PracticeTable* suggest(int game,
                           const Account& player);  // where he could sit down at once; null: nowhere
    PracticeTable& open(Terms terms, Opener opener = nullptr);  // without one: the table of its game

    static bool admits(const PracticeTable& table, const Account& player);
    void seat(const PlayerPtr& player, PracticeTable& table);
    void seatHouse(int person, PracticeTable& table);
    void leave(const PlayerPtr& player);  // nothing when he sits nowhere
    void lose(const PlayerPtr& player);  // his connection is gone: he leaves, unless the table keeps his seat
    PlayerPtr keptSeat(const Account& account) const;  // null when none waits for him
    void bringBack(const PlayerPtr& player);           // to his kept seat
    void message(const PlayerPtr& from, const std::string& text);

    void pass(double seconds);

private:
    void lay(int game);
    void seeOff(PracticeTable& table);

    std::map<int, std::unique_ptr<PracticeTable>> tables_;  // by their number
    std::vector<int> laid_;                                 // games
    std::vector<PlayerPtr> away_;                           // whose seats are kept
    int lastTable_ = 100;
    const unsigned seed_;
    double untilSmallTalk_ = 20;  // s
    int smallTalks_ = 0;
};

}  // namespace practice
