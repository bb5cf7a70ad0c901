// Who sits where, is host or ready, comes and goes. The list of players is GameManager's; seats follow it.
#include <algorithm>

#include "config/Avatars.h"
#include "engine/scene/Actions.h"
#include "gui/table/GeneralHandler.h"
#include "gui/table/SeatedTable.h"
#include "platform/Analytics.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/SoundManager.h"
#include "util/SystemPopup.h"

namespace {

GameManager& game() {
    return GameManager::getInstance();
}

PlayerPtr named(const std::vector<PlayerPtr>& players, std::string_view name) {
    const auto found = std::ranges::find(players, name, &Player::name);
    return found == players.end() ? nullptr : *found;
}

// No snapshot tells of a watcher.
Player watcher() {
    const User& user = game().user;
    return {.name = user.name,
            .gold = user.gold,
            .lq = user.lq,
            .vipLevel = user.vipLevel,
            .avatar = user.avatar,
            .networkAddress = "0.0.0.0"};
}

// Those at the table, and those who have left and stay for the result. A newcomer takes the place of one of
// them when there is no other.
std::vector<PlayerPtr> forTheResult(const std::vector<PlayerPtr>& people, const Seating& seating) {
    std::vector<PlayerPtr> all = game().players;
    const auto hasLeft = [&people](const PlayerPtr& player) {
        return player != game().thisPlayer && std::ranges::count(people, player) == 0;
    };
    for (const PlayerPtr& player : people) {
        if (std::ranges::count(all, player) > 0) continue;
        const int needed = static_cast<int>(all.size()) + 1;
        const auto left = std::ranges::find_if(all, hasLeft);
        if (left != all.end() && needed > seating.room(needed, game().maxPlayers))
            *left = player;
        else
            all.push_back(player);
    }
    return all;
}

}  // namespace

const std::string& SeatedTable::ownName() {
    return game().user.name;
}

bool SeatedTable::isHost() const {
    return game().isHost();
}

Seat* SeatedTable::findSeat(std::string_view name) const {
    const auto found = std::ranges::find(seats_, name, &Seat::name);
    return found == seats_.end() ? nullptr : found->get();
}

SeatView* SeatedTable::seatView(const std::string& name) const {
    const Seat* seat = findSeat(name);
    return seat ? seat->view.get() : nullptr;
}

// Who left and came back in one hand is two: what is said of him means the newcomer.
PlayerPtr SeatedTable::person(const std::string& name) const {
    const PlayerPtr listed = named(people_, name);
    return listed ? listed : game().getPlayer(name);
}

bool SeatedTable::hasLeft(const Seat& seat) const {
    return !isOwn(seat) && std::ranges::count(people_, seat.player) == 0;
}

void SeatedTable::setGold(Seat& seat, std::int64_t gold) {
    seat.player->gold = gold;
    if (isOwn(seat)) game().user.gold = gold;
}

// --- Snapshots.

Player SeatedTable::readPlayer(const json::Value& entry) const {
    Player player = Player::read(entry);
    if (const std::int64_t socialId = json::number(entry, "FId"); rules_.socialPictures && socialId > 0)
        player.avatar = Util::buildFBAvatar(std::to_string(socialId));
    return player;
}

// Who is known already stays as he is, but for the player himself, who is asked again when the server no
// longer counts him as ready. Whom the list doesn't name stays behind the others: of whoever leaves, the
// server tells.
void SeatedTable::readPeople(const json::Value& table) {
    setGameConfig(table);
    int& seats = game().maxPlayers;
    if (seats < rules_.fewestSeats || seats > rules_.mostSeats) seats = rules_.mostSeats;

    std::vector<PlayerPtr> listed;
    for (const json::Value& entry : json::array(table, "ArrP")) {
        const Player player = readPlayer(entry);
        if (player.name.empty() || named(listed, player.name)) continue;
        const bool isOwn = player.name == ownName();
        const PlayerPtr known = isOwn ? person(player.name) : named(people_, player.name);
        if (known && isOwn && !player.isReady) known->isReady = false;
        listed.push_back(known ? known : game().newPlayer(player));
    }
    std::ranges::copy_if(people_, std::back_inserter(listed),
                         [&](const PlayerPtr& player) { return !named(listed, player->name); });
    people_ = std::move(listed);
}

void SeatedTable::createTable(const json::Value& table) {
    if (!table.IsObject()) return;
    readPeople(table);
    people_.resize(std::min<std::size_t>(people_.size(), 1));  // whoever opens it sits there alone
    followList();
    if (!people_.empty()) setHostPlayer(people_.front()->name);
    if (rules_.reports.creation) Analytics::getInstance().setEventCTable(tableId, stake);
}

void SeatedTable::takeList(const json::Value& table) {
    if (!table.IsObject()) return;
    readPeople(table);
    followList();
}

