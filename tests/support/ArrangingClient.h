/*
 * A test client for tables where thirteen cards are arranged in three rows. sit, deal, handsIn,
 * takesBack and end feed the table the messages a server would send, and the other methods read
 * back what it then shows. A test calls sit first, because the readers need a table and its seats.
 * handedIn builds the message expected from the client, and expectNoCardTwice checks what must
 * hold at all times.
 */
#pragma once

#include <algorithm>
#include <set>

#include "gui/arranging/ArrangingTable.h"
#include "support/TableClient.h"

// A client at a table where three rows are arranged, at a stake of 1000.
class ArrangingClient : public TableClient {
public:
    // One entry of a "finish".
    struct Result {
        std::string name;
        rules::Codes cards;
        bool foul = false;
        int special = 0;
        // The gold is sent as given and is not worked out from the amount, so a test that looks at
        // it sets both.
        std::int64_t amount = 0, gold = 100'000;
    };

    using TableClient::TableClient;

    void sit(const std::vector<Sitter>& sitters) { snapshot("stable", sitters, {{"M", 1000}}); }
    void deal(const rules::Codes& cards) { hear("lc", cards); }
    void handsIn(const std::string& name) { hear({{"evt", "fsc"}, {"Name", name}}); }
    void takesBack(const std::string& name) { hear({{"evt", "ufsc"}, {"Name", name}}); }
    void end(const std::vector<Result>& results) {
        std::vector<json::Object> entries;
        // Binds by position. Swapping two members of like type in Result, such as amount and gold,
        // would compile and send wrong values.
        for (const auto& [name, cards, foul, special, amount, gold] : results)
            entries.push_back({{"N", name},
                               {"M", amount},
                               {"MB", special},
                               {"BL", foul},
                               {"AG", gold},
                               {"ArrCard", cards}});
        finish(entries);
    }

    ArrangingTable& rows() const { return table<ArrangingTable>(); }
    const ArrangingTable::Controls& controls() const { return rows().controls(); }
    const rules::Codes& order() const { return rows().board().order(); }
    // The name must belong to someone seated, as the seat is dereferenced unchecked. The reference
    // lasts no longer than the seat.
    const std::vector<CardPtr>& cardsOf(const std::string& name) const {
        return table().seatOf<RowsSeat>(name)->cards;
    }
    std::string buttons() const {  // those that show; a dead one in brackets
        // This too goes by the order of the members of Controls.
        const auto& [handIn, swap, arrange, takeBack] = controls();
        std::string shown;
        for (const auto& [button, name] :
             {std::pair{handIn, "in"}, {swap, "swap"}, {arrange, "arrange"}, {takeBack, "back"}})
            if (button->shown())
                shown += button->enabled() ? std::string(name) + ' ' : '(' + std::string(name) + ") ";
        // Each name is followed by a space, the last one too: hand-in live and swap dead reads "in
        // (swap) ".
        return shown;
    }
    std::ptrdiff_t timesHeard(const std::string& path) const {
        return std::ranges::count(stage.sounds, path, &TestStage::Played::path);
    }
};

inline Texts handedIn(const rules::Codes& cards) {
    return {json::Object{{"evt", "fsc"}, {"Arr", cards}}.text()};
}

// Holds after any message, however wrong.
inline void expectNoCardTwice(TableClient& client) {
    const auto& table = client.table<ArrangingTable>();
    const rules::Codes& held = table.board().order();
    // The board holds either nothing or thirteen different cards. A set drops repeats, so twelve
    // different cards and a double give 12 and fail.
    EXPECT_TRUE(held.empty() || std::set(held.begin(), held.end()).size() == 13);
    // Codes and the cards drawn for them must not drift apart.
    EXPECT_EQ(table.board().cards().size(), held.size());
    for (const RowsSeat* seat : table.seats<RowsSeat>())
        EXPECT_TRUE(seat->cards.empty() || seat->cards.size() == 13);
}
