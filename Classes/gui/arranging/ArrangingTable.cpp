/*
 * Runs a table where players arrange their cards in rows and hand them in before a clock runs out.
 * Server events enter through play(), which starts a hand, joins a running one or notes who has
 * handed in; finish() takes the results. The player's own progress is the state rows_, changed
 * through setRows(), which opens or closes the board and updates the buttons and the clock. Gold
 * is stored as it arrives but stays hidden while goldWaits_ is set, until payOut() or
 * handSettled() releases it. A player too poor for the next hand is kept for the result and then
 * sent off.
 */
#include "gui/arranging/ArrangingTable.h"

#include <algorithm>
#include <utility>

#include "engine/base/Random.h"
#include "gui/table/cards/CodesInText.h"
#include "navigator/GameViewManager.h"
#include "network/SocketZq.h"
#include "rules/Arrangement.h"
#include "state/GameManager.h"
#include "util/ButtonUtil.h"
#include "util/ConfigLoader.h"
#include "util/LabelUtil.h"
#include "util/Layout.h"
#include "util/SoundManager.h"
#include "util/SystemPopup.h"

namespace {

constexpr double rearranging = 0.2;
constexpr double farewell = 3.5;  // for which the table stays when he is sent off

// At a stake of 1'000 this is true below 10'000 gold.
bool hasTooLittleFor(std::int64_t stake) {
    return GameManager::getInstance().thisPlayer->gold < 10 * stake;
}

// Nobody is sent off for gold that the server has failed to say.
std::int64_t goldAfter(const json::Value& entry, std::int64_t before) {
    const json::Value& gold = json::member(entry, "AG");
    return gold.IsNumber() && json::gold(gold) >= 0 ? json::gold(gold) : before;
}

// Thirteen of them; what is missing, no card, or there a second time stays closed.
rules::Codes shownCards(const rules::Deck& deck, const rules::Codes& codes) {
    rules::Codes shown;
    for (const int code : codes)
        shown.push_back(deck.card(code) && !rules::holds(shown, code) ? code : CardSprite::faceDown);
    // A short list is filled up with closed cards, and a long one is cut.
    shown.resize(rules::cardsInRows, CardSprite::faceDown);
    return shown;
}

}  // namespace

void ArrangingTable::init(TableRules rules, const Setup& setup, std::shared_ptr<RowsBoard> board) {
    // Both rules have to be set before the base class takes them over below.
    rules.wayOut.staysForResult = true;
    rules.listsWhoActs = true;
    SeatedTable::init(std::move(rules));
    setup_ = setup;

    board_ = put(*this, std::move(board), {}, setup.boardZ);
    // The buttons depend on whether cards are moving, so they are looked at again when the cards
    // come to rest.
    board_->rested = [this] { updateControls(); };
    board_->changed = [this] {
        nameRows();
        updateControls();
    };
    clock_ = put(*this, make<AlarmClock>(setup.clock), {});
    clock_->ranOut = [this] {
        // Sent means that the server hasn't confirmed yet, so the cards are sent once more. Rows
        // that are still Dealt are left alone here; setRows() hands them in as soon as they open
        // with the clock stopped.
        if (rows_ == Rows::Open || rows_ == Rows::Sent) handIn(Rows::Over);
        updateControls();
    };
    addControls();
}

bool ArrangingTable::play(const std::string& event, const json::Value& message) {
    if (event == "lc")
        startGame(codesInText(json::text(message, "data")));
    else if (event == "fsc" || event == "ufsc")
        setHandedIn(json::text(message, "Name"), event == "fsc");
    else if (event == "rjtable")
        rejoinHand(json::nested(message, "data"));
    else
        return false;
    return true;
}

std::vector<RowsSeat*> ArrangingTable::others() const {
    std::vector<RowsSeat*> all = seats<RowsSeat>();
    std::erase(all, own<RowsSeat>());
    return all;
}

// The player's own cards lie on the board, not in his seat.
const std::vector<CardPtr>& ArrangingTable::cardsOf(const RowsSeat& seat) const {
    return isOwn(seat) ? board_->cards() : seat.cards;
}

void ArrangingTable::pinOwnSeat(double seconds) {
    // Moves the seat to a fixed part of the window's width and keeps its height. A window 1280
    // wide gives 297.4. A scale below 0.85 is raised to it, and a larger one stays.
    if (Seat* seat = own())
        pin(*seat, {0.23f * size().width + 3, seat->at.y}, std::max(seat->scale, 0.85f), seconds);
}

// --- The deal, and hands that run already.

