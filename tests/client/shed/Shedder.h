/*
 * Turns the moves of a shedding game into server messages and reads the table's answer. The
 * constructor seats the players, so deal() can follow at once; plays() lets a second pass for the
 * cards to land, while passes() leaves time standing.
 */
#pragma once

#include "gui/shed/SheddingTable.h"
#include "support/TableClient.h"

using rules::Codes;

// Seated at a table where a hand is played off.
struct Shedder : TableClient {
    explicit Shedder(int gameId, const std::vector<Sitter>& sitters = {"A", "me", "B"},
                     const Options& options = {})
        : TableClient(gameId, options) {
        snapshot("stable", sitters);
    }
    void deal(const Codes& codes, const char* first = "") {
        hear({{"evt", "lc"}, {"Arr", codes}, {"NName", first}});
    }
    // The next player is named by the caller; no turn order is worked out here.
    void plays(const char* who, const Codes& codes, const char* next, int stakes = 0) {
        hear({{"evt", "dc"}, {"N", who}, {"Arr", codes}, {"NN", next}, {"MC", stakes}});
        stage.run(1);
    }
    void passes(const char* who, const char* next) { hear({{"evt", "cc"}, {"N", who}, {"NN", next}}); }

    const ShedPanel& panel() const { return table<SheddingTable>().panel(); }
    const Codes& selected() const { return table<SheddingTable>().ownHand().selected(); }
    bool onTurn(const char* name) const { return seatView(name).parts().ring->shown(); }
    // A beckoning button keeps changing its scale, so two looks 0.05 seconds apart differ. Each
    // call moves the clock.
    bool beckons(const std::shared_ptr<Button>& button) {
        const float before = button->scale();
        stage.run(0.05);
        return button->shown() && button->scale() != before;
    }
};
