/*
 * Runs a hand turn by turn: whoever is on turn draws or eats the card just thrown, may lay down,
 * and discards. Client messages and the timer's moveForHim() use the same moves, which check their
 * own conditions. taken_ tells the two halves of a turn apart, and feeder_ is set while the
 * offered card may be eaten. turn_, feeder_ and fedBy point into hands_, so that must not grow or
 * shrink until the hand is over.
 */
#include "practice/tables/PhomTable.h"

#include <algorithm>

#include "rules/Melds.h"

namespace practice {

using namespace phom;

namespace {

constexpr int cardsEach = 9;
constexpr double dealTime = 2, patience = 20, lastPatience = 50;  // s
constexpr int stakesForOut = 5;

enum Verdict { First = 1, NoMeld = 5, NotOut, PaysForAll };  // second to fourth lie between

}  // namespace

// --- The deal.

// The host begins: of a stacked deck he gets the first ten cards, and the pile follows the last hand.
void PhomTable::start() {
    handRuns = true;
    hands_.clear();
    Stock deck = shuffled(rules::decks::phom);
    for (const PlayerPtr& player : players)
        hands_.push_back({player, deck.draw(hands_.empty() ? cardsEach + 1 : cardsEach)});
    // One card fewer than four for each hand, as the first holds his already: four hands get 15,
    // and the discard that finds the stock empty ends the play.
    stock_ = Stock(deck.draw(4 * static_cast<int>(hands_.size()) - 1));
    turn_ = &hands_.front();
    feeder_ = nullptr;
    taken_ = true;
    for (const Hand& hand : hands_)
        hand.player->tell({{"evt", "lc"}, {"Arr", hand.cards}, {"NName", turn_->name()}});

    after(dealTime, [this] {
        for (Hand& hand : hands_)
            if (endsIfOut(hand)) return;
        awaitTurn();
    });
}

void PhomTable::describe(const Player& player, json::Object& seat, const Player&) const {
    const Hand* const hand = handIn(hands_, player);
    if (!hand) return;
    // Cards not eaten become 0 whoever looks, as the viewer isn't used: 3, 8, 12 with 8 eaten goes
    // out as 0, 8, 0.
    Codes seen = hand->cards;
    std::ranges::replace_if(
        seen, [hand](int code) { return !holds(hand->eaten, code); }, 0);
    seat.add("Arr", seen).add("ArrD", hand->discards).add("ArrH", hand->melds);
}

// --- Turns.

void PhomTable::play(const PlayerPtr& from, const json::Value& message) {
    if (!handRuns || turn_->player != from || turn_->gone) return;
    const std::string event = json::text(message, "evt");
    const Codes named = codesIn(json::member(message, "C"));
    if (event == "bc") draw();
    if (event == "ac" && named == Codes{offered_}) eat();
    if (event == "dc" && named.size() == 1) discard(named.front());
    if (event == "autod") layDownBest();
    if (event == "autoa") layOff(bestSplit(turn_->cards, turn_->eaten).rest);
    if (event == "gc1") layOff(codesIn(json::member(message, "Arr")));
    if (event == "hc")
        for (const json::Value& meld : json::array(message, "Arr")) layDown(codesIn(meld));
    // handRuns is asked again since a move may have ended the hand, and a second finish() would
    // pay a second time.
    if (handRuns) endsIfOut(*turn_);
}

void PhomTable::awaitTurn() {
    const double wait = turn_->gone ? between(1, 3) : laysDown() ? lastPatience : patience;
    awaitMove(*turn_->player, wait, [this] { moveForHim(); });
}

void PhomTable::moveForHim() {
    Hand& hand = *turn_;
    if (!taken_) {
        Codes cards = hand.cards, eaten = hand.eaten;
        cards.push_back(offered_);
        eaten.push_back(offered_);
        // Tries the offered card as if eaten. He eats if no eaten card is left outside the melds,
        // and draws otherwise or when feeder_ is null.
        const Codes rest = bestSplit(cards, eaten).rest;
        return feeder_ && without(rest, eaten) == rest ? eat() : draw();
    }
    layDownBest();
    if (!hand.melds.empty()) layOff(hand.cards);  // without one his points don't count
    if (!endsIfOut(hand)) discard(worstCard(hand.cards, hand.eaten));
}

void PhomTable::leftHand(const PlayerPtr& player) {
    // Leavers are marked and not removed, because the pointers into hands_ have to hold and
    // moveForHim() plays their cards on.
    for (Hand& hand : hands_) hand.gone = hand.gone || hand.player == player;
    if (turn_->player == player) awaitTurn();
    // With the last of them the shared table would end the hand, and watchers would never hear of a result.
    while (handRuns && std::ranges::all_of(hands_, &Hand::gone)) moveForHim();
}

// --- Moves.

void PhomTable::draw() {
    if (taken_) return;
    const int code = stock_.draw();
    for (const PlayerPtr& player : players)
        player->tell(
            {{"evt", "bc"}, {"C", player == turn_->player && !turn_->gone ? code : 0}, {"N", turn_->name()}});
    tookCard(code);
}

void PhomTable::eat() {
    if (!feeder_) return;
    for (Hand& hand : hands_) std::erase(hand.discards, offered_);
    turn_->eaten.push_back(offered_);
    ++turn_->fedBy[feeder_];
    // The card is in eaten already, so the size passed here counts it.
    const std::int64_t price = rules::eatenCardPrice(terms.stake, static_cast<int>(turn_->eaten.size()),
                                                     static_cast<int>(hands_.size()), stock_.size());
    // take() runs first, and the gain is worked out from what it returned.
    give(turn_->player, rules::eaterGain(take(feeder_->player, price), turn_->player->account->vip));
    tellAll({{"evt", "ac"}, {"C", offered_}, {"N", turn_->name()}});
    evenOutDiscards();
    tookCard(offered_);
}

void PhomTable::tookCard(int code) {
    turn_->cards.push_back(code);
    taken_ = true;
    feeder_ = nullptr;
    if (!endsIfOut(*turn_)) awaitTurn();
}

// He holds them, each once, and is not left with eaten cards alone: he couldn't discard.
bool PhomTable::mayGive(const Codes& cards) const {
    // The sizes add up if the named cards are all held and none is named twice: of 10 cards,
    // naming one twice leaves 9, and 9 + 2 isn't 10.
    const Codes rest = without(turn_->cards, cards);
    return rest.size() + cards.size() == turn_->cards.size() &&
           (rest.empty() || !without(rest, turn_->eaten).empty());
}

void PhomTable::layDown(const Codes& meld) {
    if (!laysDown() || !mayGive(meld) || !isMeld(meld)) return;
    turn_->cards = without(turn_->cards, meld);
    turn_->melds.push_back(meld);
    tellAll({{"evt", "hc"}, {"Arr", meld}, {"N", turn_->name()}});
}

void PhomTable::layDownBest() {
    // The split is made once, before layDown() starts to shrink the cards it was made from.
    for (const Codes& meld : bestSplit(turn_->cards, turn_->eaten).melds) layDown(meld);
}

// Card by card, each to the first meld of a seat that it fits: clients find the meld in the same way.
void PhomTable::layOff(Codes cards) {
    // cards has to be a copy, since moveForHim() passes the hand itself and fits() takes from
    // that. Passes repeat until nothing fits, as one card can make room for another: on 4-5-6 an 8
    // waits until the 7 is down.
    std::vector<json::Object> sent;
    const auto fits = [&](int code) {
        if (!laysDown() || !mayGive({code})) return false;
        for (Hand& owner : hands_) {
            for (Codes& meld : owner.melds) {
                if (!rules::fitsPhomMeld({code}, meld)) continue;
                meld.push_back(code);
                std::erase(turn_->cards, code);
                sent.push_back({{"N", owner.name()}, {"Arr", Codes{code}}});
                return true;
            }
        }
        return false;
    };
    while (std::erase_if(cards, fits) > 0) continue;
    if (!sent.empty()) tellAll({{"evt", "gc"}, {"N", turn_->name()}, {"Arr", sent}});
}

void PhomTable::discard(int code) {
    Hand& hand = *turn_;
    // erase() stands last, so that a refused discard leaves the hand untouched.
    if (!taken_ || holds(hand.eaten, code) || std::erase(hand.cards, code) == 0) return;
    // Has to come before turn_ moves on, as laying down works on turn_.
    if (hand.melds.empty()) layDownBest();  // in the last round nobody keeps them back
    hand.discards.push_back(code);

    turn_ = &hand == &hands_.back() ? &hands_.front() : &hand + 1;
    taken_ = false;
    offered_ = code;
    // Null when the stock is out or the card makes no meld with two of the next player's uneaten
    // cards; eat() then does nothing.
    feeder_ = !stock_.empty() && completesMeld(code, without(turn_->cards, turn_->eaten)) ? &hand : nullptr;
    tellAll({{"evt", "dc"}, {"C", code}, {"A", feeder_ ? 1 : 0}, {"N", hand.name()}, {"NN", turn_->name()}});
    evenOutDiscards();
    if (endsIfOut(hand)) return;
    stock_.empty() ? finish(nullptr) : awaitTurn();
}

void PhomTable::evenOutDiscards() {
    const auto length = [](const Hand& hand) { return hand.discards.size(); };
    Hand& from = *std::ranges::max_element(hands_, {}, length);
    Hand& to = *std::ranges::min_element(hands_, {}, length);
    // Lengths 3 and 1 become 2 and 2, while a difference of 1 stays. The oldest card moves, so the
    // one just offered stays where it is.
    if (length(from) < length(to) + 2) return;
    to.discards.push_back(from.discards.front());
    from.discards.erase(from.discards.begin());
    tellAll({{"evt", "cc"}, {"C", to.discards.back()}, {"N", from.name()}, {"NN", to.name()}});
}

// --- The end.

bool PhomTable::endsIfOut(Hand& hand) {
    // An empty hand has no rest either, so laying down the last card also ends it. On true the
    // hand is over, and callers must not go on with the turn.
    if (!bestSplit(hand.cards, {}).rest.empty()) return false;
    finish(&hand);
    return true;
}

// Each pays the first a stake for every place that he is behind him; who has no meld, four.
void PhomTable::settleByPoints() {
    std::vector<Hand*> ranked;
    for (Hand& hand : hands_) {
        hand.verdict = NoMeld;
        if (!hand.melds.empty()) ranked.push_back(&hand);
    }
    if (ranked.empty()) return;
    std::ranges::stable_sort(ranked, {}, [](const Hand* hand) { return points(hand->cards); });
    for (int place = First; Hand * hand : ranked) hand->verdict = place++;
    // The verdict gives the number of stakes: third pays 3 - 1 = 2, NoMeld 5 - 1 = 4, and for the
    // first it comes to 0. If nobody has a meld, the return above leaves all at NoMeld and nothing
    // is paid.
    for (const Hand& hand : hands_)
        pay(hand.player, ranked.front()->player, (hand.verdict - First) * terms.stake);
}

void PhomTable::settleFor(Hand& out) {
    Hand* culprit = nullptr;
    // Whoever fed him three cards or more pays for all: with four hands 3 * 5 = 15 stakes. Without
    // a culprit each loser pays his own 5.
    for (const auto& [feeder, cards] : out.fedBy)
        if (cards >= 3) culprit = feeder;
    for (Hand& hand : hands_) {
        hand.verdict = &hand == &out ? First : &hand == culprit ? PaysForAll : NotOut;
        if (&hand != &out) pay((culprit ? *culprit : hand).player, out.player, stakesForOut * terms.stake);
    }
}

void PhomTable::finish(Hand* out) {
    std::map<const Hand*, std::int64_t> byEats;  // was paid as it happened, and is no part of "M"
    for (const Hand& hand : hands_) byEats[&hand] = won(hand.player);
    out ? settleFor(*out) : settleByPoints();

    std::vector<json::Object> results;
    for (const Hand& hand : hands_) {
        results.push_back({{"N", hand.name()},
                           {"M", won(hand.player) - byEats[&hand]},
                           {"V", hand.verdict},
                           {"AG", goldNow(hand.player)},
                           {"D", points(bestSplit(hand.cards, {}).rest)},
                           {"ArrCard", hand.cards}});
    }
    tellAll(withData("finish", results));
    handEnds();
}

}  // namespace practice
