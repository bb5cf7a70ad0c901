#include "practice/tables/SharedTable.h"

#include <algorithm>
#include <iterator>

namespace practice {

namespace {

const char* const greetings[] = {"Chào bạn!", "Chúc may mắn nhé", "Lâu lắm mới gặp", "Hi"};

json::Object named(const char* event, const Player& player) {
    return {{"evt", event}, {"Name", player.name()}};
}

}  // namespace

// --- Who sits there.

void SharedTable::joined(const PlayerPtr& player) {
    player->ready = player->isHouse;
    player->watching = handRuns;
    const bool opens = players.size() == 1 && terms.openedByPlayer;
    player->tell(snapshot(handRuns ? "vtable" : opens ? "ctable" : "stable"));
    for (const PlayerPtr& other : players)
        if (other != player) other->tell({{"evt", "jtable"}, {"data", seat(*player).text()}});
    newHost();
    if (!player->isHouse) greet(*player);
}

void SharedTable::left(const PlayerPtr& player) {
    const json::Object news = named("ltable", *player);
    player->tell(news);
    tellAll(news);
    newHost();
    if (handRuns && !player->watching) leftHand(player);
    const auto watches = [](const PlayerPtr& one) { return one->watching; };
    if (handRuns && std::all_of(players.begin(), players.end(), watches)) handEnds();
    houseStarts();
}

// The first one is the host; a snapshot doesn't say so to himself.
void SharedTable::newHost() {
    const PlayerPtr first = players.empty() ? nullptr : players.front();
    if (std::exchange(host_, first) != first && first) tellAll(named("cctable", *first));
}

void SharedTable::greet(const Player& newcomer) {
    const auto neighbour =
        std::find_if(players.begin(), players.end(), [](auto& one) { return one->isHouse; });
    if (neighbour == players.end()) return;
    const char* greeting = greetings[static_cast<std::size_t>(newcomer.account->id) % std::size(greetings)];
    after(1.5, [this, neighbour = *neighbour, greeting] {
        tellAll(named("chattable", *neighbour).add("NName", "").add("Data", greeting).add("T", ""));
    });
}

json::Object SharedTable::seat(const Player& player) const {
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
    if (handRuns) describe(player, seat);
    return seat;
}

json::Object SharedTable::snapshot(const char* event) const {
    std::vector<json::Object> seats;
    for (const PlayerPtr& player : players)
        if (!player->watching) seats.push_back(seat(*player));
    json::Object table{{"N", terms.name},    {"M", terms.stake},
                       {"Id", terms.id},     {"T", std::max(0, readIntParam(terms.options, "Type"))},
                       {"AG", stakesNeeded}, {"V", 0},
                       {"ArrP", seats}};
    if (terms.points > 0) table.add("MF", terms.points);
    if (handRuns) describe(table);
    return {{"evt", event}, {"data", table.text()}};
}

// --- What they do.

void SharedTable::message(const PlayerPtr& from, const json::Value& message) {
    const std::string event = json::text(message, "evt");
    const bool mayDecide = from == host_ && !handRuns;
    if (event == "chattable") {
        chat(*from, message);
    } else if (event == "rtable") {
        if (handRuns || std::exchange(from->ready, true)) return;
        tellAll(named("rtable", *from));
        houseStarts();
    } else if (event == "sgame") {
        if (mayDecide && allReady()) start();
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
    if (const PlayerPtr player = seated(name); player && player != host_) dismissed.push_back(player);
}

void SharedTable::changeStake(const json::Value& message) {
    const std::int64_t stake = json::gold(message, "M");
    if (stake <= 0 || !host_->account->canPlayFor(stake)) return;
    terms.stake = stake;
    json::Object settings{{"M", stake}, {"V", 0}, {"AG", stake * stakesNeeded}};
    if (terms.points > 0) settings.add("MF", terms.points = std::max(1, json::integer(message, "MF")));
    for (const PlayerPtr& player : players) player->ready = player->isHouse;
    tellAll({{"evt", "setting"}, {"data", settings.text()}});
}

// --- Hands.

bool SharedTable::allReady() const {
    return players.size() > 1 && std::all_of(players.begin(), players.end(), [this](const PlayerPtr& player) {
               return player->ready || player == host_;
           });
}

void SharedTable::houseStarts() {
    const auto due = [this] { return host_ && host_->isHouse && !handRuns && allReady(); };
    if (!due()) return;
    after(2, [this, due] {
        if (due()) start();
    });
}

void SharedTable::handEnds() {
    handRuns = false;
    steps_.clear();
    std::vector<PlayerPtr> watchers;
    for (const PlayerPtr& player : players) {
        if (std::exchange(player->watching, false)) watchers.push_back(player);
        player->ready = player->isHouse;
        // The house never runs out of gold.
        if (player->isHouse)
            player->account->gold = std::max(player->account->gold, 2 * stakesNeeded * terms.stake);
    }
    for (const PlayerPtr& player : watchers) player->tell(snapshot("stable"));
}

void SharedTable::tick(double seconds) {
    now_ += seconds;
    while (!steps_.empty() && steps_.begin()->first <= now_) steps_.extract(steps_.begin()).mapped()();
}

}  // namespace practice
