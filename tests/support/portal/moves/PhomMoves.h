/*
 * Plays one step of Phom by touch. playsKeeping deals in turn with a popup, an arrow, laying off
 * and the discard, and playsPhom is the same without cards to keep from the start. A step may end
 * with nothing discarded and still return true.
 */
#pragma once

#include "gui/phom/GameView.h"
#include "gui/phom/PopupHaBai.h"
#include "practice/tables/PhomTable.h"
#include "support/portal/PortalClient.h"

inline rules::Codes joined(const std::vector<rules::Codes>& rows) {
    rules::Codes all;
    for (const rules::Codes& row : rows) all.insert(all.end(), row.begin(), row.end());
    return all;
}

inline constexpr Vec2 toEdge{-50, 0};  // from a card's middle, which the next one may cover

inline Vec2 edgeOf(const CardSprite& card) {
    return card.position() + toEdge;
}

inline void raise(PortalClient& client, const rules::Codes& codes) {
    const HandRow& row = client.table<PhomGameView>().ownHand();
    // Codes that are no longer in the row are passed over.
    for (const int code : codes)
        if (const CardPtr card = row.find(code)) client.stage.touch(card, toEdge);
}

// By touch: he eats whatever he may, lets the server lay down, and discards what helps him least.
inline bool playsKeeping(PortalClient& client, rules::Codes kept) {
    const auto& table = client.table<PhomGameView>();
    if (table.state() != SeatedTable::Hand || !table.own()->view->parts().ring->visible()) return false;
    if (const auto popup = table.popup()) return client.tap(popup->ok), true;
    if (client.stage.find(
            [](const Node& node) { return dynamic_cast<const BobbingArrow*>(&node) && node.shown(); })) {
        if (table.eatable())
            client.stage.touch(table.eatable());
        else
            client.stage.touch(table.pile().position());
        return true;
    }
    const HandRow& row = table.ownHand();
    // `kept` is a copy, so what is added here counts for this call only.
    for (const CardPtr& card : row.cards())
        if (!card->children().empty()) kept.push_back(card->code());  // outlined: he has eaten it
    if (table.moves().layOff->shown() && row.raised().empty()) client.tap(table.moves().layOff);
    const rules::Codes wanted{practice::phom::worstCard(row.codes(), kept)};
    // A touch lowers a raised card and raises a lying one. With 5 raised and 9 wanted, touching 5
    // and then 9 leaves just 9 raised.
    if (row.raised() != wanted)
        raise(client, joined({row.raised(), practice::phom::without(wanted, row.raised())}));
    // Compared afresh, so that a wrong card is never discarded when the touches did not have their
    // effect.
    if (row.raised() == wanted && table.moves().discard->shown()) client.tap(table.moves().discard);
    return true;
}

inline bool playsPhom(PortalClient& client) {
    return playsKeeping(client, {});
}
