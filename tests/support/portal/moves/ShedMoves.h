#pragma once

#include "gui/sam/GameView.h"
#include "gui/shed/SheddingTable.h"
#include "support/portal/PortalClient.h"

// His turn at a shedding table, by touch: he follows the hint, and leads with his last card.
inline bool sheds(PortalClient& client) {
    const auto& table = client.table<SheddingTable>();
    const OwnHand& hand = table.ownHand();
    if (!(table.panel().pass->shown() || table.panel().play->shown()) || hand.codes().empty()) return false;
    if (table.panel().play->shown() && hand.raised().empty()) {
        const CardPtr card = client.card(hand.codes().back());
        client.stage.touch(card);
        if (hand.raised().empty()) return false;  // the row is still closing up
    }
    client.tap(table.panel().play->shown() ? table.panel().play : table.panel().pass);
    if (client.dialog().empty()) return true;
    client.closeDialog();  // it may not be played
    client.tap(table.panel().pass);
    return true;
}

// He calls sam with two twos, which is daring enough to lose some.
inline bool playsSam(PortalClient& client) {
    const auto& table = client.table<Sam_GameView>();
    if (!table.samButton->shown()) return sheds(client);
    const auto twos = std::ranges::count_if(table.ownHand().codes(), [](int code) { return code % 13 == 0; });
    client.tap(twos >= 2 ? table.samButton : table.noSamButton);
    return true;
}
