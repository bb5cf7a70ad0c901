/*
 * Plays the server and one player against a dice table: messages go in as JSON, touches go to
 * fields and buttons, and what the table shows is read back as plain values. DicePlayer keeps only
 * a reference to a TableClient and no state of its own, so one can be made on the spot, as the
 * last two helpers do. DiceClient joins it with the client itself and starts from a small table
 * where "me" already sits. The calls that act return only the messages sent for that act.
 */
#pragma once

#include <map>

#include "gui/dice/DiceTable.h"
#include "support/TableClient.h"

using Amounts = std::map<int, std::string>;  // by field: "total", or "total/own"

// "me" at a table of XocDia or Hilo.
struct DicePlayer {
    TableClient& client;

    const DiceTable& table() const { return client.table<DiceTable>(); }
    const ChipPanel& panel() const { return table().panel(); }

    // --- What the server says.
    void starts() { client.hear({{"evt", "startgame"}}); }
    void bets(const std::string& name, const std::string& fields, const std::string& amounts) {
        client.hear({{"evt", "bet"}, {"N", name}, {"Num", fields}, {"M", amounts}});
    }
    void cancels(const char* name) { client.hear({{"evt", "unbet"}, {"N", name}}); }
    void banks(const char* name) { client.hear({{"evt", "dealer"}, {"data", name}}); }
    // With the outcome as either game tells it.
    void finishes(const std::vector<json::Object>& rows = {}, int result = 1,
                  std::array<int, 3> dice = {4, 4, 5}) {
        // The rows are turned into text first, so "data" holds a JSON list inside a string, not a
        // nested list.
        client.hear({{"evt", "finish"},
                     {"result", result},
                     {"dice1", dice[0]},
                     {"dice2", dice[1]},
                     {"dice3", dice[2]},
                     {"data", json::Object::Part(rows).text()}});
    }
    static json::Object row(const char* name, int amount, int gold) {
        return {{"N", name}, {"M", amount}, {"AG", gold}};
    }
    // Moves in steps of at most a quarter second: wait(1) makes three steps of 0.25 and runs the
    // last 0.25.
    void wait(double seconds) {
        for (; seconds > 0.25; seconds -= 0.25) client.stage.step(0.25);
        client.stage.run(seconds);
    }

    // --- What he does, and what is sent for it.
    Texts touches(int field) {
        // The messages of earlier acts are dropped first, or they would be returned with those of
        // this touch.
        client.sent();
        client.stage.touch(table().fields().box(field).middle());
        return client.sent();
    }
    Texts presses(const std::shared_ptr<Button>& button) {
        client.sent();
        client.tap(button);
        return client.sent();
    }

    // --- What he sees.
    std::int64_t gold(const char* name = "me") const { return client.seatView(name).getMoney(); }
    const std::vector<std::shared_ptr<Node>>& chips() const { return table().fields().chips().children(); }
    Amounts amounts() const {
        Amounts shown;
        const BetFields& fields = table().fields();
        // Fields count from 1, and the first number that the table lacks ends the loop.
        for (int field = 1; fields.has(field); ++field) {
            const std::string& own = fields.own(field);
            // A total of "2000" with "500" of his own reads "2000/500"; without his own it is
            // "2000", and a field with neither is left out.
            const std::string text = fields.total(field) + (own.empty() ? "" : '/' + own);
            if (!text.empty()) shown[field] = text;
        }
        return shown;
    }
};

struct DiceClient : TableClient, DicePlayer {
    using DicePlayer::table;

    // TableClient is the first base, so it is complete when DicePlayer binds to it. What the
    // snapshot caused to be sent is dropped at the end.
    explicit DiceClient(int gameId, int gold = 150'000, const json::Object& more = {})
        : TableClient(gameId), DicePlayer{.client = *this} {
        snapshot("stable", {"A", {"me", {{"AG", gold}}}, "B"}, more);
        sent();
    }
};

// In a bet that is sent, N holds the fields; in one that is heard, N is the player and Num the
// fields.
inline std::string betOf(const std::string& amounts, const std::string& fields) {
    return json::Object{{"evt", "bet"}, {"M", amounts}, {"N", fields}}.text();
}

template <class Kind>
std::vector<const Kind*> allIn(const Node& node) {
    // The node itself is not tested, only what lies below it, each parent before its children. The
    // pointers own nothing and last only as long as the tree.
    std::vector<const Kind*> found;
    for (const auto& child : node.children()) {
        if (const auto* one = dynamic_cast<const Kind*>(child.get())) found.push_back(one);
        for (const Kind* below : allIn<Kind>(*child)) found.push_back(below);
    }
    return found;
}

inline void fullTable(TableClient& client, const std::string& history) {
    const Sitter me{"me", {{"AG", 150'000}}};
    client.snapshot("stable",
                    {"lan_anh",
                     "minhtuan",
                     me,
                     "thuha90",
                     "quocbao",
                     "hoàng_nam",
                     "ngoc.mai",
                     "tiendat",
                     {"phuongthao", {{"D", 1}}}},
                    {{"S", 1}, {"T", 20}, {"H", history}});
    DicePlayer player{client};
    // Three players bet on each field, 2000 on odd ones and 1250 on even ones, so field 1 gets
    // 6000 in all and field 2 gets 3750.
    for (int field = 1; player.table().fields().has(field); ++field)
        for (const char* name : {"me", "lan_anh", "tiendat"})
            player.bets(name, std::to_string(field), field % 2 ? "2000" : "1250");
    SystemPopup::remove();
    player.wait(1);
}

// --- For the replay.

inline void betsAreSound(TableClient& client) {
    const auto& table = client.table<DiceTable>();
    for (const DiceSeat* seat : table.seats<DiceSeat>())
        for (const auto [field, amount] : seat->bets) {
            EXPECT_TRUE(table.fields().has(field));
            EXPECT_GT(amount, 0);
        }
}

inline std::string felt(TableClient& client) {
    return testing::PrintToString(DicePlayer{client}.amounts());
}
