#pragma once

#include <cstdint>

#include "gui/pokdeng/SeatView.h"
#include "gui/table/cards/Deal.h"

// Two or three cards, a heap of chips, and the badges that tell what the hand is worth. All hang in the
// table.
struct PokdengSeat : DealtSeat {
    static constexpr int firstCards = 2, mostCards = 3;
    static constexpr int ownZ = 1, backZ = 5, chipsZ = 20;  // the own row lies behind all others
    static constexpr CardStyle style{&rules::decks::pokdeng, "img/card/card_back_poker.png"};
    static constexpr const char* chip = "img/hilo/chip_11.png";

    PokdengSeatView& widget() const { return static_cast<PokdengSeatView&>(*view); }

    // --- Cards.
    CardPlace cardPlace(int card) const;  // as they are dealt: the own ones face up, the others' face down
    CardPlace openPlace(int card) const;  // of another's face
    // Another's cards, of those codes that are cards. What is open stays as it is.
    void open(const rules::Codes& codes, double seconds = 0) const;

    // --- His bet. Chips fly from the seat; a second bet replaces the first.
    void placeBet(std::int64_t amount, std::int64_t stake);
    void dropBet();
    Vec2 betPlace() const;
    void showGold() const { view->setMoney(player->gold - bet); }

    // --- Badges. A rate without a picture and points below eight show none.
    void showRate(Node& marks, int rate);
    void showPok(Node& marks, int points);
    void dropBadges();

    std::int64_t bet = 0;
    bool hasBet = false;      // it may be one of 0; the banker needs none
    bool hasSideBet = false;  // he has taken one, and is offered no more
    bool folded = false;      // a watcher was told that he is not in the hand
    std::shared_ptr<Node> heap, rateBadge, pokBadge;
};
