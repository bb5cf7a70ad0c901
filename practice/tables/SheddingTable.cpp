/*
 * Runs a hand from the deal to the payout. start() deals and gives the first turn. From then on a
 * move comes from play() or, when time runs out, from moveFor(); both lead to put() or pass(),
 * which ask nextInRound() who follows, until finish() moves the gold. The turn, the play to beat
 * and the cuts point into hands, so that vector keeps its length until the next start(), and who
 * leaves is only marked as gone.
 */
#include "practice/tables/SheddingTable.h"

#include <algorithm>
#include <map>

namespace practice {

// --- The deal.

void SheddingTable::start() {
    handRuns = true;
    hands.clear();
    cuts.clear();
    turn_ = nullptr;
    toBeat_ = {};
    forfeit_ = 0;

    const rules::Deck& deck = shedding_.game.deck;
    const auto card = [&deck](int code) { return deck.card(code); };
    Stock stock = shuffled(deck);
    // All are dealt to before anything points into hands, because push_back may move what is
    // already there.
    for (const PlayerPtr& player : players) {
        hands.push_back({player, stock.draw(shedding_.cards)});
        std::ranges::sort(hands.back().cards, rules::byRank, card);
    }
    Hand& lowest = *std::ranges::min_element(hands, rules::byRank,
                                             [&card](const Hand& hand) { return card(hand.cards.front()); });
    for (const Hand& hand : hands)
        hand.player->tell({{"evt", "lc"}, {"Arr", hand.cards}, {"NName", lowest.player->name()}});

    // The first in the order of seats wins, and the others are not asked. No turn is given, so
    // play() ignores moves until finish() runs.
    for (Hand& hand : hands)
        if ((hand.verdict = winsAtOnce(deck.cards(hand.cards))))
            return after(0.5, [this, &hand] { finish(hand); });
    dealt(lowest);
}

void SheddingTable::dealt(Hand& lowest) {
    giveTurn(lowest, dealTime);
}

// A rank counts at the moment its tally reaches times, so further cards of it add nothing: with
// times 2, the ranks 3 3 3 4 give 1.
int SheddingTable::ranksHeld(const std::vector<rules::Card>& cards, int times) {
    std::map<int, int> held;
    return static_cast<int>(
        std::ranges::count_if(cards, [&](const rules::Card& card) { return ++held[card.rank] == times; }));
}

void SheddingTable::describe(const Player& player, json::Object& seat, const Player&) const {
    // Zeros stand in for his cards: the list tells how many he holds, not which.
    if (const Hand* hand = handIn(hands, player)) seat.add("Arr", Codes(hand->cards.size()));
}

// --- Turns.

void SheddingTable::giveTurn(Hand& hand, double delay) {
    turn_ = &hand;
    const auto await = [this, &hand] {
        if (turn_ == &hand) awaitMove(*hand.player, shedding_.patience, [this, &hand] { moveFor(hand); });
    };
    delay > 0 ? after(delay, await) : await();
}

void SheddingTable::play(const PlayerPtr& from, const json::Value& message) {
    Hand* const hand = handIn(hands, *from);
    if (!hand || hand != turn_) return;
    const std::string event = json::text(message, "evt");
    const Codes cards = codesIn(json::member(message, "Arr"));
    if (event == "dc" && mayPlay(*hand, cards)) put(*hand, cards);
    // Who leads has nothing to beat and cannot pass.
    if (event == "cc" && !toBeat_.cards.empty()) pass(*hand);
}

bool SheddingTable::mayPlay(const Hand& hand, const Codes& cards) const {
    // Each code is taken out of a copy, so a card he lacks, or one he names twice, fails.
    Codes held = hand.cards;
    return std::ranges::all_of(cards, [&held](int code) { return std::erase(held, code) > 0; }) &&
           shedding_.game.beats(cards, toBeat_.cards);
}

// To lead: as many cards as go with the lowest one, in a row or of its rank.
SheddingTable::Codes SheddingTable::lowestPlay(const Hand& hand) const {
    const rules::ShedGame& game = shedding_.game;
    Codes cards = hand.cards;
    if (!toBeat_.cards.empty()) return game.answer(toBeat_.cards, cards);
    Codes best{cards.front()};
    // Step 1 collects a run, step 0 cards of one rank, both from the lowest card up, which needs
    // the cards sorted. Only a longer row that the game accepts as a lead replaces the best: from
    // 3 3 4 5 the run 3 4 5 is kept, as the pair is shorter.
    for (const int step : {1, 0}) {
        Codes row{cards.front()};
        for (const int code : std::span(cards).subspan(1)) {
            if (game.deck.card(code).rank == game.deck.card(row.back()).rank + step) row.push_back(code);
            if (row.size() > best.size() && game.beats(row, {})) best = row;
        }
    }
    return best;
}

void SheddingTable::moveFor(Hand& hand) {
    const Codes cards = lowestPlay(hand);
    const bool late = !hand.player->isHouse && !toBeat_.cards.empty();  // his cards are not spent unasked
    // Only an answer can be empty, since a lead has at least the lowest card; so nobody passes
    // when he has to lead.
    cards.empty() || late ? pass(hand) : put(hand, cards);
}

bool SheddingTable::isCut(const Codes& cards, const Codes& beaten) const {
    const rules::ShedGame& game = shedding_.game;
    return game.deck.card(beaten.front()).rank == two && game.playOf(cards) != game.playOf(beaten);
}

void SheddingTable::put(Hand& hand, const Codes& cards) {
    for (const int code : cards) std::erase(hand.cards, code);
    const Move move{&hand, cards};
    const bool cut = !toBeat_.cards.empty() && isCut(cards, toBeat_.cards);
    // The cut is only noted, and finish() pays it. It needs the beaten play, so this comes before
    // toBeat_ is replaced.
    if (cut) cuts.push_back({move, toBeat_});
    toBeat_ = move;
    // This may already begin a new round and clear toBeat_, when the one beaten has left and the
    // others have passed. The next is then the player himself, and endsHand() gets the move kept
    // apart.
    Hand& next = nextInRound(hand);
    tellAll({{"evt", "dc"},
             {"N", hand.player->name()},
             {"Arr", cards},
             {"NN", next.player->name()},
             {"MC", cut ? 1 : 0}});
    endsHand(move) ? finish(hand) : giveTurn(next);
}

void SheddingTable::pass(Hand& hand) {
    hand.passed = true;
    Hand& next = nextInRound(hand);
    tellAll({{"evt", "cc"}, {"N", hand.player->name()}, {"NN", next.player->name()}});
    giveTurn(next);
}

// When nobody is left to answer, a new round begins: with who played last or, if he has gone, with the one
// who has just given up, by which clients know that it is over.
SheddingTable::Hand& SheddingTable::nextInRound(const Hand& after) {
    // Goes round from the next seat and ends with the one it started from: of four, after seat 2
    // come 3, 0, 1 and 2.
    const auto first = [&](const auto& fits) -> Hand* {
        const auto from = static_cast<std::size_t>(&after - hands.data());
        for (std::size_t i = 1; i <= hands.size(); ++i)
            if (Hand& hand = hands[(from + i) % hands.size()]; !hand.gone && fits(hand)) return &hand;
        return nullptr;
    };
    if (Hand* next = first([this](const Hand& hand) { return !hand.passed && &hand != toBeat_.by; }))
        return *next;
    Hand* leader = first([this](const Hand& hand) { return &hand == toBeat_.by; });
    // Somebody is found here, because leftHand() finishes the hand as soon as a single one is
    // left.
    if (!leader) leader = first([&after](const Hand& hand) { return after.gone || &hand == &after; });
    for (Hand& hand : hands) hand.passed = false;
    toBeat_ = {};
    return *leader;
}

// --- The end.

// He pays at once, so that the gold he takes with him is his own.
void SheddingTable::leftHand(const PlayerPtr& player) {
    // He has to be looked up before gone is set, as handIn() passes over those who have left.
    Hand& hand = *handIn(hands, *player);
    if (hand.verdict) return finish(hand);  // his cards had won already
    hand.gone = true;
    // Only what he could really pay is added. By the default count, 5 cards at a stake of 100 ask
    // for 500.
    forfeit_ += take(player, stakesLost(hand) * terms.stake);
    if (std::ranges::count(hands, false, &Hand::gone) == 1)
        finish(*std::ranges::find(hands, false, &Hand::gone));
    else if (turn_ == &hand)
        pass(hand);
}

// Those who left are skipped: they paid in leftHand().
void SheddingTable::settle(Hand& winner) {
    for (const Hand& hand : hands)
        if (&hand != &winner && !hand.gone) pay(hand.player, winner.player, stakesLost(hand) * terms.stake);
}

void SheddingTable::finish(Hand& winner) {
    // Cuts are paid before the cards are settled. As pay() stops at what a purse holds, a poor
    // loser's gold goes to the cuts first.
    for (const auto& [move, beaten] : cuts)
        if (!move.by->gone && !beaten.by->gone) pay(beaten.by->player, move.by->player, terms.stake);
    give(winner.player, forfeit_);
    settle(winner);

    // Gathered after the last payment and after settle(), which may give verdicts, because the
    // results show both.
    std::vector<json::Object> results;
    for (const Hand& hand : hands) {
        results.push_back(resultOf(hand.player, {{"V", hand.verdict}, {"D", 0}, {"ArrCard", hand.cards}}));
    }
    json::Object message = withData("finish", results);
    describeFinish(winner, message);
    tellAll(message);
    handEnds();
}

}  // namespace practice
