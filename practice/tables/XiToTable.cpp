/*
 * Deals two cards to each hand and lets its player choose which one to show. choosing_ holds those
 * who have yet to do so; when it runs empty, the betting begins with the best open cards. After
 * that dealMore() adds an open card for a further round until there are five.
 */
#include "practice/tables/XiToTable.h"

#include <algorithm>

namespace practice {

namespace {

constexpr double timeToChoose = 20;  // s

}  // namespace

void XiToTable::deal() {
    choosing_.clear();
    for (Hand& hand : hands) {
        hand.cards = {draw(), draw()};
        post(hand, terms.stake);
        choosing_.insert(&hand);
        hand.player->tell(withData("lc", hand.cards));
        // Who is late shows his second card. If he has chosen by then, show() finds him no longer
        // in choosing_ and does nothing.
        after(timeToMove(*hand.player, timeToChoose), [this, &hand] { show(hand, hand.cards[1]); });
    }
}

// --- The card to show. It becomes the second of his cards.

void XiToTable::play(const PlayerPtr& from, const json::Value& message) {
    if (json::text(message, "evt") != "fc") return BettingTable::play(from, message);
    if (Hand* const hand = handOf(*from)) show(*hand, json::integer(message, "C"));
}

void XiToTable::show(Hand& hand, int code) {
    if (!choosing_.contains(&hand) || std::ranges::count(hand.cards, code) == 0) return;
    // Of 7 and 9, showing the 7 leaves 9, 7, which others see as 0, 7.
    if (code == hand.cards[0]) std::swap(hand.cards[0], hand.cards[1]);
    tellAll({{"evt", "fc"}, {"N", hand.player->name()}, {"C", code}});
    hasChosen(hand);
}

void XiToTable::hasChosen(const Hand& hand) {
    // Testing the erase keeps a second call for the same hand, as when he leaves after choosing,
    // from opening the round again.
    if (choosing_.erase(&hand) > 0 && choosing_.empty()) bestOpenCardsBegin();
}

void XiToTable::leftHand(const PlayerPtr& player) {
    // He is looked up before the base class handles his leaving. That may end the hand, hence the
    // test of handRuns.
    const Hand* const hand = handOf(*player);
    BettingTable::leftHand(player);
    if (hand && handRuns) hasChosen(*hand);
}

// --- Open cards.

XiToTable::Codes XiToTable::seenByOthers(const Hand& hand) const {
    if (hand.folded || choosing_.contains(&hand)) return BettingTable::seenByOthers(hand);
    Codes open = hand.cards;
    open.front() = 0;
    return open;
}

void XiToTable::bestOpenCardsBegin() {
    const auto open = [this](const Hand& hand) {
        // The hidden first card is left out, so that the order of betting doesn't betray it.
        return hand.folded ? Value{} : pokerValue({hand.cards.begin() + 1, hand.cards.end()});
    };
    openRound(*std::ranges::max_element(hands, std::ranges::lexicographical_compare, open), 0.8);
}

bool XiToTable::dealMore() {
    std::vector<json::Object> dealt;
    for (Hand& hand : hands) {
        if (hand.folded) continue;
        // All who are still in hold equally many, so this returns before a card is dealt. From 2
        // cards there are three more deals.
        if (hand.cards.size() == 5) return false;
        dealt.push_back({{"N", hand.player->name()}, {"C", hand.cards.emplace_back(draw())}});
    }
    tellAll(withData("dc", dealt));
    bestOpenCardsBegin();
    return true;
}

}  // namespace practice
