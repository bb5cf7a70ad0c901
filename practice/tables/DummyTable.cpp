/*
 * Plays a hand from the deal to the payment between the seats. Messages come in through play(),
 * and moveForHim() plays for whoever lets his time run out; both use the same move methods, which
 * refuse what isn't allowed, change hand_, tell the table and go on to goOn() or finish(). goOn()
 * either ends the hand or starts the clock for whoever is on turn. Points stand in hand_, while
 * scores_ keeps by seat what they came from, and finish() needs the two to agree.
 */
#include "practice/tables/DummyTable.h"

#include <algorithm>
#include <cstdlib>
#include <numeric>
#include <utility>

namespace practice {

using rules::DummyHand;
using rules::decks::dummy;

namespace {

constexpr int mark = 100;  // on the code of the card that was turned up
constexpr int starWorth = 50, penalty = -50, knockWorth = 50;
constexpr int knockOffered = 3;

}  // namespace

// --- The deal, and what is seen of a hand.

void DummyTable::start() {
    handRuns = true;
    hand_ = {};
    scores_.clear();
    discardedBy_.clear();
    openedBefore_ = false;

    stock_ = shuffled(dummy);
    const int seats = static_cast<int>(players.size());
    hand_.seats.resize(players.size());
    hand_.turn = handsPlayed % seats;
    for (int who = 0; who < seats; ++who) {
        scores_.push_back({players[who]});
        for (int i = 0; i < DummyHand::cardsDealt(seats); ++i) hand_.give(who, stock_.draw());
    }
    // A loop of its own, because nameOf() reads scores_, and the seat that begins may come after
    // the one being told.
    for (int who = 0; who < seats; ++who)
        players[who]->tell({{"evt", "lc"}, {"Arr", hand_.seats[who].cards}, {"NName", nameOf(hand_.turn)}});
    hand_.turnUp(firstCard_ = stock_.draw());
    tellAll({{"evt", "fc"}, {"C", firstCard_}});
    goOn();
}

int DummyTable::valueOfT() const {
    return SharedTable::valueOfT() == 1 ? 10 : 20;  // the fast mode, or the normal one
}

int DummyTable::indexOf(const Player& player) const {
    const auto found =
        std::ranges::find(scores_, &player, [](const Score& score) { return score.player.get(); });
    return handRuns && found != scores_.end() ? static_cast<int>(found - scores_.begin()) : DummyHand::nobody;
}

void DummyTable::describe(json::Object& table, const Player&) const {
    if (!handRuns) return;
    table.add("ArrD", marked(hand_.pile))
        .add("CN", nameOf(hand_.turn))
        .add("CT", static_cast<int>(now() - lastMove_));
}

void DummyTable::describe(const Player& player, json::Object& entry, const Player& viewer) const {
    const int who = indexOf(player);
    if (!hand_.plays(who)) return;
    const DummyHand::Seat& seat = hand_.seats[who];
    std::vector<Codes> melds;
    for (const Codes& meld : seat.melds) melds.push_back(marked(meld));
    entry.add("Arr", &player == &viewer ? marked(seat.cards) : Codes(seat.cards.size()))
        .add("ArrH", melds)
        .add("Mark", seat.points);
}

// --- Moves.

void DummyTable::play(const PlayerPtr& from, const json::Value& message) {
    if (!handRuns || indexOf(*from) != hand_.turn) return;
    const std::string event = json::text(message, "evt");
    const int card = json::integer(message, "C");
    if (event == "bc") draw();
    if (event == "hc") layDown(codesIn(json::member(message, "Arr")));
    if (event == "gc") layOff(card, json::integer(message, "T") == 1);
    if (event == "dc") discard(card);
    if (event == "finishU") knock();
}

// Reads the hand as it is when called, so the moves change cards and points first, and "A" and
// "CM" tell the outcome.
json::Object DummyTable::move(const char* event, int who) const {
    return {{"evt", event},
            {"N", nameOf(who)},
            {"A", mayKnock() ? knockOffered : 0},
            {"CM", hand_.seats[who].points}};
}

void DummyTable::draw() {
    if (hand_.drawn) return;
    const int who = hand_.turn, card = stock_.draw();
    hand_.draw(who, card);
    for (const PlayerPtr& player : players)
        player->tell(move("bc", who).add("C", player == scores_[who].player ? card : 0).add("M", 0));
    goOn();
}

void DummyTable::layDown(const Codes& asked) {
    const int who = hand_.turn;
    const Codes cards = rules::codes(dummy.cards(asked));
    if (cards != asked || !hand_.of(who).mayLayDown(cards)) return;

    // Starred pile cards in this meld are looked up before the hand changes. One that nobody
    // discarded is the card turned up at the start; one that another seat discarded costs that
    // seat 50. If seat 2 threw it and seat 0 lays it down, giver is 2. With several givers the
    // last one found pays.
    bool takesFirst = false;
    int giver = DummyHand::nobody;
    for (const int code : cards) {
        if (!rules::holds(hand_.pile, code) || !isStarred(code)) continue;
        takesFirst = takesFirst || !discardedBy_.contains(code);
        if (discardedBy_.contains(code) && discardedBy_[code] != who) giver = discardedBy_[code];
    }
    hand_.layDown(who, cards);
    credit(who, cards);
    // giver stays nobody when no star was given away, and then seats[giver] must not be read. The
    // penalty is booked before the message, which carries his new points.
    const bool costs = hand_.plays(giver);
    if (costs) award(giver, StarGivenAway, penalty);
    tellAll(move("hc", who)
                .add("Arr", cards)
                .add("AT", takesFirst ? 1 : 0)
                .add("DT", 0)
                .add("NN", costs ? nameOf(giver) : "")
                .add("NNCM", costs ? hand_.seats[giver].points : 0));
    goOn();
}

bool DummyTable::layOff(int code, bool toRun) {
    const int who = hand_.turn;
    if (!rules::holds(held(), code) || !hand_.of(who).layOffs(hand_.melds()).offered) return false;
    // Seats and their melds are tried in order, and the first that fits takes the card. The loop
    // works on a copy, because hand_.layOff() changes the meld and the message names it without
    // the new card.
    for (int owner = 0; hand_.plays(owner); ++owner)
        for (const Codes& meld : std::vector(hand_.seats[owner].melds)) {  // as they were before
            if (rules::isDummyRun(meld) != toRun || !rules::fitsDummyMeld(code, meld)) continue;
            hand_.layOff(who, code, owner, meld);
            credit(who, {code});
            tellAll(move("gc", who)
                        .add("C", code)
                        .add("Arr", json::Object{{"Arr", meld}, {"N", nameOf(owner)}})
                        .add("M", 0)
                        .add("NN", "")
                        .add("NNCM", 0));
            goOn();
            return true;
        }
    return false;
}

void DummyTable::discard(int code) {
    if (!hand_.drawn || !rules::holds(held(), code)) return;
    const int who = hand_.turn, next = (who + 1) % static_cast<int>(scores_.size());
    // Worked out while he is still on turn, as held() follows hand_.turn. The pile is left empty
    // here, so the melds alone count; leastUseful() passes the pile too.
    const bool fits = rules::isRiskyDiscard(code, {}, hand_.melds());
    const bool last = held().size() == 1 || stock_.empty();
    if (fits) award(who, FittingDiscard, penalty);
    discardedBy_[code] = who;
    hand_.discard(who, code, next);
    // Noted as the next turn begins, since knock() pays double to a player who had no meld down
    // until this very turn.
    openedBefore_ = hand_.of(next).opened;
    tellAll(move("dc", who).add("C", code).add("NN", last ? "" : nameOf(next)).add("M", fits ? penalty : 0));
    last ? finish() : goOn();
}

void DummyTable::knock() {
    if (!mayKnock()) return;
    // A starred last card is asked about first, whether or not he had melds before. Knock brings
    // 50, the other two 100. The card he still holds isn't counted against him, as finish() treats
    // a knocker's hand as empty.
    const Bonus kind = isStarred(held().front()) ? KnockWithStar : openedBefore_ ? Knock : KnockAtOnce;
    award(hand_.turn, kind, kind == Knock ? knockWorth : 2 * knockWorth);
    finish(hand_.turn);
}

// Each move gives him his time anew. A guest who has let it pass is played for to the end of his turn.
void DummyTable::goOn() {
    const int who = hand_.turn;
    if (held().empty() || (terms.points > 0 && hand_.seats[who].points >= terms.points)) return finish();
    lastMove_ = now();
    // A house player makes one move for each run of the clock, as the move itself comes back to
    // goOn() and starts it again. For a guest the loop goes on until the turn has passed or the
    // hand is over.
    awaitMove(*scores_[who].player, valueOfT(), [this, who] {
        do moveForHim();
        while (handRuns && hand_.turn == who && !scores_[who].player->isHouse);
    });
}

// --- The house.

void DummyTable::moveForHim() {
    const rules::DummyTurn turn = hand_.of(hand_.turn);
    if (mayKnock()) return knock();
    if (Codes meld = turn.propose({}); !meld.empty()) {
        if (turn.drawn && meld.size() == held().size()) meld.pop_back();  // with which he knocks
        return layDown(meld);
    }
    if (!turn.drawn) return draw();
    for (const int code : turn.hand)
        if (layOff(code, true) || layOff(code, false)) return;
    discard(leastUseful());
}

// The card with the fewest partners, if it costs nothing; of two such the dearer one.
int DummyTable::leastUseful() const {
    const std::vector<rules::Card> cards = dummy.cards(held());
    const auto use = [&](const rules::Card& card) {
        const auto partners = std::ranges::count_if(cards, [&card](const rules::Card& other) {
            return other.rank == card.rank ||
                   (other.suit == card.suit && std::abs(other.rank - card.rank) <= 2);
        });
        // The lowest is thrown. A card counts as its own partner, which adds 1 to all alike, and a
        // risky one weighs as two partners more: a lone king scores 1, a lone risky card 3. At
        // equal scores the negative worth lets 15 go before 5.
        return std::pair(partners + 2 * rules::isRiskyDiscard(card.code, hand_.pile, hand_.melds()),
                         -worth({card.code}));
    };
    return std::ranges::min(cards, {}, use).code;
}

// --- Points.

bool DummyTable::isStarred(int code) const {
    return code == firstCard_ || dummy.card(code).star;
}

// The star is asked about first, so a starred ace is worth 50 and not 15. Without stars 9, 10 and
// jack make 5 + 10 + 10 = 25.
int DummyTable::worth(const Codes& cards) const {
    constexpr int ace = 14;
    int sum = 0;
    for (const rules::Card& card : dummy.cards(cards))
        sum += isStarred(card.code) ? starWorth : card.rank == ace ? 15 : card.rank >= 10 ? 10 : 5;
    return sum;
}

rules::Codes DummyTable::marked(Codes cards) const {
    std::ranges::replace(cards, firstCard_, firstCard_ + mark);
    return cards;
}

// Cards and points go up together: finish() subtracts the worth of laid from the points to get the
// bonuses, so points added in any other way would show up there as a bonus.
void DummyTable::credit(int who, const Codes& laid) {
    scores_[who].laid.insert(scores_[who].laid.end(), laid.begin(), laid.end());
    hand_.seats[who].points += worth(laid);
}

void DummyTable::award(int who, Bonus bonus, int amount) {
    scores_[who].bonuses.push_back(bonus);
    scores_[who].amounts.push_back(amount);
    hand_.seats[who].points += amount;
}

// Nobody could see his cards to the end, so the hand ends here, and he comes last.
void DummyTable::leftHand(const PlayerPtr& player) {
    finish(DummyHand::nobody, indexOf(*player));
}

void DummyTable::finish(int knocker, int leaver) {
    const auto left = [&](int who) { return who == knocker ? Codes{} : hand_.seats[who].cards; };
    std::vector<int> order(scores_.size());
    std::iota(order.begin(), order.end(), 0);
    // The smallest key comes first: worth of the cards left minus points. 120 points with 15 left
    // give -105 and beat 60 with none left, -60. A leaver sorts behind the others whatever his
    // points, and equal keys keep seat order.
    std::ranges::stable_sort(order, {}, [&](int who) {
        return std::pair(who == leaver, worth(left(who)) - hand_.seats[who].points);
    });
    const std::int64_t stake = terms.stake * (hand_.plays(knocker) ? 2 : 1);
    // Payment grows with the place: at a stake of 100 after a knock, the second pays 200 and the
    // third 400.
    for (int place = 1; place < std::ssize(order); ++place)
        pay(scores_[order[place]].player, scores_[order.front()].player, place * stake);

    std::vector<json::Object> results;
    // Goes by rank, so the size of results so far gives the place. "MD" and "MB" split his points:
    // 90 after one penalty of 50 are 140 for cards laid and -50 for bonuses.
    for (const int who : order) {
        const Score& score = scores_[who];
        results.push_back(resultOf(score.player, {{"V", results.size() + 1},
                                                  {"MD", worth(score.laid)},
                                                  {"MF", -worth(left(who))},
                                                  {"MB", hand_.seats[who].points - worth(score.laid)},
                                                  {"ArrD", score.laid},
                                                  {"ArrC", left(who)},
                                                  {"ArrBT", score.bonuses},
                                                  {"ArrBM", score.amounts}}));
    }
    tellAll(withData("finish", results));
    handEnds();
}

}  // namespace practice
