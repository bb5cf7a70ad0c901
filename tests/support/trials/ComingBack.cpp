/*
 * Makes up, from what a table shows, the list with which a server would bring somebody back into
 * its hand. comingBack picks the fitting `to` by the table's class, and each of these gives the
 * event, the data of the table and a function for the players' entries. That function holds a
 * reference to the table, so it must be called while the table exists.
 */
#include "support/trials/ComingBack.h"

#include "gui/arranging/ArrangingTable.h"
#include "gui/betting/BettingTable.h"
#include "gui/chan/GameView.h"
#include "gui/dummy/GameView.h"

namespace {

// Empty if no ring shows.
std::string onTurn(const SeatedTable& table) {
    for (const Seat* seat : table.seats())
        if (seat->view->parts().ring->shown()) return seat->name();
    return "";
}

ComingBack to(const BettingTable& table) {
    return {"vtable",
            {},
            [&table](const std::string& name, json::Object entry) {
                const BetSeat& seat = *table.seatOf<BetSeat>(name);
                // Who has no part in the betting keeps his entry as it is, and `nobody` never
                // serves as an index.
                if (seat.bettor == rules::Betting::nobody) return entry;
                return entry.add("AGC", table.betting().seats[seat.bettor].bet)
                    .add("A", !table.hasFolded(seat))
                    .add("Arr", seat.codes);
            },
            table.betting().offer() != rules::Betting::Offer::Choices};
}

ComingBack to(const ArrangingTable& table) {
    return {"rjtable", {{"T", 30}}, [&table](const std::string& name, json::Object entry) {
                // Only his own cards are told, not those of the others.
                if (name == SeatedTable::ownName()) entry.add("Arr", table.board().order());
                return entry.add("A", !table.seatOf<RowsSeat>(name)->handedIn);
            }};
}

int playerOf(const Dummy_GameView& table, const std::string& name) {
    // The place among the seats is also the index in the record. The name has to be seated, since
    // nothing else ends the search.
    int who = 0;  // everybody plays
    while (table.seats()[who]->name() != name) ++who;
    return who;
}

ComingBack to(const Dummy_GameView& table) {
    // Needed for tellsMoves: it becomes false once he has both drawn and opened.
    const rules::DummyTurn own = table.record().of(playerOf(table, SeatedTable::ownName()));
    return {"rjtable",
            {{"ArrD", table.record().pile}, {"CN", onTurn(table)}, {"CT", 1}},
            [&table](const std::string& name, json::Object entry) {
                const rules::DummyHand::Seat& seat = table.record().seats.at(playerOf(table, name));
                return entry.add("Arr", seat.cards).add("ArrH", seat.melds).add("Mark", seat.points);
            },
            !(own.drawn && own.opened)};
}

ComingBack to(TableClient& client, const ChanGameView& table) {
    enum { Declaring = 4, HasToDraw = 23, HasDrawn = 24 };
    const ChanGameBtn& buttons = table.gameButtons();
    // The phase is concluded from the buttons. Declaring is asked first, so it gives 4 even if
    // passing shows too; passing alone gives 24, and neither gives 23.
    const int phase = buttons.declare->shown() ? Declaring : buttons.pass->shown() ? HasDrawn : HasToDraw;
    return {"rjtable",
            {{"CN", onTurn(table)}, {"CT", 10}, {"CA", phase}, {"ArrU", codesOf(client.cards())}},
            [&table](const std::string& name, json::Object entry) {
                const ChanSeat& seat = *table.seatOf<ChanSeat>(name);
                if (name == SeatedTable::ownName()) entry.add("Arr", table.fan().codes());
                return entry.add("ArrD", codesOf(seat.row)).add("ArrH", codesOf(seat.pairs));
            },
            !buttons.chiu->shown()};
}

}  // namespace

std::optional<ComingBack> comingBack(TableClient& client) {
    const SeatedTable* const table = &client.table();
    if (const auto* betting = dynamic_cast<const BettingTable*>(table)) return to(*betting);
    if (const auto* arranging = dynamic_cast<const ArrangingTable*>(table)) return to(*arranging);
    if (const auto* dummy = dynamic_cast<const Dummy_GameView*>(table)) return to(*dummy);
    if (const auto* chan = dynamic_cast<const ChanGameView*>(table)) return to(client, *chan);
    return std::nullopt;
}
