/*
 * Plays one step of Dummy for a portal client. playsDummy first expects the client's table and the
 * portal's own to tell the same hand, written out as text by seenOf, and then taps one offered
 * button or discards. It returns false when there is nothing to do or the table is still busy
 * showing something.
 */
#pragma once

#include "gui/dummy/GameView.h"
#include "practice/tables/DummyTable.h"
#include "support/portal/PortalClient.h"

inline const practice::DummyTable& portalsTable(PortalClient& client) {
    return dynamic_cast<const practice::DummyTable&>(*client.guest()->player->table);
}

inline std::string seenOf(const rules::DummyHand& hand, std::size_t own) {
    std::vector<json::Object> seats;
    for (const rules::DummyHand::Seat& seat : hand.seats) {
        // The other seats' cards become zeros, so only their number is compared: three cards read
        // 0, 0, 0.
        rules::Codes cards = seats.size() == own ? seat.cards : rules::Codes(seat.cards.size());
        // Sorted, because the two sides may hold the same cards in a different order.
        std::ranges::sort(cards);
        seats.push_back({{"cards", cards}, {"melds", seat.melds}, {"points", seat.points}});
    }
    return json::Object{{"seats", seats}, {"pile", hand.pile}, {"stock", hand.stock()}}.text();
}

// He does whatever is offered, from left to right. Whenever no move waits to be shown, he sees what the
// portal has.
inline bool playsDummy(PortalClient& client) {
    const auto& table = client.table<Dummy_GameView>();
    const practice::DummyTable& portal = portalsTable(client);
    if (!table.handRuns() || table.dealing() || table.hand().waitsInOrder()) return false;
    const auto own = std::ranges::find(portal.players, client.guest()->player) - portal.players.begin();
    EXPECT_EQ(seenOf(table.record(), own), seenOf(portal.hand(), own));

    if (DialogUtil::isShown()) client.closeDialog();
    const DummyControls& buttons = table.controls();
    const bool mustDiscard = buttons.draw->shown() && portal.hand().drawn;  // he has come back, and remembers
    for (const auto& button : {buttons.knock, buttons.confirm, buttons.meld, buttons.layOff, buttons.draw}) {
        if (!button->shown() || mustDiscard) continue;
        client.tap(button);
        return true;
    }
    if (!buttons.discard->shown()) return false;
    HandRow& hand = table.cards().hand();
    // The discard button is asked for again below, since this tap can change what is offered.
    if (hand.raised().empty()) client.tap(hand.cards().back());
    if (buttons.discard->shown()) client.tap(buttons.discard);
    return true;
}
