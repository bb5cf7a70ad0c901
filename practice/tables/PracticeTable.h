#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "network/wire/Packets.h"
#include "practice/Accounts.h"
#include "practice/Speech.h"
#include "util/Json.h"

namespace practice {

class PracticeTable;

// Who sits at a table: a guest, or one of the house, for whom the table itself has to play.
struct Player {
    std::shared_ptr<Account> account;
    std::function<void(const json::Object&)> hears =
        {};  // what is said at his table; the house needs no ears
    bool isHouse = true;
    PracticeTable* table = nullptr;

    // As long as he sits there.
    bool ready = false;
    bool watching = false;  // he came during a hand
    bool away = false;      // he has lost his connection, and his seat is kept

    const std::string& name() const { return account->name; }
    void tell(const json::Object& message) const {
        if (hears) hears(message);
    }
};
using PlayerPtr = std::shared_ptr<Player>;

// What the lobby shows of a table. `options` are those of the player who opened it, as his client sent them.
struct Terms {
    int id = 0;
    int game = 0;
    int room = 1;
    std::string name;
    std::int64_t stake = 0;
    int seats = 0;
    int points = 0;  // to win, in games that are played for points
    std::vector<Param> options = {};
    bool openedByPlayer = false;
    unsigned seed = 1;  // of all chance at the table
    Speech say = {};
};

// A table of the portal. The lobby seats players and takes them away again; all that happens between them is
// the table's. A game joins the portal by deriving from SharedTable, or from this, and by its row in
// Games.cpp.
class PracticeTable {
public:
    explicit PracticeTable(Terms terms) : terms(std::move(terms)) {}
    virtual ~PracticeTable() = default;

    virtual void joined(const PlayerPtr& player) = 0;  // he is the last of `players`
    virtual void left(const PlayerPtr& player) = 0;    // he is none of `players` any more, but still hears
    virtual bool keepsSeatOf(const Player& player) const = 0;  // if he lost his connection just now
    virtual void cameBack(const PlayerPtr& player) = 0;        // to the seat that was kept
    virtual void message(const PlayerPtr& from, const json::Value& message) = 0;  // on the table's channel
    virtual void tick(double seconds) = 0;  // while a guest sits there or a hand runs

    PlayerPtr seated(const std::string& name) const {  // null when he isn't there
        for (const PlayerPtr& player : players)
            if (player->name() == name) return player;
        return nullptr;
    }

    Terms terms;
    bool handRuns = false;
    int handsPlayed = 0;
    std::vector<PlayerPtr> players;    // in the order they came
    std::vector<PlayerPtr> dismissed;  // whom the table sends away; the lobby sees them off
    std::vector<int> stacked;  // the cards on top of the next deck, for hands that chance seldom deals

protected:
    void tellAll(const json::Object& message) const {
        for (const PlayerPtr& player : players) player->tell(message);
    }
};

using Opener = std::unique_ptr<PracticeTable> (*)(Terms terms);

}  // namespace practice