void ArrangingTable::startGame(const rules::Codes& codes) {
    if (!beginHand(rules::isWholeHand(codes))) return;
    const bool dealtIn = state() == Hand;
    // Someone who isn't dealt in gets an empty board, while the other seats still receive closed
    // cards.
    giveCards(dealtIn ? codes : rules::Codes{});
    if (dealtIn) setRows(Rows::Dealt);
    showDeal();
}

void ArrangingTable::giveCards(const rules::Codes& own) {
    // From here on new gold is stored but not shown, or the display would give the result away
    // before the cards do.
    goldWaits_ = true;
    poor_ = letGo_ = false;
    board_->take(own);
    for (RowsSeat* seat : others())
        for (int i = 0; i < rules::cardsInRows; ++i)
            add(seat->cards.emplace_back(CardSprite::create(setup_.cards)), setup_.cardsZ + i);
}

void ArrangingTable::whileHandRuns(double seconds, HandClock::Step step) {
    // The step may come due after the hand has ended, so that is checked when it runs, not when it
    // is planned.
    hand().show(seconds, [this, step = std::move(step)] {
        if (handRuns()) step();
    });
}

void ArrangingTable::endDeal() {
    dealt();
    // setHandedIn() shows nothing during the deal; what was noted meanwhile is made visible now.
    for (RowsSeat* seat : others())
        if (seat->handedIn) showHandedIn(*seat);
}

void ArrangingTable::openRows() {
    // Does nothing unless the rows are Dealt, so a late call can't reopen rows that have moved on.
    // If the server has already confirmed the hand, they go straight to HandedIn.
    if (rows_ == Rows::Dealt) setRows(own<RowsSeat>()->handedIn ? Rows::HandedIn : Rows::Open);
}

// Sets up a hand that was running before this table was shown: who has handed in, the player's own
// cards, the time left and the seats' closed cards.
void ArrangingTable::watch(const json::Value& table) {
    rules::Codes ownCards;
    for (const json::Value& entry : json::array(table, "ArrP")) {
        RowsSeat* seat = seatOf<RowsSeat>(json::text(entry, "N"));
        if (!seat) continue;
        // "A" is set for a player who is still arranging.
        seat->handedIn = !json::flag(entry, "A");
        if (isOwn(*seat) && state() == Hand) ownCards = readCodes(entry, "Arr");
    }
    // An incomplete hand can't be arranged and is treated as no cards at all.
    if (!rules::isWholeHand(ownCards)) ownCards.clear();
    giveCards(ownCards);
    // "T" holds the seconds that have passed and is kept within the full time, so the rest is
    // never negative. The clock must start before openRows(), because rows that open while it
    // stands still are handed in at once.
    clock_->start(secondsToArrange - std::clamp(json::integer(table, "T"), 0, secondsToArrange));
    if (!ownCards.empty()) {
        // Set directly so that Dealt isn't shown as a step of its own; openRows() then makes the
        // one visible change.
        rows_ = Rows::Dealt;
        openRows();
        board_->lay(ownCards, 0);
        // Laying the cards may have changed whether the board is moving, on which the buttons
        // depend.
        updateControls();
    }
    if (state() == Hand) {
        pinOwnSeat(0);
        SystemPopup::showWithContent(CFS("reconnected_to_last_game"));
    }
    showRunningHand();
}

void ArrangingTable::watchUntold() {
    giveCards({});
    showRunningHand();
}

// --- Arranging.

void ArrangingTable::addControls() {
    const auto button = [this](const std::string& caption, const char* font, ButtonUtil::Call pressed) {
        const auto made = ButtonUtil::createButtonWithImage("img/button/btn1.png", std::move(pressed));
        addCaption(*made, caption, 0.76f, font);
        return put(*this, made, {}, setup_.controlsZ);
    };
    const char* font = setup_.captionFont;
    // Either the press itself counts as handed in, or the rows wait as Sent until the server's
    // "fsc" arrives.
    const Rows pressed = setup_.handsInAtOnce ? Rows::HandedIn : Rows::Sent;
    controls_.handIn = button(CFS("binh_sobai"), font, [this, pressed] { handIn(pressed); });
    controls_.swap = button(CFS("binh_doichi"), font, [this] { swapRows(); });
    controls_.arrange = button(CFS("binh_xepbai"), font, [this] { arrange(); });
    controls_.takeBack = button(CFS("binh_xeplai"), "fonts/normal_50.fnt", [] {
        SocketZq::getInstance().sendDataGame({{"evt", "ufsc"}});
    });
    for (const auto& sorts : {controls_.swap, controls_.arrange}) sorts->setQuick();
    updateControls();
}

