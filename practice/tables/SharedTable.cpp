/*
 * Runs what the card games have in common: seats, the host, readiness, the start and end of hands,
 * timers and gold. beginHand() calls the game's start(), and the game reports back through
 * handEnds(), which pauses and then prepares the next hand. Nothing happens by itself: delayed
 * steps wait in steps_ until tick() moves the clock past them. Gold of a hand goes through take(),
 * give() and pay(), which also keep the tally for the result.
 */
#include "practice/tables/SharedTable.h"

#include <algorithm>
#include <iterator>
#include <numeric>

namespace practice {

namespace {

constexpr double moment = 2;  // s that the house takes to start a hand, or to think over a new stake

constexpr Words greetings[]{{"Chào bạn!", "Hello!"},
                            {"Chúc may mắn nhé", "Good luck"},
                            {"Lâu lắm mới gặp", "Long time no see"},
                            {"Hi", "Hi"}};

json::Object named(const char* event, const Player& player) {
    return {{"evt", event}, {"Name", player.name()}};
}

}  // namespace

// The seed is read from the member, because the parameter of the same name has been moved from by
// then.
SharedTable::SharedTable(Terms terms, Customs customs)
    : PracticeTable(std::move(terms)), customs_(customs), random_(this->terms.seed) {}

// --- Who sits there.

void SharedTable::joined(const PlayerPtr& player) {
    // The house is ready at once; a guest has to say so himself.
    player->ready = player->isHouse && !handRuns;
    player->watching = handRuns && !dealsInNewcomers();
    const bool opens = players.size() == 1 && terms.openedByPlayer;
    showTable(player->watching ? "vtable" : opens ? "ctable" : "stable", *player);
    for (const PlayerPtr& other : players)
        if (other != player) other->tell(withData("jtable", seat(*player, *other)));
    // With host_ set here, newHost() sees no change and sends no "cctable".
    if (opens || customs_.firstIsHost) host_ = players.front();  // as the snapshot has said
    newHost();
    if (!player->isHouse) greet(*player);
    startSoon();
}

void SharedTable::left(const PlayerPtr& player) {
    const json::Object news = named("ltable", *player);
    // He is no longer among players, so tellAll() wouldn't reach him.
    player->tell(news);
    tellAll(news);
    newHost();
    if (handRuns && !player->watching) leftHand(player);
    const auto watches = [](const PlayerPtr& one) { return one->watching; };
    // leftHand() may have ended the hand, so handRuns is asked again. For an empty table all_of is
    // true, and the hand ends there too.
    if (handRuns && std::all_of(players.begin(), players.end(), watches)) handEnds();
    startSoon();
}

bool SharedTable::keepsSeatOf(const Player& player) const {
    return customs_.keepsSeats && handRuns && !player.watching;
}

void SharedTable::cameBack(const PlayerPtr& player) {
    tellAnew("rjtable", *player);
}

// The first one is the host.
void SharedTable::newHost() {
    const PlayerPtr first = players.empty() ? nullptr : players.front();
    // host_ is replaced in any case; the news goes out only if there is a host and he is another
    // than before.
    if (std::exchange(host_, first) == first || !first) return;
    tellAll(named("cctable", *first));
    if (customs_.readyAnewForHost && !handRuns) readyAnew(moment);
}

void SharedTable::greet(const Player& newcomer) {
    const auto neighbour =
        std::find_if(players.begin(), players.end(), [](auto& one) { return one->isHouse; });
    if (neighbour == players.end()) return;
    // The account's number picks the greeting: 6 % 4 = 2 takes the third. The same guest gets the
    // same one each time.
    const char* greeting =
        terms.say(greetings[static_cast<std::size_t>(newcomer.account->id) % std::size(greetings)]);
    // The step holds its own pointer to the neighbour, who may have left before it runs.
    after(1.5, [this, neighbour = *neighbour, greeting] {
        tellAll(named("chattable", *neighbour).add("NName", "").add("Data", greeting).add("T", ""));
    });
}

json::Object SharedTable::seat(const Player& player, const Player& viewer) const {
    const Account& account = *player.account;
    json::Object seat{{"N", account.name},
                      {"AG", account.gold},
                      {"LQ", account.lq},
                      {"VIP", account.vip},
                      {"isStart", player.ready},
                      {"IK", 0},
                      {"Av", account.avatar},
                      {"FId", 0},
                      {"Url", ""},
                      {"sIP", ""}};
    describe(player, seat, viewer);
    return seat;
}

int SharedTable::valueOfT() const {
    return std::max(0, readIntParam(terms.options, "Type"));
}

// Between hands it has everybody, in a hand those who play: of who watches already, a watcher hears only in
// the list that follows the hand.
void SharedTable::showTable(const char* event, const Player& viewer) const {
    if (!viewer.hears) return;
    std::vector<json::Object> seats;
    for (const PlayerPtr& player : players)
        if (!player->watching) seats.push_back(seat(*player, viewer));
    json::Object table{{"N", terms.name},    {"M", terms.stake}, {"Id", terms.id}, {"T", valueOfT()},
                       {"AG", stakesNeeded}, {"V", 0},           {"ArrP", seats}};
    if (terms.points > 0) table.add("MF", terms.points);
    describe(table, viewer);
    viewer.tell(withData(event, table));
}

// The snapshot leaves out those who watch, so each of them follows as if he had just sat down.
void SharedTable::tellAnew(const char* event, const Player& player) const {
    showTable(event, player);
    for (const PlayerPtr& other : players)
        if (other->watching) player.tell(withData("jtable", seat(*other, player)));
}

// --- What they do.

void SharedTable::message(const PlayerPtr& from, const json::Value& message) {
    const std::string event = json::text(message, "evt");
    // Dismissing, a new stake and the start are for the host alone, and only between hands.
    const bool mayDecide = from == host_ && !handRuns;
    if (event == "chattable") {
        chat(*from, message);
    } else if (event == "rtable") {
        if (!handRuns) setReady(*from);
        startSoon();
    } else if (event == "sgame") {
        if (mayDecide && !customs_.startsByItself && allReady()) beginHand();
    } else if (event == "ktable") {
        if (mayDecide) sendAway(json::text(message, "Name"));
    } else if (event == "setting") {
        if (mayDecide) changeStake(message);
    } else if (!from->watching) {
        play(from, message);
    }
}

// Whoever he says he is, he speaks in his own name.
void SharedTable::chat(const Player& from, const json::Value& message) {
    tellAll(named("chattable", from)
                .add("NName", json::textOrNumber(message, "NName"))
                .add("Data", json::textOrNumber(message, "Data"))
                .add("T", json::text(message, "T")));
}

void SharedTable::sendAway(const std::string& name) {
    // He is only put on the list here and still sits at the table afterwards.
    if (const PlayerPtr player = seated(name); player && player != host_) dismissed.push_back(player);
}

void SharedTable::changeStake(const json::Value& message) {
    const std::int64_t stake = json::gold(message, "M");
    if (stake <= 0 || !host_->account->canPlayFor(stake)) return;
    // The stake is set before refillHouse(), which measures the house's gold by it. Everybody has
    // to get ready anew, since the old yes was for another stake.
    terms.stake = stake;
    json::Object settings{{"M", stake}, {"V", 0}, {"AG", stake * stakesNeeded}};
    if (terms.points > 0) settings.add("MF", terms.points = std::max(1, json::integer(message, "MF")));
    changeOptions(message, settings);
    tellAll(withData("setting", settings));
    refillHouse();
    readyAnew(moment);
}

// --- Hands.

void SharedTable::setReady(Player& player) {
    // Told only when it changes, so pressing twice makes no second message.
    if (!std::exchange(player.ready, true)) tellAll(named("rtable", player));
}

void SharedTable::readyAnew(double seconds) {
    for (const PlayerPtr& player : players) player->ready = false;
    // Holds back unasked starts until the step has run. The host can still press start meanwhile,
    // which is why the step looks at handRuns.
    pausing_ = true;
    after(seconds, [this] {
        pausing_ = false;
        if (handRuns) return;
        for (const PlayerPtr& player : players)
            if (player->isHouse) setReady(*player);
        if (customs_.startsByItself && mayStartUnasked()) return beginHand();
        startSoon();
    });
}

// The host needn't be ready: his pressing start says it.
bool SharedTable::allReady() const {
    return players.size() > 1 && std::all_of(players.begin(), players.end(), [this](const PlayerPtr& player) {
               return player->ready || player == host_;
           });
}

bool SharedTable::mayStartUnasked() const {
    if (handRuns || pausing_ || players.size() < 2) return false;
    // A guest who is host has to press start; for a host of the house the table does it.
    return customs_.startsByItself || (host_->isHouse && allReady());
}

void SharedTable::startSoon() {
    if (!mayStartUnasked()) return;
    // Asked again after the wait, as somebody may have left or a hand begun. Several such steps do
    // no harm: the first starts the hand and the others find it running.
    after(moment, [this] {
        if (mayStartUnasked()) beginHand();
    });
}

void SharedTable::beginHand() {
    if (customs_.startsByItself)
        for (const PlayerPtr& player : players) setReady(*player);
    // Before start(), in which a game may already move gold.
    won_.clear();
    start();
    // The hand may be over or not have begun at all; the ready flags then stay as they are.
    if (!handRuns) return;
    for (const PlayerPtr& player : players) player->ready = false;
}

json::Object SharedTable::resultOf(const PlayerPtr& player,
                                   std::initializer_list<json::Object::Member> more) const {
    json::Object line{{"N", player->name()}, {"M", won(player)}, {"AG", goldNow(player)}};
    for (const auto& [key, value] : more) line.add(key, value);
    return line;
}

void SharedTable::handEnds() {
    handRuns = false;
    ++handsPlayed;
    // Leftover timers of the hand go first. The other way round this would also delete the step
    // that readyAnew() queues for the next hand.
    steps_.clear();
    readyAnew(customs_.pause);
    refillHouse();
    std::vector<PlayerPtr> watchers;
    for (const PlayerPtr& player : players) {
        // All flags are cleared before the first snapshot below, because showTable() leaves out
        // whoever still watches.
        if (std::exchange(player->watching, false)) watchers.push_back(player);
        if (player->away || (customs_.seesOffThePoor && !player->account->canPlayFor(terms.stake)))
            dismissed.push_back(player);
    }
    for (const PlayerPtr& player : watchers) showTable("stable", *player);
}

// For the house and for somebody without a connection the table moves itself, after a short while.
double SharedTable::timeToMove(const Player& player, double patience) {
    return player.isHouse || player.away ? between(1, 3) : patience;
}

void SharedTable::awaitMove(const Player& player, double patience, std::function<void()> move) {
    // Each call takes a new number, so only the latest awaited move can still fall due.
    after(timeToMove(player, patience), [this, number = ++awaited_, move = std::move(move)] {
        if (number == awaited_) move();
    });
}

void SharedTable::tick(double seconds) {
    // Steps run in the order of their times. Each is taken out of steps_ before it is called, so
    // it may queue others or clear them all through handEnds() while it runs.
    now_ += seconds;
    while (!steps_.empty() && steps_.begin()->first <= now_) steps_.extract(steps_.begin()).mapped()();
}

// --- Cards and gold.

std::vector<int> SharedTable::codesIn(const json::Value& list) {
    std::vector<int> codes;
    for (const json::Value& code : json::array(list)) codes.push_back(json::integer(code));
    return codes;
}

json::Object SharedTable::withData(const char* event, const json::Object::Part& data) {
    // The data goes out as a string that holds JSON, not as a nested object.
    return {{"evt", event}, {"data", data.text()}};
}

Stock SharedTable::shuffled(const rules::Deck& deck) {
    rules::Codes rest(static_cast<std::size_t>(deck.size()));
    std::iota(rest.begin(), rest.end(), 1);
    std::shuffle(rest.begin(), rest.end(), random_);
    // Stacked cards are taken out of the shuffled rest before they go on top, so no card comes
    // twice. With 5 and 9 stacked, a deck of 52 is 5, 9 and the other 50. They serve for one deck
    // only.
    for (const int code : stacked) std::erase(rest, code);
    rest.insert(rest.begin(), stacked.begin(), stacked.end());
    stacked.clear();
    return Stock(rest);
}

std::int64_t SharedTable::take(const PlayerPtr& from, std::int64_t amount) {
    // Never more than he has and never below zero: 500 asked of 300 gold gives 300. Callers have
    // to go on with the returned amount.
    const std::int64_t paid = std::max<std::int64_t>(0, std::min(amount, from->account->gold));
    give(from, -paid);
    return paid;
}

void SharedTable::give(const PlayerPtr& to, std::int64_t amount) {
    to->account->gold += amount;
    // Gold and tally change together, so won() is the net of the hand and negative for a loser.
    won_[to] += amount;
}

std::int64_t SharedTable::pay(const PlayerPtr& from, const PlayerPtr& to, std::int64_t amount) {
    const std::int64_t paid = take(from, amount);
    give(to, paid);
    return paid;
}

std::int64_t SharedTable::won(const PlayerPtr& player) const {
    const auto found = won_.find(player);
    return found == won_.end() ? 0 : found->second;
}

std::int64_t SharedTable::goldNow(const PlayerPtr& player) const {
    // Looked up by name, as a hand may still hold a player who has left while one of that name
    // sits here again; his gold is the current one.
    const PlayerPtr present = seated(player->name());
    return (present ? present : player)->account->gold;
}

void SharedTable::refill(const PlayerPtr& house, std::int64_t gift) {
    // Goes past give(), so the gift doesn't count as won in the hand.
    house->account->gold += gift;
    tellAll({{"evt", "am"}, {"N", house->name()}, {"M", gift}});
}

void SharedTable::refillHouse() {
    for (const PlayerPtr& player : players)
        if (player->isHouse && !player->account->canPlayFor(terms.stake))
            refill(player, 5 * stakesNeeded * terms.stake);
}

}  // namespace practice
