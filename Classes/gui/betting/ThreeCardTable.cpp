/*
 * Runs the three-card part of a betting hand: deals the cards, turns the player's own, lays the
 * cards of a hand that is being watched and opens them all at the end. Each step asks the game's
 * cardPlace for the position, so the steps share no coordinates. They do rely on a seat's codes
 * having an entry for each of its cards.
 */
#include "gui/betting/ThreeCardTable.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Actions.h"
#include "gui/table/cards/HandNames.h"
#include "util/ConfigLoader.h"
#include "util/Layout.h"
#include "util/SoundManager.h"

namespace {

constexpr int mostCards = 3;
constexpr float nearestToEdge = 90;  // of a seat

}  // namespace

void ThreeCardTable::init(TableRules table, BetRules bets, const Dealing& dealing) {
    dealing_ = dealing;
    table.dealWaits = true;
    for (Vec2& place : table.seating.places)
        place.x = std::clamp(place.x, nearestToEdge, across(1280) - nearestToEdge);
    // The number of cards and the ante are set here, whatever the game passed in.
    bets.cards = mostCards;
    bets.ante = true;
    BettingTable::init(std::move(table), std::move(bets));
}

std::string ThreeCardTable::nameOrPoints(rules::ThreeHand hand, std::span<const char* const> keys,
                                         const rules::Codes& cards) const {
    // Points is the one hand without a key. The others index the keys by their value less one, so
    // the keys must follow the enum's order.
    if (hand != rules::ThreeHand::Points) return CFS(keys[static_cast<std::size_t>(hand) - 1]);
    return pointsText(rules::points(*bets().style.deck, cards));
}

CardPlace ThreeCardTable::placeInHand(const Seat& seat, int card, int code) const {
    return cardPlace(seat, card, bets().style.deck->card(code) ? Moment::Face : Moment::Back);
}

Deal ThreeCardTable::how() const {
    const auto back = [this](const DealtSeat& seat, int card) { return cardPlace(seat, card, Moment::Back); };
    return {bets().style, dealing_.from, cardsDealt(), back, cardZ};
}

void ThreeCardTable::dealHand(const json::Value& message) {
    const double turn = deal(*this, how()) + 0.1;
    hand().show(dealing_.antesHeard.value_or(turn), [] { SoundManager::playSFX("sounds/nemxu.mp3"); });
    hand().show(turn, [this] { turnOwnCards(); });
    // The round opens at once; the turning of the cards and the sound are only scheduled above.
    openRound(bettorNamed(message, "Dealer"));
}

void ThreeCardTable::turnOwnCards() {
    const BetSeat* seat = own<BetSeat>();
    if (!seat || seat->cards.empty()) return;
    for (int i = 0; const CardPtr& card : seat->cards) {
        const int code = seat->codes[i];
        // With cardZ 5 the own cards get 8, 9 and 10, still below seatZ at 12.
        card->setZ(cardZ + mostCards + i);  // above the neighbours'
        if (card->code() != code) cardPlace(*seat, i, Moment::Face).turnUp(*card, code, dealing_.turning);
        ++i;
    }
    ownCardsShow();
}

void ThreeCardTable::dealOneMore(BetSeat& seat, int code, double leaves) {
    Deal one = how();
    // The code decides between the face-up and the face-down place, since a code that the deck
    // doesn't know stays a back.
    one.place = [&](const DealtSeat&, int card) { return placeInHand(seat, card, code); };
    if (isOwn(seat)) one.z += mostCards;
    const CardPtr card = dealCard(*this, one, seat, leaves);
    card->show(code);
    seat.codes.push_back(card->code());
}

void ThreeCardTable::layWatched(BetSeat& seat) {
    // Missing codes are filled with 0, so unknown cards still lie there as backs; more than three
    // are cut. cardsDealt() must not exceed mostCards, or the clamp has no valid range.
    seat.codes.resize(std::clamp(static_cast<int>(seat.codes.size()), cardsDealt(), mostCards));
    const int z = isOwn(seat) ? cardZ + mostCards : cardZ;
    for (int i = 0; const int code : seat.codes) {
        seat.cards.push_back(put(*this, CardSprite::create(bets().style, code), {}, z + i));
        placeInHand(seat, i++, code).lay(*seat.cards.back());
    }
    if (isOwn(seat)) ownCardsShow();
}

// They turn over and grow. Their pictures change half way, so it is the width that grows, not the scale.
void ThreeCardTable::reveal(BetSeat& seat) {
    for (int i = 0; i < std::ssize(seat.cards); ++i) {
        CardSprite& card = *seat.cards[i];
        if (!bets().style.deck->card(seat.codes[i])) continue;
        // Cards that are face up already go face down first, so they turn like the rest.
        card.show(CardSprite::faceDown);
        cardPlace(seat, i, Moment::Back).lay(card);
        const float shown = cardPlace(seat, i, Moment::Shown).scale * bets().style.faceSize().width;
        card.run(card.turnedTo(seat.codes[i], dealing_.turning));
        // The scale is worked out anew from the current picture at each step. At a width of 90, a
        // back 80 wide has scale 1.125 and a face 100 wide has 0.9, so the switch causes no jump.
        card.run(change(0.4, card.scale() * card.size().width, shown,
                        [&card](float width) { card.setScale(width / card.size().width); }));
    }
}
