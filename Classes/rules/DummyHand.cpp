/*
 * Moves the cards of a Dummy hand between seats, melds and pile, all as plain codes. A card is
 * first checked against what lies on the table; forget then turns copies of it in any hand into
 * unseen ones before it gets its new place. layDown, layOff and discard set the turn even when
 * they refuse the cards.
 */
#include "rules/DummyHand.h"

#include <algorithm>

namespace rules {

namespace {

int plain(int code) {
    return decks::dummy.card(code).code;
}

// The codes of a run rise with its ranks.
void putInOrder(Codes& meld) {
    if (isDummyRun(meld)) std::ranges::sort(meld);
}

}  // namespace

int DummyHand::stock() const {
    auto elsewhere = std::ssize(pile);
    for (const Seat& seat : seats) {
        elsewhere += std::ssize(seat.cards);
        for (const Codes& meld : seat.melds) elsewhere += std::ssize(meld);
    }
    return std::max(0, decks::dummy.size() - static_cast<int>(elsewhere));
}

std::vector<Codes> DummyHand::melds() const {
    std::vector<Codes> all;
    for (const Seat& seat : seats) all.insert(all.end(), seat.melds.begin(), seat.melds.end());
    return all;
}

DummyTurn DummyHand::of(int who) const {
    if (!plays(who)) return {};
    return {seats[who].cards, pile, drawn && turn == who, !seats[who].melds.empty()};
}

void DummyHand::give(int who, int code) {
    if (!plays(who)) return;
    // A card that already lies on the table is still dealt, only as an unseen one, so that the
    // hand has the right size.
    code = mayBePlayed(plain(code)) ? plain(code) : unseen;
    if (code != unseen && holds(seats[who].cards, code)) return;
    forget(code);
    seats[who].cards.push_back(code);
}

void DummyHand::turnUp(int code) {
    if (code = plain(code); !mayBePlayed(code)) return;
    forget(code);
    pile.push_back(code);
}

void DummyHand::draw(int who, int code) {
    give(who, code);
    giveTurn(who, true);
}

void DummyHand::layDown(int who, const Codes& cards) {
    giveTurn(who, true);
    Codes meld;
    // Discards may be part of a meld, so mayBePlayed would refuse too much here.
    for (const Card& card : decks::dummy.cards(cards))
        if (!isMelded(card.code) && !holds(meld, card.code)) meld.push_back(card.code);
    if (!plays(who) || meld.empty()) return;

    Seat& seat = seats[who];
    // The newest lies last, so the first match is the deepest. With 5, 18, 30 in the pile and 18
    // in the meld, 18 and 30 go to the hand and 5 stays; takeFrom then removes 18.
    const auto deepest = std::ranges::find_first_of(pile, meld);
    seat.cards.insert(seat.cards.end(), deepest, pile.end());
    pile.erase(deepest, pile.end());
    for (const int code : meld) takeFrom(who, code);
    putInOrder(meld);
    seat.melds.push_back(meld);
}

bool DummyHand::layOff(int who, int code, int owner, const Codes& meld) {
    giveTurn(who, true);
    if (code = plain(code); !plays(who) || !plays(owner) || !mayBePlayed(code)) return false;
    for (Codes& target : seats[owner].melds) {
        // One shared card is enough to find the meld; whether the new card fits is not checked.
        if (std::ranges::none_of(meld, [&](int named) { return holds(target, plain(named)); })) continue;
        takeFrom(who, code);
        target.push_back(code);
        putInOrder(target);
        return true;
    }
    return false;
}

void DummyHand::discard(int who, int code, int next) {
    giveTurn(next, false);
    if (code = plain(code); !plays(who) || !mayBePlayed(code)) return;
    takeFrom(who, code);
    pile.push_back(code);
}

bool DummyHand::isMelded(int code) const {
    return std::ranges::any_of(seats, [code](const Seat& seat) {
        return std::ranges::any_of(seat.melds, [code](const Codes& meld) { return holds(meld, code); });
    });
}

bool DummyHand::mayBePlayed(int code) const {
    return code != unseen && !holds(pile, code) && !isMelded(code);
}

void DummyHand::forget(int code) {
    for (Seat& seat : seats) std::ranges::replace(seat.cards, code, unseen);
}

void DummyHand::takeFrom(int who, int code) {
    // This makes even his own copy unseen, so that removing one unseen card serves both for a card
    // he was known to hold and for one he was not.
    forget(code);
    Codes& cards = seats[who].cards;
    if (const auto one = std::ranges::find(cards, unseen); one != cards.end()) cards.erase(one);
}

void DummyHand::giveTurn(int who, bool hasDrawn) {
    turn = plays(who) ? who : nobody;
    drawn = hasDrawn && plays(who);
}

}  // namespace rules
