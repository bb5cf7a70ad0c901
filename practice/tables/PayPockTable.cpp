/*
 * Deals two cards to each player and settles between every two of them by a single number. Cards
 * are opened by message or by a house timer through show(), and finish() runs a second after the
 * last are open or when the time is up. A leaver is settled with at once, so finish() leaves him
 * out of the pairs.
 */
#include "practice/tables/PayPockTable.h"

#include <algorithm>

#include "rules/Three.h"

namespace practice {

namespace {

constexpr double timeToShow = 15;  // s

// Points count only between two hands without a type.
int worth(const rules::Codes& cards) {
    const rules::PayPockHand type = rules::payPockHand(cards);
    if (type == rules::PayPockHand::Points) return rules::points(rules::decks::payPock, cards);
    return 10 * static_cast<int>(type);
}

}  // namespace

void PayPockTable::start() {
    handRuns = true;
    Stock stock = shuffled(rules::decks::payPock);
    // hands_ is not cleared here because finish() empties it. It is filled completely before the
    // next loop, whose timers keep references to its elements.
    for (const PlayerPtr& player : players) hands_.push_back({player, stock.draw(2)});
    for (Hand& hand : hands_) {
        hand.player->tell(withData("lc", hand.cards));
        if (hand.player->isHouse) after(between(3, 10), [this, &hand] { show(hand); });
    }
    after(timeToShow, [this] { finish(); });
}

void PayPockTable::describe(const Player& player, json::Object& seat, const Player&) const {
    if (const Hand* hand = handIn(hands_, player))
        seat.add("AGC", terms.stake).add("Arr", hand->shown ? hand->cards : rules::Codes{0, 0});
}

void PayPockTable::play(const PlayerPtr& from, const json::Value& message) {
    if (Hand* const hand = handIn(hands_, *from); hand && json::text(message, "evt") == "opcard") show(*hand);
}

void PayPockTable::show(Hand& hand) {
    // exchange() tells whether the hand was open already, so a message and a timer together
    // announce it once.
    if (hand.gone || std::exchange(hand.shown, true)) return;
    const json::Object opened{{"N", hand.player->name()}, {"Arr", json::Object::Part(hand.cards).text()}};
    tellAll(withData("opencard", opened));
    finishIfAllShown();
}

void PayPockTable::finishIfAllShown() {
    if (std::ranges::all_of(hands_, [](const Hand& hand) { return hand.shown || hand.gone; }))
        after(1, [this] { finish(); });  // the last two cards turn over first
}

void PayPockTable::leftHand(const PlayerPtr& player) {
    Hand& his = *handIn(hands_, *player);
    his.gone = true;
    for (Hand& hand : hands_)
        if (!hand.gone) settle(his, hand, terms.stake);
    if (std::ranges::count(hands_, false, &Hand::gone) < 2) return finish();
    finishIfAllShown();
}

void PayPockTable::settle(Hand& loser, Hand& winner, std::int64_t amount) {
    // Both entries take what pay() returns and not what was asked, so they agree even if the two
    // differ.
    const std::int64_t paid = pay(loser.player, winner.player, amount);
    loser.duels.push_back({{"N", winner.player->name()}, {"AG", -paid}});
    winner.duels.push_back({{"N", loser.player->name()}, {"AG", paid}});
}

void PayPockTable::finish() {
    for (auto one = hands_.begin(); one != hands_.end(); ++one) {
        for (auto other = one + 1; other != hands_.end(); ++other) {
            if (one->gone || other->gone) continue;
            const int lead = worth(one->cards) - worth(other->cards);
            // A tie goes through settle() with 0, so that it still appears in the duels of both.
            lead > 0 ? settle(*other, *one, terms.stake) : settle(*one, *other, lead < 0 ? terms.stake : 0);
        }
    }
    std::vector<json::Object> results;
    for (const Hand& hand : std::exchange(hands_, {})) {
        results.push_back(resultOf(hand.player, {{"ArrCard", hand.cards}, {"ArrF", hand.duels}}));
    }
    tellAll(withData("finish", results));
    handEnds();
}

}  // namespace practice
