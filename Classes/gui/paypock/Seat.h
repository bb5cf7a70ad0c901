#pragma once

#include <cstdint>
#include <string>

#include "gui/table/cards/Deal.h"

// Two cards and a stake.
struct PayPockSeat : DealtSeat {
    static constexpr int cardsEach = 2;
    static constexpr CardStyle style{&rules::decks::payPock, "img/card/card_back_poker.png"};

    CardPlace cardPlace(int card) const;  // of a back
    CardPlace openPlace(int card) const;
    void lay(const rules::Codes& codes);     // of a running hand; 0 lies face down
    void turnUp(const rules::Codes& codes);  // once in a hand
    void showDown(const rules::Codes& codes);
    int homeZ() const;  // of the widget
    void showGold() const { view->setMoney(player->gold - bet - toCome); }

    // --- In a duel.
    void stepForward(float x, double seconds) const;  // in parts of the window; his cards come along
    void showHandName() const;
    void goHome(double seconds) const;
    void tintCards(Color color) const;

    std::int64_t bet = 0;
    std::int64_t toCome = 0;  // is in his gold already, but the duels have yet to show it
    bool open = false;
    std::string handName;
};