// The one way to change rows_ other than in watch(). The board is open just in the state Open.
// rows_ has its new value before showOwnRows() runs, which is given the old one to compare.
void ArrangingTable::setRows(Rows rows) {
    if (rows == rows_) return;
    board_->open(rows == Rows::Open);
    showOwnRows(std::exchange(rows_, rows));
    nameRows();
    updateControls();
    if (rows == Rows::Over) clock_->stop();
    // Rows that open after the time is up, for instance when they are taken back late, are handed
    // in again immediately. The nested call ends in Over, not Open.
    if (rows == Rows::Open && !clock_->runs()) handIn(Rows::Over);
}

// Nowhere else is one of them shown, hidden or switched off.
void ArrangingTable::updateControls() {
    for (const auto& button : {controls_.handIn, controls_.swap, controls_.arrange}) {
        // While Sent, the three buttons stay in view but are switched off, since the answer is
        // still awaited. They are also off while cards move.
        button->setVisible(rows_ == Rows::Open || rows_ == Rows::Sent);
        button->setEnabled(rows_ == Rows::Open && !board_->moving());
    }
    // Taking back needs rows that are handed in. Moving cards prevent it unless the press hands in
    // at once, and a stopped clock prevents it unless the game allows taking back late.
    controls_.takeBack->setVisible(rows_ == Rows::HandedIn && (setup_.handsInAtOnce || !board_->moving()) &&
                                   (setup_.takesBackLate || clock_->runs()));
}

void ArrangingTable::handIn(Rows then) {
    // A copy, because special() may reorder it for the server while the board keeps the player's
    // own order.
    rules::Codes sent = board_->order();
    setup_.game->special(sent);  // the server knows three straights only with the front row in order
    SocketZq::getInstance().sendDataGame({{"evt", "fsc"}, {"Arr", sent}});
    setRows(then);
}

void ArrangingTable::setHandedIn(const std::string& name, bool handedIn) {
    RowsSeat* seat = seatOf<RowsSeat>(name);
    if (!seat || !followsHand()) return;
    // For others the flag is noted, and shown only if it has changed and the deal is over;
    // endDeal() catches up on the rest.
    if (!isOwn(*seat)) {
        if (std::exchange(seat->handedIn, handedIn) != handedIn && !dealing()) showHandedIn(*seat);
        return;
    }
    // The press has already moved the rows on, so the server's confirmation has nothing to add.
    if (handedIn && setup_.handsInAtOnce) return;
    seat->handedIn = handedIn;
    // Before the rows open, the flag alone is kept, for openRows() to read. A confirmation after
    // the end leaves the rows Over, but a hand that is given back does open them again.
    if (rows_ == Rows::None || rows_ == Rows::Dealt || (handedIn && rows_ == Rows::Over)) return;
    setRows(handedIn ? Rows::HandedIn : Rows::Open);
}

void ArrangingTable::swapRows() {
    rules::Codes order = board_->order();
    // Moves the cards from the third row on in front of the second and leaves the first row alone.
    // It needs a full order, which holds while the rows are Open, when the button can be pressed.
    std::rotate(order.begin() + rules::firstPlace(2), order.begin() + rules::firstPlace(3), order.end());
    board_->rearrange(order, rearranging);
}

void ArrangingTable::arrange() {
    auto tries = rules::backRows;
    // Shuffled on a copy, so that pressing again can lead to a different arrangement.
    Random::shuffle(tries);
    const rules::Codes order = rules::arrange(*setup_.game, board_->order(), tries);
    if (order.empty())
        return board_->lay(board_->order(), 0);  // what he had picked up is put down all the same
    SoundManager::playSFX("sounds/xepbai.mp3");
    board_->rearrange(order, rearranging);
    arranged();
}

// --- The end.

void ArrangingTable::finish(const json::Value& message) {
    // Asked first, before the changes below, because it decides between a showdown and merely
    // updating the gold.
    const bool ran = handRuns();
    clock_->stop();
    setRows(Rows::None);
    const std::vector<RowsResult> results = takeResults(json::nested(message, "data"));
    if (ran) {
        // The result can arrive in the middle of the deal, which is brought to its end before the
        // cards are shown.
        dealt();
        poor_ = state() == Hand && hasTooLittleFor(stake);  // a watcher needn't stay for the result
        return showdown(results);
    }
    // No cards to show, or they are being shown already.
    for (Seat* seat : seats()) showGold(*seat);
    if (settled()) settleHand(0);
}