void SeatedTable::followList() {
    asked_ = false;
    if (handRuns() && !othersPlay()) settle();  // its finish may never come
    if (state_ != New && !settled()) return updateReadyStatus();

    setState(Waiting);
    seatPeople();
    // Other tables' lists neither make the player host nor take it from him.
    const bool firstIsHe = isListed() && people_.front() == game().thisPlayer;
    if (rules_.host == TableRules::Host::First || !(isHost() || firstIsHe)) firstIsHost();
    if (wantsOut_) onBackClick();
}

void SeatedTable::firstIsHost() {
    if (!people_.empty() && rules_.host != TableRules::Host::Nobody) setHostPlayer(people_.front()->name);
}

// All that was is forgotten, but for a promise to leave.
void SeatedTable::startOver() {
    hand_->dropHeld();
    hand_->forget();
    marks_->removeAll();
    if (!settled()) handSettled();
    for (const auto& seat : std::exchange(seats_, {})) dropSeat(*seat);
    game().players.clear();
    people_.clear();
    phase_ = Phase::Settled;
    announced_ = dealing_ = false;
    state_ = New;
}

// No list says outright whether a hand runs. It does if somebody has cards, or has bet.
bool SeatedTable::playsNow(const json::Value& entry) const {
    for (const char* cards : {"Arr", "ArrD", "ArrH"})
        if (!json::array(entry, cards).Empty()) return true;
    return json::gold(entry, "AGC") > 0 || (rules_.listsWhoActs && json::flag(entry, "A"));
}

// A running hand is told anew from its beginning.
void SeatedTable::joinHand(const json::Value& table, State as) {
    if (!table.IsObject()) return;
    startOver();
    const auto entries = json::array(table, "ArrP");
    const auto plays = [this](const json::Value& entry) { return playsNow(entry); };
    if (as == Hand || std::any_of(entries.begin(), entries.end(), plays)) phase_ = Phase::Running;
    setState(as);
    readPeople(table);
    as == Hand ? takePlace() : seatPeople();
    firstIsHost();
    if (handRuns()) {
        for (const json::Value& entry : entries)
            if (const PlayerPtr player = person(json::text(entry, "N"))) player->isReady = plays(entry);
        placePlayers(as == Hand);
        nobodyIsReady();
        watch(table);
    }

    if (state_ != Watching) return;
    const std::string notice = CFS("gamescene_msg_vtable");
    if (rules_.watcherNotice == TableRules::Notice::Banner) showMessage(notice);
    if (rules_.watcherNotice == TableRules::Notice::Popup) SystemPopup::showWithContent(notice);
}

// --- Coming and going.

void SeatedTable::addPlayer(const json::Value& entry) {
    const Player player = readPlayer(entry);
    if (player.name.empty() || player.name == ownName() || named(people_, player.name)) return;
    const PlayerPtr back = rules_.joinsAtOnce ? game().getPlayer(player.name) : nullptr;
    if (back) back->gold = player.gold;  // in the seat that he had
    people_.push_back(back ? back : game().newPlayer(player));
    if (Seat* seat = back ? findSeat(player.name) : nullptr) showGold(*seat);
    peopleChanged();
}

void SeatedTable::removePlayer(const std::string& name) {
    if (name == ownName()) return;  // his own leave has an answer of its own
    if (std::erase(people_, named(people_, name)) == 0 && name == std::to_string(tableId) && isHost())
        game().host.clear();
    // His own hand goes on: its finish may still follow.
    if (state_ == Watching && handRuns() && !othersPlay()) settle();
    peopleChanged();
}

void SeatedTable::peopleChanged() {
    asked_ = false;  // the server starts no hand with others than those who were ready for it
    if (state_ != New && (settled() || rules_.joinsAtOnce)) seatPeople();
    updateReadyStatus();
}

bool SeatedTable::isListed() const {
    return named(people_, ownName()) != nullptr;
}

bool SeatedTable::othersPlay() const {
    return std::ranges::any_of(
        seats_, [this](const auto& seat) { return !isOwn(*seat) && !hasLeft(*seat) && wasDealtIn(*seat); });
}

// The server deals him in, and has not said that he sits here.
void SeatedTable::takePlace() {
    if (!isListed()) {
        const PlayerPtr seated = game().getPlayer(ownName());
        people_.push_back(seated ? seated : game().newPlayer(watcher()));
    }
    seatPeople();
}

