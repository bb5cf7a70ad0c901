#pragma once

#include "practice/tables/SharedTable.h"
#include "rules/Cards.h"

namespace practice {

// Two cards each. When all have shown theirs ("opcard"), or after 15 s, each pair plays for one stake. Who
// leaves before that loses to all who stay.
class PayPockTable : public SharedTable {
public:
    explicit PayPockTable(Terms terms) : SharedTable(std::move(terms), {.seesOffThePoor = true}) {}

private:
    struct Hand {
        PlayerPtr player;
        rules::Codes cards;
        bool shown = false, gone = false;
        std::vector<json::Object> duels = {};  // "ArrF"
    };

    void start() override;
    void play(const PlayerPtr& from, const json::Value& message) override;
    void leftHand(const PlayerPtr& player) override;
    using SharedTable::describe;
    void describe(const Player& player, json::Object& seat, const Player& viewer) const override;

    void show(Hand& hand);
    void finishIfAllShown();
    void settle(Hand& loser, Hand& winner, std::int64_t amount);
    void finish();

    std::vector<Hand> hands_;
};

}  // namespace practice
