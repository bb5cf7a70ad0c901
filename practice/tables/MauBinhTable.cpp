/*
 * Deals, takes in each player's arrangement and sets the hands against each other in pairs.
 * Messages and the house's timers both go through setHandedIn(), which ends the hand once nobody
 * is still arranging; the clock set in start() ends it otherwise. finish() grades the hands before
 * settle() compares them, while a leaver is settled with at once and passed over there.
 */
#include "practice/tables/MauBinhTable.h"

#include <algorithm>

#include "rules/Arrangement.h"

namespace practice {

namespace {

constexpr double patience = 92;  // a client hands in by itself after 90
constexpr int wholeHand = 6;     // stakes that a foul costs and a special hand brings
constexpr int allThreeRows = 3;  // on top of what they bring

// What one hand wins from another, in stakes.
int stakesWon(const rules::RowsHand& one, const rules::RowsHand& other) {
    // A foul ranks -1, below a plain hand at 0, and a special hand above both, so the result is 6,
    // 0 or -6; two fouls cancel out.
    if (!one.isCommon() || !other.isCommon()) {
        const auto rank = [](const rules::RowsHand& hand) { return hand.foul ? -1 : hand.special; };
        return wholeHand * ((rank(one) > rank(other)) - (rank(one) < rank(other)));
    }
    int stakes = 0, lead = 0;
    for (const int row : {1, 2, 3}) {
        const int points = rules::mauBinh.points(rules::cardsOfRow(one.cards, row),
                                                 rules::cardsOfRow(other.cards, row), row);
        stakes += points;
        lead += (points > 0) - (points < 0);
    }
    // Integer division leaves 1 or -1 for three rows won or lost and 0 for less: rows of 1, 1 and
    // 2 give 4 + 3 = 7, but a lead of 2 adds nothing.
    return stakes + lead / 3 * allThreeRows;
}

}  // namespace

void MauBinhTable::start() {
    handRuns = true;
    dealtAt_ = now();
    hands_.clear();
    Stock stock = shuffled(rules::decks::mauBinh);
    for (const PlayerPtr& player : players) {
        hands_.push_back({{.cards = stock.draw(rules::cardsInRows)}, player});
        player->tell(withData("lc", hands_.back().cards));
    }
    // Starts once hands_ is full, since the timers keep references to its elements and a later
    // push_back could move them.
    for (Hand& hand : hands_)
        if (hand.player->isHouse) playForTheHouse(hand);
    after(patience, [this] { finish(); });
}

// Now and then it leaves its cards as they came, so that fouls are seen, or has second thoughts.
void MauBinhTable::playForTheHouse(Hand& hand) {
    const rules::Codes found = rules::arrange(rules::mauBinh, hand.cards);
    if (below(20) != 0 && !found.empty()) hand.cards = found;
    const double done = between(5, 30);
    after(done, [this, &hand] { setHandedIn(hand, true); });
    if (below(10) != 0) return;
    after(done + 2, [this, &hand] { setHandedIn(hand, false); });
    after(done + 5, [this, &hand] { setHandedIn(hand, true); });
}

void MauBinhTable::describe(const Player& player, json::Object& seat, const Player& viewer) const {
    const Hand* const hand = handIn(hands_, player);
    if (!hand) return;
    seat.add("A", !hand->handedIn);
    if (&player == &viewer) seat.add("Arr", hand->cards);
}

int MauBinhTable::valueOfT() const {
    return handRuns ? static_cast<int>(now() - dealtAt_) : 0;
}

void MauBinhTable::play(const PlayerPtr& from, const json::Value& message) {
    Hand* const hand = handIn(hands_, *from);
    if (!hand) return;
    const std::string event = json::text(message, "evt");
    if (event == "ufsc" && hand->handedIn) setHandedIn(*hand, false);
    if (event != "fsc") return;
    const rules::Codes cards = codesIn(json::member(message, "Arr"));
    // The same cards in another order are accepted, and nothing else, so a card can be neither
    // swapped nor named twice.
    if (!std::ranges::is_permutation(cards, hand->cards)) return;
    hand->cards = cards;
    setHandedIn(*hand, true);
}

void MauBinhTable::setHandedIn(Hand& hand, bool handedIn) {
    if (hand.gone) return;
    hand.handedIn = handedIn;
    tellAll({{"evt", handedIn ? "fsc" : "ufsc"}, {"Name", hand.player->name()}});
    finishIfAllAreDone();
}

// He pays at once: by the end of the hand he may have spent his gold elsewhere.
void MauBinhTable::leftHand(const PlayerPtr& player) {
    Hand* const hand = handIn(hands_, *player);
    if (!hand) return;
    // The foul is set before settling, so he loses 6 stakes to each who is still in: 18 with three
    // others.
    hand->gone = hand->foul = true;
    for (const Hand& other : hands_)
        if (!other.gone) settle(*hand, other);
    finishIfAllAreDone();
}

void MauBinhTable::finishIfAllAreDone() {
    if (std::ranges::all_of(hands_, [](const Hand& hand) { return hand.handedIn || hand.gone; })) finish();
}

void MauBinhTable::finish() {
    for (Hand& hand : hands_) {
        if (hand.gone) continue;
        hand.special = rules::mauBinh.special(hand.cards);
        hand.foul = hand.special == 0 && rules::mauBinh.isFoul(hand.cards);
    }
    // Each pair meets once, as other starts behind one: four hands make 6 settlements.
    for (auto one = hands_.begin(); one != hands_.end(); ++one)
        for (auto other = one + 1; other != hands_.end(); ++other)
            if (!one->gone && !other->gone) settle(*one, *other);

    std::vector<json::Object> results;
    for (const Hand& hand : hands_) {
        if (hand.gone && seated(hand.player->name())) continue;  // he is back, and only watches
        results.push_back(
            resultOf(hand.player, {{"MB", hand.special}, {"BL", hand.foul}, {"ArrCard", hand.cards}}));
    }
    tellAll(withData("finish", results));
    handEnds();
}

// The sign tells who pays: -4 at a stake of 100 makes one pay 400, and 0 moves nothing.
void MauBinhTable::settle(const Hand& one, const Hand& other) {
    const std::int64_t amount = stakesWon(one, other) * terms.stake;
    if (amount > 0) pay(other.player, one.player, amount);
    if (amount < 0) pay(one.player, other.player, -amount);
}

}  // namespace practice
