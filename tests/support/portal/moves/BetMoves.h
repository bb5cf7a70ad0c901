/*
 * Plays a betting table by touching the panel's buttons. bets() plays one turn at a given temper,
 * betsAtRandom() draws the temper, and playsXiTo() first deals with a card to be chosen. Each
 * returns false when there is no move to make.
 */
#pragma once

#include "gui/betting/BettingTable.h"
#include "support/portal/PortalClient.h"

// Kept in rising order, for bets() compares: Raises and GoesAllIn both count as at least Raises.
enum class Temper { Folds, Calls, Raises, GoesAllIn };

// His turn at a betting table, by touch. Who can't raise calls.
inline bool bets(PortalClient& client, Temper temper) {
    if (DialogUtil::isShown()) client.closeDialog();
    const BettingPanel& panel = client.table<BettingTable>().panel();
    if (!panel.fold->shown()) return false;
    if (temper >= Temper::Raises && panel.raise->shown()) {
        const RaisePanel& raising = *panel.raisePanel;
        client.tap(panel.raise);
        const bool sharesOfPot = raising.quick.size() > 1;  // then he bets the pot
        const auto& little = sharesOfPot ? raising.quick.at(2) : raising.plus;
        client.tap(temper == Temper::Raises ? little : raising.quick.back());
        // A choice may already have closed the panel, and then there is nothing to confirm.
        if (raising.shown()) client.tap(raising.confirm);
    } else {
        client.tap(temper == Temper::Folds ? panel.fold : panel.call);
    }
    return true;
}

// For a long evening: he mostly calls.
inline bool betsAtRandom(PortalClient& client) {
    // One in five each for folding and raising, three in five for calling.
    constexpr Temper tempers[]{Temper::Folds, Temper::Raises, Temper::Calls, Temper::Calls, Temper::Calls};
    return bets(client, tempers[Random::below(std::size(tempers))]);
}

inline bool choosesCard(PortalClient& client) {
    if (DialogUtil::isShown() || !client.says("xito_chonbai")) return false;
    client.tap(client.table().own<BetSeat>()->cards.front());
    return true;
}

inline bool playsXiTo(PortalClient& client) {
    return choosesCard(client) || betsAtRandom(client);
}
