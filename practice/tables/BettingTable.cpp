/*
 * Runs a hand of betting from the deal to the payout. start fills hands and calls the game's deal;
 * openRound picks who is asked first, and a move goes through bet or fold into moved, which finds
 * the next one, ends the round or finishes the hand. Between rounds dealMore either opens another
 * round or leads to the showdown. turn_ points into hands, so hands must not grow or be reordered
 * while a hand runs. Bets are just numbers in Hand until sharePots or leftHand takes the gold.
 */
#include "practice/tables/BettingTable.h"

#include <algorithm>
#include <bit>
#include <functional>
#include <utility>

#include "rules/Names.h"

namespace practice {

namespace {

constexpr double betweenRounds = 1;  // s
constexpr int mostRaises = 3;        // in a round; after that the house only calls

}  // namespace

// --- The deal.

void BettingTable::start() {
    handRuns = true;
    hands.clear();
    common.clear();
    // Until a round is opened nobody has the turn and nothing waits to be announced, so moves that
    // come in during the deal are dropped by play. round_ is not reset: it goes on counting over
    // the hands, and a delayed call from an earlier round can't match it.
    turn_ = nullptr;
    announced_ = true;
    stock_ = shuffled(deck);
    // The gold is noted as it is now and is the limit for the bets of this hand.
    for (const PlayerPtr& player : players) hands.push_back({{.gold = player->account->gold}, player});
    deal();
}

BettingTable::Hand& BettingTable::behindDealer(int seats) {
    // Wraps around the seats: after 5 hands, one seat further among 4 players is (5 + 1) % 4 = 2.
    // There must be at least one hand.
    return hands[static_cast<std::size_t>(handsPlayed + seats) % hands.size()];
}

BettingTable::Hand* BettingTable::handOf(const Player& player) {
    Hand* const hand = handIn(hands, player);
    return hand && !hand->folded ? hand : nullptr;
}

void BettingTable::describe(const Player& player, json::Object& seat, const Player& viewer) const {
    // Who was not dealt to gets no entries. The viewer sees his own cards, and the others as the
    // game's seenByOthers shows them.
    if (const Hand* hand = handIn(hands, player))
        seat.add("AGC", hand->bet)
            .add("A", !hand->folded)
            .add("Arr", &player == &viewer ? hand->cards : seenByOthers(*hand));
}

// --- What cards are worth.

BettingTable::Codes BettingTable::withCommon(const Hand& hand) const {
    Codes cards = hand.cards;
    cards.insert(cards.end(), common.begin(), common.end());
    return cards;
}

// The name; then the ranks, those that are held most often first.
BettingTable::Value BettingTable::pokerValue(const Codes& cards) const {
    Value best;
    // The bits of chosen say which cards are picked, so the loop passes through all subsets and
    // keeps those of five cards, 21 of them for seven cards. With fewer than five cards the whole
    // hand is the one choice.
    for (unsigned chosen = 0; chosen < 1u << cards.size(); ++chosen) {
        if (std::popcount(chosen) != std::min<int>(5, static_cast<int>(cards.size()))) continue;
        Codes five;
        for (std::size_t i = 0; i < cards.size(); ++i)
            if (chosen >> i & 1) five.push_back(cards[i]);
        const std::vector<rules::Card> faces = deck.cards(five);
        Value value;
        // The count weighs more than the rank as long as ranks stay below 100. 9 9 5 5 2 becomes
        // 209 209 205 205 102, so the pairs are compared first and the odd card last.
        for (const rules::Card& card : faces)
            value.push_back(100 * static_cast<int>(std::ranges::count(faces, card.rank, &rules::Card::rank)) +
                            card.rank);
        std::ranges::sort(value, std::greater{});
        // The name goes in front after the sorting and decides before any rank. This needs the
        // values of PokerHand to rise with their strength.
        value.insert(value.begin(), static_cast<int>(rules::bestHand(deck, five)));
        // An empty value is less than any other, so the first choice is taken in any case.
        if (std::ranges::lexicographical_compare(best, value)) best = value;
    }
    return best;
}

BettingTable::Value BettingTable::valueOf(const Hand& hand) const {
    return pokerValue(withCommon(hand));
}

BettingTable::Strength BettingTable::strengthOf(const Hand& hand) const {
    const rules::PokerHand name = rules::bestHand(deck, withCommon(hand));
    if (name == rules::PokerHand::None) return Strength::Weak;
    return name == rules::PokerHand::Pair ? Strength::Fair : Strength::Strong;
}

// --- Rounds.

std::int64_t BettingTable::highest() const {
    // Folded hands count too: what somebody has raised to stays due after he has folded.
    return std::ranges::max_element(hands, {}, &Hand::bet)->bet;
}

void BettingTable::post(Hand& hand, std::int64_t total) {
    // The total replaces the former bet and isn't added to it. Who has less gold goes in with what
    // he has: 700 Gold against a total of 1,000 makes a bet of 700.
    hand.bet = std::min(total, hand.gold);
}

// Looks once around the table, beginning with from himself, who must be an element of hands
// because his index is reckoned from his address.
BettingTable::Hand* BettingTable::nextToAsk(const Hand& from) {
    const bool alone = std::ranges::count_if(hands, &Hand::acts) < 2;  // nobody could answer his raise
    for (std::size_t i = 0; i < hands.size(); ++i) {
        Hand& hand = hands[(static_cast<std::size_t>(&from - hands.data()) + i) % hands.size()];
        // A raise needs no reset of asked: it lifts highest, so those who had matched the old bet
        // are below it and are asked again. Somebody who is alone is still asked if he owes
        // something.
        if (hand.acts() && (hand.bet < highest() || (!hand.asked && !alone))) return &hand;
    }
    return nullptr;
}

void BettingTable::openRound(Hand& first, double delay) {
    for (Hand& hand : hands) hand.asked = false;
    raises_ = 0;
    turn_ = nextToAsk(first);
    announced_ = !turn_;
    // The round's number is kept so that the call does nothing if the round has ended in the
    // meantime. If a player has moved early within the same round, announce has already run and
    // returns at once.
    after(delay, [this, round = ++round_, empty = !turn_] {
        if (round == round_) empty ? endRound() : announce();
    });
}

void BettingTable::announce() {
    // The flag is set before anything is sent, so a turn is announced once, whether the delay or
    // an early move comes first. Past this line turn_ must not be null.
    if (std::exchange(announced_, true)) return;
    if (announcesRounds()) tellAll({{"evt", "sbm"}, {"Name", turn_->player->name()}});
    await();
}

void BettingTable::await() {
    // Reads turn_ when the wait is over. moveFor serves both house players and guests who are
    // late.
    awaitMove(*turn_->player, patience_, [this] { moveFor(*turn_); });
}

void BettingTable::endRound() {
    // Makes the delayed call of openRound void. During the pause that follows turn_ is null, so
    // play accepts no moves.
    ++round_;
    awaitNobody();
    after(betweenRounds, [this] {
        if (!dealMore()) finish();
    });
}

// --- Moves.

void BettingTable::play(const PlayerPtr& from, const json::Value& message) {
    Hand* const hand = handOf(*from);
    // Moves out of turn, or from somebody who has folded, are dropped without an answer.
    if (!hand || hand != turn_) return;
    const std::string event = json::text(message, "evt");
    if (event == "bd") fold(*hand);
    if (event == "bt") bet(*hand, 0);
    // The whole gold on top of the highest bet is at least his gold, so post cuts it down to
    // exactly all he has.
    if (event == "ba") bet(*hand, hand->gold);
    // "M" is what he adds above the highest bet, not his total: with 300 as the highest, 200 means
    // a bet of 500. Zero and less are ignored, as a negative amount could lower his bet.
    if (const std::int64_t above = json::gold(message, "M"); event == "bm" && above > 0) bet(*hand, above);
}

void BettingTable::moveFor(Hand& hand) {
    const std::int64_t due = highest() - hand.bet;
    if (!hand.player->isHouse) return due > 0 ? fold(hand) : bet(hand, 0);

    const Strength strength = strengthOf(hand);
    // With a stake of 100 a weak hand still pays 200 and folds at 201.
    if (strength == Strength::Weak && due > 2 * terms.stake) return fold(hand);
    // The limit counts the guests' raises as well. Without it two strong house hands could raise
    // each other until their gold was used up.
    const bool raises = raises_ < mostRaises && (strength == Strength::Strong || below(10) == 0);
    bet(hand, raises ? (1 + below(3)) * terms.stake : 0);
}

void BettingTable::bet(Hand& hand, std::int64_t above) {
    // A move may come before the delay of openRound is over; the turn is then announced first, so
    // that "sbm" still goes out before the move.
    announce();
    const std::int64_t called = highest();
    post(hand, called + above);
    // Going all in below the highest bet is a call and doesn't use up a raise.
    if (hand.bet > called) ++raises_;
    std::int64_t pot = 0;
    for (const Hand& one : hands) pot += one.bet;
    moved(hand, {{"evt", "bm"}, {"AG", hand.bet}, {"TotalAG", pot}});
}

void BettingTable::fold(Hand& hand) {
    announce();
    hand.folded = true;
    moved(hand, {{"evt", "bd"}});
}

// Who leaves folds out of turn, also between rounds.
void BettingTable::moved(Hand& hand, json::Object news) {
    hand.asked = true;
    // With one hand left there is nobody to bet against, and the hand ends at once.
    const bool decided = std::ranges::count(hands, false, &Hand::folded) == 1;
    const Hand* const before = turn_;
    // The search starts from whoever had the turn. If somebody else has left, it can return the
    // same player, who is then waited for again; between rounds turn_ stays null and the pause
    // simply goes on.
    turn_ = before && !decided ? nextToAsk(*before) : nullptr;
    // The move is told before finish or the next wait, so the news keep their order. An empty "NN"
    // means that nobody follows in this round.
    tellAll(news.add("N", hand.player->name()).add("NN", turn_ ? turn_->player->name() : ""));
    if (decided)
        finish();
    else if (turn_)
        await();
    else if (before)
        endRound();
}

// --- The end.

// He pays at once, so that the gold he takes with him is his own.
void BettingTable::leftHand(const PlayerPtr& player) {
    for (Hand& hand : hands) {
        // The player is compared first, so that gone is set for him alone. It has to be set before
        // fold, which can lead to sharePots, where his bet would otherwise be taken a second time.
        if (hand.player != player || std::exchange(hand.gone, true)) continue;
        hand.bet = take(player, hand.bet);
        if (!hand.folded) fold(hand);
    }
}

// The smallest bet that is still in makes the first pot, what the others have bet above it the next.
void BettingTable::sharePots() {
    std::vector<Hand*> claiming;
    for (Hand& hand : hands) {
        // Who has left has paid already, but his bet still goes into the pots.
        if (!hand.gone) hand.bet = take(hand.player, hand.bet);
        if (!hand.folded) claiming.push_back(&hand);
    }
    std::ranges::stable_sort(claiming, {}, &Hand::bet);
    for (; !claiming.empty(); claiming.erase(claiming.begin())) {
        // Bets of 100, 300 and 500 make a pot of 300 for all three, then 400 for the last two. The
        // 200 that are left fall to the last one, who thereby gets back what nobody has matched.
        // Equal bets just give empty pots.
        const std::int64_t share = claiming.size() > 1 ? claiming.front()->bet : highest();
        std::int64_t pot = 0;
        for (Hand& hand : hands) {
            pot += std::min(hand.bet, share);
            hand.bet -= std::min(hand.bet, share);
        }
        // A copy, because those who lose this pot may still claim the next one. At least one stays
        // in, since no hand is less than the best.
        std::vector<Hand*> winners = claiming;
        std::erase_if(winners, [&](const Hand* hand) {
            return std::ranges::any_of(claiming, [&](const Hand* other) {
                return std::ranges::lexicographical_compare(valueOf(*hand), valueOf(*other));
            });
        });
        // What can't be divided goes to the first winner: 100 among three gives him 34 and the
        // others 33.
        give(winners.front()->player, pot % std::ssize(winners));
        for (const Hand* winner : winners) give(winner->player, pot / std::ssize(winners));
    }
}

void BettingTable::finish() {
    // Cards are turned up only if at least two are still in. Who wins because the others have
    // folded doesn't have to show his.
    const bool shown = std::ranges::count(hands, false, &Hand::folded) > 1;
    awaitNobody();
    // The gold moves before the results are put together and sent.
    sharePots();
    std::vector<json::Object> results;
    for (const Hand& hand : hands) {
        results.push_back(resultOf(
            hand.player,
            {{"ArrCard", shown && !hand.folded ? hand.cards : seenByOthers(hand)}, {"ArrWin", common}}));
    }
    tellAll(withData("finish", results));
    handEnds();
}

}  // namespace practice
