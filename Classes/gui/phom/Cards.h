#pragma once

#include "gui/phom/Seat.h"

// All cards of a Phom table but the own hand. It makes them and flies them to the places that the seats' rows
// give them. It lies on the table's origin.
class PhomCards : public Node {
public:
    static constexpr CardStyle style{&rules::decks::phom, "img/card/card_back_xl.png"};
    static constexpr float onTable = 0.55f;  // a card's scale: two melds at every seat hide no discard

    // When card i of a deal leaves the middle, and how long it flies.
    static double leaves(int card) { return 0.6 + 0.08 * card; }
    static constexpr double dealFlight = 0.2;

    static CardPtr newCard(int code, Vec2 at, float scale = onTable);  // it hangs nowhere yet
    static void markEaten(CardSprite& card);
    static CardPtr takeOut(PhomSeat::Cards& row, int code);  // null when it isn't there

    void deal(PhomSeat& seat, int cards, float scale);
    void showDraw(const PhomSeat& seat, Vec2 pile);
    void reveal(const PhomSeat& seat, const rules::Codes& codes);
    // Whatever is in the seat's rows goes to its place from where it lies; 0: at once.
    void layOut(const PhomSeat& seat, double seconds = 0.3);
    static void drop(PhomSeat& seat);  // all that he has

private:
    void send(const CardPtr& card, Vec2 to, int z, double seconds);
};
