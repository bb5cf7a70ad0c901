/*
 * Taps at most one button per call, in the order accept, offer, bet, draw or stand. The counters
 * and the flag last from call to call, so one Gambler has to be kept throughout.
 */
#pragma once

#include "gui/pokdeng/GameView.h"
#include "support/portal/PortalClient.h"

// He takes every side bet, offers one where he can, and draws every other time.
struct Gambler {
    bool operator()(PortalClient& client) {
        const Pokdeng_Button& panel = *client.table<Pokdeng_GameView>().panel;
        std::shared_ptr<Node> next = client.stage.shown(CFS("gameplay_pokdeng_btn_acceptBg"));
        taken += next != nullptr;
        if (!next && (next = client.button("img/pokdeng/btn1.png"))) offered = true;
        if (!next && panel.betArea->shown()) {
            // `offered` stops a second offer before the bet is confirmed, which clears it again.
            if (!offered) next = client.button("img/pokdeng/biengioi.png");
            if (!next) next = panel.betArea->confirm, offered = false;
        }
        if (!next && panel.drawButton->shown()) next = ++choices % 2 ? panel.drawButton : panel.standButton;
        if (next) client.tap(next);
        return next != nullptr;
    }
    int taken = 0, choices = 0;
    bool offered = false;
};
