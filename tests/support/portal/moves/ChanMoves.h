/*
 * Plays a hand at ChanGameView by its buttons, and checks them on the way. Before each move
 * playsChan() asks the portal's table what it wants of him and lets expectButtons() compare that
 * with the buttons shown; then it touches the first that fits.
 */
#pragma once

#include "gui/chan/GameView.h"
#include "practice/tables/ChanTable.h"
#include "support/portal/PortalClient.h"

// Whoever is to move has the buttons for it, and nobody else has any.
inline void expectButtons(const ChanGameBtn& buttons, practice::ChanTable::Asked asked) {
    using enum practice::ChanTable::Asked;
    EXPECT_EQ(buttons.discard->shown(), asked == Discard);
    EXPECT_EQ(buttons.eat->shown(), asked == EatOrDraw || asked == EatOrPass);
    EXPECT_EQ(buttons.draw->shown(), asked == EatOrDraw);
    EXPECT_EQ(buttons.pass->shown(), asked == EatOrPass);
    EXPECT_EQ(buttons.chiu->shown(), asked == Chiu);
    EXPECT_EQ(buttons.declare->shown(), asked == Declare);
}

// He follows the hints.
inline bool playsChan(PortalClient& client) {
    if (!client.atTable() || !client.guest()->player->table) return false;
    const auto& table = client.table<ChanGameView>();
    const ChanGameBtn& buttons = table.gameButtons();
    auto& portal = static_cast<practice::ChanTable&>(*client.guest()->player->table);
    const auto asked = portal.askedOf(*client.guest()->player);
    const bool isDealing = !table.fan().visible();
    // The portal may already ask while the client still deals, so the buttons are compared only
    // after that.
    if (isDealing) return false;
    expectButtons(buttons, asked);

    const bool hinted = table.fan().picked() != 0;
    // A picked card is taken as a hint to eat: at EatOrDraw he then eats, and without one he
    // draws. Hidden buttons are passed over.
    for (const auto& button : {hinted ? buttons.eat : buttons.draw, buttons.pass, buttons.discard,
                               buttons.chiu, buttons.autoDeclare}) {
        if (!button->shown()) continue;
        client.tap(button);
        return true;
    }
    return false;
}
