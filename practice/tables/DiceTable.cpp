/*
 * Plays rounds in which bets gather in bets_ for a fixed time and are settled together by
 * finish(). xocDia() and hilo() supply what differs as data: fields, times, outcomes and a
 * function for the winnings. A stake leaves the player's gold in bet() and comes back with a win,
 * by unbet() or when he leaves. If somebody has the bank, bankLacks() compares his gold with the
 * dearest outcome before a bet is taken, and finish() passes the players' gains and losses on to
 * him.
 */
#include "practice/tables/DiceTable.h"

#include <algorithm>
#include <bit>
#include <utility>

#include "rules/CoinBowl.h"
#include "rules/Dice.h"

namespace practice {

namespace {

constexpr int patience = 5;  // rounds that a guest may let pass
constexpr std::size_t remembered = 40;

DiceTable::Rules xocDia() {
    DiceTable::Rules game{
        .fields = 6,
        .timeToBet = 26,
        .pause = 8,
        .outcomes = {},
        .names = {"result"},
        .wins = [](rules::Bet bet, const DiceTable::Outcome& outcome) -> std::int64_t {
            // In halves of the stake, since two fields win 3.5 times: 100 on field 4 wins 100 * 7
            // / 2 = 350, and on field 3 100 * 28 / 2 = 1400. A remaining half is cut off.
            constexpr int halves[]{2, 2, 28, 7, 7, 28};
            return rules::winsXocDia(bet.field, outcome[0]) ? bet.amount * halves[bet.field - 1] / 2 : 0;
        },
        .valueOfT = [](int secondsLeft) { return secondsLeft + 1; },
        .tellsBanker = true};
    constexpr int byRedCoins[]{3, 4, 1, 5, 6};
    // Each bit is a coin. Two of the four are red in 6 of the 16 throws, so result 1 is listed 6
    // times, while 3 and 6, for none and for four, are listed once.
    for (unsigned coins = 0; coins < 16; ++coins) game.outcomes.push_back({byRedCoins[std::popcount(coins)]});
    return game;
}

DiceTable::Rules hilo() {
    DiceTable::Rules game{.fields = rules::hilo::fields,
                          .timeToBet = 31,
                          .pause = 16,
                          .outcomes = {},
                          .names = {"dice1", "dice2", "dice3"},
                          .wins =
                              [](rules::Bet bet, const DiceTable::Outcome& dice) {
                                  return bet.amount * rules::hiloPays(bet.field, {dice[0], dice[1], dice[2]});
                              },
                          .valueOfT = [](int secondsLeft) { return std::clamp(secondsLeft - 5, 0, 25); }};
    // Reads the number as three digits in base 6: 47 gives 47 / 36 + 1 = 2, then 7 % 6 + 1 = 2 and
    // 47 % 6 + 1 = 6.
    for (int dice = 0; dice < 6 * 6 * 6; ++dice)
        game.outcomes.push_back({dice / 36 + 1, dice / 6 % 6 + 1, dice % 6 + 1});
    return game;
}

}  // namespace

XocDiaTable::XocDiaTable(Terms terms) : DiceTable(std::move(terms), xocDia()) {}

HiloTable::HiloTable(Terms terms) : DiceTable(std::move(terms), hilo()) {}

// The base is initialised first, so rules.pause is read before rules_ takes the rules over.
DiceTable::DiceTable(Terms terms, Rules rules)
    : SharedTable(
          std::move(terms),
          {.pause = rules.pause, .startsByItself = true, .seatsAtOnce = true, .seesOffThePoor = true}),
      rules_(std::move(rules)) {}

rules::Bets DiceTable::betsOf(const PlayerPtr& player) const {
    const auto found = bets_.find(player.get());
    return found == bets_.end() ? rules::Bets{} : found->second;
}

// He takes his chips with him; the bank's bets are the portal's then.
void DiceTable::left(const PlayerPtr& player) {
    give(player, rules::sum(betsOf(player)));
    // Both maps are keyed by the bare pointer, so his entries must go when he does.
    bets_.erase(player.get());
    idleRounds_.erase(player.get());
    if (player == banker_) freeBank();
    SharedTable::left(player);
}

// --- Snapshots.

void DiceTable::describe(json::Object& table, const Player&) const {
    std::string history;
    // Two throws of Hilo, 2 2 6 and 1 3 5, become "226;135;", the oldest first.
    for (const Outcome& outcome : history_) {
        for (const int number : outcome) history += std::to_string(number);
        history += ';';
    }
    table.add("S", handRuns ? 1 : 0).add("H", history);
}

void DiceTable::describe(const Player& player, json::Object& seat, const Player&) const {
    std::vector<json::Object> bets;
    for (const auto [field, amount] : betsOf(seated(player.name())))
        bets.push_back({{"N", field}, {"M", amount}});
    seat.add("Arr", bets);
    if (rules_.tellsBanker) seat.add("D", &player == banker_.get() ? 1 : 0);
}

int DiceTable::valueOfT() const {
    return handRuns ? rules_.valueOfT(static_cast<int>(closes_ - now())) : 0;
}

// --- A round.

void DiceTable::start() {
    handRuns = true;
    closes_ = now() + rules_.timeToBet;
    tellAll({{"evt", "startgame"}});
    for (const PlayerPtr& player : players) {
        // The round counts as idle from its start, and bet() wipes the count. The banker can't
        // bet, so his stays at 0.
        if (player->isHouse)
            betsForHouse(player);
        else
            idleRounds_[player.get()] = player == banker_ ? 0 : idleRounds_[player.get()] + 1;
    }
    after(rules_.timeToBet, [this] { finish(); });
}

void DiceTable::play(const PlayerPtr& from, const json::Value& message) {
    const std::string event = json::text(message, "evt");
    if (event == "bet") bet(from, rules::readBets(json::text(message, "N"), json::text(message, "M")));
    if (event == "unbet") unbet(from);
    if (event == "dealer") takeBank(from);
    if (event == "canceldealer" && from == banker_) freeBank();
}

void DiceTable::bet(const PlayerPtr& player, const rules::Bets& bets) {
    if (!handRuns || player == banker_ || bets.empty()) return;
    // A running copy, for the bets are taken all together or not at all: of 100 gold, bets of 60
    // and 50 leave 40 and then -10, and nothing has been touched yet.
    std::int64_t gold = player->account->gold;
    for (const auto [field, amount] : bets)
        if (field < 1 || field > rules_.fields || amount < 1 || (gold -= amount) < 0) return;
    if (const std::int64_t lacking = bankLacks(bets); lacking > 0) {
        if (!banker_->isHouse) return;
        refill(banker_, lacking);  // no message refuses a bet: to a guest the field would seem dead
    }

    take(player, rules::sum(bets));
    rules::Bets& his = bets_[player.get()];
    his.insert(his.end(), bets.begin(), bets.end());
    his = rules::merged(his);
    idleRounds_.erase(player.get());
    std::string fields = rules::fieldList(bets), amounts = rules::amountList(bets);
    if (bets.size() == 1) fields.pop_back(), amounts.pop_back();
    tellAll({{"evt", "bet"}, {"N", player->name()}, {"Num", fields}, {"M", amounts}});
}

// To pay from his own gold, whatever falls: the bets that would be lost may yet be taken back.
std::int64_t DiceTable::bankLacks(const rules::Bets& more) const {
    if (!banker_) return 0;
    rules::Bets all = more;
    for (const auto& [player, his] : bets_) all.insert(all.end(), his.begin(), his.end());
    std::int64_t most = 0;
    // The dues are summed for each outcome and the highest sum counts, so bets that can't win
    // together aren't added up. If 100 on field 3 of XocDia is the only bet, it may cost 1400, and
    // a banker with 1000 lacks 400. A result of 0 or less means that he can pay.
    for (const Outcome& outcome : rules_.outcomes) {
        std::int64_t due = 0;
        for (const rules::Bet bet : all) due += rules_.wins(bet, outcome);
        most = std::max(most, due);
    }
    return most - banker_->account->gold;
}

void DiceTable::unbet(const PlayerPtr& player) {
    if (betsOf(player).empty()) return;
    give(player, rules::sum(betsOf(player)));
    bets_.erase(player.get());
    tellAll({{"evt", "unbet"}, {"N", player->name()}});
}

void DiceTable::finish() {
    // A stacked outcome serves once. Unless it has a number for each name, one is picked from the
    // list, where the likelier ones stand more often.
    Outcome outcome = std::exchange(stacked, {});
    if (outcome.size() != rules_.names.size())
        outcome = rules_.outcomes[below(static_cast<int>(rules_.outcomes.size()))];
    if (history_.size() == remembered) history_.pop_front();
    history_.push_back(outcome);

    for (const PlayerPtr& player : players) {
        // The stake was taken in bet(), so a win returns it too: 100 on field 4 brings 450. A lost
        // bet needs no step here.
        for (const rules::Bet bet : betsOf(player))
            if (const std::int64_t win = rules_.wins(bet, outcome); win > 0) give(player, bet.amount + win);
        if (banker_ && player != banker_) give(banker_, -won(player));
    }
    std::vector<json::Object> rows;
    // Must come after the payments and before bets_ is cleared, which tells who took part.
    for (const PlayerPtr& player : players)
        if (player == banker_ || bets_.contains(player.get())) rows.push_back(resultOf(player));
    bets_.clear();

    json::Object result{{"evt", "finish"}};
    for (std::size_t i = 0; i < outcome.size(); ++i) result.add(rules_.names[i], outcome[i]);
    tellAll(result.add("data", json::Object::Part(rows).text()));
    handEnds();
    seeOffTheIdle();
    after(rules_.pause - 1, [this] { houseThinksOfBank(); });
}

void DiceTable::seeOffTheIdle() {
    for (const PlayerPtr& player : players)
        if (idleRounds_[player.get()] >= patience && std::ranges::count(dismissed, player) == 0)
            dismissed.push_back(player);
}

// --- The bank goes to who asked last, between rounds.

void DiceTable::takeBank(const PlayerPtr& player) {
    // During a round the bank can't change hands, for the bets were checked against the present
    // banker's gold. Alone at the table, a banker would have nobody to play against.
    if (handRuns || players.size() < 2) return;
    banker_ = player;
    tellAll({{"evt", "dealer"}, {"data", player->name()}});
}

void DiceTable::freeBank() {
    banker_ = nullptr;
    tellAll({{"evt", "canceldealer"}});
}

// --- The house.

void DiceTable::betsForHouse(const PlayerPtr& player) {
    const auto soon = [&](std::function<void()> move) {
        // The move runs seconds after this call has returned, so player and move are captured by
        // value. By then he may have left the table, and the move is dropped.
        after(between(4, rules_.timeToBet - 2), [this, player, move = std::move(move)] {
            if (player->table == this) move();
        });
    };
    for (int chips = 1 + below(3); chips > 0; --chips)
        soon([this, player] { bet(player, {{1 + below(rules_.fields), terms.stake * (1 + below(3))}}); });
    // If this comes before his first bet, unbet() finds nothing and stays silent.
    if (below(8) == 0) soon([this, player] { unbet(player); });
}

// For one round at a time.
void DiceTable::houseThinksOfBank() {
    // A guest keeps the bank. The house gives it up and takes it again in a later pause at the
    // earliest, since this call ends here.
    if (banker_) return banker_->isHouse ? freeBank() : void();
    if (players.empty() || below(4) > 0) return;
    const PlayerPtr& one = players[below(static_cast<int>(players.size()))];
    if (one->isHouse) takeBank(one);
}

}  // namespace practice
