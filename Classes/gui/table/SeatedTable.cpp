// The hand's life and the buttons. Who sits where stands in SeatedTablePeople.cpp.
#include "gui/table/SeatedTable.h"

#include <algorithm>

#include "engine/base/Settings.h"
#include "engine/scene/Actions.h"
#include "gui/Features.h"
#include "gui/table/TableMessages.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "platform/Analytics.h"
#include "state/GameManager.h"
#include "util/ConfigLoader.h"
#include "util/DialogUtil.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"
#include "util/SystemPopup.h"

namespace {

constexpr int marksZ = 60;
constexpr const char* askedToLeave = "clickBack";  // stored, by the tables that linger when he didn't

// Only as deep as any real message is: a hostile one may be nested deeper than the stack.
json::Value copyOf(const json::Value& value, json::Document::AllocatorType& memory, int levels = 16) {
    // Copied with its length into the new document's memory, so the text outlives the message it
    // came from.
    if (value.IsString()) return {value.GetString(), value.GetStringLength(), memory};
    // Asked before the other numbers, so that a fraction is kept as a double.
    if (value.IsDouble()) return json::Value(value.GetDouble());
    if (value.IsNumber()) return json::Value(json::number(value));
    // For null, true and false the type alone is the whole value; arrays and objects start empty
    // and are filled below.
    json::Value copy(value.GetType());
    // Containers at this depth stay empty instead of being followed further.
    if (levels == 0) return copy;
    for (const json::Value& element : json::array(value))
        copy.PushBack(copyOf(element, memory, levels - 1), memory);
    if (value.IsObject())
        for (const auto& member : value.GetObject())
            copy.AddMember(copyOf(member.name, memory), copyOf(member.value, memory, levels - 1), memory);
    return copy;
}

void closeTable() {
    GameViewManager& screens = GameViewManager::getInstance();
    // Its promise that he will leave would keep the lobby's dialogs away.
    if (screens.currentView) DialogUtil::removeOf(*screens.currentView);
    screens.leaveTable();
}

}  // namespace

void SeatedTable::init(TableRules rules) {
    // The rules come first, because the base view, the buttons and their wiring all read them.
    rules_ = std::move(rules);
    BaseGameView::init(rules_.table);
    hand_ = put(*this, make<HandClock>(), {});
    marks_ = put(*this, Node::create(), {}, marksZ);
    buttons_ = TableButtons(*this, rules_.buttons, rules_.seating.places);
    wireButtons();
    updateButtons();

    GameManager& game = GameManager::getInstance();
    game.thisPlayer->gold = game.user.gold;  // until a snapshot says it: he may leave before one comes
    // The flag is stored beyond this table. Left set by an earlier one, it would make leave()
    // close this table without the pause.
    if (rules_.wayOut.unasked > 0) Stage::current().settings().set(askedToLeave, false);
}

void SeatedTable::receive(const json::Value& message) {
    const std::string event = json::text(message, "evt");
    // While anything is held back, later messages queue behind it and keep their order, except
    // those that may overtake.
    const bool behindDeal = hand_->holdsBack() && !TableMessages::overtakes(event);
    if (!behindDeal && !comesEarly(event)) return take(event, message);

    const auto copy = std::make_shared<json::Document>();  // a message lives no longer than its document
    static_cast<json::Value&>(*copy) = copyOf(message, copy->GetAllocator());
    hand_->holdBack([this, event, copy] {
        // False keeps the message at the head of the queue, and with it all that came later; the
        // clock tries again in the next frame.
        if (comesEarly(event)) return false;
        take(event, *copy);
        return true;
    });
}

// A hand whose "finish" never came is not waited for: nothing would settle it.
bool SeatedTable::comesEarly(const std::string& event) const {
    // What remains is the time in which a result is on show, the phases Result and WayOut.
    return rules_.dealWaits && event == "lc" && !settled() && !handRuns();
}

void SeatedTable::take(const std::string& event, const json::Value& message) {
    if (!play(event, message)) TableMessages::handle(*this, event, message);
}

void SeatedTable::setState(State state) {
    // The screen manager keeps a copy of the state, so both are written in one place.
    GameViewManager::getInstance().tableState = state_ = state;
    if (state != Watching) hideStatus();
}

// --- A hand.