// Stores everyone's new gold, and collects results for the showdown only while the hand runs. A
// seat without an entry keeps its gold and gets no result.
std::vector<RowsResult> ArrangingTable::takeResults(const json::Value& entries) {
    std::vector<RowsResult> results;
    const auto list = json::array(entries);
    for (Seat* seat : seats()) {
        const auto entry = std::find_if(list.begin(), list.end(), [seat](const json::Value& one) {
            return json::text(one, "N") == seat->name();
        });
        if (entry == list.end()) continue;
        // The gain is worked out before setGold() replaces the old value: 5'000 before and 7'500
        // after gives 2'500. Done later, it would be zero.
        const std::int64_t gold = goldAfter(*entry, seat->player->gold);
        RowsResult result{{.cards = shownCards(*setup_.cards.deck, readCodes(*entry, "ArrCard")),
                           .foul = json::flag(*entry, "BL"),
                           .special = json::integer(*entry, "MB")},
                          seat->name(),
                          json::gold(*entry, "M"),
                          gold - seat->player->gold};
        setGold(*seat, gold);
        // For the player himself takeOwnCards() may replace the cards in the result, and without
        // known cards he is left out of the showdown.
        if (handRuns() && (!isOwn(*seat) || takeOwnCards(result.cards))) results.push_back(std::move(result));
    }
    return results;
}

// The rows that the server has counted, if they are his cards. False: nobody knows what he holds.
bool ArrangingTable::takeOwnCards(rules::Codes& counted) {
    // An empty board takes the server's cards if they are a whole hand.
    if (board_->order().empty() && rules::isWholeHand(counted)) board_->take(counted);
    if (board_->order().empty()) return false;
    // If the server names other cards than those on the board, the board's order is shown instead.
    // When they are the same cards, the server's order counts.
    if (!std::ranges::is_permutation(counted, board_->order())) counted = board_->order();
    board_->lay(counted, 0);
    return true;
}

// Ends the showdown: after `seconds` the marks and cards go, the game's own step runs and the gold
// is released. Whether the player must leave is looked at after the same time.
void ArrangingTable::payOut(double seconds, double settledAfter, HandClock::Step show) {
    hand().settle(seconds, [this] { sendOffIfPoor(); });
    hand().show(seconds, [this, show = std::move(show)] {
        marks().removeAll();
        clearTable();
        show();
        releaseGold();
    });
    settleHand(settledAfter, seconds);
}

// Also resets the handed-in flags, which would otherwise carry over into the next hand.
void ArrangingTable::clearTable() {
    board_->take({});
    for (RowsSeat* seat : seats<RowsSeat>()) {
        seat->dropCards();
        seat->handedIn = false;
    }
}

// Repeats the cleaning for hands that end without payOut(). After a normal end the gold is out
// already and isn't released twice.
void ArrangingTable::handSettled() {
    clock_->stop();
    setRows(Rows::None);
    clearTable();
    if (goldWaits_) releaseGold();
}

void ArrangingTable::showGold(Seat& seat) {
    if (!goldWaits_) SeatedTable::showGold(seat);
}

void ArrangingTable::releaseGold() {
    // Cleared first, as showGold() does nothing while it is set.
    goldWaits_ = false;
    for (Seat* seat : seats()) showGold(*seat);
}

// Nobody turns grey before the hand is settled.
void ArrangingTable::updateReadyStatus() {
    SeatedTable::updateReadyStatus();
    if (settled()) return;
    // Undoes the dimming of the base class until the hand is settled, except on the seat of a
    // player who only watches.
    for (const Seat* seat : seats())
        if (state() != Watching || !isOwn(*seat)) seat->view->setDimmed(false);
}

// --- Leaving.

void ArrangingTable::sendOffIfPoor() {
    poor_ = hasTooLittleFor(stake);  // a gift may have come meanwhile
    if (poor_) {
        // If leave() has been called during the result, his going is under way and the server
        // isn't asked again.
        if (!letGo_) SocketZq::getInstance().backGameClick();
        hand().settle(farewell, [] { GameViewManager::getInstance().leaveTable(); });
    } else if (letGo_) {
        // He has enough gold after all, but his leaving was put off. As poor_ is now false, this
        // call goes through to the base class.
        leave();
    }
}

// While the player is marked as poor, leaving is only noted, so that he still sees the result;
// sendOffIfPoor() acts on it later.
void ArrangingTable::leave() {
    if (poor_)
        letGo_ = true;
    else
        SeatedTable::leave();
}
