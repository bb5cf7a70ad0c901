/*
 * Taps the first button that shows, peeking before turning over, and returns false if neither
 * does.
 */
#pragma once

#include "gui/paypock/GameView.h"
#include "support/portal/PortalClient.h"

inline bool peeksAndShows(PortalClient& client) {
    const auto& table = client.table<PayPock_GameView>();
    for (const auto& button : {table.peekButton, table.turnOverButton})
        if (button->shown()) return client.tap(button), true;
    return false;
}