bool SeatedTable::endLastHand() {
    // Among what is owed is usually the settle() that settleHand() put there. Any of these steps
    // may close the table, hence the question below and the returned answer.
    hand_->nextHand();
    if (onStage() && !settled()) settle();  // its finish never came
    marks_->removeAll();
    return onStage();
}

bool SeatedTable::announceHand() {
    // A watcher's running hand is not cut short by the news of the next one; in all other cases
    // the last hand is ended first.
    if (!(state_ == Watching && handRuns()) && !endLastHand()) return false;
    announced_ = true;
    updateReadyStatus();
    return true;
}

bool SeatedTable::beginHand(bool dealtIn) {
    if (!endLastHand()) return false;
    // Seats are filled between the two hands: the last is settled, and dealAgain() has not yet set
    // the phase to Running.
    placePlayers(dealtIn);
    return dealAgain(dealtIn);
}

bool SeatedTable::dealAgain(bool dealtIn) {
    // Matters when a game calls this by itself for a second deal: what the first one owes is done
    // before its marks go.
    hand_->nextHand();
    if (!onStage()) return false;
    marks_->removeAll();
    announced_ = false;
    nobodyIsReady();
    phase_ = Phase::Running;
    dealing_ = true;
    // State Hand promises a seat, so he gets one before the state is set.
    if (dealtIn && !own()) takePlace();
    setState(dealtIn ? Hand : Watching);
    for (const auto& seat : seats_) {
        seat->view->stopTurn();
        // Only the player's own seat turns grey, and only when he watches.
        seat->view->setDimmed(!dealtIn && isOwn(*seat));
    }
    updateReadyStatus();
    if (rules_.countsHands && rules_.reports.start) Analytics::getInstance().sendFBEvents("PlayStart");
    return true;
}

bool SeatedTable::followsHand() {
    // Also true with no seats at all. With nobody else here there is no hand to watch, and the
    // phase stays as it is.
    const bool isAlone = std::ranges::all_of(seats_, [this](const auto& seat) { return isOwn(*seat); });
    if (state_ == New || !settled() || isAlone) return handRuns();
    phase_ = Phase::Running;
    nobodyIsReady();
    setState(Watching);
    for (const auto& seat : seats_) seat->view->setDimmed(isOwn(*seat));
    updateReadyStatus();
    // Comes last, so that the game finds the phase, the state and the seats already set for
    // watching.
    watchUntold();
    return true;
}

void SeatedTable::dealt() {
    dealing_ = false;
    updateReadyStatus();
}

void SeatedTable::finishThisGame(const json::Value& message) {
    // Read before finish(), which leads to settleHand() and may turn the state into Waiting.
    const bool played = state_ != Watching;
    announced_ = false;
    hideStatus();
    nobodyIsReady();
    if (rules_.countsHands) Analytics::getInstance().sendFBEvents("PlayFinish");
    finish(message);
    if (rules_.countsHands && played) checkLevelUp();
}

void SeatedTable::settleHand(double seconds, double wayOut) {
    // The order of these two lines counts: a settled table goes straight to WayOut and is then no
    // longer Running, while a running hand becomes Result and still holds the player.
    if (settled()) phase_ = Phase::WayOut;  // of a hand in which he had no part
    if (handRuns()) phase_ = Phase::Result;
    if (rules_.waitsFromResult && state_ != New) setState(Waiting);
    // settleHand(5, 2) frees the way out after 2 s and settles after 5. Both steps are owed, so a
    // hand that begins earlier does them at once, in that order.
    if (wayOut > 0)
        hand_->settle(wayOut, [this] { freeWayOut(); });
    else
        freeWayOut();
    hand_->settle(seconds, [this] { settle(); });
    updateReadyStatus();
}

void SeatedTable::freeWayOut() {
    // Only a result on show moves on; a table that is already settled must not fall back to
    // WayOut.
    if (phase_ == Phase::Result) phase_ = Phase::WayOut;
    // Where laterWaits is set, the wish to go stays noted until settle().
    if (wantsOut_ && !rules_.wayOut.laterWaits) onBackClick();
    updateButtons();
}

