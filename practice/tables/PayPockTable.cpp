#include "practice/tables/PayPockTable.h"

#include <algorithm>

#include "rules/Three.h"

namespace practice {

namespace {

constexpr double timeToShow = 15;  // s

std::string asText(const rules::Codes& codes) {
    return json::Object::Part(codes).text();
}

// Points count only between two hands without a type.
int worth(const rules::Codes& cards) {
    const rules::PayPockHand type = rules::payPockHand(cards);
    if (type == rules::PayPockHand::Points) return rules::points(rules::decks::payPock, cards);
    return 10 * static_cast<int>(type);
}

}  // namespace

void PayPockTable::start() {
    handRuns = true;
    const std::vector<int> deck = shuffled(rules::decks::payPock.size());
    for (auto top = deck.begin(); const PlayerPtr& player : players) {
        hands_.push_back({player, {top, top + 2}});
        top += 2;
    }
    for (Hand& hand : hands_) {
        hand.player->tell({{"evt", "lc"}, {"data", asText(hand.cards)}});
        if (hand.player->isHouse) after(between(3, 10), [this, &hand] { show(hand); });
    }
    after(timeToShow, [this] { finish(); });
}

PayPockTable::Hand* PayPockTable::handOf(const Player& player) {
    const auto found = std::ranges::find_if(
        hands_, [&](const Hand& hand) { return hand.player.get() == &player && !hand.gone; });
    return found == hands_.end() ? nullptr : &*found;
}

void PayPockTable::describe(const Player& player, json::Object& seat, const Player&) const {
    for (const Hand& hand : hands_)
        if (hand.player.get() == &player && !hand.gone)
            seat.add("AGC", terms.stake).add("Arr", hand.shown ? hand.cards : rules::Codes{0, 0});
}

void PayPockTable::play(const PlayerPtr& from, const json::Value& message) {
    if (Hand* const hand = handOf(*from); hand && json::text(message, "evt") == "opcard") show(*hand);
}

void PayPockTable::show(Hand& hand) {
    if (hand.gone || std::exchange(hand.shown, true)) return;
    const json::Object opened{{"N", hand.player->name()}, {"Arr", asText(hand.cards)}};
    tellAll({{"evt", "opencard"}, {"data", opened.text()}});
    finishIfAllShown();
}

void PayPockTable::finishIfAllShown() {
    if (std::ranges::all_of(hands_, [](const Hand& hand) { return hand.shown || hand.gone; }))
        after(1, [this] { finish(); });  // the last two cards turn over first
}

void PayPockTable::leftHand(const PlayerPtr& player) {
    Hand& his = *handOf(*player);
    his.gone = true;
    for (Hand& hand : hands_)
        if (!hand.gone) settle(his, hand, terms.stake);
    if (std::ranges::count(hands_, false, &Hand::gone) < 2) return finish();
    finishIfAllShown();
}

void PayPockTable::settle(Hand& loser, Hand& winner, std::int64_t amount) {
    const std::int64_t paid = pay(loser.player, winner.player, amount);
    loser.duels.push_back({{"N", winner.player->name()}, {"AG", -paid}});
    winner.duels.push_back({{"N", loser.player->name()}, {"AG", paid}});
}

void PayPockTable::finish() {
    for (auto one = hands_.begin(); one != hands_.end(); ++one) {
        for (auto other = one + 1; other != hands_.end(); ++other) {
            if (one->gone || other->gone) continue;
            const int lead = worth(one->cards) - worth(other->cards);
            lead > 0 ? settle(*other, *one, terms.stake) : settle(*one, *other, lead < 0 ? terms.stake : 0);
        }
    }
    std::vector<json::Object> results;
    for (const Hand& hand : std::exchange(hands_, {})) {
        results.push_back({{"N", hand.player->name()},
                           {"M", won(hand.player)},
                           {"AG", hand.player->account->gold},
                           {"ArrCard", hand.cards},
                           {"ArrF", hand.duels}});
    }
    tellAll({{"evt", "finish"}, {"data", json::Object::Part(results).text()}});
    handEnds();
}

}  // namespace practice
