/*
 * Creates the cards that lie on a Phom table and moves them to where their seat's rows want them.
 * The seats' rows own the order: a move changes a row first, and layOut() then sends its cards to
 * their places. Backs in flight after a deal, the card of showDraw() and the revealed hands are
 * animated or placed on their own, and the last two are in no row.
 */
#include "gui/phom/Cards.h"

#include <algorithm>

#include "engine/scene/Actions.h"
#include "gui/table/Seating.h"
#include "util/Layout.h"

namespace {

// Discards lie from 0 on, each on the one before.
constexpr int faceDownZ = 1, eatenZ = 7, drawnZ = 9, meldZ = 9, revealedZ = 13;
constexpr int nextMeldZ = 4;  // a card covers as many of the meld above it

}  // namespace

CardPtr PhomCards::newCard(int code, Vec2 at, float scale) {
    const CardPtr card = CardSprite::create(style, code);
    card->setPosition(at);
    card->setScale(scale);
    return card;
}

void PhomCards::markEaten(CardSprite& card) {
    card.setColor(Color::white);
    const auto outline = put(card, Sprite::create("img/card/strokeline.png"), card.size().middle());
    outline->setScale(card.size().width / outline->size().width);
}

CardPtr PhomCards::takeOut(PhomSeat::Cards& row, int code) {
    const auto found = std::ranges::find(row, code, &CardSprite::code);
    if (found == row.end()) return nullptr;
    // Copied before the erase, which would leave the iterator invalid. The card keeps its place on
    // the table until it is sent elsewhere or removed.
    const CardPtr card = *found;
    row.erase(found);
    return card;
}

void PhomCards::deal(PhomSeat& seat, int cards, float scale) {
    for (int i = 0; i < cards; ++i) {
        const CardPtr& card =
            seat.faceDown.emplace_back(newCard(CardSprite::faceDown, inWindow(.5f, .5f), scale));
        add(card, faceDownZ);
        // The cards follow each other by 0.08 s. The ninth leaves at 0.6 + 0.08 * 8 = 1.24 s and
        // lands at 1.44 s.
        card->run(sequence(delay(leaves(i)), moveTo(dealFlight, seat.rows->faceDown())));
    }
}

void PhomCards::showDraw(const PhomSeat& seat, Vec2 pile) {
    const auto back = put(*this, Sprite::create(style.back), pile, drawnZ);
    back->setScale(onTable);
    back->run(sequence(moveTo(0.3, seat.rows->drawnTo()), removeSelf()));
}

void PhomCards::reveal(const PhomSeat& seat, const rules::Codes& codes) {
    // Over his eaten cards. In a narrow window they meet his melds, and a card's rank stands at its left.
    const bool leftOfMelds = seat.rows->revealed(0).x < inWindow(.5f, .5f).x;
    for (int i = 0; const int code : codes)
        add(newCard(code, seat.rows->revealed(i++)), leftOfMelds ? meldZ - 1 : revealedZ);
}

void PhomCards::layOut(const PhomSeat& seat, double seconds) {
    const PhomLayout& rows = *seat.rows;
    // The backs jump even when the rest glides, which also ends a deal that is still in flight.
    for (const CardPtr& card : seat.faceDown) send(card, rows.faceDown(), faceDownZ, 0);
    for (int i = 0; i < std::ssize(seat.discards); ++i) send(seat.discards[i], rows.discard(i), i, seconds);
    for (int i = 0; i < std::ssize(seat.eaten); ++i) send(seat.eaten[i], rows.eaten(i), eatenZ, seconds);
    // Card 1 of meld 1 gets 9 + 4 * 1 + 1 = 14, above the first four cards of meld 0 at 9 to 12.
    for (int meld = 0; meld < std::ssize(seat.melds); ++meld)
        for (int i = 0; i < std::ssize(seat.melds[meld]); ++i)
            send(seat.melds[meld][i], rows.inMeld(meld, i), meldZ + nextMeldZ * meld + i, seconds);
}

void PhomCards::send(const CardPtr& card, Vec2 to, int z, double seconds) {
    // A card from elsewhere, such as the own hand, is larger and shrinks to table size; a smaller
    // one keeps its scale.
    if (card->parent() != this) {
        card->setScale(std::min(card->scale(), onTable));
        add(card, z);
    }
    card->setZ(z);
    // An older move would go on pulling the card away from its new place.
    card->halt();
    if (seconds > 0 && card->position() != to)
        card->run(moveTo(seconds, to));
    else
        card->setPosition(to);
}

void PhomCards::drop(PhomSeat& seat) {
    // Takes just the holding out of the seat and leaves it empty; name, place and the rest of the
    // seat stay. The other rows then join the melds so that one loop removes all cards.
    PhomHolding held = std::exchange<PhomHolding>(seat, {});
    held.melds.insert(held.melds.end(), {held.faceDown, held.discards, held.eaten});
    for (const PhomSeat::Cards& row : held.melds)
        for (const CardPtr& card : row) card->remove();
}
