// Who sits where, is host or ready, comes and goes. The list of players is GameManager's; seats follow it.
#include <algorithm>

#include "config/ConfigLoader.h"
#include "engine/scene/Actions.h"
#include "gui/table/SeatedTable.h"
#include "network/GeneralHandler.h"
#include "platform/Analytics.h"
#include "state/GameManager.h"
#include "util/Avatars.h"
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

}  // namespace

const std::string& SeatedTable::ownName() {
    return game().user.name;
}

bool SeatedTable::isHost() const {
    return game().thisPlayer->isHost;
}

Seat* SeatedTable::findSeat(std::string_view name) const {
    const auto found = std::ranges::find(seats_, name, &Seat::name);
    return found == seats_.end() ? nullptr : found->get();
}

// Who left and came back in one hand is both: what is said of him means the newcomer.
PlayerPtr SeatedTable::seatedOrWaiting(const std::string& name) const {
    const PlayerPtr waiting = named(joining_, name);
    return waiting ? waiting : game().getPlayer(name);
}

bool SeatedTable::hasLeft(const Seat& seat) const {
    return std::ranges::count(leaving_, seat.name()) > 0;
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

void SeatedTable::seatAll(const json::Value& table, bool firstOnly) {
    for (const json::Value& entry : json::array(table, "ArrP")) {
        const Player player = readPlayer(entry);
        if (player.name.empty()) continue;
        game().addPlayer(player);
        std::erase(joining_, named(joining_, player.name));
        if (firstOnly) return;
    }
}

void SeatedTable::takeSnapshot(Snapshot kind, const json::Value& table) {
    hand_->dropHeld();
    setGameConfig(table);
    int& seats = game().maxPlayers;
    if (seats < rules_.fewestSeats || seats > rules_.mostSeats) seats = rules_.mostSeats;
    if (kind == Snapshot::Watched || kind == Snapshot::Rejoined)
        return joinRunningHand(table, kind == Snapshot::Watched);

    mayChat_ = true;
    serverSeatOrder_.clear();
    for (const json::Value& entry : json::array(table, "ArrP"))
        serverSeatOrder_.push_back(json::text(entry, "N"));
    if (state_ != New && !settled()) {
        // The watcher is seated for the next hand. Of the list only the order is new.
        if (state_ == Watching && rules_.watcherSitsAtOnce) {
            setState(Waiting);
            resortVectorPlayers();
        }
        return updateViewPostions();
    }

    setState(Waiting);
    seatAll(table, kind == Snapshot::Created && !rules_.opensWithAll);
    if (kind == Snapshot::Created && rules_.reportsCreation)
        Analytics::getInstance().setEventCTable(tableId, stake);
    // When the player himself is the first, the server says in so many words that he is the host.
    const std::string first = serverSeatOrder_.empty() ? "" : serverSeatOrder_.front();
    if (kind == Snapshot::Created || first != ownName()) setHostPlayer(first);
    handlePendingPlayers();
}

void SeatedTable::joinRunningHand(const json::Value& table, bool watches) {
    hand_->forget();
    marks_->removeAll();
    if (!settled()) handSettled();
    for (const auto& seat : std::exchange(seats_, {})) dropSeat(*seat);
    game().players.clear();
    leaving_.clear();
    serverSeatOrder_.clear();

    phase_ = Phase::Running;
    announced_ = dealing_ = placed_ = false;
    setState(watches ? Watching : Hand);
    seatAll(table);
    if (!game().players.empty()) setHostPlayer(game().players.front()->name);
    if (!game().getPlayer(ownName())) {
        game().addPlayer(watcher());
        if (rules_.watcherFirst) std::ranges::rotate(game().players, game().players.end() - 1);
    }
    nobodyIsReady();
    updateViewPostions();
    watch(table);

    if (!watches) return;
    const std::string notice = CFS("gamescene_msg_vtable");
    if (rules_.watcherNotice == TableRules::Notice::Banner) showMessage(notice);
    if (rules_.watcherNotice == TableRules::Notice::Popup) SystemPopup::showWithContent(notice);
}

// --- Coming and going.

void SeatedTable::addPlayer(const json::Value& entry) {
    const auto player = std::make_shared<Player>(readPlayer(entry));
    const std::string& name = player->name;
    if (name.empty() || name == ownName() || named(joining_, name)) return;
    if (rules_.joinsAtOnce && std::erase(leaving_, name) > 0) {  // he is back in the seat that he had
        game().getPlayer(name)->gold = player->gold;
        if (Seat* seat = findSeat(name)) showGold(*seat);
    }
    if (game().getPlayer(name) && std::ranges::count(leaving_, name) == 0) return;

    const bool atOnce = state_ != New && (settled() || rules_.joinsAtOnce);
    (atOnce ? game().players : joining_).push_back(player);
    if (isHost()) asked_ = false;  // the server starts no hand that the newcomer isn't ready for
    if (atOnce) updateViewPostions();
    updateButtons();
}

void SeatedTable::removePlayer(const std::string& name) {
    if (name == ownName()) return;  // his own leave has an answer of its own
    if (isHost()) asked_ = false;
    if (name == std::to_string(tableId)) {
        game().thisPlayer->isHost = false;
    } else if (std::erase(joining_, named(joining_, name)) == 0 && game().getPlayer(name)) {
        leaving_.push_back(name);
        if (settled() || (rules_.joinsAtOnce && handRuns())) handlePendingPlayers();
    }
    updateReadyStatus();
}

void SeatedTable::handlePendingPlayers() {
    for (const std::string& name : std::exchange(leaving_, {})) game().removePlayer(name);
    for (const PlayerPtr& player : std::exchange(joining_, {})) game().players.push_back(player);
    resortVectorPlayers();
    serverSeatOrder_.clear();
    updateViewPostions();
}

// Those whom the server's list doesn't know have come since, and stay behind the others.
void SeatedTable::resortVectorPlayers() {
    std::ranges::stable_sort(game().players, {}, [this](const PlayerPtr& player) {
        return std::ranges::find(serverSeatOrder_, player->name);
    });
}

// --- Marks and gold.

void SeatedTable::setHostPlayer(const std::string& name) {
    const PlayerPtr host = seatedOrWaiting(name);
    if (!host) return;
    if (host->isHost != isHost() || host == game().thisPlayer) asked_ = false;
    game().thisPlayer->isHost = false;
    for (const auto* list : {&game().players, &joining_})
        for (const PlayerPtr& player : *list) player->isHost = player == host;
    game().hostPlayer = host;
    updateReadyStatus();
}

void SeatedTable::changeHost(const std::string& name) {
    if (rules_.readyAnewForHost && seatedOrWaiting(name)) {
        nobodyIsReady();
        for (const PlayerPtr& player : joining_) player->isReady = false;
    }
    setHostPlayer(name);
}

void SeatedTable::setReadyForPlayer(const std::string& name) {
    if (const PlayerPtr player = seatedOrWaiting(name)) player->isReady = true;
    if (name == ownName() || isHost()) asked_ = false;
    updateReadyStatus();
}

void SeatedTable::addMoneyForPlayer(const json::Value& message) {
    const std::string name = json::text(message, "N");
    if (const PlayerPtr waiting = named(joining_, name)) {
        waiting->gold += json::gold(message, "M");
        return;
    }
    GeneralHandler::generalHandle(message);
    if (Seat* seat = findSeat(name)) showGold(*seat);
}

// --- Records and widgets.

void SeatedTable::updateViewPostions() {
    const std::vector<PlayerPtr>& players = game().players;
    std::vector<int> places = rules_.seating.placesOf(
        static_cast<int>(players.size()), game().getIndexOf(*game().thisPlayer), game().maxPlayers);
    // At a full table it is the watcher who has no place, also where he is the first.
    if (rules_.watcherFirst && !places.empty() && places.back() == Seating::noPlace &&
        players.front()->name == ownName() && !isHost())
        std::swap(places.front(), places.back());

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
        moveSeat(seat, places[i], isNew);
    }
    for (const auto& gone : before) {
        dropSeat(*gone);
        if (rules_.leaveSound) SoundManager::playSFX(rules_.leaveSound);
    }
    placed_ = !seats_.empty();
    seatsMoved();
    updateReadyStatus();
}

void SeatedTable::dropSeat(Seat& seat) {
    seatGoes(seat);
    seat.view->remove();
}

void SeatedTable::moveSeat(Seat& seat, int place, bool isNew) {
    if (!isNew && seat.place == place) return;
    seat.place = place;
    seat.pinned = false;
    seat.at = rules_.seating.places.at(place);
    // Whoever was there before the player is simply there.
    const bool slides = rules_.slide > 0 && (placed_ || isOwn(seat));
    if (isNew || !slides) seat.view->setPosition(slides ? nearestCorner(seat.at) : seat.at);
    if (!slides) return;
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
    if (seat.pinned) moveSeat(seat, std::exchange(seat.place, Seating::noPlace), false);
}
