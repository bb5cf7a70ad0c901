#pragma once

#include "gui/table/seat/SeatView.h"
#include "support/TableClient.h"

// The codes of open cards whose rank or suit, in the upper left corner, lies under another card or a seat.
inline std::string hiddenCards(const TableClient& client) {
    std::string hidden;
    for (const CardPtr& card : client.cards()) {
        if (!card->card()) continue;
        const auto [width, height] = card->size();
        for (const float up : {0.88f, 0.75f}) {
            const Vec2 corner = card->toScene({0.13f * width, up * height});
            const Node* front = nullptr;
            client.stage.find([&](const Node& node) {
                const bool covers =
                    dynamic_cast<const CardSprite*>(&node) ||
                    (dynamic_cast<const Sprite*>(&node) && dynamic_cast<const SeatView*>(node.parent()));
                if (covers && node.shown() && node.contains(corner)) front = &node;
                return false;
            });
            if (front != card.get())
                hidden += std::to_string(card->code()) + (up > 0.8f ? "'s rank " : "'s suit ");
        }
    }
    return hidden;
}
