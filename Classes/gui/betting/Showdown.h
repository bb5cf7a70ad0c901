#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "rules/Cards.h"
#include "util/Json.h"

class BettingTable;
struct BetSeat;

// What "finish" says of those who sit at the table. It points to their seats, and is not to be kept.
struct Showdown {
    struct Result {
        BetSeat* seat;
        std::int64_t amount, gold;  // won or lost; his own afterwards
        rules::Codes cards;         // those he held
        rules::Codes common;        // those that count for him beside them
        bool folded;

        bool won() const { return amount > 0; }
    };

    std::vector<Result> results;
    bool foldedOut = false;  // all but one have folded

    static Showdown read(const BettingTable& table, const json::Value& finish);

    // --- What games show it with.
    // A plate on his seat, red unless he won, and the amount that rises from it.
    static void showPlate(const BettingTable& table, const Result& result, const std::string& text);
    static void showAmount(const BettingTable& table, const Result& result);
    // Large plates in the middle of the table, one below the other; the last stands on `foot`.
    static void showBanners(const BettingTable& table, const std::vector<std::string>& texts, Vec2 foot);
    // Unless any win counts, the last winner decides whether the player hears one.
    void playSound(const BettingTable& table, bool anyWin) const;
};
