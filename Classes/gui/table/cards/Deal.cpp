/*
 * Deals card backs to the seats and reckons where cards lie and how they overlap. deal() first
 * clears the seats, then calls dealCard() once for each back, with a growing delay, so that the
 * whole deal is set going at once and plays out by itself. A seat's cards vector is both the
 * record of its hand and the counter from which the next card gets its place and z.
 */
#include "gui/table/cards/Deal.h"

#include <utility>

#include "engine/scene/Actions.h"
#include "gui/table/SeatedTable.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

namespace {
constexpr double apart = 0.1, cardFlight = 0.2;  // s
}

void CardPlace::lay(CardSprite& card) const {
    card.halt();
    card.setPosition(at);
    card.setScale(scale);
    card.setRotation(rotation);
}

ActionPtr CardPlace::flight(double seconds) const {
    return together(moveTo(seconds, at), scaleTo(seconds, scale), rotateTo(seconds, rotation));
}

// The back gets the width the face will have there, though their pictures may differ in size. With
// a scale of 0.5, a face 200 wide and a back 100 wide, the back is scaled to 1.
void CardPlace::turnUp(CardSprite& card, int code, double seconds) const {
    lay(card);
    card.show(code);
    const float width = scale * card.size().width;
    card.show(CardSprite::faceDown);
    card.setScale(width / card.size().width);
    card.run(card.turnedTo(code, seconds));
}

void DealtSeat::dropCards() {
    for (const CardPtr& card : std::exchange(cards, {})) card->remove();
}

// A rank stands in the upper left corner, so what lies lower or further right lies on top.
int DealtSeat::openZ(int card) const {
    // Place 0 is in layer 8, so its three cards get 75 to 77, still below aboveOpenHands. Needs a
    // place from 0 to 8 and a card from 0 to 2.
    constexpr int layers[]{8, 6, 7, 3, 2, 1, 0, 4, 5}, cardsEach = 3;
    return dealerZ + 1 + cardsEach * layers[place] + card;
}

double deal(SeatedTable& table, const Deal& how) {
    std::vector<DealtSeat*> seats = table.seats<DealtSeat>();
    for (DealtSeat* seat : seats) seat->dropCards();
    if (table.state() == SeatedTable::Watching) std::erase(seats, table.own<DealtSeat>());

    int dealt = 0;
    for (int i = 0; i < how.cards; ++i)
        for (DealtSeat* seat : seats) dealCard(table, how, *seat, apart * ++dealt);
    // Four seats with five cards each: the last back leaves after 2 s and lies after 2.2 s.
    return apart * dealt + cardFlight;
}

CardPtr dealCard(SeatedTable& table, const Deal& how, DealtSeat& seat, double leaves) {
    const int held = static_cast<int>(seat.cards.size());
    const CardPlace place = how.place(seat, held);
    const CardPtr card = put(table, CardSprite::create(how.style), how.from, how.z + held);
    card->setScale(0.4f * place.scale);
    card->run(sequence(delay(leaves), place.flight(cardFlight)));
    table.hand().show(leaves, [] { SoundManager::playSFX("sounds/chiabai.mp3"); });
    return seat.cards.emplace_back(card);
}

Vec2 addDealer(Node& table, int z) {
    const Size window = Stage::current().size();
    const float felt = across(Sprite::create("img/table2.png")->size().height);
    const auto dealer =
        put(table, Sprite::create("img/dealer.png"), window.middle() + Vec2{0, 0.52f * felt}, z);
    return dealer->position() - Vec2{0, 0.55f * dealer->size().height};
}
