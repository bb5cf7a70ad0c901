#pragma once

#include "practice/tables/SharedTable.h"
#include "rules/Rows.h"

namespace practice {

// Thirteen cards each ("lc"), to be handed in as three rows ("fsc") and perhaps taken back ("ufsc"). When all
// have handed in, or the time is up, every hand is set against every other. Who leaves has fouled.
class MauBinhTable : public SharedTable {
public:
    explicit MauBinhTable(Terms terms) : SharedTable(std::move(terms), {.pause = 15, .keepsSeats = true}) {}

private:
    struct Hand : rules::RowsHand {
        PlayerPtr player;
        bool handedIn = false;
        bool gone = false;  // he has left, and paid
    };

    void start() override;
    void play(const PlayerPtr& from, const json::Value& message) override;
    void leftHand(const PlayerPtr& player) override;
    void describe(const Player& player, json::Object& seat, const Player& viewer) const override;
    int valueOfT() const override;

    void playForTheHouse(Hand& hand);
    void setHandedIn(Hand& hand, bool handedIn);
    void finishIfAllAreDone();
    void finish();
    void settle(const Hand& one, const Hand& other);

    std::vector<Hand> hands_;
    double dealtAt_ = 0;
};

}  // namespace practice
