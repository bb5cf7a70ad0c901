/*
 * Cards fly from one point to the seats, one round after another, and the caller learns how many
 * seconds that takes. deal() first clears what the seats still hold, then gives each new sprite a
 * delayed flight to its CardPlace. The seat owns a card from the moment it is made, not from when
 * it lands.
 */
#include "gui/table/Deal.h"

#include <utility>

#include "engine/scene/Actions.h"
#include "gui/table/SeatedTable.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

void CardPlace::lay(CardSprite& card) const {
    card.halt();
    card.setPosition(at);
    card.setScale(scale);
    card.setRotation(rotation);
}

ActionPtr CardPlace::flight(double seconds) const {
    return together(moveTo(seconds, at), scaleTo(seconds, scale), rotateTo(seconds, rotation));
}

void DealtSeat::dropCards() {
    for (const CardPtr& card : std::exchange(cards, {})) card->remove();
}

double deal(SeatedTable& table, const Deal& how) {
    constexpr double apart = 0.1, flight = 0.2;
    std::vector<DealtSeat*> seats = table.seats<DealtSeat>();
    for (DealtSeat* seat : seats) seat->dropCards();
    // A watcher's old cards go too, but he gets no new ones.
    if (table.state() == SeatedTable::Watching) std::erase(seats, table.own<DealtSeat>());

    int dealt = 0;
    for (int i = 0; i < how.cards; ++i) {
        for (DealtSeat* seat : seats) {
            // Counted before use, so the first card leaves after 0.1 s. Three seats with two cards
            // each: the sixth leaves at 0.6 and lands at 0.8.
            const double leaves = apart * ++dealt;
            const CardPlace place = how.place(*seat, i);
            const CardPtr card = put(table, CardSprite::create(how.style), how.from, how.z + i);
            card->setScale(0.4f * place.scale);
            card->run(sequence(delay(leaves), place.flight(flight)));
            seat->cards.push_back(card);
            table.hand().show(leaves, [] { SoundManager::playSFX("sounds/chiabai.mp3"); });
        }
    }
    return apart * dealt + flight;
}

Vec2 addDealer(Node& table, int z) {
    const Size window = Stage::current().size();
    const float felt = Sprite::create("img/table2.png")->size().height * window.width / 1280;
    const auto dealer =
        put(table, Sprite::create("img/dealer.png"), window.middle() + Vec2{0, 0.52f * felt}, z);
    return dealer->position() - Vec2{0, 0.55f * dealer->size().height};
}
