#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "rules/Cards.h"
#include "util/Json.h"

// What a hand has brought one player.
struct DummyResult {
    struct Bonus {
        int kind;
        std::optional<int> amount;
    };

    std::string name;
    std::int64_t won = 0, gold = 0;
    int place = 0;
    int points[3]{};            // for melds, for the cards left, for bonuses
    rules::Codes melded, left;  // the two rows of cards
    std::vector<Bonus> bonuses;

    static std::vector<DummyResult> readAll(const json::Value& finish);
};

// The results of up to four players, in the order of the list. It stands on its middle, takes every touch,
// and goes by itself after a while.
class DummyResultBoard : public Node {
public:
    void init(const std::vector<DummyResult>& results, const std::string& ownName);
};