void SeatedTable::settle() {
    // A game may settle at once while the step from settleHand() still waits; that one then finds
    // nothing to do.
    if (settled()) return;
    // The server has already let him go, so the table closes instead of being made ready for
    // another hand.
    if (owedLeave_) return closeTable();
    // Set before the calls below, which rely on a settled table: people may move again, and
    // mayLeave() is true.
    phase_ = Phase::Settled;
    dealing_ = false;
    if (state_ != New) setState(Waiting);
    showTurn(nullptr, 0);
    handSettled();
    for (const auto& seat : seats_) showGold(*seat);
    // People move only after handSettled() has cleared the hand from the seats, as some of these
    // may now go.
    if (state_ != New) seatPeople();
    // Last, as it asks the server to let him out; the way is free by now, so the wish is not put
    // off again.
    if (wantsOut_) onBackClick();
}

void SeatedTable::nobodyIsReady() {
    for (const PlayerPtr& player : GameManager::getInstance().players) player->isReady = false;
    // A start that was asked for belongs to the hand before, so the button may come back. The
    // seats show the change at the next updateReadyStatus().
    asked_ = false;
}

// --- What games show with.

std::shared_ptr<Node> SeatedTable::showPlate(const Seat& seat, const std::string& text) const {
    const auto plate = put(*marks_, Sprite::create("img/winner_bg.png"), seat.at - Vec2{0, 20});
    addCaption(*plate, text, 0.603f);
    // Lets the caption fade together with the plate in showResult().
    plate->setPassesOpacity(true);
    return plate;
}

std::shared_ptr<Node> SeatedTable::showResult(const Seat& seat, const std::string& text, bool lost) const {
    const auto plate = showPlate(seat, text);
    if (lost) plate->setColor(Color::red);
    plate->run(sequence(delay(4), fadeOut(1), removeSelf()));
    return plate;
}

std::shared_ptr<Node> SeatedTable::floatAmount(const Seat& seat, const std::string& text, bool lost,
                                               double seconds) const {
    constexpr Vec2 from{0, 14}, to{0, 30};  // between the plate and the name
    const auto amount = put(*marks_, amountLabel(text, lost), seat.at + from, 1);
    amount->setScale(0.8f);
    // It climbs 16 units, from 14 to 30 above the seat, and then takes one more second to fade.
    amount->run(sequence(moveTo(seconds, seat.at + to), fadeOut(1), removeSelf()));
    return amount;
}

void SeatedTable::showTurn(const Seat* seat, double seconds) const {
    for (const auto& other : seats_) other->view->stopTurn();
    if (seat) seat->view->startTurn(seconds);
}

// --- Buttons.

void SeatedTable::wireButtons() {
    const auto wire = [this](Button& button, std::function<void()> pressed) {
        button.onClick([this, pressed = std::move(pressed)] {
            if (rules_.buttons.clicks) SoundManager::click();
            pressed();
        });
    };
    wire(*buttons_.back, [this] { onBackClick(); });
    wire(*buttons_.ready, [this] {  // it stays until the server has heard him
        SocketZq& socket = SocketZq::getInstance();
        rules_.reports.ready ? socket.sendReadyGame() : socket.sendDataGame({{"evt", "rtable"}});
    });
    wire(*buttons_.start, [this] {
        SocketZq::getInstance().sendStartGame();
        // Hides the button so that the start is not sent twice; nobodyIsReady() or a new stake
        // brings it back.
        asked_ = true;
        updateButtons();
    });
    wire(*buttons_.chat, [] { GameViewManager::getInstance().showChatView(); });
    buttons_.settings->onClick([] { openFeature(Feature::Settings); });  // which clicks by itself
    for (const auto& invite : buttons_.invites) invite->onClick([this] { askWhomToInvite(); });
    onBack({.released = [this] {
        // The back key goes through the button itself, so it works only when that can be pressed,
        // and does the same.
        if (buttons_.back->shown() && buttons_.back->enabled()) buttons_.back->click();
    }});
}

