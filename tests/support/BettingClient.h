/*
 * Test helpers for tables where players bet. Dealer turns calls into the messages a server sends,
 * and BettingClient joins it to a client with methods that read the seats and the panel. Dealer
 * can also be put beside another TableClient, as lookAtThreeCards does. Messages work on a table
 * that is already there, so a snapshot comes first. raisesWithinHisGold plays the raise buttons
 * and checks what was sent.
 */
#pragma once

#include <cstring>

#include "gui/betting/BettingTable.h"
#include "support/CardsInSight.h"

namespace betting_test {

using rules::Choice;
using rules::Codes;

inline const Texts fold{R"({"evt":"bd"})"}, callIt{R"({"evt":"bt"})"};

inline Sitter withGold(const char* name, int gold) {
    return {name, {{"AG", gold}}};
}

// Gold is 100'000 plus the amount, so it fits players who began with 100'000; a loss is a negative
// amount.
inline json::Object result(const char* name, int amount, const Codes& cards = {}, const Codes& common = {}) {
    return {{"N", name}, {"M", amount}, {"AG", 100'000 + amount}, {"ArrCard", cards}, {"ArrWin", common}};
}

// What the server says at these tables.
struct Dealer {
    // A reference, so the client must outlive the Dealer. It also lets the const methods below
    // change the client.
    TableClient& client;

    // The cards travel as text holding a list, not as a JSON array, which is why they are written
    // "[13,1]".
    void deal(const char* dealer, const char* cards = "[13,1]") const {
        client.hear({{"evt", "lc"}, {"Arr", cards}, {"Dealer", dealer}});
    }
    void opens(const char* first) const { client.hear({{"evt", "sbm"}, {"Name", first}}); }
    // N has bet and NN is next to move. Here AG carries the total of the bet, while in result it
    // carries a player's gold.
    void bets(const std::string& who, std::int64_t total, const char* next, std::int64_t pot = 0) const {
        client.hear({{"evt", "bm"}, {"N", who}, {"NN", next}, {"AG", total}, {"TotalAG", pot}});
    }
    void folds(const char* who, const char* next) const {
        client.hear({{"evt", "bd"}, {"N", who}, {"NN", next}});
    }
    void board(const char* cards) const { client.hear({{"evt", "cc"}, {"data", cards}}); }
    void thirdCard(int code) const { client.hear({{"evt", "bc"}, {"C", code}}); }
    // The same event as in deal, but with the cards under "data" and without a dealer.
    void dealXiTo(const char* cards = "[5,12]") const { client.hear({{"evt", "lc"}, {"data", cards}}); }
    void showsCard(const std::string& who, int code) const {
        client.hear({{"evt", "fc"}, {"N", who}, {"C", code}});
    }
    void openCards(const std::vector<std::pair<const char*, int>>& cards) const {
        std::vector<json::Object> entries;
        for (const auto& [name, code] : cards) entries.push_back({{"N", name}, {"C", code}});
        client.hear("dc", entries);
    }
    const BettingPanel& panel() const { return client.table<BettingTable>().panel(); }
};

struct BettingClient : TableClient, Dealer {
    explicit BettingClient(int gameId, const std::vector<Sitter>& sitters = {"A", "me", "B"})
        : TableClient(gameId), Dealer{static_cast<TableClient&>(*this)} {
        // Pass an empty list to get a client without a table, for a test that sends its own
        // snapshot.
        if (!sitters.empty()) snapshot("stable", sitters);
    }
    const BetSeat& seat(const char* name) const { return *table().seatOf<BetSeat>(name); }
    std::string tag(const char* name) const {
        const BetTag& tag = *seat(name).tag;
        // Cuts the folder off by length without comparing it. A picture name shorter than the
        // folder would make substr throw.
        return tag.label().text() + ' ' + tag.plate().picture()->name.substr(std::strlen("img/xito/"));
    }
    std::int64_t gold(const char* name) const { return seatView(name).getMoney(); }
    bool onTurn(const char* name) const { return seatView(name).parts().ring->shown(); }
    // Both buttons must show, so a half-drawn panel does not count as being asked.
    bool asked() const { return panel().fold->shown() && panel().call->shown(); }
    bool offersChoices() const { return panel().option(Choice::Fold)->shown(); }
};

inline std::string points(int count) {
    return std::to_string(count) + ' ' + CFS("lieng_diem");
}

// Leads one table through its crowded moments in each window: a first deal for two, then seven
// more players, bets, a fold, the open raise panel and the results. hiddenCards must be empty with
// the table full, both during the bets and after the results.
inline void lookAtThreeCards(const char* name, int game) {
    inEveryWindow(name, game, {}, [](TableClient& client, const auto& look) {
        const Dealer server{client};
        client.snapshot("stable", {"me", "A"}, {{"T", 1}});
        server.deal("A", "[13,26,39]");
        look.after(6);
        for (const char* name : {"B", "C", "D", "E", "F", "G", "H"}) client.joins(name);
        server.deal("A", "[9,10,11]");
        server.bets("D", 12'500, "E", 13'300);
        server.folds("E", "F");
        server.bets("G", 100'000, "H", 113'200);
        look.after(4);
        EXPECT_EQ(hiddenCards(client), "");
        // Makes it the player's own turn, without which there would be no raise button to tap.
        server.bets("G", 20'000, "me", 113'200);
        client.tap(server.panel().raise);
        look.after(0.5);
        std::vector<json::Object> results;
        for (int i = 0; const std::string& name : client.seated()) {
            // With nine seated, i runs from 0 to 8. The cards then come from 14 to 22, 30 to 38
            // and 44 to 52, so no card is shown twice. Places 0, 4 and 8 win, the others lose.
            results.push_back(result(name.c_str(), i % 4 == 0 ? 42'000 : -12'000, {14 + i, 30 + i, 52 - i}));
            ++i;
        }
        client.finish(results);
        look.after(1.1);
        EXPECT_EQ(hiddenCards(client), "");
        look.after(1.3);  // gains rise
    });
}

// After every message of a replay: whenever he may, he raises by all but a stake, or by four pots.
inline void raisesWithinHisGold(TableClient& client) {
    const auto& table = client.table<BettingTable>();
    for (const BetSeat* seat : table.seats<BetSeat>()) EXPECT_EQ(seat->cards.size(), seat->codes.size());
    if (!table.panel().raise->shown()) return;
    const RaisePanel& panel = *table.panel().raisePanel;
    // Read before the clicks, since the raise is to be measured against the gold he had when
    // asked.
    const std::int64_t left = table.own()->view->getMoney();
    // The order matters: raise opens the panel, the last quick button sets the amount, minus
    // lowers it and confirm sends it. shown is asked just before each click, so a button that an
    // earlier click brought up is used and one that is away is passed over.
    for (const auto& button : {table.panel().raise, panel.quick.back(), panel.minus, panel.confirm})
        if (button->shown()) button->click();
    for (const std::string& sent : client.sent()) {
        const json::Document move = json::parse(sent);
        if (json::text(move, "evt") != "bm") continue;
        // The bet has to be above zero and strictly below his gold, so putting in everything fails
        // here. Other messages are passed over.
        EXPECT_TRUE(json::gold(move, "M") > 0 && json::gold(move, "M") < left) << sent;
    }
}

}  // namespace betting_test
