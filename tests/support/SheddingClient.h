/*
 * Turns the moves of a card game into the server's messages and reads back what the table makes of
 * them. The constructor seats the players, so the names given to deal(), plays() and passes()
 * should be among the sitters, with "me" as the client's own player.
 */
#pragma once

#include <set>

#include "gui/shed/SheddingTable.h"
#include "support/TableClient.h"

using rules::Codes;

inline const Codes thirteenCards{52, 1, 2, 3, 17, 18, 19, 33, 34, 35, 10, 11, 12};

// Seated at a table where a hand is played off.
struct SheddingClient : TableClient {
    explicit SheddingClient(int gameId, const std::vector<Sitter>& sitters = {"A", "me", "B"},
                            const Options& options = {})
        : TableClient(gameId, options) {
        snapshot("stable", sitters);
    }
    void deal(const Codes& codes, const char* first = "") {
        hear({{"evt", "lc"}, {"Arr", codes}, {"NName", first}});
    }
    void plays(const char* who, const Codes& codes, const char* next, int stakes = 0) {
        hear({{"evt", "dc"}, {"N", who}, {"Arr", codes}, {"NN", next}, {"MC", stakes}});
        // Lets a second pass after the move; passes() doesn't, so a test must run the stage itself
        // if it needs time there.
        stage.run(1);
    }
    void passes(const char* who, const char* next) { hear({{"evt", "cc"}, {"N", who}, {"NN", next}}); }

    const ShedPanel& panel() const { return table<SheddingTable>().panel(); }
    const Codes& raised() const { return table<SheddingTable>().ownHand().raised(); }
    bool onTurn(const char* name) const { return seatView(name).parts().ring->shown(); }
    bool beckons(const std::shared_ptr<Button>& button) {
        // A beckoning button changes its scale within 0.05 s, and the stage's clock moves on by
        // that much.
        const float before = button->scale();
        stage.run(0.05);
        return button->shown() && button->scale() != before;
    }
};

// What holds after every message of a replay.
inline void cardsAddUp(TableClient& client) {
    const auto& table = client.table<SheddingTable>();
    const rules::Codes held = table.ownHand().codes();
    // A set drops duplicates: codes 5, 5, 9 would give 2 against 3.
    EXPECT_EQ(std::set(held.begin(), held.end()).size(), held.size());
    for (const ShedSeat* seat : table.seats<ShedSeat>()) EXPECT_GE(seat->held, 0) << seat->name();
}