// Nowhere else is one of them shown or hidden.
void SeatedTable::updateButtons() {
    const GameManager& game = GameManager::getInstance();
    // With a text for "later", the button stays in view but grey, and a press on it notes the wish
    // to go.
    buttons_.back->setVisible(mayLeave() || rules_.wayOut.later);
    buttons_.back->setColor(mayLeave() ? Color::white : Color::grey);
    if (rules_.buttons.greyWithBack)
        for (const auto& button : {buttons_.chat, buttons_.settings})
            button->setColor(buttons_.back->color());
    const bool sits = state_ == Waiting || state_ == Hand;
    buttons_.chat->setVisible(rules_.chat == TableRules::Chat::Everybody ||
                              (rules_.chat == TableRules::Chat::WhoSits && (sits || isListed())));

    // With waitsFromResult the next hand can be agreed on while the result still shows; otherwise
    // only once it is settled.
    const bool between = settled() || (rules_.waitsFromResult && !handRuns());
    // A game with mostOpponents at 0 never asks anybody to be ready or to start.
    const bool asks = between && sits && rules_.mostOpponents > 0 && !asked_;
    buttons_.ready->setVisible(asks && !isHost() && !game.thisPlayer->isReady);
    buttons_.ready->setName(std::to_string(stake));  // a press on it agrees to this one
    buttons_.start->setVisible(asks && isHost() && mayStart());

    std::vector<int> taken;
    for (const auto& seat : seats_) taken.push_back(seat->place);
    const bool invites =
        sits && (rules_.invites == TableRules::Invites::Always ||
                 (rules_.invites == TableRules::Invites::BetweenHands && !handRuns() && !announced_));
    buttons_.showInvites(invites ? rules_.seating.invitations(taken, game.maxPlayers) : std::vector<int>{});
}

bool SeatedTable::mayStart() const {
    int others = 0, ready = 0;
    for (const PlayerPtr& player : people_) {
        if (player == GameManager::getInstance().thisPlayer) continue;
        ++others;
        ready += player->isReady;
    }
    // With fewest 1 and most 3: of five others three must be ready, of two others both, and with
    // nobody else there is no start.
    return ready >= rules_.fewestOpponents && ready >= std::min(others, rules_.mostOpponents);
}

void SeatedTable::updateButtonAfterChangeBet() {
    asked_ = false;
    updateButtons();
}

// In a hand the grey of a seat is the game's: he has passed, or folded.
void SeatedTable::updateReadyStatus() {
    for (const auto& seat : seats_) {
        const bool isHost = seat->name() == GameManager::getInstance().host;
        seat->view->setHost(isHost);
        // Cleared for all first, so that no mark stays on a seat that the next line skips.
        seat->view->setReady(false);
        if (handRuns() || dealing_) continue;
        // Once a hand is announced nobody is grey; before that the widget decides by itself.
        announced_ ? seat->view->setDimmed(false) : seat->view->updateReadyStatus();
        if (!rules_.readyByMarks) continue;
        seat->view->setDimmed(false);
        // The host has no ready button, so he counts as ready.
        seat->view->setReady(seat->player->isReady || isHost);
    }
    updateButtons();
}

// --- Leaving.

bool SeatedTable::mayLeave() const {
    // Who was dealt in is held through Running and Result, unless the rules always let him go.
    return rules_.wayOut.always || state_ == Watching || settled() || phase_ == Phase::WayOut;
}

void SeatedTable::onBackClick() {
    idleFlag = false;
    // Pressed too early, the wish is kept for freeWayOut() or settle() to take up; pressed when
    // the way is free, it is cleared.
    wantsOut_ = !mayLeave();
    if (wantsOut_) {
        if (!rules_.wayOut.later) return;
        const std::string text = CFS(rules_.wayOut.later);
        return rules_.wayOut.laterInDialog ? DialogUtil::showMessageDialog(text, this, {})
                                           : SystemPopup::showWithContent(text);
    }
    // Tells leave() that he asked himself, so the table closes without lingering when the server
    // answers.
    if (rules_.wayOut.unasked > 0) Stage::current().settings().set(askedToLeave, true);
    if (Seat* seat = own()) setGold(*seat, seat->player->gold);
    SocketZq::getInstance().backGameClick();
}

void SeatedTable::leave() {
    Settings& settings = Stage::current().settings();
    // The result is still on show, so the table stays and settle() closes it.
    if (rules_.wayOut.staysForResult && state_ == Hand && !handRuns()) {
        owedLeave_ = true;
    } else if (rules_.wayOut.unasked > 0 && !settings.flag(askedToLeave)) {
        settings.set(askedToLeave, true);  // told a second time, he goes at once
        after(rules_.wayOut.unasked, closeTable);
    } else {
        closeTable();
    }
}