void SeatedTable::seatPeople() {
    std::vector<PlayerPtr>& players = game().players;
    const PlayerPtr seated = game().getPlayer(ownName());
    players = settled() || handRuns() ? people_ : forTheResult(people_, rules_.seating);
    // A watcher is the last, who at a full table has no place. Who sits here has one, whoever is too many.
    if (!named(players, ownName())) players.push_back(seated ? seated : game().newPlayer(watcher()));
    const std::ptrdiff_t places = rules_.seating.room(static_cast<int>(players.size()), game().maxPlayers);
    if (const auto me = std::ranges::find(players, game().thisPlayer);
        isListed() && me - players.begin() >= places)
        std::rotate(players.begin() + places - 1, me, me + 1);
    updateViewPostions();
}

// There may be fewer places than people. Whoever was ready for the hand gets that of somebody who wasn't.
void SeatedTable::placePlayers(bool meToo) {
    std::vector<PlayerPtr>& players = game().players;
    const auto sitsOut = [meToo](const PlayerPtr& player) {
        return player == game().thisPlayer ? !meToo : !player->isReady && player->name != game().host;
    };
    const auto placed = players.begin() + std::ssize(seats_);
    for (auto player = placed; player != players.end(); ++player) {
        const auto idle = std::find_if(std::make_reverse_iterator(placed), players.rend(), sitsOut).base();
        if (idle != players.begin() && !sitsOut(*player)) std::rotate(idle - 1, idle, player + 1);
    }
    if (seats_.size() < players.size()) updateViewPostions();
}

// --- Marks and gold.

void SeatedTable::setHostPlayer(const std::string& name) {
    game().host = name;
    asked_ = false;
    updateReadyStatus();
}

void SeatedTable::changeHost(const std::string& name) {
    if (rules_.readyAnewForHost) {
        nobodyIsReady();
        for (const PlayerPtr& player : people_) player->isReady = false;
    }
    setHostPlayer(name);
}

void SeatedTable::setReadyForPlayer(const std::string& name) {
    if (const PlayerPtr player = person(name)) player->isReady = true;
    asked_ = false;
    updateReadyStatus();
}

void SeatedTable::addMoneyForPlayer(const json::Value& message) {
    const std::string name = json::text(message, "N");
    if (const PlayerPtr newcomer = person(name); newcomer && newcomer != game().getPlayer(name)) {
        newcomer->gold += json::gold(message, "M");
        return;
    }
    GeneralHandler::am(*this, message);
    if (Seat* seat = findSeat(name)) showGold(*seat);
}

// --- Records and widgets.

void SeatedTable::updateViewPostions() {
    const std::vector<PlayerPtr>& players = game().players;
    const std::vector<int> places = rules_.seating.placesOf(
        static_cast<int>(players.size()), game().getIndexOf(*game().thisPlayer), game().maxPlayers);

    const bool arrives = seats_.empty();  // and whoever was there before the player is simply there
    auto before = std::exchange(seats_, {});
    for (std::size_t i = 0; i < players.size(); ++i) {
        if (places[i] == Seating::noPlace) continue;
        const auto kept = std::ranges::find(before, players[i], &Seat::player);
        const bool isNew = kept == before.end();
        Seat& seat = *seats_.emplace_back(isNew ? newSeat() : std::move(*kept));
        if (isNew) {
            seat.player = players[i];
            seat.view = newSeatView();
            if (rules_.seatScale > 0) seat.view->setScale(rules_.seatScale);
            seat.scale = seat.view->scale();
            add(seat.view);
            seat.view->setPlayer(seat.player);
        } else {
            before.erase(kept);
        }
        if (!isNew && seat.place == places[i]) continue;
        const bool slides = rules_.slide > 0 && (!arrives || isOwn(seat));
        if (isNew && slides) seat.view->setPosition(nearestCorner(rules_.seating.places.at(places[i])));
        moveSeat(seat, places[i], slides);
    }
    for (const auto& gone : before) {
        dropSeat(*gone);
        if (rules_.leaveSound) SoundManager::playSFX(rules_.leaveSound);
    }
    seatsMoved();
    updateReadyStatus();
}

void SeatedTable::dropSeat(Seat& seat) {
    seatGoes(seat);
    seat.view->remove();
}

void SeatedTable::moveSeat(Seat& seat, int place, bool slides) {
    seat.place = place;
    seat.pinned = false;
    seat.at = rules_.seating.places.at(place);
    if (!slides) return seat.view->setPosition(seat.at);
    seat.sliding.stop();
    seat.sliding = seat.view->run(sequence(delay(rules_.slideDelay), moveTo(rules_.slide, seat.at)));
}

void SeatedTable::pin(Seat& seat, Vec2 at, float scale, double seconds) {
    if (std::exchange(seat.pinned, true)) return;
    seat.sliding.stop();
    seat.at = at;
    seat.scale = scale;
    seat.view->run(together(moveTo(seconds, at), scaleTo(seconds, scale)));
}

void SeatedTable::unpin(Seat& seat) {
    if (seat.pinned) moveSeat(seat, seat.place, rules_.slide > 0);
}
