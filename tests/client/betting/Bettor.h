/*
 * Lets a test play the server at a betting table and read what the client makes of it. One type
 * turns moves into messages that the client hears; the other is the client itself, joined with
 * that type, and adds questions about seats, tags and buttons. A test thus sends a move and checks
 * the table through one object.
 */
#pragma once

#include <cstring>

#include "gui/betting/BettingTable.h"
#include "support/TableClient.h"

namespace betting_test {

using rules::Choice;
using rules::Codes;

inline const Texts fold{R"({"evt":"bd"})"}, callIt{R"({"evt":"bt"})"};

inline Sitter withGold(const char* name, int gold) {
    return {name, {{"AG", gold}}};
}

// The new gold is counted from 100'000, so a test that seats somebody with another sum cannot use
// it as it is.
inline json::Object result(const char* name, int amount, const Codes& cards = {}, const Codes& common = {}) {
    return {{"N", name}, {"M", amount}, {"AG", 100'000 + amount}, {"ArrCard", cards}, {"ArrWin", common}};
}

// What the server says at these tables.
struct Dealer {
    TableClient& client;

    void deal(const char* dealer, const char* cards = "[13,1]") const {
        client.hear({{"evt", "lc"}, {"Arr", cards}, {"Dealer", dealer}});
    }
    void opens(const char* first) const { client.hear({{"evt", "sbm"}, {"Name", first}}); }
    // The total is what the player has put in so far, not what this move adds.
    void bets(const std::string& who, std::int64_t total, const char* next, std::int64_t pot = 0) const {
        client.hear({{"evt", "bm"}, {"N", who}, {"NN", next}, {"AG", total}, {"TotalAG", pot}});
    }
    void folds(const char* who, const char* next) const {
        client.hear({{"evt", "bd"}, {"N", who}, {"NN", next}});
    }
    void board(const char* cards) const { client.hear({{"evt", "cc"}, {"data", cards}}); }
    void thirdCard(int code) const { client.hear({{"evt", "bc"}, {"C", code}}); }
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

// The base classes stand in this order because the second gets a reference to the first.
struct Bettor : TableClient, Dealer {
    explicit Bettor(int gameId, const std::vector<Sitter>& sitters = {"A", "me", "B"})
        : TableClient(gameId), Dealer{static_cast<TableClient&>(*this)} {
        // An empty list leaves the table without a snapshot, for tests that send their own.
        if (!sitters.empty()) snapshot("stable", sitters);
    }
    const BetSeat& seat(const char* name) const { return *table().seatOf<BetSeat>(name); }
    std::string tag(const char* name) const {
        const BetTag& tag = *seat(name).tag;
        // Gives the label, a space and the picture's file name. The folder is cut off by its
        // length alone, so the picture must come from there.
        return tag.label().text() + ' ' + tag.plate().picture()->name.substr(std::strlen("img/xito/"));
    }
    std::int64_t gold(const char* name) const { return seatView(name).getMoney(); }
    bool onTurn(const char* name) const { return seatView(name).parts().ring->shown(); }
    bool asked() const { return panel().fold->shown() && panel().call->shown(); }
    bool offersChoices() const { return panel().option(Choice::Fold)->shown(); }
};

}  // namespace betting_test
