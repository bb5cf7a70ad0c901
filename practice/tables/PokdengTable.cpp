/*
 * Plays a hand against a banker as a chain of phases: bets, deal, draw, showdown, pause. Messages
 * from guests and timers for the silent end up in the same methods, bet(), accept() and choose().
 * After each of these a check asks whether anybody is still waited for, and if not, moves the hand
 * on. Entering a phase makes the steps queued in earlier ones void, so a late timer cannot act on
 * a later stage. Gold moves only in leftHand() and finish(), partly through settle(); until then
 * bets are just numbers in hands_ and sideBets_.
 */
#include "practice/tables/PokdengTable.h"

#include <algorithm>

#include "rules/Three.h"

namespace practice {

namespace {

constexpr double timeToBet = 15, timeToDraw = 10, lastLook = 2;  // s
constexpr int mostStakes = 5, mostStakesAside = 10;

int points(const rules::Codes& cards) {
    return rules::points(rules::decks::pokdeng, cards);
}

// The size counts: a hand that reaches eight points with its third card is no pok.
bool isPok(const rules::Codes& cards) {
    return cards.size() == 2 && points(cards) >= 8;
}

// Puts all hands on one scale, so that compare() needs a single subtraction. A pok of 8 points is
// worth 58 and beats three alike at 40. The steps hold as long as plain points stay below ten, the
// worth of Faces.
int worth(const rules::Codes& cards) {
    using enum rules::ThreeHand;
    if (isPok(cards)) return 50 + points(cards);
    switch (rules::pokdengHand(cards)) {
        case Alike:
            return 40;
        case StraightFlush:
            return 30;
        case Run:
            return 20;
        case Faces:
            return 10;
        default:
            return points(cards);
    }
}

// 1: the first is better, -1: the second.
int compare(const rules::Codes& one, const rules::Codes& other) {
    // Only the sign is kept: 58 against 40 differs by 18 and gives 1. Equal worth is a draw,
    // whatever the rates.
    return std::clamp(worth(one) - worth(other), -1, 1);
}

// How many times the bet a winning hand is paid. Special hands go first; a pair or two of one suit
// doubles only while the hand has two cards.
int rate(const rules::Codes& codes) {
    using enum rules::ThreeHand;
    const rules::ThreeHand hand = rules::pokdengHand(codes);
    if (hand != Points) return hand == Alike || hand == StraightFlush ? 5 : 3;
    const std::vector<rules::Card> cards = rules::decks::pokdeng.cards(codes);
    return cards.size() == 2 && (cards[0].rank == cards[1].rank || cards[0].suit == cards[1].suit) ? 2 : 1;
}

json::Object betOf(const Player& player, std::int64_t amount) {
    return {{"evt", "bm"}, {"N", player.name()}, {"M", amount}};
}

}  // namespace

// Null for a null player too, so callers may pass on what seated() gave them. The pointer goes
// into hands_ and must not be kept while hands are added or erased.
PokdengTable::Hand* PokdengTable::handOf(const PlayerPtr& player) {
    return player ? handIn(hands_, *player) : nullptr;
}

// The count is needed beside the phase: when the banker leaves during the bets, start() enters
// Bets from Bets, and only the number tells the old timers from the new.
void PokdengTable::enter(Phase phase) {
    phase_ = phase;
    ++phases_;
}

// The number is taken when the step is queued, so call this after enter(), or the step is void
// from the start.
void PokdengTable::inThisPhase(double seconds, std::function<void()> step) {
    after(seconds, [this, phase = phases_, step = std::move(step)] {
        if (phase == phases_) step();
    });
}

void PokdengTable::play(const PlayerPtr& from, const json::Value& message) {
    const std::string event = json::text(message, "evt");
    const json::Value& answer = json::member(message, "data");
    if (event == "dealer" || event == "canceldealer") askForBank(from, event == "dealer");
    if (event == "bm") bet(from, json::gold(message, "M"));
    // A name nobody bears gives null. offer() then finds no hand and accept() no matching bet, and
    // nothing happens.
    if (event == "bg") offer(from, seated(json::text(message, "NN")), json::gold(message, "M"));
    if (event == "bgf" && json::flag(answer, "OK"))
        accept(from, seated(json::text(answer, "NN")), json::gold(answer, "M"));
    if (event == "ac") choose(from, json::integer(message, "A") == 1);
}

// --- Who sits there.

void PokdengTable::describe(const Player& player, json::Object& seat, const Player&) const {
    const bool poksShow = phase_ == Phase::Draw || phase_ == Phase::Over;
    const Hand* const hand = handIn(hands_, player);
    if (!hand) return;
    seat.add("AGC", hand->bet.value_or(0)).add("A", true);
    // Cards that are not shown go out as zeros, one for each card, so the client learns how many
    // there are but not which.
    seat.add("Arr", poksShow && isPok(hand->cards) ? hand->cards : rules::Codes(hand->cards.size()));
}

void PokdengTable::joined(const PlayerPtr& player) {
    // First the snapshot of the table, then the invitation and the bets already made, which build
    // on it.
    SharedTable::joined(player);
    if (phase_ != Phase::Bets) return;
    invite(player);
    for (const Hand& hand : hands_)
        if (hand.bet) player->tell(betOf(*hand.player, *hand.bet));
}

void PokdengTable::left(const PlayerPtr& player) {
    // The asker goes before the base runs, because that may lead through leftHand() to start(),
    // which would make him banker again. banker_ has to stay until afterwards, as leftHand()
    // compares with it.
    if (player == asker_) asker_ = nullptr;
    SharedTable::left(player);
    if (player == banker_) banker_ = nullptr;
}

void PokdengTable::leftHand(const PlayerPtr& player) {
    if (phase_ == Phase::Bets) {
        std::erase_if(hands_, [&](const Hand& hand) { return hand.player == player; });
        std::erase_if(sideBets_, [&](const SideBet& bet) { return bet.concerns(player); });
        // Without the banker the bets have lost their opponent, so all bet anew under another.
        // Otherwise his may have been the last bet that was waited for.
        if (hands_.size() >= 2) return player == banker_ ? start() : dealIfAllHaveBet();
        hands_.clear();  // a result without anybody calls the bets off
        return finish();
    }

    Hand& his = *handOf(player);
    // From the deal on his hand stays in hands_ and is only marked, so the result still lists it.
    his.gone = true;
    // The result is seen from the one who offered, so a leaver who offered gets -1 and one who
    // accepted leaves the other with 1.
    for (SideBet& bet : sideBets_)
        if (bet.concerns(player)) settle(bet, bet.from == player ? -1 : 1);
    // He pays the plain bet without a rate. The bet is there, since nothing is dealt before
    // everybody but the banker has one.
    if (player != banker_) pay(player, banker_, *his.bet);
    if (player == banker_ || std::ranges::count(hands_, false, &Hand::gone) < 2) return finish();
    drawIfAllHaveChosen();
}

void PokdengTable::askForBank(const PlayerPtr& player, bool wants) {
    // Between hands anybody may take the bank, but only the present banker can give it back.
    if (handRuns || (!wants && player != banker_)) return;
    banker_ = asker_ = wants ? player : nullptr;
    tellAll({{"evt", "dealer"}, {"data", wants ? player->name() : ""}});
}

// --- Bets.

void PokdengTable::start() {
    handRuns = true;
    enter(Phase::Bets);
    hands_.clear();
    sideBets_.clear();
    const auto house = std::ranges::find_if(players, &Player::isHouse);
    // The one who asked comes first, then the first of the house, then whoever has sat here
    // longest. asker_ is not cleared, so he keeps the bank from hand to hand.
    banker_ = asker_ ? asker_ : house != players.end() ? *house : players.front();
    for (const PlayerPtr& player : players) invite(player);
}

void PokdengTable::invite(const PlayerPtr& player) {
    hands_.push_back({player});
    player->tell({{"evt", "startdealer"}, {"data", banker_->name()}});
    // A guest who says nothing bets one stake when time runs out. The banker gets the timer too,
    // but bet() turns him away.
    if (!player->isHouse) return inThisPhase(timeToBet, [this, player] { bet(player, terms.stake); });

    inThisPhase(between(2, 5), [this, player] { bet(player, (1 + below(mostStakes)) * terms.stake); });
    if (below(6) > 0) return;
    // The draw may hit the player himself or the banker; offer() ignores both.
    inThisPhase(1, [this, player] {
        offer(player, players[below(static_cast<int>(players.size()))], 2 * (1 + below(2)) * terms.stake);
    });
}

void PokdengTable::bet(const PlayerPtr& player, std::int64_t amount) {
    Hand* const hand = handOf(player);
    if (phase_ != Phase::Bets || !hand || hand->bet || player == banker_) return;
    // With a stake of 100 and 300 gold, asking for 1000 gives min(1000, 500, 300) = 300. A
    // negative amount becomes 0, which still counts as having bet. No gold is taken yet.
    hand->bet =
        std::max<std::int64_t>(0, std::min({amount, mostStakes * terms.stake, player->account->gold}));
    tellAll(betOf(*player, *hand->bet));
    dealIfAllHaveBet();
}

void PokdengTable::offer(const PlayerPtr& from, const PlayerPtr& to, std::int64_t amount) {
    const auto bets = [this](const PlayerPtr& player) { return handOf(player) && player != banker_; };
    if (phase_ != Phase::Bets || from == to || !bets(from) || !bets(to)) return;
    if (amount <= 0 || amount > mostStakesAside * terms.stake) return;
    // A new offer to the same player replaces the open one; bets already taken stay.
    std::erase_if(sideBets_,
                  [&](const SideBet& bet) { return !bet.taken && bet.from == from && bet.to == to; });
    to->tell(withData("bg", sideBets_.emplace_back(SideBet{from, to, amount}).told()));
    if (to->isHouse) inThisPhase(2, [=, this] { accept(to, from, amount); });
}

void PokdengTable::accept(const PlayerPtr& by, const PlayerPtr& from, std::int64_t amount) {
    const auto offered = std::ranges::find_if(sideBets_, [&](const SideBet& bet) {
        // The amount must match, so that a late yes to a replaced offer doesn't take the new one
        // at another price.
        return !bet.taken && bet.from == from && bet.to == by && bet.amount == amount;
    });
    if (offered == sideBets_.end()) return;
    offered->taken = true;
    tellAll(withData("bgf", offered->told()));
    dealIfAllHaveBet();
}

// --- Cards.

// The house's answer to a side bet is waited for; a guest may have declined, and says nothing then.
void PokdengTable::dealIfAllHaveBet() {
    if (std::ranges::any_of(hands_, [this](const Hand& hand) { return !hand.bet && hand.player != banker_; }))
        return;
    if (std::ranges::any_of(sideBets_, [](const SideBet& bet) { return !bet.taken && bet.to->isHouse; }))
        return;
    // Ends the betting timers. Offers still open are dropped next, so every side bet left from
    // here on is taken.
    enter(Phase::Deal);
    std::erase_if(sideBets_, [](const SideBet& bet) { return !bet.taken; });
    stock_ = shuffled(rules::decks::pokdeng);
    for (Hand& hand : hands_) {
        hand.cards = stock_.draw(2);
        hand.player->tell({{"evt", "lc"}, {"Arr", hand.cards}, {"rate", rate(hand.cards)}, {"C", 0}});
    }
    // Time for the cards to fly: with four hands 0.2 * 4 + 1 = 1.8 s.
    inThisPhase(0.2 * static_cast<double>(hands_.size()) + 1, [this] { showPoks(); });
}

void PokdengTable::showPoks() {
    std::vector<json::Object> poks;
    for (Hand& hand : hands_) {
        if (hand.gone || !isPok(hand.cards)) continue;
        // A pok takes no third card; setting this here means nobody waits for its owner.
        hand.draws = false;
        poks.push_back({{"N", hand.player->name()}, {"Arr", hand.cards}, {"Rate", rate(hand.cards)}});
    }
    if (!poks.empty()) tellAll(withData("pokpok", poks));
    // Against a pok of the banker nobody draws, and the Draw phase is left out.
    if (isPok(handOf(banker_)->cards)) {
        enter(Phase::Over);
        return inThisPhase(lastLook, [this] { finish(); });
    }

    enter(Phase::Draw);
    for (const Hand& hand : hands_) {
        const bool draws = hand.player->isHouse && points(hand.cards) < 5;
        inThisPhase(timeToMove(*hand.player, timeToDraw),
                    [this, player = hand.player, draws] { choose(player, draws); });
    }
    // All may have chosen during the deal. Their timers then do nothing, so without this call the
    // hand would stand still.
    drawIfAllHaveChosen();
}

// A quick player chooses while the cards still fly.
void PokdengTable::choose(const PlayerPtr& player, bool draws) {
    Hand* const hand = handOf(player);
    // Empty cards mean that nothing is dealt yet. The first choice stands: a second message or the
    // timer changes nothing.
    if (!hand || hand->cards.empty() || hand->draws.has_value()) return;
    hand->draws = draws;
    drawIfAllHaveChosen();
}

void PokdengTable::drawIfAllHaveChosen() {
    const auto thinks = [](const Hand& hand) { return !hand.gone && !hand.draws.has_value(); };
    if (phase_ != Phase::Draw || std::ranges::any_of(hands_, thinks)) return;
    enter(Phase::Over);
    // Whoever is not gone has chosen by now, so draws can be read without a test.
    for (Hand& hand : hands_)
        if (!hand.gone && *hand.draws) hand.cards.push_back(stock_.draw());
    for (const PlayerPtr& viewer : players) {
        std::vector<json::Object> drawn;
        for (const Hand& hand : hands_) {
            // Each viewer gets his own message: his own third card is open, of the others he sees
            // only that they drew.
            const bool own = hand.player == viewer;
            if (hand.cards.size() == 3)
                drawn.push_back({{"N", hand.player->name()},
                                 {"C", own ? hand.cards.back() : 0},
                                 {"rate", own ? rate(hand.cards) : 0}});
        }
        viewer->tell(withData("bc", drawn));
    }
    inThisPhase(lastLook, [this] { finish(); });
}

// --- Gold.

void PokdengTable::settle(SideBet& bet, int result) {
    // Bets with somebody who left are settled already and must not be paid twice.
    if (bet.result) return;
    bet.result = result;
    // The amount becomes what was really paid, which is less when the loser runs out of gold, and
    // the result list shows that.
    if (result != 0)
        bet.amount = result > 0 ? pay(bet.to, bet.from, bet.amount) : pay(bet.from, bet.to, bet.amount);
}

void PokdengTable::finish() {
    const Hand* const bank = handOf(banker_);  // null: he has left, and all win once
    const auto against = [&](const Hand& hand) {
        return hand.gone || &hand == bank ? 0 : bank ? compare(hand.cards, bank->cards) : 1;
    };
    // The bank collects first, so that it has the most to pay from.
    for (const Hand& hand : hands_)
        if (against(hand) < 0) pay(hand.player, banker_, *hand.bet * rate(bank->cards));
    // The winner's hand sets the rate: 200 won with a rate of 3 brings 600, or what gold the
    // banker has left.
    for (const Hand& hand : hands_)
        if (against(hand) > 0) pay(banker_, hand.player, *hand.bet * (bank ? rate(hand.cards) : 1));
    for (SideBet& bet : sideBets_)
        if (!bet.result) settle(bet, compare(handOf(bet.from)->cards, handOf(bet.to)->cards));

    std::vector<json::Object> results;
    for (const Hand& hand : hands_) {
        std::vector<json::Object> aside;
        // Each bet appears in the lists of both players, with the result as the one who offered it
        // sees it.
        for (const SideBet& bet : sideBets_)
            if (bet.concerns(hand.player)) aside.push_back(bet.told().add("result", *bet.result));
        results.push_back(resultOf(hand.player, {{"Rate", rate(hand.cards)},
                                                 {"diem", points(hand.cards)},
                                                 {"ArrCard", hand.cards},
                                                 {"arrBg", aside}}));
    }
    tellAll(withData("finish", results));
    enter(Phase::Pause);
    // Cleared before handEnds(), which sends snapshots to those who watched; describe() would
    // still put the old hands into them.
    hands_.clear();
    sideBets_.clear();
    handEnds();
}

}  // namespace practice
